import type { FunctionalComponent, SVGAttributes } from 'vue'

declare module 'vue' {
  /** Icons in templates need no import. */
  interface GlobalComponents {
    [icon: `i-ph-${string}`]: FunctionalComponent<SVGAttributes>
  }
}
