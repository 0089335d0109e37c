/**
 * Names a city to focus on; coordinates and both flags are optional.
 */
export interface GlobeCityFocusTarget {
  cityKey: string;
  name: string;
  lat?: number;
  lng?: number;
  openLocalMap?: boolean;
  strictCityKey?: boolean;
}
