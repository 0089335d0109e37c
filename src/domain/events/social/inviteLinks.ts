import { isUuid } from '@/core/text/uuid';
import { buildEventShareUrl } from '@/domain/share/shareUrls';

const INVITE_TOKEN = /^[0-9a-f]{64}$/;

export function isInviteToken(value: unknown): value is string {
  return typeof value === 'string' && INVITE_TOKEN.test(value);
}

/** Returns a web address, because some invited people don't have the app. On a phone with the app, it opens the app. */
export function buildUnlistedEventInviteDeepLink(eventId: string, token: string): string {
  if (!isUuid(eventId) || !isInviteToken(token)) throw new Error('Invalid unlisted event link');
  return `${buildEventShareUrl(eventId)}?invite=${token}`;
}
