/** What can be drawn on a map. */
import type { LineKind, LngLat, Marker, Overlay, Service } from './map-service'
import { debounce } from '../timing'

export interface Place {
  lon: number | string
  lat: number | string
}

export interface MapMarker extends Place {
  icon?: string
  width?: number
  height?: number
  /** The point of the icon that stands on the place: else the middle of its lower edge */
  offsetX?: number
  offsetY?: number
  click?: boolean
}

/**
 * Longitude comes first, as in the LngLat constructor, into which pairs are spread.
 */
type Pair = [lon: number, lat: number]

/** Something drawn over a map. Colours, line widths and the like go to the service as they are. */
export interface MapOver extends Partial<Place> {
  /**
   * Picks the function in `shapes` that draws it, and with it the fields that must be there: `rad`
   * and a place for a circle, both corners for a rect, `points` for the lines.
   */
  type: keyof typeof shapes
  content?: string
  offsetX?: number
  offsetY?: number
  autoPanPaddingX?: number
  autoPanPaddingY?: number
  /** In metres */
  rad?: number
  points?: Pair[]
  leftTop?: Pair
  rightBottom?: Pair
  click?: boolean
  /**
   * Lets further options through to the service, and lets `removeOvers` compare a property by any
   * name.
   */
  [option: string]: unknown
}

interface MapOption {
  /** 1 shows satellite pictures. */
  type?: number
  center?: Place
  zoom?: number
  markers?: MapMarker[]
  overs?: MapOver[]
}

/**
 * From the names callers use to the endings of the service's methods: { inertia: false } ends in a
 * call of disableInertia.
 */
const switches = { drag: 'Drag', doubleClickZoom: 'DoubleClickZoom', inertia: 'Inertia', pinchToZoom: 'PinchToZoom' } as const
type MapSwitches = Partial<Record<keyof typeof switches, boolean>>

interface MapEvents {
  loaded(): void
  startDrag(lon: number, lat: number): void
  /**
   * Follows every movement that the service reports, not just the end of a drag.
   */
  endDrag(lon: number, lat: number): void
  zoomEnd(lon: number, lat: number, zoom: number): void
  click(target: MapMarker | MapOver): void
}

/** Draws a map into an element, and returns what can be done with it. */
export function openMap(service: Service, elementId: string, centre: Pair, zoom: number, events: MapEvents) {
  const map = new service.Map(elementId)
  // Coordinates may come as text, hence Number. A missing one becomes NaN, so shapes that can do
  // without a place ask `isPlaced` first.
  const lngLat = ({ lon, lat }: Partial<Place>) => new service.LngLat(Number(lon), Number(lat))
  let markers: Overlay[] = []
  // This is the language's own Map, as the service's is only reached through `service`. Being kept
  // apart from `markers`, these escape the clearing in `setMarkers`.
  const moving = new Map<string, Marker>()
  // Removal is decided by the record but carried out on the overlay, so the two are kept together.
  let overs: { over: MapOver; overlay: Overlay }[] = []

  const centreNow = () => [map.getCenter().getLng(), map.getCenter().getLat()] as const
  // move and moveend share this one debounced function. With one each, a single movement could be
  // reported twice.
  const atRest = debounce(() => events.endDrag(...centreNow()), 100)
  map.addEventListener('load', events.loaded)
  map.addEventListener('dragstart', () => events.startDrag(...centreNow()))
  map.addEventListener('move', atRest)
  map.addEventListener('moveend', atRest)
  map.addEventListener('zoomend', () => events.zoomEnd(...centreNow(), map.getZoom()))
  // Comes after the listeners, so that the load event can't pass before anyone listens.
  map.centerAndZoom(new service.LngLat(...centre), zoom)

  function add(overlay: Overlay, record: MapMarker | MapOver) {
    // The caller gets back the very record it passed in, and can tell by it what was clicked.
    if (record.click) overlay.addEventListener('click', () => events.click(record))
    map.addOverLay(overlay)
    return overlay
  }

  function removeWhere(matches: (over: MapOver) => boolean) {
    for (const { over, overlay } of overs) if (matches(over)) map.removeOverLay(overlay)
    // The list must hold just what is still on the map, so it is filtered by the same test that
    // chose the overlays to remove.
    overs = overs.filter(({ over }) => !matches(over))
  }

  const operations = {
    // Changes only what is given. An empty list of markers clears them all, while an empty list of
    // overs removes nothing, since `setOvers` clears only the kinds it finds in the list. The
    // parameters hide the outer `markers` and `overs` here.
    setOption({ type, center, zoom, markers, overs }: MapOption) {
      if (type !== undefined) operations.setType(type)
      // A zoom given with a centre travels along in the same pan, so `setZoom` is only for a zoom
      // on its own. Zoom 0 counts as not given.
      if (center) operations.setCenter(center.lon, center.lat, zoom)
      else if (zoom) operations.setZoom(zoom)
      if (markers) operations.setMarkers(markers)
      if (overs) operations.setOvers(overs)
    },
    setCenter(lon: Place['lon'], lat: Place['lat'], zoom?: number) {
      // The service has to know the element's present size before it can put a place in the
      // middle.
      map.checkResize()
      map.panTo(lngLat({ lon, lat }), zoom || map.getZoom())
    },
    /** Shows all of the places at once. */
    fitTo(places: Place[]) {
      map.checkResize()
      map.setViewport(places.map(lngLat))
    },
    setType(type: number) {
      // The map types are read from window at the time of the call, as the service's script sets
      // them. Any number but 1 leads back to the normal map.
      map.setMapType(type === 1 ? window.TMAP_SATELLITE_MAP : window.TMAP_NORMAL_MAP)
    },
    setZoom(zoom: number) {
      map.setZoom(zoom)
    },
    setEnable(behaviours: MapSwitches) {
      // Switches that aren't named stay as they are. One that is named but undefined is turned
      // off, like false.
      for (const [name, on] of Object.entries(behaviours))
        map[`${on ? 'enable' : 'disable'}${switches[name as keyof MapSwitches]}`]()
    },
    setMarkers(records: MapMarker[] = []) {
      // The old markers go first, while the list still knows them. A call without records just
      // clears.
      for (const marker of markers) map.removeOverLay(marker)
      markers = records.map((record) => add(new service.Marker(lngLat(record), iconOf(service, record)), record))
    },
    /** Puts a marker on the map that can be moved by its name. It stays when the others are replaced. */
    moveMarker(name: string, record: MapMarker) {
      const marker = moving.get(name)
      // A known name only changes its place: icon and click target stay those of the first record.
      if (marker) return marker.setLngLat(lngLat(record))
      const added = new service.Marker(lngLat(record), iconOf(service, record))
      add(added, record)
      moving.set(name, added)
    },
    addOvers(records: MapOver[]) {
      for (const over of records) overs.push({ over, overlay: add(shapes[over.type](service, over, lngLat), over) })
    },
    /** Replaces all of the kinds that are in the list. */
    setOvers(records: MapOver[]) {
      // All clearing is done before anything is added. In one loop, the second of two circles
      // would remove the first.
      for (const { type } of records) operations.clearOvers(type)
      operations.addOvers(records)
    },
    removeOvers(property: string, value: unknown) {
      // Compares strictly, so 5 doesn't match '5'.
      removeWhere((over) => over[property] === value)
    },
    clearOvers(type?: MapOver['type'] | '') {
      // Without a type, or with an empty one, everything goes.
      removeWhere((over) => !type || over.type === type)
    },
    resize() {
      map.checkResize()
    },
  }
  return operations
}

export type MapOperations = ReturnType<typeof openMap>

function iconOf({ Icon, Point }: Service, { icon, width = 24, height = 24, offsetX, offsetY }: MapMarker) {
  if (!icon) return {}
  // An icon of 32 × 40 without offsets is anchored at 16, 40. An offset of 0 is kept, because ??
  // replaces only null and undefined.
  const iconAnchor = new Point(offsetX ?? width / 2, offsetY ?? height)
  return { icon: new Icon({ iconUrl: icon, iconSize: new Point(width, height), iconAnchor }) }
}

type ToLngLat = (place: Partial<Place>) => LngLat

const shapes = {
  infowindow({ InfoWindow, Point }: Service, over: MapOver, lngLat: ToLngLat) {
    const { offsetX, offsetY, autoPanPaddingX, autoPanPaddingY } = over
    // If both are 0 or missing, no point is made. If one is set, the other counts as 0: 10 and
    // undefined give 10, 0.
    const shift = (x?: number, y?: number) => (x || y ? new Point(x ?? 0, y ?? 0) : undefined)
    // The points come after the spread, so that they replace fields of the same name in the
    // record.
    const options = { ...over, offset: shift(offsetX, offsetY), autoPanPadding: shift(autoPanPaddingX, autoPanPaddingY) }
    const infoWindow = new InfoWindow(htmlOf(over), options)
    if (isPlaced(over)) infoWindow.setLngLat(lngLat(over))
    return infoWindow
  },
  label({ Label, Point }: Service, over: MapOver, lngLat: ToLngLat) {
    // These styles go onto the box inside the label, as the label's own background and border are
    // taken away below.
    const { color, fontSize, backgroundColor, borderRadius, padding } = over
    const label = new Label({
      ...over,
      text: htmlOf(over, { color, fontSize, backgroundColor, borderRadius, padding }),
      position: isPlaced(over) ? lngLat(over) : undefined,
      offset: new Point(over.offsetX ?? 0, over.offsetY ?? 0),
    })
    // The text brings a box of its own.
    label.setBackgroundColor('transparent')
    label.setBorderLine(0)
    return label
  },
  circle: ({ Circle }: Service, over: MapOver, lngLat: ToLngLat) => new Circle(lngLat(over), over.rad!, over),
  rect({ Rectangle, LngLatBounds, LngLat }: Service, over: MapOver) {
    return new Rectangle(new LngLatBounds(new LngLat(...over.leftTop!), new LngLat(...over.rightBottom!)), over)
  },
  polyline: lineBy('Polyline'),
  polygon: lineBy('Polygon'),
  polylineArrow: lineBy('PolylineArrow'),
  cardinalCurve: lineBy('CardinalCurve'),
  cardinalCurveArrow: lineBy('CardinalCurveArrow'),
}

/**
 * Returns a function because the service is only known when something is drawn.
 */
function lineBy(kind: LineKind) {
  return (service: Service, over: MapOver) =>
    new service[kind](
      over.points!.map((pair) => new service.LngLat(...pair)),
      over,
    )
}

/**
 * 0 counts as no place, just like an empty text, a missing value or one that isn't a number.
 */
const isPlaced = ({ lon, lat }: MapOver) => Boolean(Number(lon) && Number(lat))

/** The service takes texts as HTML, but they come from people. */
function htmlOf({ content = '' }: MapOver, style = {}): string {
  const box = document.createElement('div')
  // Set as text, so markup in it shows as typed: < comes out as &lt; in the HTML.
  box.textContent = content
  // A style that the record lacks is undefined here, which is no valid CSS value, so the browser
  // ignores it.
  Object.assign(box.style, style)
  return box.outerHTML
}
