/** What a row of the page table says of a screen. */
export interface PageOptions {
  title: string
  /** One of the screens of the tab bar: stays alive once opened. Its icons lie in /static/tabBar/. */
  tab?: { text: string; icon: string; selectedIcon: string }
  /** Draws its own head instead of the navigation bar. */
  bare?: boolean
  /** Colours of the navigation bar where they differ from black on white. */
  bar?: BarColours
  /** A button at the right end of the navigation bar, which tells the screen of taps by onBarButton. */
  button?: 'search'
}

export interface BarColours {
  background: string
  text: string
}

declare const query: unique symbol
type NoQuery = Record<string, never>

/** The row of a screen, with what the screen reads from its address. */
interface ScreenRow<Query extends object> extends PageOptions {
  [query]?: Query
}

/** `screen<{ id: Id }>('维修详情')`: whoever opens the screen has to hand over an id. */
export function screen<Query extends object = NoQuery>(options: string | PageOptions): ScreenRow<Query> {
  return typeof options === 'string' ? { title: options } : options
}

/** What a row's screen has to be handed */
export type QueryOfRow<Row> = Row extends ScreenRow<infer Query> ? Query : never
