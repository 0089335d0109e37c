/** Where the map flies after a place was picked in search. */
export interface MapSearchFlyTarget {
  /** "venue:", "candidate:", "mapbox:" or "event:", and the id of that kind. */
  id: string;
  latitude: number;
  longitude: number;
  name: string;
  address?: string;
  cityName?: string;
  source: string;
  placeId?: string;
  mapboxId?: string;
}

export interface GlobeCityFocusTarget {
  cityKey: string;
  name: string;
  openLocalMap: boolean;
  strictCityKey?: boolean;
}
