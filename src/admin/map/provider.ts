/// <reference types="google.maps" />
import { importLibrary, setOptions } from '@googlemaps/js-api-loader'

export type Position = google.maps.LatLngLiteral

const positionOf = (place: google.maps.LatLng | null | undefined): Position | undefined =>
  place ? { lat: place.lat(), lng: place.lng() } : undefined

interface MapParts {
  canvas: HTMLElement
  search: HTMLInputElement
  center: Position
  /** Called with the place that was chosen in the search, or with undefined if it wasn't found. */
  onPlace: (position: Position | undefined) => void
}

/** Shows a map with a search for places. Loads the provider's script the first time. */
export async function openMap(key: string, { canvas, search, center, onPlace }: MapParts) {
  setOptions({ key })
  const [{ Map: ProviderMap }, { Autocomplete }, { Marker }] = await Promise.all([
    importLibrary('maps'),
    importLibrary('places'),
    importLibrary('marker'),
  ])
  const map = new ProviderMap(canvas, { center, zoom: 12 })
  const places = new Autocomplete(search, { fields: ['geometry.location'] })
  places.addListener('place_changed', () => onPlace(positionOf(places.getPlace().geometry?.location)))

  return {
    showAt: (position: Position) => map.setCenter(position),
    addPin(position: Position) {
      const pin = new Marker({ map, position })
      pin.addListener('click', () => map.setCenter(position))
    },
  }
}
