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

type Procedure = Pick<WorkflowRecord, 'workflow_step'>

/** The steps of a procedure, for whoever changes them: nothing where their text can't be read, which no change may overwrite. */
export function readSteps({ workflow_step }: Procedure): StepDraft[] | undefined {
  if (!workflow_step) return []
  try {
    const steps = JSON.parse(workflow_step) as Partial<WorkflowStep>[]
    return steps.map(({ imgArr, textarea, ...video }) => ({
      key: Symbol(),
      imgArr: (imgArr ?? []).map(({ url }) => url),
      textarea: textarea ?? '',
      ...video,
    }))
  } catch {
    return undefined
  }
}

/** The same for whoever only looks, who then sees none. */
export const stepsOf = (procedure: Procedure) => readSteps(procedure) ?? []

/** Each step has to say something, and there has to be one. */
export const areComplete = (steps: StepDraft[]) => steps.length > 0 && steps.every(({ textarea }) => textarea.trim())

/** The same steps, as the back end keeps them */
export const stepsText = (steps: StepDraft[]) =>
  JSON.stringify(steps.map(({ imgArr, ...step }) => ({ imgArr: imgArr.map((url) => ({ url })), ...step })))
