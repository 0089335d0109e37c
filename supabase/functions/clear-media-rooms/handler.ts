import {
  findMember,
  ignoreMissingRoom,
  openRoomService,
  refuseEarlierTokens,
} from '../_shared/mediaServer.ts';
import type { Env } from '../_shared/memberCalls.ts';
import { isFromJob, openServiceClient } from '../_shared/serviceKey.ts';

type Order = { rooms: string[]; member?: string } | { sessions: string[] };

export async function handler(request: Request, env: Env): Promise<Response> {
  if (!isFromJob(request, env)) return Response.json({ ok: false, error: 'forbidden' }, { status: 403 });
  const order: Order = await request.json();
  const service = openRoomService(env);
  const tokens = refuseEarlierTokens();

  /** In a broadcast, a member has a different identity on each device. */
  async function listInside(room: string) {
    const inside = (await ignoreMissingRoom(service.listParticipants(room))) ?? [];
    return Promise.all(
      inside.map(async ({ identity }) => ({ identity, member: await findMember(env, identity) })),
    );
  }

  async function remove(room: string, devices: { identity: string }[]): Promise<void> {
    await Promise.all(
      devices.map(({ identity }) => ignoreMissingRoom(service.removeParticipant(room, identity, tokens))),
    );
  }

  async function clear(room: string, member?: string): Promise<void> {
    if (!member) return ignoreMissingRoom(service.deleteRoom(room));
    await remove(
      room,
      (await listInside(room)).filter((device) => device.member === member),
    );
  }

  async function removeOutsiders(sessionId: string): Promise<void> {
    const room = `live-${sessionId}`;
    const inside = await listInside(room);
    if (inside.length === 0) return;
    const { data } = await openServiceClient(env)
      .rpc('list_live_outsiders', { p_session_id: sessionId, p_viewers: inside.map(({ member }) => member) })
      .throwOnError();
    const outsiders = new Set(data as string[]);
    await remove(
      room,
      inside.filter(({ member }) => outsiders.has(member)),
    );
  }

  await Promise.all(
    'sessions' in order
      ? order.sessions.map(removeOutsiders)
      : order.rooms.map((room) => clear(room, order.member)),
  );
  return Response.json({ ok: true });
}
