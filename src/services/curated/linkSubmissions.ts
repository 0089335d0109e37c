/*
 * Reads and writes the links that curators hand to staff for a list. Both directions first ask for
 * a client and return a refusal unchanged. Reading gives the newest links first, up to a fixed
 * number, and writing takes a batch of links as a whole or not at all.
 */
import { beginMemberRead, beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { readOneOf } from '@/core/values/read';
import { normalizeCuratorSubmissionUrl } from '@/domain/curated/curatorLinks';

const LINK_REVIEW_STATES = [
  'pending',
  'needs_review',
  'matched_existing',
  'approved_and_ingested',
  'rejected',
] as const;

/** A link that a curator sent to staff, because its event wasn't in the app. */
export type CuratorLinkSubmission = {
  id: string;
  url: string;
  status: (typeof LINK_REVIEW_STATES)[number];
  resolvedEventId: string | null;
  publicFeedback: string | null;
  createdAt: string;
};

const MAX_SHOWN = 100;

export async function fetchCuratorLinkSubmissions(
  listId: string,
): Promise<BackendResult<CuratorLinkSubmission[]>> {
  const read = await beginMemberRead({ feature: 'curated', action: 'fetchCuratorLinkSubmissions' });
  if (!read.ok) return read;
  const { client, fail } = read.data;
  // The select renames the columns to the fields of CuratorLinkSubmission, because the rows are
  // spread into the result below. A new field needs its alias here too.
  const { data, error } = await client
    .from('curator_event_link_submissions')
    .select(
      'id, url:source_url, status, resolvedEventId:resolved_event_id, publicFeedback:public_feedback, createdAt:created_at',
    )
    .eq('list_id', listId)
    .order('created_at', { ascending: false })
    .limit(MAX_SHOWN);
  if (error) return fail.fromDatabase(error);
  return createBackendSuccess(
    data.flatMap((row) => {
      // A row with a status outside LINK_REVIEW_STATES is dropped, so a new database state stays
      // hidden until it is listed there.
      const status = readOneOf(row.status, LINK_REVIEW_STATES);
      return status ? [{ ...row, status }] : [];
    }),
  );
}

export async function submitCuratorLinksForReview(
  listId: string,
  links: readonly string[],
): Promise<BackendResult<null>> {
  const write = await beginWrite({
    feature: 'curated',
    action: 'submitCuratorLinksForReview',
    kind: 'create',
  });
  if (!write.ok) return write;
  const { client, fail } = write.data;
  const rows = links.flatMap((link) => {
    const normalized = normalizeCuratorSubmissionUrl(link);
    return normalized ? [{ list_id: listId, source_url: link.trim(), normalized_url: normalized }] : [];
  });
  // One link that can't be normalized refuses the whole batch: three links with a bad one leave
  // two rows, and 2 < 3. The first check catches an empty batch, for which 0 < 0 is false.
  if (rows.length === 0 || rows.length < links.length) return fail.invalid('curator_link_invalid');

  // A link already sent for this list conflicts on its normalized URL and is skipped, so the
  // existing row keeps its status and feedback.
  const { error } = await client
    .from('curator_event_link_submissions')
    .upsert(rows, { onConflict: 'list_id,normalized_url', ignoreDuplicates: true });
  return error ? fail.fromDatabase(error) : createBackendSuccess(null);
}
