import { featureFlags } from '@config/featureFlags';

import { trimToEmpty, trimToNull } from '@/core/text/trim';
import { readOneOf, readRecord } from '@/core/values/read';

export const isAudioRoomsFeatureEnabled = () => featureFlags.enableAudioRooms;

export type AudioRoom = {
  id: string;
  title: string;
  hostId: string;
  maxSpeakers: number;
  /** "closed" after the room has ended. */
  status: string;
};

const ROLES = ['host', 'speaker', 'listener'] as const;
export type AudioRoomRole = (typeof ROLES)[number];

export type AudioRoomParticipant = {
  roomId: string;
  userId: string;
  role: AudioRoomRole;
  handRaisedAt: string | null;
  muted: boolean;
  joinedAt: string | null;
  leftAt: string | null;
  displayName: string | null;
  avatarUrl: string | null;
};

type AudioRoomRow = { id: string; title: string; host_id: string; max_speakers: number; status: string };

export const mapAudioRoomRow = ({ id, title, host_id, max_speakers, status }: AudioRoomRow): AudioRoom => ({
  id,
  title,
  hostId: host_id,
  maxSpeakers: max_speakers,
  status,
});

/** Only the rows of a room's roster contain the member's name and picture. */
export function participantFromRow(value: unknown): AudioRoomParticipant {
  const row = readRecord(value);
  return {
    roomId: trimToEmpty(row.room_id),
    userId: trimToEmpty(row.user_id),
    role: readOneOf(row.role, ROLES) ?? 'listener',
    handRaisedAt: trimToNull(row.hand_raised_at),
    muted: row.muted === true,
    joinedAt: trimToNull(row.joined_at),
    leftAt: trimToNull(row.left_at),
    displayName: trimToNull(row.display_name),
    avatarUrl: trimToNull(row.avatar_url),
  };
}
