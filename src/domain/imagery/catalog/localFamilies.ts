const NEW_YORK =
  /^(nyc|brooklyn|queens|flushing|lic)$|nyc_new_jersey|nyc_metro|new_york|brooklyn_ny|manhattan|queens_ny|long_island_city/;
const MIAMI = /^(miami|south_beach)$|miami_fl_us|miami_beach/;
const TAMPA = /^(tampa|tampa_bay|tampa_bay_fl_us)$/;
const TWIN_CITIES = /^(minneapolis|st_paul|twin_cities)$|minneapolis_st_paul|minneapolis_mn_us|st_paul_mn_us/;

/**
 * Pictures whose id begins with `idPrefix` are shown only in cities whose key matches `home`. For the keys in `cities`,
 * they are preferred to other pictures. City keys have underscores here.
 */
export const LOCAL_FAMILIES = [
  { idPrefix: 'nyc-', home: NEW_YORK, cities: ['nyc_new_jersey'] },
  { idPrefix: 'miami-city-', home: MIAMI, cities: ['miami'] },
  { idPrefix: 'tampa-city-', home: TAMPA, cities: ['tampa_bay'] },
  { idPrefix: 'city-san-diego-', home: /san_diego/, cities: ['san_diego'] },
  { idPrefix: 'denver-city-', home: /denver/, cities: ['denver'] },
  { idPrefix: 'pittsburgh-city-', home: /pittsburgh/, cities: ['pittsburgh'] },
  { idPrefix: 'tijuana-city-', home: /tijuana/, cities: ['tijuana'] },
  { idPrefix: 'twin-cities-', home: TWIN_CITIES, cities: ['minneapolis', 'st_paul', 'twin_cities'] },
];

export function foldMetroKey(cityKey: string): string {
  if (NEW_YORK.test(cityKey)) return 'nyc_new_jersey';
  if (MIAMI.test(cityKey)) return 'miami';
  return TAMPA.test(cityKey) ? 'tampa_bay' : cityKey;
}

export function mayShowInCity(registryId: string, cityKey: string): boolean {
  return LOCAL_FAMILIES.every(({ idPrefix, home }) => !registryId.startsWith(idPrefix) || home.test(cityKey));
}
