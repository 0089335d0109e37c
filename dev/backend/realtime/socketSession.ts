/*
 * Runs the channel protocol for one socket. Incoming frames are decoded and handled one after
 * another in a queue; a handler's error becomes an error reply to the frame that caused it.
 * Joining checks the caller's rights and bindings, then stores a membership both here, by the
 * client's topic, and in the hub, which pushes messages back through it. Memberships end by a
 * leave message, a newer join, expulsion or the closing of the socket.
 */
import { randomUUID } from 'node:crypto';

import type { WebSocket } from 'ws';
import { z } from 'zod';

import { createQueue } from '@/core/async/queue';
import { isKeyOf } from '@/core/values/read';

import { identify } from '../gateway/callers';
import { asRefusal, parseInput, Refusal } from '../gateway/refusal';
import type { Services } from '../gateway/services';
import { bindingShape, checkBinding, UNFIT_SUBSCRIPTION } from './changeFilters';
import type { ChannelHub, Subscriber } from './channelHub';
import { findChannelRights, type ChannelName } from './channelRights';
import { decodeFrame, encodeFrame, type Frame } from './frames';

const EXPIRY_CHECK_MS = 1000;
/** The time that a change feed needs to start. On a hosted project, it is one to three seconds. */
const FEED_START_MS = 500;
/**
 * Calls that one membership may make within the window below; the sixth ends it. Tracking and
 * untracking both count.
 */
const MAX_PRESENCE_CALLS = 5;
const PRESENCE_WINDOW_MS = 30_000;

const joinShape = z.object({
  access_token: z.string().nullish(),
  config: z.object({
    private: z.boolean().default(false),
    broadcast: z.object({ self: z.boolean().optional() }).optional(),
    presence: z.object({ key: z.string().optional() }).optional(),
    postgres_changes: z.array(bindingShape).default([]),
  }),
});
const broadcastShape = z.object({ event: z.string(), payload: z.unknown() });
const presenceShape = z.object({
  event: z.enum(['track', 'untrack']),
  payload: z.record(z.string(), z.unknown()).default({}),
});

/**
 * `joinRef` tells this subscription from an earlier or later one to the same topic.
 * `presenceCalls` holds times in milliseconds.
 */
type Membership = Subscriber & {
  joinRef: string | null;
  hearsOwnBroadcasts: boolean;
  presenceCalls: number[];
};

const notAllowed = (action: string, { topic }: ChannelName) =>
  new Refusal(
    403,
    'unauthorized',
    `Unauthorized: You do not have permissions to ${action} this Channel topic: ${topic}`,
  );

export function serveSocket(services: Services, hub: ChannelHub, socket: WebSocket, apiKey: string): void {
  const memberships = new Map<string, Membership>();
  const enqueue = createQueue();
  const send = (frame: Frame) => socket.send(encodeFrame(frame));
  // The reply keeps the request's topic and references, by which the client finds the call it
  // answers.
  const reply = (to: Frame, status: 'ok' | 'error', response: object = {}) =>
    send({ ...to, event: 'phx_reply', payload: { status, response } });

  // Used for a join and for a new token alike. One read right, for broadcasts or presence, is
  // enough to be admitted.
  async function admit(credential: string, channel: ChannelName) {
    const claims = await identify(services, credential);
    const rights = await findChannelRights(services.pool, claims, channel);
    if (!rights.broadcast.read && !rights.presence.read) throw notAllowed('read from', channel);
    return { credential, claims, rights };
  }

  function leave(topic: string): void {
    const membership = memberships.get(topic);
    if (!membership) return;
    // Removal from the map comes first, so a second call for the same topic finds nothing and does
    // nothing.
    memberships.delete(topic);
    hub.remove(membership);
    const { joinRef } = membership;
    send({ joinRef, ref: joinRef, topic, event: 'phx_close', payload: {} });
  }

  async function join(frame: Frame): Promise<void> {
    const { topic, joinRef } = frame;
    const { access_token, config } = parseInput(joinShape, frame.payload);
    // `realtime:plaza` becomes `plaza` for the hub and the policies. Frames and the membership map
    // keep the full topic.
    const channel = { topic: topic.replace(/^realtime:/, ''), isPrivate: config.private };
    const admission = await admit(access_token ?? apiKey, channel);
    // The client matches the returned bindings to its listeners by their order.
    const bindings = config.postgres_changes.map((binding, index) => ({ ...binding, id: index + 1 }));
    // A refusal here or above happens before anything is stored, so an existing subscription to
    // the topic survives a failed join.
    for (const binding of bindings) await checkBinding(services.sql, admission.claims, binding);

    const membership: Membership = {
      ...admission,
      channel,
      bindings: [],
      presenceCalls: [],
      joinRef,
      hearsOwnBroadcasts: config.broadcast?.self ?? false,
      presenceKey: config.presence?.key || randomUUID(),
      push: (event, payload) => send({ joinRef, ref: null, topic, event, payload }),
      expel(message) {
        // The topic may have been joined again since. Comparing the object keeps an old membership
        // from ending its successor.
        if (memberships.get(topic) !== membership) return;
        membership.push('system', { status: 'error', extension: 'system', channel: channel.topic, message });
        leave(topic);
      },
    };
    // A repeated join replaces the subscription. The reply goes out before the hub is told, so the
    // client knows it has joined when the presence state arrives.
    leave(topic);
    memberships.set(topic, membership);
    reply(frame, 'ok', { postgres_changes: bindings });
    hub.add(membership);
    if (bindings.length === 0) return;
    setTimeout(() => {
      // During the wait, the client may have left or joined anew, and then this feed must not
      // start.
      if (memberships.get(topic) !== membership) return;
      // Earlier changes are never delivered.
      membership.bindings = bindings;
      const message = 'Subscribed to PostgreSQL';
      membership.push('system', {
        status: 'ok',
        extension: 'postgres_changes',
        channel: channel.topic,
        message,
      });
    }, FEED_START_MS);
  }

  const channelEvents = {
    async access_token(member: Membership, payload: unknown) {
      const { access_token } = parseInput(z.object({ access_token: z.string().nullish() }), payload);
      try {
        // The member is changed in place because the hub holds the same object. Its presence and
        // bindings stay, and the new rights count from the next message.
        Object.assign(member, await admit(access_token ?? apiKey, member.channel));
      } catch (error) {
        member.expel(asRefusal(error).message);
      }
    },
    broadcast(member: Membership, payload: unknown) {
      if (!member.rights.broadcast.write) throw notAllowed('write to', member.channel);
      hub.broadcast(
        member.channel,
        parseInput(broadcastShape, payload),
        member.hearsOwnBroadcasts ? undefined : member,
      );
    },
    presence(member: Membership, payload: unknown) {
      const request = parseInput(presenceShape, payload);
      if (!member.rights.presence.write) throw notAllowed('write to', member.channel);
      const now = Date.now();
      // Keeps the calls of the last 30 seconds and adds this one. After calls at seconds 0 to 4,
      // one at second 5 is the sixth and expels the member; at second 31, those at 2, 3 and 4
      // remain, so it is the fourth.
      member.presenceCalls = [...member.presenceCalls.filter((at) => at > now - PRESENCE_WINDOW_MS), now];
      if (member.presenceCalls.length > MAX_PRESENCE_CALLS)
        return member.expel('Client presence rate limit exceeded');
      hub.setPresence(member, request.event === 'track' ? request.payload : undefined);
    },
  };

  async function handle(frame: Frame): Promise<void> {
    if (frame.event === 'phx_join') return join(frame);
    if (frame.event === 'heartbeat') return reply(frame, 'ok');

    const member = memberships.get(frame.topic);
    if (frame.event === 'phx_leave') {
      reply(frame, 'ok');
      // A late "leave" message must not end a newer subscription to the same channel.
      if (member?.joinRef === frame.joinRef) leave(frame.topic);
      return;
    }
    if (!member) throw new Refusal(400, 'unmatched_topic', 'unmatched topic');
    if (!isKeyOf(channelEvents, frame.event)) throw new Refusal(400, 'unknown_event', 'unknown event');
    await channelEvents[frame.event](member, frame.payload);
    reply(frame, 'ok');
  }

  function refuse(frame: Frame, error: unknown): void {
    const { code, message } = asRefusal(error);
    // Other refusals, such as missing permissions, are answered but not recorded as schema errors.
    if (code === UNFIT_SUBSCRIPTION)
      services.reportSchemaError({ request: `JOIN ${frame.topic}`, code, message });
    reply(frame, 'error', { reason: message });
  }

  const expiryCheck = setInterval(() => {
    for (const { claims, expel } of memberships.values()) {
      // `exp` is in seconds and the clock in milliseconds. Claims with other roles aren't checked
      // for expiry here.
      if (claims.role === 'authenticated' && claims.exp * 1000 <= Date.now()) expel('Token has expired');
    }
  }, EXPIRY_CHECK_MS);

  socket.on('message', (data, isBinary) => {
    const frame = Buffer.isBuffer(data) ? decodeFrame(data, isBinary) : undefined;
    if (!frame) return socket.close(1007, 'Malformed frame');
    // The queue makes a message sent right after a join wait until the membership exists. Catching
    // inside the task answers the failed frame and lets the next one run.
    void enqueue(() => handle(frame).catch((error: unknown) => refuse(frame, error)));
  });
  socket.on('error', () => socket.terminate());
  socket.on('close', () => {
    clearInterval(expiryCheck);
    // Queued, so that a join still in progress finishes first and its membership is removed too.
    // The keys are copied because `leave` deletes from the map.
    void enqueue(async () => Array.from(memberships.keys()).forEach(leave));
  });
}
