/** The files of screens by the screens' paths: src/areas/repairs/pages/repair/index.vue is pages/repair/index. */
export const byPath = <File>(files: Record<string, File>): Record<string, File> =>
  Object.fromEntries(Object.entries(files).map(([file, content]) => [file.replace(/^.*?(?=pages\/)|\.vue$/g, ''), content]))
