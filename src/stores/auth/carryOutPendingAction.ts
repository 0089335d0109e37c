import { t } from '@i18n/i18n';

import { isOneOf, isRecord } from '@/core/values/read';
import type { PendingAuthAction } from '@/domain/auth/pendingAction';
import { RSVP_INTENTS, type RsvpIntent } from '@/domain/events/social/rsvp';
import { isEntityBackedFollowSubjectType, parseFollowTarget } from '@/domain/social/followTarget';
import { buildFollowToastMessage } from '@/domain/social/followToast';
import { showAppAlert } from '@/platform/feedback/alerts';
import { submitPulseRsvp } from '@/stores/events/pulseRsvp';
import { useSavedEventsStore } from '@/stores/events/useSavedEventsStore';
import { showToast } from '@/stores/shell/useAppToastStore';
import { followEntitySubject } from '@/stores/social/entitySubjectFollows';
import { useFollowStore } from '@/stores/social/useFollowStore';

async function answer(eventId: string, intent: RsvpIntent): Promise<void> {
  const result = await submitPulseRsvp({ eventId, intent });
  if (!result.ok) showAppAlert(t('eventDetail.errors.saveRsvp'), result.error.userMessage);
}

async function save(eventId: string): Promise<void> {
  const { ok } = await useSavedEventsStore.getState().setSaved(eventId, true);
  if (!ok) showToast(t('eventDetail.bar.failed'));
}

async function follow(value: unknown): Promise<void> {
  const target = parseFollowTarget(value);
  if (!target) return;
  const isEntity = isEntityBackedFollowSubjectType(target.subjectType) || Boolean(target.publicEntityId);
  const isFollowed = isEntity
    ? (await followEntitySubject(target)).ok
    : await useFollowStore.getState().follow(target);
  showToast(
    isFollowed ? buildFollowToastMessage('follow', target.displayName, t) : t('follow.toastFollowError'),
  );
}

/** Does what a guest pressed before they were asked to sign in, and says so when it cannot be done. */
export async function carryOutPendingAction({ type, targetId, payload }: PendingAuthAction): Promise<void> {
  const details = isRecord(payload) ? payload : {};
  if (type === 'rsvp' && targetId && isOneOf(details.intent, RSVP_INTENTS))
    await answer(targetId, details.intent);
  else if (type === 'save_event' && targetId) await save(targetId);
  else if (type === 'follow') await follow(details.target);
}
