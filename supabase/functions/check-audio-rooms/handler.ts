import {
  audioMediaRoom,
  audioRights,
  ignoreMissingRoom,
  openRoomService,
  refuseEarlierTokens,
} from '../_shared/mediaServer.ts';
import type { Env } from '../_shared/memberCalls.ts';
import { isFromJob, openServiceClient } from '../_shared/serviceKey.ts';

type Roster = { room_id: string; roles: Record<string, string> };

/**
 * Corrects differences between the members of each audio room and the people in its media room. Members can enter the
 * media room with an old token, or lose the connection without leaving the audio room.
 */
export async function handler(request: Request, env: Env): Promise<Response> {
  if (!isFromJob(request, env)) return Response.json({ ok: false, error: 'forbidden' }, { status: 403 });
  const service = openServiceClient(env);
  const media = openRoomService(env);
  // A member may return while this runs. So take the time before the rosters are read.
  const tokens = refuseEarlierTokens();

  async function check({ room_id, roles }: Roster): Promise<void> {
    const room = audioMediaRoom(room_id);
    const inside = (await ignoreMissingRoom(media.listParticipants(room))) ?? [];
    await Promise.all(
      inside.map(async ({ identity, permission }) => {
        const role = roles[identity];
        const rights = role && audioRights(role);
        if (!rights) await ignoreMissingRoom(media.removeParticipant(room, identity, tokens));
        else if (permission?.canPublish !== rights.canPublish)
          await ignoreMissingRoom(media.updateParticipant(room, identity, { permission: rights }));
      }),
    );
    await service
      .rpc('note_audio_room_presence', {
        p_room_id: room_id,
        p_present: inside.map(({ identity }) => identity),
      })
      .throwOnError();
  }

  const { data } = await service.rpc('list_audio_room_rosters').throwOnError();
  await Promise.all((data as Roster[]).map(check));
  return Response.json({ ok: true });
}
