/** Enters what one area alone may bring: with two answers to the same thing, nobody would know which one counts. */
export function register<Value>(entries: Map<string, Value>, name: string, value: Value) {
  if (entries.has(name)) throw new Error(`The sample back end has two answers for ${name}`)
  entries.set(name, value)
}
