/*
 * Gives every city that has sample members one row for each entry of MOMENTS, and varies the rows
 * by the entry's position, called turn. The turn decides the source of the video, its age, its
 * score and which place is asked for. City and film together make both the row id and the video
 * id, so a film may appear only once in MOMENTS.
 */
import { drawFilmPicture, type FilmName } from '@dev/artwork/films';

import { MINUTE_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';

import type { SampleContext, SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { SAMPLE_MEMBERS } from './world/cast';
import { cycle, findPlace, SAMPLE_EVENTS } from './world/sampleWorld';
import type { VenueKindKey } from './world/venueKinds';

/**
 * YouTube ids have 11 characters, and the made-up ids keep that length.
 */
const VIDEO_ID_LENGTH = 11;
/**
 * The set keeps the order in which cities first appear among the members. That position ends up in
 * the video ids, so reordering the cast changes them.
 */
const CITIES = [...new Set(SAMPLE_MEMBERS.map(({ cityKey }) => cityKey))];

interface Moment {
  film: FilmName;
  venue: VenueKindKey;
  title: string;
  /** If this is set, the moment belongs to the city's first event with this category. */
  category?: string;
}

const MOMENTS: readonly Moment[] = [
  { film: 'sportsbar', venue: 'sportsBar', title: 'Stoppage-time winner', category: 'watch_party' },
  { film: 'gridiron', venue: 'sportsBar', title: 'Fourth and goal' },
  { film: 'hoops', venue: 'sportsBar', title: 'A three at the buzzer' },
  { film: 'hockey', venue: 'sportsBar', title: 'Overtime, standing up' },
  { film: 'soccer', venue: 'park', title: 'From the halfway line', category: 'soccer' },
  { film: 'baseball', venue: 'sportsBar', title: 'Walk-off in the ninth' },
];

/** Every second moment is a member's own video. The others look like videos that the import job found on YouTube. */
function momentRow(
  { now, url }: SampleContext,
  cityKey: string,
  { film, venue, title, category }: Moment,
  turn: number,
) {
  // The first match in SAMPLE_EVENTS wins. Without a match, event_id stays undefined and the place
  // comes from findPlace.
  const event = SAMPLE_EVENTS.find(
    ({ place, format }) => place.city.cityKey === cityKey && format.category === category,
  );
  // Turns 0 to 5 give 0, 1, 1, 2, 2 and 3 here.
  const place = event?.place ?? findPlace(cityKey, venue, Math.ceil(turn / 2));
  // Zeros fill the space between film and city number: hoops in the second city becomes
  // hoops-00001. The longest film name, sportsbar, leaves room for a single digit, which is enough
  // for ten cities.
  const videoId = `${film}-${String(CITIES.indexOf(cityKey)).padStart(VIDEO_ID_LENGTH - film.length - 1, '0')}`;
  // Age and score move together: turn 0 is 40 minutes old with score 60, and turn 5 is 240 minutes
  // old with score 55.
  const columns = {
    id: sampleId(`moment:${cityKey}:${film}`),
    event_id: event?.id,
    place_id: place.id,
    city_key: cityKey,
    created_at: toIso(now.getTime() - (1 + turn) * 40 * MINUTE_MS),
    title: `${title} at ${place.name}`,
    thumbnail_url: `${url}/video-provider/vi/${videoId}/hqdefault.jpg`,
    moderation_status: 'approved',
    score: 60 - turn,
  };
  if (turn % 2 === 1) {
    // This list has at least one member, because CITIES is built from the members' own cities.
    const locals = SAMPLE_MEMBERS.filter((member) => member.cityKey === cityKey);
    return {
      ...columns,
      created_by: sampleMemberId(cycle(locals, turn).handle),
      source_type: 'user_clip',
      provider: 'oravine',
      playback_url: `${url}/video-provider/films/${videoId}`,
      rights_status: 'user_generated',
    };
  }
  return {
    ...columns,
    source_type: 'official_youtube',
    provider: 'youtube',
    external_id: videoId,
    rights_status: 'official_embed',
    metadata: {
      video_id: videoId,
      channel_title: 'City Fan Channel',
      matched_keywords: ['watch party'],
      is_embeddable: true,
    },
  };
}

export const loadVideoMoments: SampleStep = async (context) => {
  // Draw the pictures now. Otherwise, the video provider would draw them when they are first shown, which takes a
  // while.
  await Promise.all(MOMENTS.map(({ film }) => drawFilmPicture(film)));
  await context.upsert(
    'video_moments',
    CITIES.flatMap((cityKey) => MOMENTS.map((moment, turn) => momentRow(context, cityKey, moment, turn))),
  );
};
