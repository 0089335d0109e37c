// A search costs what its matches cost, however many events there are.
import { openPool, type Sql, sqlOn } from '../dev/backend/postgres/connections';
import { startBackend } from '../dev/backend/startBackend';
import { reportLimit } from './figures';

const EVENTS = 200_000;
const LIMIT_MS = 150;
const RUNS = 15;

const WORDS = { 'a rare word': 'theremin', 'a word of every tenth event': 'salsa', 'no match': 'zyzzyva' };
const PLACES = { everywhere: '{}', 'in one city': '{"city_keys": ["miami"]}' };

/** Ten cities, and titles of three words out of some five hundred. */
async function addEvents(sql: Sql): Promise<void> {
  await sql(
    `insert into watch_events (title, city_key, venue_name, vibe_tags, starts_at)
     select concat_ws(' ',
         case when n % 10 = 3 then 'Salsa' when n % 20000 = 0 then 'Theremin' else initcap(word(n * 7)) end,
         initcap(word(n * 13)), initcap(word(n * 31))),
       (array['nyc-new-jersey', 'brooklyn', 'miami', 'toronto', 'vancouver', 'houston', 'dallas', 'atlanta', 'seattle',
         'mexico-city'])[1 + (n / 10) % 10],
       'The ' || initcap(word(n * 17)) || ' Room', array[word(n % 40)], now() + n % 90 * interval '1 day' + interval '1 hour'
     from generate_series(1, $1::integer) as n`,
    [EVENTS],
  );
  await sql('vacuum analyze');
}

async function time(sql: Sql, query: string, filters: string): Promise<number> {
  let fastest = Infinity;
  for (let run = 0; run < RUNS; run += 1) {
    const startedAt = performance.now();
    await sql('select * from search_scene($1, p_filters => $2)', [query, filters]);
    fastest = Math.min(fastest, performance.now() - startedAt);
  }
  return fastest;
}

async function main(): Promise<void> {
  const backend = await startBackend();
  const pool = openPool(backend.databaseUrl);
  const sql = sqlOn(pool);
  try {
    await sql(`create function word(n integer) returns text language sql immutable as
      $$ select translate(left(md5((n % 500)::text), 7), '0123456789', 'klmnoprstu') $$`);
    await addEvents(sql);
    for (const [word, query] of Object.entries(WORDS))
      for (const [place, filters] of Object.entries(PLACES))
        reportLimit(`search for ${word}, ${place}`, await time(sql, query, filters), LIMIT_MS);
  } finally {
    await pool.end();
    await backend.stop();
  }
}

void main();
