import type { ask } from '../../src/common/feedback'
import type { useNavigation } from '../../src/screens/hooks'
import type { openLink, Screen } from '../../src/screens/stack'
import type * as bar from '../../src/screens/tab-bar'

declare global {
  interface Window {
    /** The screen on top and its ways to others */
    screen: Screen
    way: ReturnType<typeof useNavigation>
    /** Opens a screen as a notification does, whatever is on top. */
    notify: typeof openLink
    tabBar: typeof bar.tabBar
    setTabBarBadge: typeof bar.setTabBarBadge
    ask: typeof ask
    /** The back end tells of something new. */
    tellNews: () => void
    /** What the hooks of all screens have told since the start */
    life: string[]
  }
}
