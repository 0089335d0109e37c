import { audioMediaRoom, audioRights, openRoomService, ignoreMissingRoom } from '../_shared/mediaServer.ts';
import { answerMember, readId, Refusal, type Caller, type Env } from '../_shared/memberCalls.ts';
import { openServiceClient } from '../_shared/serviceKey.ts';

const ACTIONS = ['promote', 'demote', 'kick'];
const REFUSALS: Record<string, string> = {
  ROOM_NOT_FOUND: 'There is no such room.',
  FORBIDDEN: 'Only its host moderates a room.',
  ROOM_NOT_ALLOWED: 'The room has ended.',
  PARTICIPANT_NOT_FOUND: 'This member is not in the room.',
  ACTION_NOT_ALLOWED: 'The room has as many speakers as it can take, or this is its host.',
};

async function moderate(caller: Caller, body: Record<string, unknown>, env: Env) {
  const [roomId, userId, action] = [readId(body, 'roomId'), readId(body, 'userId'), body.action];
  if (typeof action !== 'string' || !ACTIONS.includes(action))
    throw new Refusal('VALIDATION_ERROR', 'There is no such action.');

  const service = openServiceClient(env);
  const { data: participant, error } = await service.rpc('moderate_audio_room', {
    p_host_id: caller.id,
    p_room_id: roomId,
    p_member_id: userId,
    p_action: action,
  });
  const refusal = REFUSALS[error?.message ?? ''];
  if (error && refusal) throw new Refusal(error.message, refusal);
  if (error) throw error;

  // If the media server can't be reached, a job applies the change within a minute.
  const liveKitSynced = await changeRights(env, audioMediaRoom(roomId), userId, participant).then(
    () => true,
    () => false,
  );
  return { participant, liveKitSynced };
}

async function changeRights(
  env: Env,
  room: string,
  userId: string,
  { role, is_removed }: { role: string; is_removed: boolean },
): Promise<void> {
  const media = openRoomService(env);
  await ignoreMissingRoom<unknown>(
    is_removed
      ? media.removeParticipant(room, userId)
      : media.updateParticipant(room, userId, { permission: audioRights(role) }),
  );
}

export function handler(request: Request, env: Env): Promise<Response> {
  return answerMember(request, env, (caller, body) => moderate(caller, body, env));
}
