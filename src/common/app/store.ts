import { reactive } from 'vue'

/** The soft keyboard, for screens that lift their input above it. */
export const keyboard = reactive({ isModalActive: false, keyHeight: 0 })
