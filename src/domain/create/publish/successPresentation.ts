import { CREATE_PUBLISH_SUCCESS_COPY } from '@i18n/copy/create';
import { t } from '@i18n/i18n';

import { trimToNull } from '@/core/text/trim';
import { resolveCreatorMediaUiState } from '@/domain/media/creatorMediaStatus';

import {
  type CreatePublishOutcome,
  type CreateSuccessVariant,
  resolveCreateSuccessVariant,
} from './publishOutcome';

export type CreateSuccessPresentation = {
  variant: CreateSuccessVariant;
  title: string;
  subtitle: string;
  showManageEvents: boolean;
};

/** In English, "A, B, and C". */
function joinLabels(labels: string[]): string {
  const [a = '', b = ''] = labels;
  if (labels.length < 2) return a;
  return labels.length === 2
    ? t('create.success.listAnd', { a, b })
    : t('create.success.listAndLast', { list: labels.slice(0, -1).join(', '), last: labels.at(-1) });
}

export function buildVisibleInSubtitle(noun: string, labels: readonly string[]): string {
  const surfaces = joinLabels(labels.flatMap((label) => trimToNull(label) ?? []));
  return surfaces && t('create.success.visibleInNamed', { noun, surfaces });
}

const REVIEW_TEXTS = {
  photo_scene: ['titleSceneSubmitted', 'bodyScenePendingReview'],
  scene_clip: ['titleSceneClipSubmitted', 'bodySceneClipPendingReview'],
  live_clip: ['titleSceneClipSubmitted', 'bodySceneClipPendingReview'],
  pulse_highlight: ['titleHighlightPosted', 'bodyHighlightPendingReview'],
} as const;

const UPDATE_TEXTS = {
  public: 'bodyUpdatePosted',
  unlisted: 'bodyUpdatePostedFollowers',
  private: 'bodyUpdatePostedPrivate',
  guests: 'bodyUpdatePostedGuests',
  following_guests: 'bodyUpdatePostedFollowingGuests',
} as const;

function describeCapture(outcome: CreatePublishOutcome, variant: keyof typeof REVIEW_TEXTS) {
  const media = resolveCreatorMediaUiState(outcome.creatorMediaAssetStatus);
  const { title } = outcome;
  if (media.tone === 'rejected' || media.tone === 'failed') return media;
  if (media.tone === 'processing') return { title, subtitle: media.subtitle };
  if (media.tone === 'review') {
    const [submitted, body] = REVIEW_TEXTS[variant];
    return { title: CREATE_PUBLISH_SUCCESS_COPY[submitted], subtitle: CREATE_PUBLISH_SUCCESS_COPY[body] };
  }
  const labels =
    outcome.visibleSurfaces?.map(({ id, label }) =>
      id === 'profile' ? t('create.success.ownProfile') : label,
    ) ?? [];
  return { title, subtitle: buildVisibleInSubtitle(t(`create.success.nouns.${variant}`), labels) };
}

function describeEvent({ serverStatus, pendingReview, isPostponed, userMessage }: CreatePublishOutcome) {
  const copy = CREATE_PUBLISH_SUCCESS_COPY;
  if (serverStatus === 'failed')
    return { title: copy.titleCreated, subtitle: userMessage ?? copy.bodyFailed };
  if (serverStatus !== 'synced') return { title: copy.titleCreated, subtitle: copy.bodyDraftSaved };
  if (isPostponed && !pendingReview)
    return {
      title: t('create.statusBadge.postponed'),
      subtitle: userMessage ?? t('create.manage.done.postpone'),
    };
  return pendingReview
    ? { title: copy.titlePendingReview, subtitle: userMessage ?? copy.bodyPendingReview }
    : { title: copy.titlePublished, subtitle: userMessage ?? copy.bodyCreated };
}

function describe(outcome: CreatePublishOutcome, variant: CreateSuccessVariant) {
  const copy = CREATE_PUBLISH_SUCCESS_COPY;
  if (variant === 'event') return describeEvent(outcome);
  if (variant === 'pulse_post')
    return {
      title: copy.titleUpdatePosted,
      subtitle: copy[UPDATE_TEXTS[outcome.postVisibility ?? 'public']],
    };
  if (variant !== 'live_session') return describeCapture(outcome, variant);
  return outcome.liveSessionStatus === 'live'
    ? { title: copy.titleLiveStarted, subtitle: copy.bodyLiveStarted }
    : { title: copy.titleLiveEnded, subtitle: copy.bodyLiveEnded };
}

export function resolveCreateSuccessPresentation(outcome: CreatePublishOutcome): CreateSuccessPresentation {
  const variant = resolveCreateSuccessVariant(outcome);
  const { title, subtitle: text } = describe(outcome, variant);
  // Remove the title from the start of the text, so that it isn't shown twice.
  const subtitle = text.startsWith(`${title}. `) ? text.slice(title.length + 2) : text;
  return { variant, title, subtitle, showManageEvents: variant === 'event' || variant === 'live_session' };
}
