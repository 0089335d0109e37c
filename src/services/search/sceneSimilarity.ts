import { createEmitter } from '@/core/async/emitter';
import { getSupabaseSafe } from '@/core/backend/client';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { captureError } from '@/core/telemetry/captureError';
import { fnv1a } from '@/core/text/hash';
import { MINUTE_MS } from '@/core/time/durations';
import { keepNewest } from '@/core/values/memory';
import { isFiniteNumber, readArray, readRecord, readString } from '@/core/values/read';
import type { SceneSearchCommit } from '@/domain/search/scene/sceneRun';
import type { SimilarityOf } from '@/domain/search/scene/scoreBreakdown';
import { computeTokenOverlapSimilarity } from '@/domain/search/scene/tokenOverlap';

// Similarity scores between a query and a text. Shared words give a score at once. The backend also recognizes words
// with the same meaning. Its scores arrive later, and the results on screen then change.

type Search = Pick<SceneSearchCommit, 'normalizedQuery' | 'documents'>;

const ANSWER_TTL_MS = 5 * MINUTE_MS;
const FAILURE_COOLDOWN_MS = 10_000;
const MAX_SCORES = 400;
const MAX_REQUESTS = 250;
const MAX_TEXT_LENGTH = 1000;
const FEATURE = 'scene_search_embeddings';

/** The key contains the query, the document's id and a hash of its text, so that a changed text gets a new score. */
const scores = new Map<string, number>();
/** For each request, the time until which the same request isn't sent again. */
const requests = new Map<string, number>();
const updates = createEmitter();
let generation = 0;

const scoreKey = (query: string, id: string, haystack: string) => `${query}::${id}::${fnv1a(haystack)}`;

export const subscribeSceneSearchEmbeddingUpdates = updates.subscribe;

subscribeToAccountChange(() => {
  generation += 1;
  scores.clear();
  requests.clear();
});

export function createSimilarityOf(normalizedQuery: string): SimilarityOf {
  return ({ id, haystack }) => {
    const text = haystack.slice(0, MAX_TEXT_LENGTH);
    return (
      scores.get(scoreKey(normalizedQuery, id, text)) ?? computeTokenOverlapSimilarity(normalizedQuery, text)
    );
  };
}

export async function refreshSceneSearchEmbeddings({ normalizedQuery, documents }: Search): Promise<void> {
  const client = getSupabaseSafe();
  if (!client || documents.length === 0) return;
  const texts = documents.map((document) => ({
    ...document,
    haystack: document.haystack.slice(0, MAX_TEXT_LENGTH),
  }));
  const keys = new Map(texts.map(({ id, haystack }) => [id, scoreKey(normalizedQuery, id, haystack)]));
  const request = [...keys.values()].sort().join('|');
  if ((requests.get(request) ?? 0) > Date.now()) return;
  // Also prevents repeating a request that is still running.
  keepNewest(requests, MAX_REQUESTS, request, Infinity);

  const startedIn = generation;
  const { data, error } = await client.functions.invoke<unknown>('scene-search-embeddings', {
    body: { query: normalizedQuery, documents: texts },
  });
  if (error) captureError(error, { feature: FEATURE });
  if (generation !== startedIn) return;

  const answer = readRecord(data);
  const isAnswer = !error && answer.ok === true && Array.isArray(answer.data);
  keepNewest(requests, MAX_REQUESTS, request, Date.now() + (isAnswer ? ANSWER_TTL_MS : FAILURE_COOLDOWN_MS));
  let hasNews = false;
  for (const { id, score } of readArray(answer.data).map(readRecord)) {
    const key = keys.get(readString(id) ?? '');
    if (!key || !isFiniteNumber(score) || scores.get(key) === score) continue;
    keepNewest(scores, MAX_SCORES, key, score);
    hasNews = true;
  }
  if (hasNews) updates.emit();
}
