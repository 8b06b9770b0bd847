import type { Component } from 'vue'

/** The screens of the page table that are written, each in the file at its path. */
export const pageFiles = import.meta.glob<Component>(
  ['./pages/**/*.vue', '!./pages/**/components/**', './components/modal.vue'],
  { import: 'default' },
)
