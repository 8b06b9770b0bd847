const earthRadius = 6_378_137

/** The distance between two points in metres, as the first element of a list. All numbers are degrees in WGS-84. */
export function calcTiandituDistance(latitude: number, longitude: number, hereLatitude: number, hereLongitude: number): [number] {
  const [a, b] = [radians(latitude), radians(hereLatitude)]
  const chord = halfSine(a - b) + Math.cos(a) * Math.cos(b) * halfSine(radians(longitude - hereLongitude))
  return [2 * earthRadius * Math.asin(Math.sqrt(chord))]
}

const radians = (degrees: number) => (degrees * Math.PI) / 180
const halfSine = (angle: number) => Math.sin(angle / 2) ** 2
