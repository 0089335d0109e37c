import { useRouter } from 'expo-router';

import { t } from '@i18n/i18n';

import { type EventDetail, toEventShareSurface } from '@/domain/event-detail/eventDetail';
import { findInviteRefusal } from '@/domain/event-detail/inviteRefusal';
import { canShareEvent } from '@/domain/events/access/eventAccess';
import { buildEventUrl } from '@/domain/share/shareUrls';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useResumedPress } from '@/hooks/auth/useResumedPress';
import { showAppAlert } from '@/platform/feedback/alerts';
import { copyPlainHttpsUrl } from '@/services/share/clipboard';
import { openEventShareSheet } from '@/stores/share/eventShareActions';
import { showToast } from '@/stores/shell/useAppToastStore';

import { copyUnlistedEventLink, shareUnlistedEventLink } from './shareUnlistedEventLink';

export type EventSharing = ReturnType<typeof useEventSharing>;

export function useEventSharing(event: EventDetail) {
  const router = useRouter();
  const { requireAuthAction } = useRequireAuthAction();
  const { eventId, backendEventId, title, audience, isHosting } = event;
  const subject = { visibility: audience };
  const isUnlisted = audience === 'unlisted';
  // The normal address of an unlisted event gives nobody access. Only its hosts can create a link that does.
  const canPassOn = !isUnlisted || isHosting;
  const invitePress = `invite:${eventId}`;
  // New guests can't open a link to the event until staff have reviewed its latest version.
  const isInReview = canShareEvent(subject) && (event.isAwaitingReview || event.isChangeAwaitingReview);
  const shareUnlisted = () => void shareUnlistedEventLink(event);
  const explainReview = () =>
    showAppAlert(t('create.hostStudio.closedSharingTitle'), t('create.hostStudio.closed.unapproved'));

  function onShare() {
    if (!canShareEvent(subject))
      showAppAlert(t('eventDetail.share.privateTitle'), t('eventDetail.share.privateBody'));
    else if (isInReview) explainReview();
    else if (isUnlisted) shareUnlisted();
    else openEventShareSheet(toEventShareSurface(event), 'event_detail', { intent: 'share' });
  }

  function invite() {
    if (audience === 'private')
      router.push({ pathname: '/create/invite/[eventId]', params: { eventId, title } });
    else if (isUnlisted) shareUnlisted();
    else openEventShareSheet(toEventShareSurface(event), 'event_detail', { intent: 'invite' });
  }

  function onInvitePeople() {
    const refusal = findInviteRefusal(event);
    if (refusal) return showAppAlert(t(refusal.title), t(refusal.body));

    void requireAuthAction(invite, {
      actionType: 'rsvp',
      targetId: backendEventId,
      press: invitePress,
      title: t('eventDetail.auth.signInRequired'),
      message: t('eventDetail.auth.inviteMessage'),
    });
  }

  useResumedPress(invitePress, onInvitePeople);

  function onCopyLink() {
    if (isInReview) return explainReview();
    const copying = isUnlisted
      ? copyUnlistedEventLink(event)
      : copyPlainHttpsUrl(buildEventUrl({ id: eventId, slug: event.slug }));
    return void copying.then(
      (link) => link && showToast(t('eventDetail.more.linkCopied')),
      () => showToast(t('eventDetail.more.copyFailed')),
    );
  }

  return {
    canInvite: canPassOn && findInviteRefusal(event) === null,
    onShare: canPassOn ? onShare : undefined,
    onInvitePeople,
    onCopyLink: canPassOn ? onCopyLink : undefined,
    onShareUnlistedLink: isHosting && isUnlisted && !isInReview ? shareUnlisted : undefined,
  };
}
