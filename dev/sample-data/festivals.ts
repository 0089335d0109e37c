/*
 * Builds the programme of the sample festival, three days with three stages of three sets each,
 * and saves a few sets for one member. Start times count from the festival's stored row, so that
 * event must be loaded first. The position in the generated array decides the stage, round, day
 * and artist of a set.
 */
import { getCalendarDayKey } from '@/core/time/calendarDays';
import { DAY_MS, HOUR_MS } from '@/core/time/durations';

import type { SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { cycle } from './world/sampleWorld';
import { specialEventId } from './world/specialEvents';

/**
 * There are 27 names for 3 × 3 × 3 sets, so each artist plays once. More days, stages or sets
 * would repeat names from the top.
 */
const LINE_UP = [
  'Marisol y la Sal',
  'Ocho Olas',
  'DJ Cafecito',
  'Neblina',
  'The Lighthouse Keepers',
  'Tía Voltaje',
  'Coral Gableski',
  'Sal de Mar',
  'Radio Caimán',
  'Las Mareas',
  'Papaya Circuit',
  'Beto Bajamar',
  'Low Tide Choir',
  'Luz y los Faroles',
  'Kid Manatee',
  'Arena Negra',
  'Salitre',
  'Delfina Cruz Roca',
  'Vapor Azul',
  'Los Pelícanos',
  'Hurricane Lamp',
  'Yuca Machine',
  'Ana del Puerto',
  'Midnight Mangroves',
  'Conga Logic',
  'Marea Baja',
  'La Última Ola',
];
const DAYS = 3;
const SETS_A_STAGE = 3;
const STAGES = [
  { stage_type: 'pool', stage_name: 'Pool Deck', firstHour: 0 },
  { stage_type: 'tower', stage_name: 'Tower Stage', firstHour: 1.5 },
  { stage_type: 'main', stage_name: 'Main Stage', firstHour: 2.5 },
];

export const loadFestivalProgramme: SampleStep = async ({ sql, upsert }) => {
  const festivalId = specialEventId('festival');
  const [festival] = await sql<{ starts_at: Date; timezone: string }>(
    'select starts_at, timezone from public.watch_events where id = $1',
    [festivalId],
  );
  if (!festival) throw new Error('The sample festival is missing.');

  // Stages change fastest, then rounds, then days. Index 14 is on the Main Stage in round 4, which
  // is the second set of the second day, and starts 2.5 + 2.5 = 5 hours after the gates open.
  const sessions = Array.from({ length: DAYS * STAGES.length * SETS_A_STAGE }, (_, index) => {
    const { firstHour, ...stage } = cycle(STAGES, index);
    const round = Math.floor(index / STAGES.length);
    // The festival day below is taken from this moment and not from the start of the set, so a set
    // after midnight still belongs to the evening before.
    const gatesOpen = festival.starts_at.getTime() + Math.floor(round / SETS_A_STAGE) * DAY_MS;
    const start = gatesOpen + (firstHour + (round % SETS_A_STAGE) * 2.5) * HOUR_MS;
    const artist = cycle(LINE_UP, index);
    return {
      ...stage,
      id: sampleId(`festival-session:${index}`),
      parent_event_id: festivalId,
      title: artist,
      artist_name: artist,
      festival_day: getCalendarDayKey(gatesOpen, festival.timezone),
      starts_at: new Date(start).toISOString(),
      ends_at: new Date(start + 1.5 * HOUR_MS).toISOString(),
      timezone: festival.timezone,
    };
  });
  await upsert('festival_sessions', sessions, { refresh: ['festival_day', 'starts_at', 'ends_at'] });

  // Positions 2, 5 and 8 are the three Main Stage sets of the first day.
  await upsert(
    'festival_session_saves',
    [2, 5, 8].map((index) => ({
      user_id: sampleMemberId('maya'),
      festival_session_id: cycle(sessions, index).id,
    })),
    { key: ['user_id', 'festival_session_id'], once: true },
  );
};
