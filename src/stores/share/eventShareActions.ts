import { t } from '@i18n/i18n';

import { trackShareTapped } from '@/core/analytics/events';
import { currentSessionOwnerId } from '@/core/session/account';
import { isUuid } from '@/core/text/uuid';
import { logActivityAsync } from '@/core/usage/activityLog';
import {
  buildEventSharePayload,
  type EventSharePayload,
  type EventShareSurface,
  eventShareToShareEntity,
  type ShareOptions,
} from '@/domain/share/eventShare';
import type { ShareSource } from '@/domain/share/shareEntity';
import { buildPromoterEventShareUrl } from '@/domain/share/shareUrls';
import { showAppAlert } from '@/platform/feedback/alerts';
import { writeClipboardText } from '@/platform/sharing/clipboard';
import { presentShareSheet } from '@/platform/sharing/share';
import { recordPulseEventSignal } from '@/services/pulse/eventSignals';
import { presentNativeShare } from '@/services/share/shareChannels';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { showToast } from '@/stores/shell/useAppToastStore';

import { useEventShareSheetStore } from './useEventShareSheetStore';

const FAILURE_TITLES: Partial<Record<ShareSource, 'listingTitle' | 'linkTitle'>> = {
  hospitality_detail: 'listingTitle',
  promoter_link: 'linkTitle',
};

function buildPayload(
  event: EventShareSurface,
  source: ShareSource,
  options?: ShareOptions,
): EventSharePayload {
  return buildEventSharePayload(event, {
    ...options,
    kind: source === 'hospitality_detail' ? 'hospitality' : 'event',
  });
}

/** The first share of an event earns a point, so the profile is reloaded to show it. */
async function recordShareSignal(eventId: string): Promise<void> {
  const { data } = await recordPulseEventSignal({ eventId, signal: 'share' });
  if (data.recorded) await useProfileStore.getState().reloadProfile();
}

function recordShareOnBackend({ eventId, title }: EventShareSurface, source: ShareSource): void {
  void recordShareSignal(eventId);
  logActivityAsync({
    userId: currentSessionOwnerId(),
    activityType: 'share_event',
    entityType: 'event',
    entityId: eventId,
    metadata: { source, title },
  });
}

export function markEventShared(event: EventShareSurface, source: ShareSource): void {
  trackShareTapped(event.eventId, source === 'pulse' || source === 'feed_card' ? 'pulse' : 'event_detail');
  if (isUuid(event.eventId) && source !== 'hospitality_detail') recordShareOnBackend(event, source);
}

export function openEventShareSheet(
  event: EventShareSurface,
  source: ShareSource,
  options?: ShareOptions,
): void {
  const payload = buildPayload(event, source, options);
  useEventShareSheetStore.getState().open({
    entity: eventShareToShareEntity(event, payload),
    surface: event,
    message: payload.message,
    intent: payload.intent,
    source,
  });
}

export async function copyInstead(
  text: string,
  failure: () => [title: string, message: string],
): Promise<boolean> {
  const isCopied = await writeClipboardText(text);
  if (isCopied) showToast(t('eventDetail.more.linkCopied'));
  else showAppAlert(...failure());
  return isCopied;
}

async function presentAndRecord(
  event: EventShareSurface,
  source: ShareSource,
  payload: EventSharePayload,
): Promise<boolean> {
  const outcome = await presentNativeShare({ ...payload, url: payload.canonicalUrl });
  if (outcome === 'shared') markEventShared(event, source);
  if (outcome === 'failed')
    await copyInstead(payload.canonicalUrl, () => [
      t(`share.failed.${FAILURE_TITLES[source] ?? 'eventTitle'}`),
      t('share.failed.copyManually'),
    ]);
  return outcome === 'shared';
}

/** Opens the system's share sheet, not the app's own. */
export function shareEvent(
  event: EventShareSurface,
  source: ShareSource,
  options?: ShareOptions,
): Promise<boolean> {
  return presentAndRecord(event, source, buildPayload(event, source, options));
}

export function shareHospitalityEvent(listing: EventShareSurface): Promise<boolean> {
  return shareEvent(listing, 'hospitality_detail');
}

export function sharePromoterEventLink(
  event: EventShareSurface,
  referral: string,
  options?: ShareOptions,
): Promise<boolean> {
  const url = buildPromoterEventShareUrl(event.eventId, referral);
  return presentAndRecord(event, 'promoter_link', buildEventSharePayload(event, { ...options, url }));
}

export async function shareUnlistedEventInviteLink(message: string): Promise<boolean> {
  try {
    return (await presentShareSheet({ message })) === 'shared';
  } catch {
    return copyInstead(message, () => [
      t('share.failed.inviteUnavailableTitle'),
      t('share.failed.inviteSheetFailed'),
    ]);
  }
}
