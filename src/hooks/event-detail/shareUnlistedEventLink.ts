import { t } from '@i18n/i18n';

import { buildUnlistedEventInviteDeepLink } from '@/domain/events/social/inviteLinks';
import { showAppAlert } from '@/platform/feedback/alerts';
import { issueUnlistedEventInvite } from '@/services/events/invites/inviteTokens';
import { shareUnlistedEventInviteLink } from '@/stores/share/eventShareActions';

/** Shares a link that lets its recipients in, which the event's plain address does not. Only hosts may. */
export async function shareUnlistedEventLink({ eventId, title }: { eventId: string; title: string }) {
  const token = await issueUnlistedEventInvite(eventId);
  if (!token) return showAppAlert(t('eventDetail.invite.linkFailed'), t('common.tryAgain'));
  const link = buildUnlistedEventInviteDeepLink(eventId, token);
  await shareUnlistedEventInviteLink(t('eventDetail.invite.linkMessage', { title, link }));
}
