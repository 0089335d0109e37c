import type { SampleStep } from './runner/sampleContext';
import { sampleMemberId } from './runner/sampleIds';
import { SAMPLE_MEMBERS } from './world/cast';
import { cycle, registeredCity } from './world/sampleWorld';

const PLANS = [
  { intent: 'looking_for_plans', tags: ['live music'] },
  { intent: 'outside_tonight', tags: ['rooftop', 'dj set'] },
  { intent: 'down_for_random', tags: [] },
];

export const loadSceneStatuses: SampleStep = async ({ sql }) => {
  const members = SAMPLE_MEMBERS.filter((_, index) => index % 3 === 2);
  for (const [index, { handle, cityKey }] of members.entries()) {
    const { intent, tags } = cycle(PLANS, index);
    await sql(
      `insert into private.scene_statuses (user_id, intent, city_key, city_name, genre_tags, audience, expires_at)
       values ($1, $2, $3, $4, $5, 'followers', now() + interval '12 hours')
       on conflict (user_id) do update set starts_at = excluded.starts_at, expires_at = excluded.expires_at`,
      [sampleMemberId(handle), intent, cityKey, registeredCity(cityKey).city, tags],
    );
  }
};
