/** The map service, whose script draws maps in the page. */
import { mapUrl } from '../settings'
import { within } from '../timing'

/**
 * The load that is under way or done, shared by all callers. Undefined before the first call and
 * again after a failure.
 */
let loading: Promise<Service> | undefined

/** Loads the service's script once. Fails without network, or where the service doesn't accept the key. */
export function loadMapService(key: string): Promise<Service> {
  // The promise is stored before anything is awaited, so a second call during the load gets the
  // same one and adds no second script. A key passed then has no effect.
  loading ??= within(15_000, addScript(`${mapUrl}/api?${new URLSearchParams({ v: '4.0', tk: key })}`)).catch((error) => {
    // Without this the rejected promise would stay here and every later call would fail at once,
    // with no new attempt.
    loading = undefined
    // Thrown again because a catch that returns would turn the failure into a service that is
    // undefined.
    throw error
  })
  return loading
}

function addScript(src: string): Promise<Service> {
  return new Promise((resolve, reject) => {
    const script = document.createElement('script')
    // onload only tells that the script has run. Whether it set its global decides between success
    // and refusal.
    script.onload = () => (window.T ? resolve(window.T) : reject(new Error('The map service refuses')))
    script.onerror = reject
    script.src = src
    // The browser fetches the script only once it is in the document, by which time both handlers
    // are set.
    document.head.append(script)
  })
}

/** What the app uses of the service's script */
export interface Service extends Record<LineKind, new (points: LngLat[], options: object) => Overlay> {
  Map: new (elementId: string) => ServiceMap
  LngLat: new (lon: number, lat: number) => LngLat
  LngLatBounds: new (corner: LngLat, opposite: LngLat) => object
  Point: new (x: number, y: number) => object
  Icon: new (options: { iconUrl: string; iconSize: object; iconAnchor: object }) => object
  Marker: new (at: LngLat, options: { icon?: object }) => Marker
  InfoWindow: new (html: string, options: object) => Overlay & { setLngLat(at: LngLat): void }
  Label: new (options: object) => Overlay & { setBackgroundColor(colour: string): void; setBorderLine(width: number): void }
  Circle: new (centre: LngLat, radius: number, options: object) => Overlay
  Rectangle: new (bounds: object, options: object) => Overlay
}

/**
 * These constructors share one signature, so code can pick one by its name and call it the same
 * way.
 */
export type LineKind = 'Polyline' | 'Polygon' | 'PolylineArrow' | 'CardinalCurve' | 'CardinalCurveArrow'

export interface LngLat {
  getLng(): number
  getLat(): number
}

export interface Overlay {
  addEventListener(event: 'click', callback: () => void): void
}

export interface Marker extends Overlay {
  setLngLat(at: LngLat): void
}

type Switch = 'Drag' | 'DoubleClickZoom' | 'Inertia' | 'PinchToZoom'
/**
 * The template type spells out a pair of methods for each switch, such as enableDrag and
 * disableDrag.
 */
interface ServiceMap extends Record<`${'enable' | 'disable'}${Switch}`, () => void> {
  addEventListener(event: 'load' | 'dragstart' | 'move' | 'moveend' | 'zoomend', callback: () => void): void
  centerAndZoom(centre: LngLat, zoom: number): void
  panTo(centre: LngLat, zoom: number): void
  getCenter(): LngLat
  getZoom(): number
  setZoom(zoom: number): void
  setViewport(places: LngLat[]): void
  setMapType(type: unknown): void
  checkResize(): void
  addOverLay(overlay: Overlay): void
  removeOverLay(overlay: Overlay): void
}

declare global {
  interface Window {
    /**
     * Optional because the global exists only after the script has run.
     */
    T?: Service
    TMAP_NORMAL_MAP: unknown
    TMAP_SATELLITE_MAP: unknown
  }
}
