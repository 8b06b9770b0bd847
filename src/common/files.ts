/** Reads a file, or what stands at an address within the app, as the data URL that uploads take. */
export async function pathToBase64(file: Blob | string): Promise<string> {
  const blob = typeof file === 'string' ? await (await fetch(file)).blob() : file
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(new Error('无法读取文件', { cause: reader.error }))
    reader.readAsDataURL(blob)
  })
}
