// The feed and box procedures must cost what a page costs, however many events there are.
import { openPool, type Sql, sqlOn } from '../dev/backend/postgres/connections';
import { startBackend } from '../dev/backend/startBackend';
import { reportRatio } from './figures';

const FEW = 2_000;
const MANY = 200_000;
const ALLOWED_RATIO = 2;
const RUNS = 25;

const BOX = '40.5, 41.0, -74.3, -73.7';
const CALLS = {
  'city feed': `get_events_for_city_experience_v1('nyc-new-jersey', p_limit => 100)`,
  'metro feed': `get_events_for_city_keys_experience_v1(array['nyc-new-jersey', 'brooklyn'], p_limit => 100)`,
  'event ids in a box': `get_event_ids_in_bbox(${BOX}, p_limit => 250)`,
  'map entities in a box': `get_map_entities_in_bbox(${BOX}, 12, 250)`,
};

/** Ten cities; a quarter of the events are over, and the rest lie within ninety days. */
async function addEvents(sql: Sql, first: number, last: number): Promise<void> {
  await sql(
    `insert into watch_events (title, city_key, starts_at, lat, lng)
     select 'Event ' || n, city_key, now() + (random() * 120 - 30) * interval '1 day',
       lat + (random() - 0.5) / 5, lng + (random() - 0.5) / 5
     from generate_series($1::integer, $2::integer) as n
     join (
       select city_key, lat, lng, row_number() over () - 1 as turn from discovery_cities
       where city_key in ('nyc-new-jersey', 'brooklyn', 'miami', 'toronto', 'vancouver', 'houston', 'dallas',
         'atlanta', 'seattle', 'mexico-city')) as cities on turn = n % 10`,
    [first, last],
  );
  await sql('vacuum analyze watch_events');
}

/** The fastest run, since other work on the machine only ever adds time. */
async function time(sql: Sql, call: string): Promise<number> {
  let fastest = Infinity;
  for (let run = 0; run < RUNS; run += 1) {
    const startedAt = performance.now();
    await sql(`select * from ${call}`);
    fastest = Math.min(fastest, performance.now() - startedAt);
  }
  return fastest;
}

async function compare(sql: Sql): Promise<void> {
  await addEvents(sql, 1, FEW);
  const baselines = [];
  for (const [name, call] of Object.entries(CALLS))
    baselines.push({ name, call, few: await time(sql, call) });

  await addEvents(sql, FEW + 1, MANY);
  for (const { name, call, few } of baselines) {
    reportRatio(`${name}, 200,000 events against 2,000`, await time(sql, call), few, ALLOWED_RATIO);
  }
}

async function main(): Promise<void> {
  const backend = await startBackend();
  const pool = openPool(backend.databaseUrl);
  try {
    await compare(sqlOn(pool));
  } finally {
    await pool.end();
    await backend.stop();
  }
}

void main();
