import { networkOrPause } from '../timing'

/** How often each picture has failed */
const failures = new WeakMap<HTMLImageElement, number>()

/**
 * Loads the pictures that the network has lost, on whatever screen: as soon as there is one again, and after ever longer
 * pauses, since a weak network is never gone, and a picture may really be missing.
 */
export const reloadLostPictures = () => addEventListener('error', hear, { capture: true })

function hear(event: Event) {
  const picture = event.target
  if (!(picture instanceof HTMLImageElement)) return
  if (picture.closest('.van-image')) event.stopPropagation() // It would give the picture up for good.
  void reload(picture)
}

async function reload(picture: HTMLImageElement) {
  const { src } = picture
  const count = (failures.get(picture) ?? 0) + 1
  failures.set(picture, count)
  await networkOrPause(Math.min(1500 * 2 ** count, 60_000))
  if (picture.isConnected && picture.src === src) picture.src = src
}
