import { foldWords } from '@/core/text/fold';
import type { MaybeText } from '@/core/text/maybeText';
import { trimToUndefined } from '@/core/text/trim';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import {
  fallbackMedia,
  pulseFallbackImages,
  venueFallbackImages,
} from '@/domain/imagery/catalog/fallbackMedia';
import type { ImageSource } from '@/domain/imagery/imageSource';

import type { MapPin } from '../pins/mapPin';

const FALLBACK_BY_CATEGORY = {
  watch_party: fallbackMedia.eventSportsBarGameDay,
  public_viewing: fallbackMedia.eventSportsBarGameDay,
  music: fallbackMedia.eventLiveConcertCrowd,
  community: fallbackMedia.globalPulseCard,
  nightlife: pulseFallbackImages.nightclubDjCrowd,
  sports_bar: fallbackMedia.eventSportsBarGameDay,
  pub: fallbackMedia.eventSportsBarGameDay,
  bar: venueFallbackImages.speakeasyBar,
  cafe: venueFallbackImages.restaurantLounge,
  food: fallbackMedia.eventFood,
  restaurant: venueFallbackImages.restaurantLounge,
  venue: venueFallbackImages.bigScreen,
  general: fallbackMedia.globalCityHero,
};

type MapCardImageCategory = keyof typeof FALLBACK_BY_CATEGORY;

/** The first row that contains the key of the place or of the event wins. */
const CATEGORY_RULES: [MapCardImageCategory, placeKeys: string[], eventKeys: string[]][] = [
  ['watch_party', [], ['watch_party']],
  ['public_viewing', ['fan_zone'], ['fan_zone']],
  ['music', ['music_venue'], ['music']],
  ['community', [], ['community']],
  ['nightlife', ['nightlife', 'club', 'nightclub'], ['nightlife']],
  ['sports_bar', ['sports_bar', 'soccer_bar', 'sports_venue'], ['sports']],
  ['pub', ['pub'], []],
  ['bar', ['bar', 'bar_pub', 'biergarten', 'brewery', 'lounge'], []],
  ['cafe', ['cafe'], []],
  ['food', ['fast_food', 'food'], ['food']],
  ['restaurant', ['restaurant', 'restaurant_cafe', 'food_hall', 'bakery'], ['restaurant']],
  ['venue', [], ['art']],
];

export function resolveMapCardImageCategory(subject: {
  placeCategory?: MaybeText;
  venueType?: MaybeText;
  eventCategory?: MaybeText;
}): MapCardImageCategory {
  const placeKey = foldWords(subject.placeCategory ?? subject.venueType ?? '', '_');
  const eventKey = foldWords(subject.eventCategory ?? '', '_');
  const rule = CATEGORY_RULES.find(
    ([, placeKeys, eventKeys]) => placeKeys.includes(placeKey) || eventKeys.includes(eventKey),
  );
  return rule?.[0] ?? (placeKey ? 'venue' : 'general');
}

export function resolveMapCardCategoryFallbackAsset(category: MapCardImageCategory): ImageSource {
  return FALLBACK_BY_CATEGORY[category].src;
}

export function safeMapSheetImageUri(uri: MaybeText): string | undefined {
  const address = trimToUndefined(uri);
  return address && !/\.webp($|\?)|image\/webp/i.test(address) ? address : undefined;
}

export type MapCardImage = { source: ImageSource; fallback: ImageSource };

export function resolveMapCardImage({
  pin,
  event,
  placeImageUrl,
}: {
  pin: MapPin;
  event?: DiscoveryEvent;
  placeImageUrl?: MaybeText;
}): MapCardImage {
  const fallback = resolveMapCardCategoryFallbackAsset(
    resolveMapCardImageCategory({ ...pin, eventCategory: event?.category }),
  );
  const uri =
    safeMapSheetImageUri(event && !event.imageIsFallback ? event.image : null) ??
    safeMapSheetImageUri(placeImageUrl ?? event?.venue.image);
  return { source: uri ? { uri } : fallback, fallback };
}
