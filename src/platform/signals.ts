/** How the phone draws attention. */
import { TextToSpeech } from '@capacitor-community/text-to-speech'
import { Haptics } from '@capacitor/haptics'
import { Badge } from '@capawesome/capacitor-badge'

/** Does nothing where nothing can vibrate. */
export async function vibrate(duration: number) {
  await Haptics.vibrate({ duration }).catch(() => {})
}

/** Plays the sound of an address, and returns what ends it early. */
export function playSound(address: string): () => void {
  const audio = new Audio(address)
  // Browsers refuse sounds before the user has touched the page.
  audio.play().catch(() => {})
  return () => audio.pause()
}

/** Says something aloud, in place of what is being said. Stays silent on phones without a voice. */
export async function speak(text: string) {
  await TextToSpeech.speak({ text, lang: 'zh-CN', category: 'playback' }).catch(() => {})
}

/** Puts a number on the app's icon. Not every phone and browser can show one. */
export async function setLauncherBadge(count: number) {
  if ((await Badge.isSupported()).isSupported) await Badge.set({ count })
}
