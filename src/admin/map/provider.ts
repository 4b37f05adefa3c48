/// <reference types="google.maps" />
import { importLibrary, setOptions } from '@googlemaps/js-api-loader'

export type Position = google.maps.LatLngLiteral

const positionOf = (place: google.maps.LatLng | null | undefined): Position | undefined =>
  place ? { lat: place.lat(), lng: place.lng() } : undefined

interface MapParts {
  canvas: HTMLElement
  search: HTMLInputElement
  center: Position
  /** A place was chosen in the search; undefined: what was typed is none. */
  onPlace: (position: Position | undefined) => void
}

/** Draws the map with its place search; the provider's script is fetched for the first one. */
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
