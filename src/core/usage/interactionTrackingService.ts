import { subscribeToAppState } from '@/platform/app/appState';

import { singleFlight } from '../async/inFlight';
import { getSupabaseSafe, isSupabaseConfigured } from '../backend/client';
import { connectivityMessageFromUnknown } from '../backend/connectivity';
import type { Json, TablesInsert } from '../backend/database.generated';
import { isTransientError, readErrorCode } from '../backend/databaseErrors';
import { isCurrentSessionOwner } from '../session/account';
import { captureError } from '../telemetry/captureError';
import { isUuid } from '../text/uuid';

const FLUSH_INTERVAL_MS = 10_000;
const BATCH_SIZE = 20;
const MAX_QUEUED = 200;
const MAX_RETRIES = 2;

export type Impression = {
  userId: string | null | undefined;
  eventId: string;
  cityKey?: string | null;
  source: string;
};

export type Interaction = Omit<Impression, 'eventId'> & {
  type: string;
  entityType: string;
  entityId?: string | null;
  metadata?: Record<string, Json | undefined>;
};

type InteractionRow = TablesInsert<'user_interactions'>;
type QueuedImpression = { key: string; row: InteractionRow; retryCount: number };
type InsertOutcome = 'ok' | 'retryable_error' | 'permanent_error';

let queue: QueuedImpression[] = [];
const seen = new Set<string>();
let flushTimer: ReturnType<typeof setTimeout> | undefined;
let isFollowingAppState = false;

function isRetryable(error: unknown, status: number): boolean {
  return (
    status === 429 ||
    status >= 500 ||
    isTransientError(error) ||
    /^(08|57P01$|PGRST000$)/.test(readErrorCode(error)) ||
    /timed? out|connection reset/i.test(connectivityMessageFromUnknown(error))
  );
}

function reportFailure(error: unknown, status = 0): InsertOutcome {
  captureError(new Error(connectivityMessageFromUnknown(error) || 'user_interactions_insert_failed'), {
    feature: 'user_interactions',
    source: 'interactionTrackingService',
  });
  return isRetryable(error, status) ? 'retryable_error' : 'permanent_error';
}

async function insertRows(rows: InteractionRow[]): Promise<InsertOutcome> {
  const client = getSupabaseSafe();
  if (!client) return 'retryable_error';
  try {
    const { error, status } = await client.from('user_interactions').insert(rows);
    return error ? reportFailure(error, status) : 'ok';
  } catch (error) {
    return reportFailure(error);
  }
}

/**
 * Removes the impressions of other members, because one such row would make the backend refuse the whole batch. If one
 * of these members sees an event again, the app records a new impression.
 */
function dropOtherMembersImpressions(): void {
  for (const { key, row } of queue) {
    if (!isCurrentSessionOwner(row.user_id)) seen.delete(key);
  }
  queue = queue.filter(({ key }) => seen.has(key));
}

export const flushImpressionQueue = singleFlight(async () => {
  dropOtherMembersImpressions();
  const batch = queue.splice(0, BATCH_SIZE);
  if (batch.length > 0 && (await insertRows(batch.map(({ row }) => row))) === 'retryable_error') {
    const retries = batch
      .filter(({ retryCount }) => retryCount < MAX_RETRIES)
      .map((impression) => ({ ...impression, retryCount: impression.retryCount + 1 }));
    queue = [...retries, ...queue].slice(0, MAX_QUEUED);
  }
  scheduleFlush();
});

function scheduleFlush(): void {
  if (queue.length === 0) {
    clearTimeout(flushTimer);
    flushTimer = undefined;
    return;
  }
  flushTimer ??= setTimeout(() => {
    flushTimer = undefined;
    void flushImpressionQueue();
  }, FLUSH_INTERVAL_MS);
}

function flushWhenAppLeaves(): void {
  if (isFollowingAppState) return;
  isFollowingAppState = true;
  subscribeToAppState((state) => {
    if (state === 'background' || state === 'inactive') void flushImpressionQueue();
  });
}

/** Counts each event once for each member until the app restarts. */
export function trackImpression({ userId, eventId, cityKey, source }: Impression): void {
  if (!isSupabaseConfigured() || !isUuid(userId) || !isUuid(eventId)) return;
  const key = `${userId}:${eventId}`;
  if (seen.has(key) || queue.length >= MAX_QUEUED) return;

  seen.add(key);
  queue.push({
    key,
    retryCount: 0,
    row: {
      user_id: userId,
      interaction_type: 'event_impression',
      entity_type: 'event',
      entity_id: eventId,
      city_key: cityKey ?? null,
      source,
    },
  });
  flushWhenAppLeaves();
  scheduleFlush();
  if (queue.length >= BATCH_SIZE) void flushImpressionQueue();
}

export function trackInteraction({
  userId,
  type,
  entityType,
  entityId,
  cityKey,
  source,
  metadata,
}: Interaction): void {
  if (!isUuid(userId)) return;
  void insertRows([
    {
      user_id: userId,
      interaction_type: type,
      entity_type: entityType,
      entity_id: entityId ?? null,
      city_key: cityKey ?? null,
      source,
      metadata: metadata ?? {},
    },
  ]);
}
