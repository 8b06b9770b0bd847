import type { Component } from 'vue'
import { byPath } from './page-paths'

/** The screens of the page table that are written, each in the room of its area, at its path. */
export const pageFiles = byPath(
  import.meta.glob<Component>(['./areas/*/pages/**/*.vue', './components/modal.vue'], { import: 'default' }),
)
