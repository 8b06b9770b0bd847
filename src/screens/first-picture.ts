/** Resolves once the first picture of the app stands. What that doesn't show waits for it, and so do calls to the back end. */
export const firstPicture = new Promise<void>((resolve) => {
  requestAnimationFrame(() => setTimeout(resolve))
  setTimeout(resolve, 1000) // An app that starts unseen draws nothing.
})
