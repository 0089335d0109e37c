import { t } from '@i18n/i18n';

import { buildUnlistedEventInviteDeepLink } from '@/domain/events/social/inviteLinks';
import { showAppAlert } from '@/platform/feedback/alerts';
import { issueUnlistedEventInvite } from '@/services/events/invites/inviteTokens';
import { copyPlainText } from '@/services/share/clipboard';
import { shareUnlistedEventInviteLink } from '@/stores/share/eventShareActions';

type UnlistedEvent = { eventId: string; title: string };

/**
 * Creates a link that gives its recipients access, which the event's normal address doesn't. Only hosts may create one.
 */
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

/** If this returns null, an alert has already told the member that there is no link. */
export async function copyUnlistedEventLink({ eventId }: UnlistedEvent): Promise<string | null> {
  const link = issueLink(eventId);
  return copyPlainText(link).catch(async (error) => {
    if (await link) throw error;
    return null;
  });
}
