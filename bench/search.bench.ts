// The cost of a search must depend on the number of matches, and not on the number of events.
import { openPool, type Sql, sqlOn } from '../dev/backend/postgres/connections';
import { startBackend } from '../dev/backend/startBackend';
import { reportLimit } from './figures';

const EVENTS = 200_000;
const LIMIT_MS = 150;
const RUNS = 15;

/**
 * The searches differ in how much they match: 200 titles contain "Theremin" and 20,000 contain
 * "Salsa".
 */
const WORDS = {
  'a rare word': 'theremin',
  'a word of every tenth event': 'salsa',
  'a misspelt word': 'teremin',
  'no match': 'zyzzyva',
};
const PLACES = { everywhere: '{}', 'in one city': '{"city_keys": ["miami"]}' };

async function addEvents(sql: Sql): Promise<void> {
  // Makes up to 500 different words of seven letters. Digits of the hash become letters, so that
  // each word looks like text to the search.
  await sql(`create function word(n integer) returns text language sql immutable as
    $$ select translate(left(md5((n % 500)::text), 7), '0123456789', 'klmnoprstu') $$`);
  // Disable the triggers, which do a lot of other work, and then add all events to the search index together.
  await sql(
    `alter table watch_events disable trigger user;
     insert into watch_events (title, city_key, venue_name, vibe_tags, starts_at, effective_ends_at)
     select concat_ws(' ',
         case when n % 10 = 3 then 'Salsa' when n % 1000 = 20 then 'Theremin' else initcap(word(n * 7)) end,
         initcap(word(n * 13)), initcap(word(n * 31))),
       (array['nyc-new-jersey', 'brooklyn', 'miami', 'toronto', 'vancouver', 'houston', 'dallas', 'atlanta', 'seattle',
         'mexico-city'])[1 + (n / 10) % 10],
       'The ' || initcap(word(n * 17)) || ' Room', array[word(n % 40)], starts_at, starts_at + interval '4 hours'
     from generate_series(1, ${EVENTS}) as n, lateral (select now() + n % 90 * interval '1 day') as t (starts_at);
     alter table watch_events enable trigger user`,
  );
  // The index is filled by hand here, since the triggers were off during the insert. In the
  // titles, n = 3, 13, 23 and so on give "Salsa", and n = 20, 1020 and so on give "Theremin". The
  // city follows from the tens digit of n, so "Salsa" is spread evenly, with 2,000 events in each
  // city, while every "Theremin" is in Miami.
  await sql(`select private.index_for_search('event', array(select id from watch_events))`);
  await sql('vacuum analyze');
}

/**
 * Returns the fastest of the runs, and the number of rows from the last one. The data doesn't
 * change in between.
 */
async function time(sql: Sql, query: string, filters: string): Promise<{ ms: number; hits: number }> {
  let ms = Infinity;
  let hits = 0;
  for (let run = 0; run < RUNS; run += 1) {
    const startedAt = performance.now();
    hits = (await sql('select * from search_scene($1, p_filters => $2)', [query, filters])).length;
    ms = Math.min(ms, performance.now() - startedAt);
  }
  return { ms, hits };
}

async function main(): Promise<void> {
  const backend = await startBackend();
  const pool = openPool(backend.databaseUrl);
  const sql = sqlOn(pool);
  try {
    await addEvents(sql);
    for (const [word, query] of Object.entries(WORDS)) {
      for (const [place, filters] of Object.entries(PLACES)) {
        const { ms, hits } = await time(sql, query, filters);
        // The hits in the label show whether a quick search really found something.
        reportLimit(`search for ${word}, ${place} (${hits} hits)`, ms, LIMIT_MS);
      }
    }
  } finally {
    await pool.end();
    await backend.stop();
  }
}

void main();
