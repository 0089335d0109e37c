import { trimToEmpty } from '@/core/text/trim';

export type LiveRoomSubject = {
  sessionId: string;
  title?: string | null;
  cityKey?: string | null;
  eventId?: string | null;
};

/** Useful only in logs. The server names the media room itself, and ignores the name in a request. */
export function buildLiveKitRoomName({ sessionId, title, cityKey, eventId }: LiveRoomSubject): string {
  const slug = trimToEmpty(title)
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '')
    .slice(0, 40);
  const middle = trimToEmpty(eventId).slice(0, 8) || slug || 'live';
  const session = sessionId.trim().slice(0, 36) || 'session';
  return `ov-${trimToEmpty(cityKey) || 'city'}-${middle}-${session}`.slice(0, 120);
}
