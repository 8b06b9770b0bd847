import { showImagePreview } from 'vant'
import 'vant/es/image-preview/style'
import { watch } from 'vue'
import { topScreen } from '../screens/stack'

/** Fills the screen with pictures, of which one comes first, until another screen comes on top. */
export function showPictures(images: string[], startPosition = 0) {
  const stop = watch(topScreen, () => preview?.close())
  const preview = showImagePreview({ images, startPosition, onClose: stop })
}
