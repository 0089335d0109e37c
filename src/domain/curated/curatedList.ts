/** A guide of events and places that a curator publishes for a city. A draft has no time of publication. */
export type CuratedList = {
  id: string;
  title: string;
  description: string | null;
  cityKey: string | null;
  coverImageUrl: string | null;
  sourceUrl: string | null;
  publishedAt: string | null;
  /** Staff keep it from everybody but its curator. */
  isHidden: boolean;
  curatorEntityId: string;
  curatorName: string | null;
  curatorEntityType: string;
  curatorClaimedByUserId: string | null;
  /** What a reader can still use of it. */
  itemCount: number;
};

/** Who can find a list, as its curator is told. */
export function curatedListState({
  isHidden,
  publishedAt,
  itemCount,
}: CuratedList): 'hidden' | 'draft' | 'over' | 'public' {
  if (isHidden) return 'hidden';
  if (!publishedAt) return 'draft';
  return itemCount === 0 ? 'over' : 'public';
}

type ListedItem = { position: number; curatorNote: string | null; sourceUrl: string | null };

export type CuratedListEventItem = ListedItem & {
  eventId: string;
  title: string;
  startTime: string;
  timeZone: string;
  isAllDay: boolean;
  venueName: string | null;
  imageUrl: string | null;
  boroughKey: string | null;
  cityKey: string | null;
  neighborhoodKey: string | null;
  regionCode: string | null;
  watchPlaceId: string | null;
  locationSource: string | null;
  locationConfidence: number | null;
};

export type CuratedListVenueItem = ListedItem & {
  watchPlaceId: string;
  name: string;
  cityName: string | null;
  addressDisplay: string | null;
  imageUrl: string | null;
};
