import { uniqueBy } from '@/core/values/lists';

import { SAMPLE_MEMBERS } from './cast';
import { SAMPLE_EVENTS, type SampleEvent } from './sampleWorld';

export const localsOf = ({ place }: SampleEvent) =>
  SAMPLE_MEMBERS.filter(({ cityKey }) => cityKey === place.city.cityKey);

/** Each series is used only once, so that no comment appears twice. */
export const TALKED_ABOUT = uniqueBy(
  SAMPLE_EVENTS.filter((event) => event.index < 18 && localsOf(event).length > 2),
  ({ series }) => series,
);
