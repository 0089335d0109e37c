import { t } from '@i18n/i18n';

import { type BackendResult, mapBackendResult } from '@/core/backend/result';
import type { CreateDraft } from '@/domain/create/createDraft';
import { isForGuestsOnly } from '@/domain/create/linkableEvents';
import { resolvePostUpdatePublishIds } from '@/domain/create/postUpdateContext';
import { isWorldCupPostUpdateCreate } from '@/domain/create/publish/postUpdate';
import type { CreatePublishOutcome } from '@/domain/create/publish/publishOutcome';
import { publishPromoterUpdate } from '@/services/professional/promoterUpdates';
import type { PublicationAttempt } from '@/services/pulse/content/publications';

import { publishPostUpdateFromCreate } from '../publishPostUpdate';
import { useCreateEventsStore } from '../useCreateEventsStore';

type ProfileUpdate = { entityId: string; eventIds: string[] };

const tell = (draft: CreateDraft, outcome: Partial<CreatePublishOutcome>): CreatePublishOutcome => ({
  title:
    draft.title.trim() ||
    t(`create.postUpdate.${isWorldCupPostUpdateCreate(draft) ? 'supporterUpdatePosted' : 'posted'}`),
  serverStatus: 'synced',
  publishKind: 'pulse_post',
  ...outcome,
});

function resolveAudience(draft: CreateDraft): CreatePublishOutcome['postVisibility'] {
  const worldCup = isWorldCupPostUpdateCreate(draft);
  const { linkedEventId } = resolvePostUpdatePublishIds(draft, { worldCup });
  const { visibility } = draft;
  if (visibility === 'private' || !isForGuestsOnly(useCreateEventsStore.getState().events, linkedEventId))
    return visibility;
  return visibility === 'public' ? 'guests' : 'following_guests';
}

export async function publishUpdateAsPerson(
  draft: CreateDraft,
  attempt: PublicationAttempt,
  abortSignal: AbortSignal,
): Promise<BackendResult<CreatePublishOutcome>> {
  const postVisibility = resolveAudience(draft);
  return mapBackendResult(
    await publishPostUpdateFromCreate(draft, attempt, abortSignal),
    ({ postId, assetId }) =>
      tell(draft, {
        serverPostId: postId,
        postVisibility,
        // The post's photo or video is reviewed first, so the post can't be promoted yet.
        promotable:
          postVisibility === 'public' && !assetId
            ? { contentType: 'post_update', contentId: postId }
            : undefined,
        creatorMediaAssetId: assetId,
        creatorMediaAssetStatus: assetId ? 'queued' : undefined,
      }),
  );
}

export async function publishUpdateAsEntity(
  draft: CreateDraft,
  { entityId, eventIds }: ProfileUpdate,
  attempt: PublicationAttempt,
): Promise<BackendResult<CreatePublishOutcome>> {
  const posted = await publishPromoterUpdate({ entityId, body: draft.description, eventIds }, attempt);
  return mapBackendResult(posted, () => tell(draft, { postVisibility: 'unlisted' }));
}
