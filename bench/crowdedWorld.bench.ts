// Measures the most frequent actions of members, first in a small world and then in one with a hundred times as many
// members. One member, the star, is followed by everybody and hosts a large party. Each call runs with the database
// role of its caller, because row-level security is most of the cost.
import fs from 'node:fs';
import path from 'node:path';

import type { Pool } from 'pg';

import { assumeIdentity, inTransaction, openPool } from '../dev/backend/postgres/connections';
import { startBackend } from '../dev/backend/startBackend';
import { reportGrowth } from './figures';

const FEW = 500;
const MANY = 50_000;
const RUNS = 15;
/**
 * A time limit for each call, checked between runs: a call that takes 4 seconds runs once, and a
 * quick one runs all 15 times.
 */
const LONGEST_MS = 3_000;

const FILL = fs.readFileSync(path.join(__dirname, 'crowdedWorld.sql'), 'utf8');
/**
 * The tables whose triggers `growTo` switches off. A table that the SQL file fills but that is
 * missing here would still fire its triggers for each row.
 */
const FILLED_TABLES =
  'profiles user_follows watch_places watch_events event_rsvps pulse_clips pulse_activity'.split(' ');

/**
 * Ids are hashes of a name, so a statement can refer to a member without looking the id up first:
 * `memberId(1)` becomes `md5('member1')::uuid`. The results are SQL expressions and must stand in
 * a statement without quotes.
 */
const memberId = (number: number) => `md5('member${number}')::uuid`;
const PARTY = `md5('event1')::uuid`;
const FULL_PARTY = `md5('event2')::uuid`;
const VENUE = `(select watch_place_id from watch_events where id = ${PARTY})`;

const STAR = 1;
const FAN = 2;
const PARTYGOER = 3;
const NEWCOMER = 4;
const PARTY_GUEST = 5;
/** A member who goes to the full party. */
const GUEST = 7;

/**
 * Ends inside the `where` clause, so that calls can append further conditions with `and`.
 */
const ACTIVITY = `select * from pulse_activity where status = 'active' and visibility = 'public'`;

/**
 * `caller` is the number of a member, or null for a visitor who isn't signed in. The calls may
 * write, because `time` rolls each run back, so neither their order nor their repetition changes
 * the data that the next one finds.
 */
const CALLS: { name: string; caller: number | null; sql: string }[] = [
  {
    name: 'following feed of a guest',
    caller: null,
    sql: `${ACTIVITY} and activity_type in ('rsvp', 'check_in', 'clip', 'story', 'post', 'share')
      order by created_at desc limit 80`,
  },
  {
    name: 'sheet of a busy venue',
    caller: NEWCOMER,
    sql: `${ACTIVITY} and place_id = ${VENUE} order by created_at desc limit 40`,
  },
  { name: 'profile of a star', caller: FAN, sql: `select get_public_user_profile(${memberId(STAR)})` },
  {
    name: 'search for someone to invite',
    caller: NEWCOMER,
    sql: `select * from search_profiles_for_event_invite('ana')`,
  },
  {
    name: 'suggested people',
    caller: FAN,
    sql: 'select * from suggest_profiles_for_user()',
  },
  {
    name: 'suggested people for a guest of the party',
    caller: PARTY_GUEST,
    sql: 'select * from suggest_profiles_for_user()',
  },
  {
    name: 'guest list for its host',
    caller: STAR,
    sql: `select id, user_id, status, approval_status from event_rsvps where event_id = ${PARTY}
      order by approval_status desc, created_at limit 200`,
  },
  {
    name: 'guest list for anyone',
    caller: null,
    sql: `select user_id from event_rsvps where event_id = ${PARTY} and status = 'going'
      order by created_at desc limit 100`,
  },
  {
    name: 'my plans',
    caller: PARTYGOER,
    sql: `select r.status, e.title from event_rsvps r join watch_events e on e.id = r.event_id
      where r.user_id = ${memberId(PARTYGOER)} order by r.created_at desc limit 100`,
  },
  {
    name: 'joining the waitlist of a full event',
    caller: NEWCOMER,
    sql: `insert into event_rsvps (event_id, user_id, status) values (${FULL_PARTY}, ${memberId(NEWCOMER)}, 'waitlist')`,
  },
  {
    name: 'leaving a full event',
    caller: GUEST,
    sql: `delete from event_rsvps where event_id = ${FULL_PARTY} and user_id = ${memberId(GUEST)}`,
  },
  {
    name: 'removing the limit of a full event',
    caller: STAR,
    sql: `update watch_events set listed_capacity = null where id = ${FULL_PARTY}`,
  },
  {
    name: 'renaming a busy event',
    caller: STAR,
    sql: `update watch_events set title = 'Moonlight' where id = ${PARTY}`,
  },
  {
    name: 'renaming oneself after many plans',
    caller: PARTYGOER,
    sql: `update profiles set display_name = 'Ana Maria' where id = ${memberId(PARTYGOER)}`,
  },
  {
    name: 'telling followers of a live start',
    caller: STAR,
    sql: `select notify_go_live_started(md5('live')::uuid)`,
  },
];

/** Disables the triggers while the SQL file runs. The file writes their results itself, which is much faster. */
async function growTo(pool: Pool, first: number, last: number): Promise<void> {
  // `trigger user` covers the triggers that were created by hand, and leaves the internal ones
  // that enforce foreign keys switched on.
  const switchTriggers = (action: string) =>
    FILLED_TABLES.map((table) => `alter table ${table} ${action} trigger user`).join(';');
  // The lookbehind spares casts such as `::first`, and `\b` spares longer names such as
  // `:first_name`.
  const fill = FILL.replaceAll(/(?<!:):first\b/g, String(first)).replaceAll(/(?<!:):last\b/g, String(last));
  await pool.query(`${switchTriggers('disable')};${fill};${switchTriggers('enable')}`);
  // This needs a query of its own, because PostgreSQL runs several statements in one string as a
  // single transaction, where `vacuum` isn't allowed. The fresh statistics let the planner see the
  // new size of the tables.
  await pool.query('vacuum analyze');
}

/** Returns the time of the fastest run, because other work on the machine can only slow a run down. */
async function time(pool: Pool, { caller, sql }: (typeof CALLS)[number]): Promise<number> {
  // The database computes the hash, so that the id in the claims is the same one that the
  // statements use.
  const [member] = caller
    ? (await pool.query<{ id: string }>(`select ${memberId(caller)} as id`)).rows
    : [undefined];
  const claims = member ? { role: 'authenticated', sub: member.id } : { role: 'anon' };

  let fastest = Infinity;
  const startedAt = performance.now();
  // The first run always takes place, so the result is never `Infinity` when the call succeeds.
  for (let run = 0; run < RUNS && performance.now() - startedAt < LONGEST_MS; run += 1) {
    await inTransaction(
      pool,
      async (query) => {
        await assumeIdentity(query, claims);
        // The clock starts after the switch of identity and stops before the rollback, so neither
        // is counted.
        const calledAt = performance.now();
        await query(sql);
        fastest = Math.min(fastest, performance.now() - calledAt);
      },
      'rollback',
    );
  }
  return fastest;
}

async function main(): Promise<void> {
  const backend = await startBackend();
  const pool = openPool(backend.databaseUrl);
  try {
    await growTo(pool, 1, FEW);
    // Measure the whole small world before growing it, because both worlds are the same database
    // and the small one can't be brought back.
    const baselines = [];
    for (const call of CALLS) baselines.push({ call, few: await time(pool, call) });

    // Adds only members 501 to 50,000, next to the 500 who are already there.
    await growTo(pool, FEW + 1, MANY);
    for (const { call, few } of baselines) reportGrowth(call.name, await time(pool, call), few);
  } finally {
    await pool.end();
    await backend.stop();
  }
}

void main();
