// The cost of the feed and map procedures must depend on the size of a page, and not on the number of events.
import { openPool, type Sql, sqlOn } from '../dev/backend/postgres/connections';
import { startBackend } from '../dev/backend/startBackend';
import { reportRatio } from './figures';

const FEW = 2_000;
const MANY = 200_000;
/**
 * The large database has a hundred times as many events, but a call may take only twice as long:
 * 12 ms against 2,000 events allows 24 ms against 200,000.
 */
const ALLOWED_RATIO = 2;
const MEASURED_MS = 5_000;

const BOX = '40.5, 41.0, -74.3, -73.7';
const CALLS = {
  'city feed': `get_events_for_city_experience_v1('nyc-new-jersey', p_limit => 100)`,
  'metro feed': `get_events_for_city_keys_experience_v1(array['nyc-new-jersey', 'brooklyn'], p_limit => 100)`,
  'event ids in a box': `get_event_ids_in_bbox(${BOX}, p_limit => 250)`,
  'map entities in a box': `get_map_entities_in_bbox(${BOX}, 12, 250)`,
};

async function addEvents(sql: Sql, count: number): Promise<void> {
  // The ten cities get the turns 0 to 9, and event n goes to the city whose turn is its last
  // digit, so each city has a tenth of the events. All ten must exist, or the join drops the
  // events of a missing turn. Starts range from 30 days ago to 90 days ahead, and places lie
  // within 0.1 degrees of the city's own point.
  await sql(
    `insert into watch_events (title, city_key, starts_at, lat, lng)
     select 'Event ' || n, city_key, now() + (random() * 120 - 30) * interval '1 day',
       lat + (random() - 0.5) / 5, lng + (random() - 0.5) / 5
     from generate_series(1, $1::integer) as n
     join (
       select city_key, lat, lng, row_number() over () - 1 as turn from discovery_cities
       where city_key in ('nyc-new-jersey', 'brooklyn', 'miami', 'toronto', 'vancouver', 'houston', 'dallas',
         'atlanta', 'seattle', 'mexico-city')) as cities on turn = n % 10`,
    [count],
  );
  // Without fresh statistics, the planner could choose its plans for a table of the wrong size.
  await sql('vacuum analyze watch_events');
}

async function time(sql: Sql, call: string): Promise<number> {
  const startedAt = performance.now();
  await sql(`select * from ${call}`);
  return performance.now() - startedAt;
}

/**
 * Returns the fastest runs, because other work on the machine can only slow a run down. The runs alternate between the
 * two databases, so that other work slows both equally.
 */
async function compare(few: Sql, many: Sql, call: string): Promise<{ few: number; many: number }> {
  const fastest = { few: Infinity, many: Infinity };
  const end = performance.now() + MEASURED_MS;
  // The time is checked only before a pair, so both databases get the same number of runs, and at
  // least one each.
  while (performance.now() < end) {
    fastest.few = Math.min(fastest.few, await time(few, call));
    fastest.many = Math.min(fastest.many, await time(many, call));
  }
  return fastest;
}

async function main(): Promise<void> {
  // Two separate backends let the small and the large table exist at the same time, which the
  // alternating runs need.
  const backends = [await startBackend(), await startBackend()] as const;
  const pools = [openPool(backends[0].databaseUrl), openPool(backends[1].databaseUrl)] as const;
  const [few, many] = [sqlOn(pools[0]), sqlOn(pools[1])];
  try {
    // Nothing is measured until both are filled, or the inserts would slow the calls down.
    await Promise.all([addEvents(few, FEW), addEvents(many, MANY)]);
    for (const [name, call] of Object.entries(CALLS)) {
      const fastest = await compare(few, many, call);
      reportRatio(`${name}, 200,000 events against 2,000`, fastest.many, fastest.few, ALLOWED_RATIO);
    }
  } finally {
    await Promise.all(pools.map((pool) => pool.end()));
    await Promise.all(backends.map((backend) => backend.stop()));
  }
}

void main();
