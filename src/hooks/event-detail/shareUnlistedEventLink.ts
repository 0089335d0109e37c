import { t } from '@i18n/i18n';

import { buildUnlistedEventInviteDeepLink } from '@/domain/events/social/inviteLinks';
import { showAppAlert } from '@/platform/feedback/alerts';
import { issueUnlistedEventInvite } from '@/services/events/invites/inviteTokens';
import { copyPlainText } from '@/services/share/clipboard';
import { shareUnlistedEventInviteLink } from '@/stores/share/eventShareActions';

type UnlistedEvent = { eventId: string; title: string };

/** A link that lets its recipients in, which the event's plain address does not. Only hosts may issue one. */
async function issueLink(eventId: string): Promise<string | null> {
  const token = await issueUnlistedEventInvite(eventId);
  if (token) return buildUnlistedEventInviteDeepLink(eventId, token);
  showAppAlert(t('eventDetail.invite.linkFailed'), t('common.tryAgain'));
  return null;
}

export async function shareUnlistedEventLink({ eventId, title }: UnlistedEvent): Promise<void> {
  const link = await issueLink(eventId);
  if (link) await shareUnlistedEventInviteLink(t('eventDetail.invite.linkMessage', { title, link }));
}

/** Null when there is no link to copy, which the member has been told. */
export async function copyUnlistedEventLink({ eventId }: UnlistedEvent): Promise<string | null> {
  const link = await issueLink(eventId);
  return link && copyPlainText(link);
}
