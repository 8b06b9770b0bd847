import type { WorkflowRecord, WorkflowStep } from '@/api/workflowApi'

/** A step as a form holds it. One that never had a video has none. */
export interface StepDraft {
  /** Keeps apart what forms draw, and stays out of JSON. */
  key: symbol
  imgArr: string[]
  textarea: string
  videoArr?: string | null
}

export const newStep = (): StepDraft => ({ key: Symbol(), imgArr: [], textarea: '' })

/** The steps of a procedure, or none where their text can't be read. */
export function stepsOf({ workflow_step }: Pick<WorkflowRecord, 'workflow_step'>): StepDraft[] {
  try {
    const steps = JSON.parse(workflow_step ?? '') as Partial<WorkflowStep>[]
    return steps.map(({ imgArr, textarea, ...video }) => ({
      key: Symbol(),
      imgArr: (imgArr ?? []).map(({ url }) => url),
      textarea: textarea ?? '',
      ...video,
    }))
  } catch {
    return []
  }
}

/** The same steps, as the back end keeps them */
export const stepsText = (steps: StepDraft[]) =>
  JSON.stringify(steps.map(({ imgArr, ...step }) => ({ imgArr: imgArr.map((url) => ({ url })), ...step })))
