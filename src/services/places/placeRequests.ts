/*
 * Submits a member's request for a place, or a report about one. The request is trimmed and
 * checked, then compared with the public places and the open candidates. It ends in one of three
 * ways: the place is already public, the request is attached to an existing candidate, or a new
 * candidate is created. Two simultaneous requests can both find nothing, so a unique violation on
 * insert leads back to attaching.
 */
import { isNetworkError, isUniqueViolation } from '@/core/backend/databaseErrors';
import { beginWrite, type MemberOperation } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { captureError } from '@/core/telemetry/captureError';
import { joinLine } from '@/domain/events/labels/displayText';
import { buildCandidateRow, buildReviewReason } from '@/domain/places/requests/candidateRow';
import {
  PLACE_REQUEST_ALREADY_PUBLIC_MESSAGE,
  PLACE_REQUEST_DUPLICATE_MESSAGE,
  placeRequestAllowsExistingPublicPlace,
  type PlaceRequestInput,
  type PlaceRequestResult,
  resolvePlaceRequestSuccessMessage,
} from '@/domain/places/requests/placeRequest';

import { findOpenCandidateId, findPublicPlaceId } from './placeRequestLookups';

type Outcome = Promise<BackendResult<PlaceRequestResult>>;

const FEATURE = 'place_request';
const NOT_SUBMITTED = { userMessage: 'outcomes.placeRequestNotSent' } as const;

function failSubmission({ fail }: MemberOperation, error: { message: string }) {
  // Network errors are sorted out first, so that being offline isn't reported as a rejected
  // request. Of the rest, only a unique violation tells the member that the place was already
  // requested.
  if (isNetworkError(error)) return fail.fromDatabase(error, { message: 'place_request_submit_failed' });
  if (!isUniqueViolation(error)) return fail.fromDatabase(error, NOT_SUBMITTED);
  return fail.invalid(error.message, { cause: error, userMessage: 'map.placeRequestAlert.duplicateBody' });
}

function enqueueReview({ client }: MemberOperation, candidateId: string, reason: string) {
  return client.rpc('enqueue_candidate_place_review_system', {
    p_candidate_place_id: candidateId,
    p_reason: reason,
  });
}

/** Only the queue entry is stored, so if that fails, the whole request has failed. */
async function attachToCandidate(
  write: MemberOperation,
  request: PlaceRequestInput,
  candidateId: string,
): Outcome {
  // The lookups before this take time, and the account may have changed meanwhile. The entry must
  // not be queued under another member.
  if (!write.account.isCurrent()) return write.fail.accountChanged();
  const { error } = await enqueueReview(
    write,
    candidateId,
    joinLine('Duplicate attached', buildReviewReason(request)),
  );
  if (error) return failSubmission(write, error);

  // With a linked place, the member wrote about a place that is already public, so the message
  // fits the request type instead of speaking of a duplicate.
  const userMessage = request.linkedWatchPlaceId
    ? resolvePlaceRequestSuccessMessage(request.requestType)
    : PLACE_REQUEST_DUPLICATE_MESSAGE;
  return createBackendSuccess({ candidateId, duplicateAttached: true, userMessage });
}

async function createCandidate(write: MemberOperation, request: PlaceRequestInput): Outcome {
  const { client, userId, account, fail } = write;
  if (!account.isCurrent()) return fail.accountChanged();

  const { data, error } = await client
    .from('candidate_places')
    .insert(buildCandidateRow(request, userId))
    .select('id')
    .single();
  if (error) {
    // Another request for the same place has just been stored.
    const rivalId = isUniqueViolation(error) ? await findOpenCandidateId(client, request, userId) : null;
    // A unique violation without a candidate that this member can find still fails, with the
    // message for duplicates.
    return rivalId ? attachToCandidate(write, request, rivalId) : failSubmission(write, error);
  }

  const queued = await enqueueReview(write, data.id, buildReviewReason(request));
  // The candidate is already stored, so a failed queue entry is only captured. Returning a failure
  // would invite a retry, which would then find this candidate and count as a duplicate.
  if (queued.error)
    captureError(queued.error, { feature: FEATURE, source: 'unifiedPlaceRequestService.enqueueSlackReview' });
  return createBackendSuccess({
    candidateId: data.id,
    userMessage: resolvePlaceRequestSuccessMessage(request.requestType),
  });
}

export async function submitUnifiedPlaceRequest(input: PlaceRequestInput): Outcome {
  const write = await beginWrite({ feature: FEATURE, action: 'submit', kind: 'create' });
  if (!write.ok) return write;

  const { client, userId, fail } = write.data;
  const asked = {
    ...input,
    name: input.name.trim(),
    cityKey: input.cityKey.trim(),
    cityName: input.cityName.trim(),
  };
  // Checked after trimming, so a name made of spaces is refused before any lookup.
  if (!asked.name || !asked.cityKey || !asked.cityName)
    return fail.invalid('place_request_missing_required_fields');

  const publicPlaceId = await findPublicPlaceId(client, asked);
  // Stops only if the search found the place by itself. A request that already links a place, or
  // whose type may concern a public one, such as a report, goes on.
  if (
    publicPlaceId &&
    !asked.linkedWatchPlaceId &&
    !placeRequestAllowsExistingPublicPlace(asked.requestType)
  ) {
    return createBackendSuccess({ alreadyPublic: true, userMessage: PLACE_REQUEST_ALREADY_PUBLIC_MESSAGE });
  }

  // The member's own link wins. Otherwise, the public place that was found is linked, which also
  // changes the message if the request is attached.
  const request = { ...asked, linkedWatchPlaceId: asked.linkedWatchPlaceId || publicPlaceId };
  const candidateId = await findOpenCandidateId(client, request, userId);
  return candidateId
    ? attachToCandidate(write.data, request, candidateId)
    : createCandidate(write.data, request);
}
