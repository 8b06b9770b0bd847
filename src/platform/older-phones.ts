/** What the app and its packages use, and the oldest web views don't know yet. Comes before all else. */

add(Object, 'hasOwn', (object, key) => Object.prototype.hasOwnProperty.call(object, key))

add(Array.prototype, 'at', function (this: unknown[], index) {
  return this[index < 0 ? this.length + index : index]
})

add(Array.prototype, 'findLast', function (this: unknown[], test: (item: unknown, index: number, all: unknown[]) => unknown) {
  for (let index = this.length - 1; index >= 0; index--) if (test(this[index], index, this)) return this[index]
})

add(Element.prototype, 'replaceChildren', function (this: Element, ...children) {
  this.textContent = ''
  this.append(...children)
})

add(AbortSignal, 'timeout', (milliseconds) => {
  const controller = new AbortController()
  setTimeout(() => controller.abort(), milliseconds)
  return controller.signal
})

function add<Host extends object, Name extends keyof Host>(host: Host, name: Name, value: Host[Name]) {
  // By a mere assignment it would turn up in each `for … in`.
  if (!(name in host)) Object.defineProperty(host, name, { value, configurable: true, writable: true })
}
