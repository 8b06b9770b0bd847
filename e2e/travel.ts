/** What tests run in the page to see one screen after the other */

declare global {
  interface Window {
    openCalls: number
  }
}

interface Way {
  url: string
  isTapped?: boolean
  /** Whether nothing is to come on that screen */
  isBlank?: boolean
}

/** Runs in the page before the app. */
export function countCalls() {
  const { fetch } = window
  window.openCalls = 0
  window.fetch = async (...call) => {
    window.openCalls++
    try {
      const response = await fetch(...call)
      await response.clone().arrayBuffer()
      return response
    } finally {
      window.openCalls--
    }
  }
}

/** Runs in the page: opens a screen over the one on top, as by a tap or a link, and says what is wrong with what stands there then. */
export async function travel({ url, isTapped = true, isBlank: staysBlank = false }: Way): Promise<string[]> {
  // The web views of older phones, which the tests hold to, have no checkVisibility.
  const isShown = (element: Element) => element.getClientRects().length > 0
  const findTop = () => document.querySelector('.screen:not(.covered)')
  const before = findTop()
  if (isTapped) {
    // As if the user had been there by a tap, and gone forward again
    const { launch, position } = history.state
    history.pushState({ launch, position: position + 1, hasOwnAddress: true }, '', `#/${url}`)
    dispatchEvent(new PopStateEvent('popstate'))
  } else location.hash = `/${url}`

  /** Whether there is nothing but a first line below the title bar. */
  function isBlank() {
    const body = findTop()!.querySelector('.screen-body')!
    const firstLine = body.getBoundingClientRect().top + 60
    const holdsText = (element: Element) => [...element.childNodes].some((node) => node instanceof Text && node.data.trim())
    return ![...body.querySelectorAll('*')].some(
      (element) =>
        (element.matches('img, svg, canvas, iframe, input') || holdsText(element)) &&
        isShown(element) &&
        element.getBoundingClientRect().bottom > firstLine,
    )
  }

  // Counted in frames too, the wait is as long as the page is slow. Some things, like a PDF, are drawn after the last answer.
  const start = performance.now()
  const isPatient = (frame: number) => frame < 300 || performance.now() - start < 5000
  for (let frame = 0, quiet = 0; isPatient(frame) && (quiet < 3 || (!staysBlank && isBlank())); frame++) {
    await new Promise(requestAnimationFrame)
    quiet = findTop() === before || window.openCalls ? 0 : quiet + 1
  }
  const words = document.body.innerText.match(/.*(null|undefined|NaN).*/g) ?? []
  return [...(isBlank() ? ['blank'] : []), ...words]
}

/** Runs in the page: closes the screen on top. */
export async function travelBack() {
  const findTop = () => document.querySelector('.screen:not(.covered)')
  const top = findTop()
  const start = performance.now()
  let moves: number[] = []
  const note = () => moves.push(performance.now())
  addEventListener('popstate', note)
  history.back()
  while (findTop() === top && performance.now() - start < 5000) {
    await new Promise(requestAnimationFrame)
    if (moves.length < 2 || performance.now() - moves[1]! < 100) continue
    // A sheet has taken the way back, and the app has gone forward to the screen again.
    moves = []
    history.back()
  }
  removeEventListener('popstate', note)
}
