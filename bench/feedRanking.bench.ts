import { randomUUID } from 'node:crypto';

import { HOUR_MS } from '@/core/time/durations';
import { isPublicDiscoveryWatchEventRow } from '@/domain/events/access/publicDiscoveryFilter';
import { mapPublicWatchEventRowsToEvents } from '@/domain/events/mapping/mapEventRows';
import type { WatchEventRow } from '@/domain/events/watchEventRow';
import { rankEventsFeed } from '@/domain/ranking/feed/rankEventsFeed';
import { buildUserDiscoveryWeightsFromSources } from '@/domain/ranking/taste/userWeights';
import { buildEventRow, FIXTURE_NOW } from '@dev/testing/fixtures/events';

const KINDS = [
  ['music', 'Jazz Night'],
  ['sports', 'Brazil vs Japan Watch Party'],
  ['food_drink', 'Taco Tasting'],
  ['nightlife', 'Rooftop Reggaeton'],
];
const nowMs = FIXTURE_NOW.getTime();
const inHours = (hours: number) => new Date(nowMs + hours * HOUR_MS).toISOString();

const weights = buildUserDiscoveryWeightsFromSources({
  backendCityKey: 'nyc-new-jersey',
  onboarding: {
    selectedInterests: ['music', 'sports'].map((id) => ({ id, label: id, category: id })),
    primaryTeam: { code: 'BR', label: 'Brazil' },
  },
});

function buildResponse(size: number): string {
  const rows = Array.from({ length: size }, (_, index) => {
    const [category, title] = KINDS[index % KINDS.length] ?? [];
    return buildEventRow({
      id: randomUUID(),
      title: `${title} ${index}`,
      description:
        'An evening with neighbours and friends. Doors open an hour early, and the kitchen stays open late.',
      event_category: category,
      starts_at: inHours(1 + (index % 300)),
      ends_at: inHours(4 + (index % 300)),
      timezone: 'America/New_York',
      watch_place_id: randomUUID(),
      venue_address: `${index} Bedford Ave`,
      organizer_id: randomUUID(),
      organizer_name: 'Night Owls',
      image_url: `https://images.example.com/events/${index}.jpg`,
      vibe_tags: ['low_key', 'late_night'],
      going_count: index % 90,
      maybe_count: index % 17,
      source_payload: { source: 'partner' },
    });
  });
  return JSON.stringify(rows);
}

function rank(rows: WatchEventRow[]): void {
  const events = mapPublicWatchEventRowsToEvents(
    rows.filter((row) => isPublicDiscoveryWatchEventRow(row, { nowMs })),
    { nowMs },
  );
  const { items } = rankEventsFeed(events, {
    weights,
    seed: 'bench',
    now: FIXTURE_NOW,
    anchor: { cityKey: 'nyc-new-jersey' },
  });
  if (items.length !== rows.length)
    throw new Error(`Only ${items.length} of ${rows.length} rows were ranked.`);
}

/** The median times. Every run parses anew, so that nothing derived in one run helps the next. */
function measure(size: number, runs: number) {
  const response = buildResponse(size);
  const times = Array.from({ length: runs }, () => {
    const start = performance.now();
    const rows: WatchEventRow[] = JSON.parse(response);
    const parsed = performance.now();
    rank(rows);
    return { parse: parsed - start, rank: performance.now() - parsed };
  });
  const median = (step: 'parse' | 'rank') =>
    times.map((time) => time[step]).sort((a, b) => a - b)[runs >> 1] ?? NaN;
  return { parse: median('parse'), rank: median('rank') };
}

function report(name: string, ratio: number, limit: number): void {
  process.stdout.write(`${name}: ${ratio.toFixed(1)} (at most ${limit})\n`);
  if (ratio > limit) process.exitCode = 1;
}

const small = measure(1000, 21);
report('Mapping, filtering and ranking 1,000 rows, against parsing them', small.rank / small.parse, 25);
report('10,000 rows, against 1,000', measure(10_000, 3).rank / small.rank, 12);
