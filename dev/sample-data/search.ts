import { HOUR_MS, MINUTE_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';

import type { SampleContext, SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { SAMPLE_MEMBERS } from './world/cast';
import { isLiveAtStart } from './world/eventTimes';
import { coverUrl } from './world/pictures';
import { cycle, locationColumns, SAMPLE_PLACES } from './world/sampleWorld';
import { localsOf, TALKED_ABOUT } from './world/talkedAbout';

const SCENES = ['Salsa Socials', 'Vinyl Listening Circle', 'Sunrise Run Club', 'Late Night Ramen'];
const UNDER_REVIEW = ['Casa Azul', 'The Paper Lantern'];

const CITY_PLACES = SAMPLE_PLACES.filter(
  ({ city }, index) => SAMPLE_PLACES.findIndex((place) => place.city === city) === index,
);

async function loadFreshClips(context: SampleContext) {
  const clips = await Promise.all(
    TALKED_ABOUT.filter(isLiveAtStart).map(async (event, turn) => {
      const { id, index, place, theme, arrival } = event;
      const picture = await coverUrl(context, theme, turn);
      const createdAt = context.now.getTime() - (4 + 30 * index) * MINUTE_MS;
      return {
        id: sampleId(`fresh-clip:${id}`),
        creator_id: sampleMemberId(cycle(localsOf(event), index + 1).handle),
        event_id: id,
        city_key: place.city.cityKey,
        media_url: picture,
        thumbnail_url: picture,
        caption: arrival,
        created_at: toIso(createdAt),
        expires_at: toIso(createdAt + 24 * HOUR_MS),
      };
    }),
  );
  await context.upsert('pulse_clips', clips);
}

export const loadSearchables: SampleStep = async (context) => {
  await context.upsert(
    'scenes',
    CITY_PLACES.flatMap(({ city }, turn) =>
      [turn, turn + 1].map((nth) => ({
        id: sampleId(`scene:${city.cityKey}:${nth}`),
        name: `${cycle(SCENES, nth)} ${city.city}`,
        city_name: city.city,
        city_key: city.cityKey,
        trust_score: 0.7,
      })),
    ),
  );
  await context.upsert(
    'candidate_places',
    CITY_PLACES.map((place, turn) => {
      const { city_name, city_key, lat, lng } = locationColumns(place);
      return {
        id: sampleId(`candidate:${place.city.cityKey}`),
        name: cycle(UNDER_REVIEW, turn),
        address_display: `${place.address}, ${place.city.city}`,
        review_status: 'pending_review',
        city_name,
        city_key,
        lat,
        lng,
      };
    }),
  );
  await loadFreshClips(context);

  const fans = SAMPLE_MEMBERS.slice(0, 3).map(({ handle }) => sampleMemberId(handle));
  await context.sql('delete from public.search_interest_signals where user_id = any ($1)', [fans]);
  await context.sql(
    `insert into public.search_interest_signals (user_id, topic_key, city_key)
     select fan, topic, city from unnest($1::uuid[]) as fan, unnest($2::text[]) as city,
       unnest(array['team:KR', 'team_watch_scene']) as topic`,
    [fans, CITY_PLACES.map(({ city }) => city.cityKey)],
  );
};
