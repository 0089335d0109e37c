import { createDice } from '@dev/artwork/canvas';

import type { SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { MEMBER_BIOS } from './world/bios';
import { SAMPLE_MEMBERS } from './world/cast';
import { portraitUrl } from './world/pictures';
import { cycle, registeredCity, toKey } from './world/sampleWorld';

const TASTES = [
  {
    interests: ['Music', 'Nightlife', 'Culture'],
    tribes: ['tribe-house-heads', 'tribe-rooftop-regulars'],
    languages: ['en', 'es'],
    teams: ['BR'],
  },
  {
    interests: ['Sports', 'Food', 'Nightlife'],
    tribes: ['tribe-taco-hunters', 'tribe-night-owls'],
    languages: ['es', 'en'],
    teams: ['MX', 'AR'],
  },
  {
    interests: ['Culture', 'Food', 'Community'],
    tribes: ['tribe-supper-club', 'tribe-jazz-cats'],
    languages: ['en', 'fr'],
    teams: [],
  },
  {
    interests: ['Fitness', 'Outdoors', 'Community'],
    tribes: ['tribe-coffee-people', 'tribe-brunch-club'],
    languages: ['en', 'pt'],
    teams: ['PT'],
  },
];

/** Members who aren't listed here have a public profile. */
const PRIVACY: Readonly<Record<string, 'private' | 'event_only'>> = { tess: 'private', omar: 'event_only' };

const FOLLOW_CHANCE = { neighbour: 0.45, stranger: 0.03 };

export const loadMembers: SampleStep = async (context) => {
  const members = await Promise.all(
    SAMPLE_MEMBERS.map(async (member, index) => ({
      ...member,
      ...cycle(TASTES, index),
      id: await context.ensureMember(member.handle),
      avatarUrl: await portraitUrl(context, member.handle),
      city: registeredCity(member.cityKey),
    })),
  );

  await context.upsert(
    'profiles',
    members.map(({ id, handle, name, avatarUrl, city }) => ({
      id,
      display_name: name,
      username: toKey(name).replaceAll('-', '_'),
      bio: MEMBER_BIOS[handle] ?? null,
      avatar_url: avatarUrl,
      home_city: city.city,
      onboarding_completed: true,
      privacy_visibility: PRIVACY[handle] ?? 'public',
    })),
  );
  await context.upsert(
    'fan_passports',
    members.map(({ id, city, interests, tribes, languages, teams }) => ({
      user_id: id,
      home_city: city.city,
      home_city_name: city.city,
      home_city_key: city.cityKey,
      home_state: city.region,
      home_country: city.country,
      home_lat: city.lat,
      home_lng: city.lng,
      interest_cluster_ids: interests.map(toKey),
      interest_clusters: interests,
      followed_tribes: tribes,
      languages,
      primary_language: languages[0],
      world_cup_teams: teams,
    })),
    { key: ['user_id'] },
  );

  const dice = createDice('follows');
  const follows = members.flatMap((follower) =>
    members
      .filter(
        ({ id, cityKey }) =>
          id !== follower.id &&
          dice.chance(FOLLOW_CHANCE[cityKey === follower.cityKey ? 'neighbour' : 'stranger']),
      )
      .map(({ handle, name }) => ({
        id: sampleId(`follow:${follower.handle}:${handle}`),
        user_id: follower.id,
        subject_type: 'user',
        subject_key: sampleMemberId(handle),
        display_name: name,
      })),
  );
  await context.upsert('user_follows', follows, {
    key: ['user_id', 'subject_type', 'subject_key'],
    once: true,
  });
};
