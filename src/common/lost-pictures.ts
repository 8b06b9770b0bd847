import { networkOrPause } from './timing'

/** How often each picture has failed */
const failures = new WeakMap<HTMLImageElement, number>()

/**
 * Loads the pictures that the network has lost, on whatever screen: as soon as there is one again, and after ever longer
 * pauses, since a weak network is never gone, and a picture may really be missing.
 */
export const reloadLostPictures = () =>
  addEventListener('error', ({ target }) => void (target instanceof HTMLImageElement && reload(target)), { capture: true })

async function reload(picture: HTMLImageElement) {
  const { src } = picture
  const count = (failures.get(picture) ?? 0) + 1
  failures.set(picture, count)
  await networkOrPause(Math.min(1500 * 2 ** count, 60_000))
  if (picture.isConnected && picture.src === src) picture.src = src
}
