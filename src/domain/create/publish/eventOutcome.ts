import { CREATE_PUBLISH_SUCCESS_COPY } from '@i18n/copy/create';
import { t } from '@i18n/i18n';

import type { CreateDraft } from '../createDraft';
import type { CreatePublishOutcome } from './publishOutcome';

type Published = {
  eventId: string;
  pendingReview: boolean;
  isPostponed?: boolean;
  copyAdjustedMessage?: string;
  professionalEntityLinkStatus?: string;
  missingCoHosts?: readonly string[];
  isSeriesRefused?: boolean;
  assetId?: string;
};

function describe(published: Published) {
  const {
    professionalEntityLinkStatus,
    copyAdjustedMessage,
    pendingReview,
    missingCoHosts = [],
    isSeriesRefused,
  } = published;
  if (missingCoHosts.length > 0)
    return t('outcomes.eventWithoutCoHosts', { names: missingCoHosts.join(', ') });
  if (isSeriesRefused) return t('outcomes.eventSeriesRefused');
  if (professionalEntityLinkStatus === 'multiple_claimed_entities')
    return t('create.professionalEntityLink.multipleBrands');
  if (professionalEntityLinkStatus === 'ownership_review_required')
    return t('create.professionalEntityLink.reviewRequired');
  return (
    copyAdjustedMessage?.trim() || (pendingReview ? CREATE_PUBLISH_SUCCESS_COPY.bodyPendingReview : undefined)
  );
}

export function resolveCreatePublishOutcome(
  { title, visibility }: CreateDraft,
  localEventId: string,
  published: Published,
): CreatePublishOutcome {
  const { eventId, pendingReview, isPostponed, professionalEntityLinkStatus, assetId } = published;
  return {
    publishKind: 'event',
    title: title.trim(),
    serverStatus: 'synced',
    userMessage: describe(published),
    localEventId,
    serverEventId: eventId,
    pendingReview,
    isPostponed,
    promotable:
      visibility === 'public' && !pendingReview && !isPostponed
        ? { contentType: 'event', contentId: eventId }
        : undefined,
    professionalEntityLinkStatus,
    creatorMediaAssetId: assetId,
    creatorMediaAssetStatus: assetId ? 'queued' : undefined,
  };
}
