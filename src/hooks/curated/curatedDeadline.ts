import { withReadTimeout } from '@/core/backend/readTimeout';
import type { BackendResult } from '@/core/backend/result';
import { SECOND_MS } from '@/core/time/durations';

const CURATED_REQUEST_TIMEOUT_MS = 12 * SECOND_MS;

export function withCuratedDeadline<Data>(read: Promise<BackendResult<Data>>): Promise<BackendResult<Data>> {
  return withReadTimeout(read, 'curated_request_timeout', CURATED_REQUEST_TIMEOUT_MS);
}
