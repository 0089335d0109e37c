import { createInFlight } from '@/core/async/inFlight';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { logPerfMetric } from '@/core/telemetry/perfMarks';
import { MINUTE_MS } from '@/core/time/durations';
import { keepNewest } from '@/core/values/memory';
import type { DiscoverableProfile } from '@/domain/social/people';
import { onProfileBlockChanged } from '@/services/social/profileEvents';

import { searchDiscoverableProfiles } from './peopleSearch';

type PeopleSearch = { userId: string; query: string };

const PEOPLE_SEARCH_FETCH_LIMIT = 50;
const ANSWER_TTL_MS = MINUTE_MS;
const MAX_ANSWERS = 40;

// Uses its own cache, because typing creates many entries, which would fill the app's cache.
const running = createInFlight<BackendResult<DiscoverableProfile[]>>();
const answers = new Map<string, { profiles: DiscoverableProfile[]; at: number }>();

onProfileBlockChanged(() => answers.clear());
subscribeToAccountChange(() => answers.clear());

const keyOf = ({ userId, query }: PeopleSearch) => `${userId}|${query.toLowerCase()}`;

export function peekPeopleSearch(search: PeopleSearch): DiscoverableProfile[] | undefined {
  const answer = answers.get(keyOf(search));
  return answer && Date.now() - answer.at <= ANSWER_TTL_MS ? answer.profiles : undefined;
}

export function runPeopleSearch(
  search: PeopleSearch,
  force: boolean,
): Promise<BackendResult<DiscoverableProfile[]>> {
  return running.run(keyOf(search), () => findPeople(search, force));
}

async function findPeople(
  search: PeopleSearch,
  force: boolean,
): Promise<BackendResult<DiscoverableProfile[]>> {
  const queryLength = search.query.length;
  const cached = force ? undefined : peekPeopleSearch(search);
  if (cached) {
    logPerfMetric('people_search', { source: 'cache', rows: cached.length, queryLength });
    return createBackendSuccess(cached);
  }

  const startedAt = Date.now();
  const result = await searchDiscoverableProfiles(search.query, PEOPLE_SEARCH_FETCH_LIMIT);
  logPerfMetric('people_search', {
    source: 'backend',
    durationMs: Date.now() - startedAt,
    ok: result.ok,
    ...(result.ok ? { rows: result.data.length } : { rows: 0, errorCode: result.error.code }),
    queryLength,
  });

  if (result.ok) keepNewest(answers, MAX_ANSWERS, keyOf(search), { profiles: result.data, at: Date.now() });
  else answers.delete(keyOf(search));
  return result;
}
