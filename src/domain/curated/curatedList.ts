/** A curator's guide to events and places. A draft has no publication time. */
export type CuratedList = {
  id: string;
  title: string;
  description: string | null;
  cityKey: string | null;
  coverImageUrl: string | null;
  sourceUrl: string | null;
  publishedAt: string | null;
  /** Staff have hidden the list from everyone except its curator. */
  isHidden: boolean;
  curatorEntityId: string;
  curatorName: string | null;
  curatorEntityType: string;
  curatorClaimedByUserId: string | null;
  /** The number of items that readers see. Events that have ended don't count. */
  itemCount: number;
};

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
  updatedAt: string;
};

export type CuratedListVenueItem = ListedItem & {
  watchPlaceId: string;
  name: string;
  cityName: string | null;
  addressDisplay: string | null;
  imageUrl: string | null;
};
