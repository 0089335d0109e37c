import { uniqueBy } from '@/core/values/lists';

import { SAMPLE_MEMBERS } from './cast';
import { SAMPLE_EVENTS, type SampleEvent } from './sampleWorld';

export const localsOf = ({ place }: SampleEvent) =>
  SAMPLE_MEMBERS.filter(({ cityKey }) => cityKey === place.city.cityKey);

/** Cities whose members can hold a conversation talk about their soonest events, and nothing is said twice in the world. */
export const TALKED_ABOUT = uniqueBy(
  SAMPLE_EVENTS.filter((event) => event.index < 18 && localsOf(event).length > 2),
  ({ series }) => series,
);
