/** The stored photos as they are now, with what the user has added to those of before, and without what they have taken out. */
export function takeOver(photos: string[], before: string[], now: string[]): string[] {
  const isRemoved = (photo: string) => before.includes(photo) && !photos.includes(photo)
  const added = photos.filter((photo) => !before.includes(photo) && !now.includes(photo))
  return [...now.filter((photo) => !isRemoved(photo)), ...added]
}
