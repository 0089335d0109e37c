/*
 * Measures how long it takes to turn a feed response into a ranked feed. One real page comes from
 * a backend with sample data, which is stopped before the clock starts. `buildResponse` multiplies
 * the page to the wanted size, and `measure` times parsing and ranking separately. Parsing serves
 * as the yardstick, so the first target doesn't depend on the speed of the machine.
 */
import { randomUUID } from 'node:crypto';

import { createBackendClient } from '@dev/backend/backendClient';
import { spawnBackend } from '@dev/backend/testing/spawnBackend';

import { readRecord } from '@/core/values/read';
import { isPublicDiscoveryWatchEventRow } from '@/domain/events/access/publicDiscoveryFilter';
import { mapPublicWatchEventRowsToEvents } from '@/domain/events/mapping/mapEventRows';
import type { WatchEventRow } from '@/domain/events/watchEventRow';
import { rankEventsFeed } from '@/domain/ranking/feed/rankEventsFeed';
import { buildUserDiscoveryWeightsFromSources } from '@/domain/ranking/taste/userWeights';

import { median, reportRatio } from './figures';

/**
 * One instant for filtering, mapping and ranking, so that no event changes its state between steps
 * or runs.
 */
const now = new Date();
const nowMs = now.getTime();

const weights = buildUserDiscoveryWeightsFromSources({
  backendCityKey: 'nyc-new-jersey',
  onboarding: {
    selectedInterests: ['music', 'sports'].map((id) => ({ id, label: id, category: id })),
    primaryTeam: { code: 'BR', label: 'Brazil' },
  },
});

async function fetchFeedPage(): Promise<WatchEventRow[]> {
  const backend = await spawnBackend({ sampleData: true });
  try {
    const { data } = await createBackendClient(backend.url, backend.publishableKey)
      .rpc('get_events_for_city_experience_v1', { p_city_key: 'nyc-new-jersey', p_limit: 100 })
      .throwOnError();
    return data.map(readRecord);
  } finally {
    await backend.stop();
  }
}

function buildResponse(page: WatchEventRow[], size: number): string {
  return JSON.stringify(
    Array.from({ length: size }, (_, index) => {
      // Goes round the page as often as needed: with 100 rows, index 250 repeats row 50. The new
      // id and title keep the copies apart as events.
      const row = page[index % page.length];
      return { ...row, id: randomUUID(), title: `${String(row?.title)} No. ${index}` };
    }),
  );
}

function rank(rows: WatchEventRow[]): void {
  const events = mapPublicWatchEventRowsToEvents(
    rows.filter((row) => isPublicDiscoveryWatchEventRow(row, { nowMs })),
    { nowMs },
  );
  const { items } = rankEventsFeed(events, {
    weights,
    seed: 'bench',
    now,
    anchor: { cityKey: 'nyc-new-jersey' },
  });
  // Every row must come through, because a step that drops rows would have less work and look
  // faster than it is.
  if (items.length !== rows.length)
    throw new Error(`Only ${items.length} of ${rows.length} rows were ranked.`);
}

/** Every run parses the response again, so that it can't reuse cached results of an earlier run. */
function measure(page: WatchEventRow[], size: number, runs: number) {
  const response = buildResponse(page, size);
  const times = Array.from({ length: runs }, () => {
    const start = performance.now();
    const rows: WatchEventRow[] = JSON.parse(response);
    const parsed = performance.now();
    rank(rows);
    return { parse: parsed - start, rank: performance.now() - parsed };
  });
  // The two medians are taken separately and may come from different runs.
  return { parse: median(times.map((time) => time.parse)), rank: median(times.map((time) => time.rank)) };
}

async function main(): Promise<void> {
  const page = await fetchFeedPage();
  const small = measure(page, 1000, 21);
  reportRatio('mapping, filtering and ranking 1,000 rows, against parsing them', small.rank, small.parse, 25);
  // Ten times the rows may take twelve times as long, which leaves room for sorting but not for
  // quadratic work. Fewer runs keep the larger size affordable.
  reportRatio('the same for 10,000 rows, against 1,000', measure(page, 10_000, 5).rank, small.rank, 12);
}

void main();
