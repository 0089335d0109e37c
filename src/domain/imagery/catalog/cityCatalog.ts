import { catalogEntry } from './catalogEntry';

const city = (id: string) => catalogEntry(id, `cities/${id}`, 'hero', 'home');

/**
 * A picture that only its own city may use needs an id with a prefix from `LOCAL_FAMILIES`, and a key here that matches
 * a pattern in `REGIONAL_POOLS`.
 */
export const cityImages = {
  argentina: city('city-argentina'),
  colombia: city('city-colombia'),
  england: city('city-england'),
  spain: city('city-spain'),
  france: city('city-france'),
  germany: city('city-germany'),
  portugal: city('city-portugal'),
  drCongo: city('city-dr-congo'),
  fans: city('city-fans'),
  fanZone: city('city-fan-zone'),
  nycNightlife: city('city-nyc-nightlife'),
  nycNight: city('city-nyc-night'),

  nycBrooklynHeights: city('nyc-brooklyn-heights-promenade'),
  nycBrooklynFleaMarket: city('nyc-brooklyn-flea-market'),
  nycManhattanBryantPark: city('nyc-manhattan-bryant-park'),
  nycManhattanMidtown: city('nyc-manhattan-midtown-skyline'),
  nycQueensSubwayUnisphere: city('nyc-queens-subway-unisphere'),
  nycQueensNightMarket: city('nyc-queens-night-market'),
  sanDiegoBaySkyline: city('city-san-diego-bay-skyline'),
  sanDiegoPacificBeach: city('city-san-diego-pacific-beach'),
  denverCityDowntownFrontRangeSkyline: city('denver-city-downtown-front-range-skyline'),
  denverCityWashingtonPark: city('denver-city-washington-park'),
  miamiCityDowntownWaterfront: city('miami-city-downtown-waterfront'),
  miamiCityWynwoodMuralCafe: city('miami-city-wynwood-mural-cafe'),
  miamiCitySouthBeach: city('miami-city-south-beach'),
  tampaCityRiverwalkSkylineDay: city('tampa-city-riverwalk-skyline-day'),
  tampaCityYborMarket: city('tampa-city-ybor-market'),
  pittsburghCityDuquesneIncline: city('pittsburgh-city-duquesne-incline'),
  pittsburghCityPncParkCrowd: city('pittsburgh-city-pnc-park-crowd'),
  tijuanaCityArcoBoulevard: city('tijuana-city-arco-boulevard'),
  tijuanaCityHidalgoMarket: city('tijuana-city-hidalgo-market'),
};

export type CityImageKey = keyof typeof cityImages;

/**
 * In `cityImages`, these pictures would also be shown for other cities, because `REGIONAL_POOLS` has no entry for the
 * Twin Cities.
 */
export const twinCitiesImages = {
  skyline: city('twin-cities-riverfront-skyline'),
  lakes: city('twin-cities-lakeside-park'),
};
