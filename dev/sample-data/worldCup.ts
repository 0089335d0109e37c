import { HOUR_MS } from '@/core/time/durations';
import { COUNTRY_BAR_FILTERS } from '@/domain/places/countryBars';
import { getClubTeamByCode } from '@/domain/sports/catalogs/clubTeams';
import { GENERATED_PRO_SPORT_FAVORITES } from '@/domain/sports/catalogs/sportFavorites';
import { clubTeamToPreference } from '@/domain/sports/preferences/profileWorldCupTeams';
import { DEFAULT_PROFILE_SPORT_PREFERENCE } from '@/domain/sports/preferences/sportPreferences';
import { encodeProfileWorldCupTeams } from '@/domain/sports/preferences/teamEntries';
import { EMPTY_PROFILE_WORLD_CUP_TEAMS } from '@/domain/sports/preferences/teamPreference';
import { worldCupMatches2026 } from '@/domain/worldCup/tournament/matches';
import { getWorldCupTeamByCode } from '@/domain/worldCup/tournament/teams';

import { partyColumns } from './gameParties';
import type { SampleContext, SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { storeEvents } from './runner/storeEvents';
import { isWorldCupRevived } from './sports';
import { SAMPLE_MEMBERS } from './world/cast';
import { coverUrl } from './world/pictures';
import { cycle, findPlace, locationColumns, SAMPLE_PLACES } from './world/sampleWorld';

const CITIES = ['nyc-new-jersey', 'miami', 'los-angeles'];
const MATCHES_PER_CITY = 8;
const FAN = 'jonah';

const partyId = (cityKey: string, name: string | number) => sampleId(`world-cup:${cityKey}:${name}`);

async function loadMatchParties(context: SampleContext) {
  const rows = await context.sql<{ id: string; kickoff_at: Date }>(
    'select id, kickoff_at from public.matches where match_number <= $1 order by match_number',
    [MATCHES_PER_CITY],
  );
  const parties = CITIES.flatMap((cityKey) =>
    rows.map(async ({ id, kickoff_at }, index) => {
      const match = worldCupMatches2026[index];
      const place = findPlace(cityKey, 'sportsBar', index);
      return {
        ...partyColumns(place, kickoff_at.getTime()),
        id: partyId(cityKey, index),
        title: `${match?.homeTeam} vs. ${match?.awayTeam} Watch Party`,
        description: `Both anthems, the whole match and supporters of either side at ${place.name}.`,
        image_url: await coverUrl(context, 'soccerParty', index),
        is_world_cup_event: true,
        match_id: id,
      };
    }),
  );
  const events = await Promise.all(parties);
  await storeEvents(context, events);
  await context.upsert(
    'event_rsvps',
    events.flatMap(({ id }, index) =>
      SAMPLE_MEMBERS.filter((_, nth) => (nth + index) % 3 === 0 && nth > index).map(({ handle }) => ({
        event_id: id,
        user_id: sampleMemberId(handle),
        status: 'going',
      })),
    ),
    { key: ['event_id', 'user_id'], once: true },
  );
}

async function loadGatherings(context: SampleContext) {
  const now = context.now.getTime();
  const gatherings = CITIES.flatMap((cityKey) => {
    const [bar, park] = [findPlace(cityKey, 'sportsBar', 1), findPlace(cityKey, 'park')];
    return [
      {
        ...partyColumns(bar, now - HOUR_MS),
        id: partyId(cityKey, 'meetup'),
        title: 'Mexico Supporters’ Warm-Up',
        description: 'Songs, drums and green shirts before the opening match.',
        event_category: 'fan_meetup',
      },
      {
        ...partyColumns(bar, now + 2 * HOUR_MS),
        id: partyId(cityKey, 'classics'),
        title: 'Brazil Classics Watch Party',
        description: 'Five finals on the big screen, one after the other.',
      },
      {
        ...partyColumns(park, now + HOUR_MS),
        id: partyId(cityKey, 'fan-zone'),
        title: `Fan Zone at ${park.name}`,
        description: 'A screen under the trees, food trucks and a pitch for five-a-side.',
        event_category: 'fan_zone',
      },
    ];
  });
  const pictured = gatherings.map(async (gathering, index) => ({
    ...gathering,
    image_url: await coverUrl(context, 'fanZone', index),
    is_world_cup_event: true,
  }));
  await storeEvents(context, await Promise.all(pictured));
}

async function loadBarLabels(context: SampleContext) {
  const countries = COUNTRY_BAR_FILTERS.filter(({ labelType }) => labelType === 'country_fan_bar');
  const labels = CITIES.flatMap((cityKey) => {
    const bars = SAMPLE_PLACES.filter(
      ({ city, kind }) => city.cityKey === cityKey && (kind === 'sportsBar' || kind === 'lounge'),
    ).map(({ id }) => id);
    return [
      ...countries.map(({ id }, index) => ({
        place_id: cycle(bars, index),
        label_type: 'country_fan_bar',
        label_value: id,
      })),
      ...bars
        .filter((_, index) => index % 2 === 0)
        .map((place_id) => ({ place_id, label_type: 'general_soccer_bar', label_value: 'general' })),
    ];
  });
  await context.upsert('watch_place_labels', labels, { key: ['place_id', 'label_type', 'label_value'] });
}

async function loadEditorsRows(context: SampleContext) {
  const rows = CITIES.flatMap((city_key) => {
    const [bar, lounge] = [findPlace(city_key, 'sportsBar'), findPlace(city_key, 'lounge')];
    return [
      { section: 'country_hub', team_code: 'JP', place_id: lounge.id, title: lounge.name, score: 5 },
      { section: 'match_watch', match_id: 'wc2026-001', place_id: bar.id, title: bar.name, score: 8 },
      {
        section: 'hot_scene',
        event_id: partyId(city_key, 'fan-zone'),
        reason: 'The whole neighborhood comes here',
        energy_label: 'Packed',
        admin_boost: 6,
        score: 7,
      },
      {
        section: 'hero_alert',
        team_code: 'MX',
        event_id: partyId(city_key, 'meetup'),
        title: 'Mexico’s supporters march to the park at six',
        score: 9,
      },
    ].map((row) => ({ ...row, city_key, id: sampleId(`hub:${city_key}:${row.section}`) }));
  });
  await context.upsert('world_cup_hub_cache', rows);
}

async function loadCandidates(context: SampleContext) {
  const captions = [
    ['The Away End', 'Two floors, and a screen in every corner.'],
    ['Brickyard Courtyard', 'An open-air screen and long tables. Argentina’s supporters come early.'],
  ];
  await context.upsert(
    'candidate_places',
    CITIES.flatMap((cityKey) =>
      captions.map(([name = '', public_caption], index) => {
        const near = findPlace(cityKey, 'lounge', index);
        const { city_name, city_key, lat, lng } = locationColumns(near);
        return {
          id: sampleId(`watch-candidate:${cityKey}:${index}`),
          name,
          public_caption,
          address_display: `${near.address}, ${near.city.city}`,
          venue_type: 'sports_bar',
          has_watch_party_signal: true,
          review_status: 'approved',
          city_name,
          city_key,
          lat,
          lng,
        };
      }),
    ),
  );
}

async function loadFan({ sql }: SampleContext) {
  const [primaryTeam, followed] = ['MX', 'AR'].map(getWorldCupTeamByCode);
  const club = getClubTeamByCode('barcelona');
  const [leagueTeam] = GENERATED_PRO_SPORT_FAVORITES.basketball;
  const teams = encodeProfileWorldCupTeams({
    ...EMPTY_PROFILE_WORLD_CUP_TEAMS,
    primaryTeam,
    followedTeams: followed ? [followed] : [],
    primaryClubTeam: club && clubTeamToPreference(club),
    sportPreferences: {
      basketball: { ...DEFAULT_PROFILE_SPORT_PREFERENCE, favoriteIds: leagueTeam ? [leagueTeam.id] : [] },
    },
  });
  // Change the teams only if they are still the sample ones, because a person may have chosen others.
  await sql(
    `update public.fan_passports set world_cup_teams = $2, world_cup_mode_enabled = true
     where user_id = $1 and world_cup_teams = $3`,
    [sampleMemberId(FAN), teams, ['MX', 'AR']],
  );
}

export const loadWorldCupScenes: SampleStep = async (context) => {
  if (!(await isWorldCupRevived(context))) return;
  await loadMatchParties(context);
  await loadGatherings(context);
  await loadBarLabels(context);
  await loadEditorsRows(context);
  await loadCandidates(context);
  await loadFan(context);
};
