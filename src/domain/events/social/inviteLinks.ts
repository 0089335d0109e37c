import { isUuid } from '@/core/text/uuid';
import { buildAppLink } from '@/domain/shell/routeHref';

const INVITE_TOKEN = /^[0-9a-f]{64}$/;

export function isInviteToken(value: unknown): value is string {
  return typeof value === 'string' && INVITE_TOKEN.test(value);
}

export function buildEventDeepLink(eventId: string): string {
  return buildAppLink('/event/[id]', { id: eventId });
}

export function buildUnlistedEventInviteDeepLink(eventId: string, token: string): string {
  if (!isUuid(eventId) || !isInviteToken(token)) throw new Error('Invalid unlisted event link');
  return `${buildEventDeepLink(eventId)}?invite=${token}`;
}
