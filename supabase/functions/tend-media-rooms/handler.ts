import { openRoomService, unlessEmpty } from '../_shared/mediaServer.ts';
import type { Env } from '../_shared/memberCalls.ts';
import { isFromJob } from '../_shared/serviceKey.ts';

type Order = { rooms: string[]; member?: string };

/** Called by the database: closes rooms, or puts one member out of them. */
export async function handler(request: Request, env: Env): Promise<Response> {
  if (!isFromJob(request, env)) return Response.json({ ok: false, error: 'forbidden' }, { status: 403 });
  const { rooms, member }: Order = await request.json();
  const service = openRoomService(env);

  async function tend(room: string): Promise<void> {
    if (!member) return unlessEmpty(service.deleteRoom(room));
    const inside = (await unlessEmpty(service.listParticipants(room))) ?? [];
    const theirs = inside.filter(({ identity }) => identity.startsWith(member));
    await Promise.all(theirs.map(({ identity }) => unlessEmpty(service.removeParticipant(room, identity))));
  }

  await Promise.all(rooms.map(tend));
  return Response.json({ ok: true });
}
