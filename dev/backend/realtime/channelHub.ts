/*
 * Keeps the joined channels of the connected sockets in memory and passes broadcasts and presence
 * between them. A message goes to the members whose topic and privacy both match, and of these to
 * the ones with the read right for its kind. Presence is stored on the subscriber itself, so the
 * state of a channel is computed from its members whenever it is needed.
 */
import { randomUUID } from 'node:crypto';

import type { Claims } from '../gateway/callers';
import type { Binding } from './changeFilters';
import type { ChannelName, ChannelRights } from './channelRights';

type PresenceMeta = Record<string, unknown> & { phx_ref: string };

export type Subscriber = {
  channel: ChannelName;
  credential: string;
  claims: Claims;
  rights: ChannelRights;
  bindings: Binding[];
  presenceKey: string;
  presence?: PresenceMeta;
  push: (event: string, payload: unknown) => void;
  expel: (reason: string) => void;
};

export type ChannelHub = ReturnType<typeof createChannelHub>;

/**
 * Subscribers with the same key are merged: two with the key `a` give `{ a: { metas: [first,
 * second] } }`. Those without presence are left out.
 */
function presenceOf(subscribers: Pick<Subscriber, 'presenceKey' | 'presence'>[]) {
  const byKey = new Map<string, { metas: PresenceMeta[] }>();
  for (const { presenceKey, presence } of subscribers) {
    if (presence) byKey.set(presenceKey, { metas: [...(byKey.get(presenceKey)?.metas ?? []), presence] });
  }
  return Object.fromEntries(byKey);
}

/** A private channel and a public channel with the same name are different channels. */
export function createChannelHub() {
  const subscribers = new Set<Subscriber>();
  const everyone = () => Array.from(subscribers);
  const membersOf = ({ topic, isPrivate }: ChannelName) =>
    everyone().filter(({ channel }) => channel.topic === topic && channel.isPrivate === isPrivate);

  function setPresence(subscriber: Subscriber, state: Record<string, unknown> | undefined): void {
    if (!state && !subscriber.presence) return;
    // This must be read before the presence is replaced. An update then reports the old entry as
    // leaving and the new one as joining, linked by `phx_ref_prev`.
    const leaves = presenceOf([subscriber]);
    subscriber.presence = state && {
      ...state,
      phx_ref: randomUUID(),
      phx_ref_prev: subscriber.presence?.phx_ref,
    };
    const diff = { joins: presenceOf([subscriber]), leaves };
    for (const member of membersOf(subscriber.channel)) {
      if (member.rights.presence.read) member.push('presence_diff', diff);
    }
  }

  return {
    everyone,
    setPresence,

    add(subscriber: Subscriber): void {
      subscribers.add(subscriber);
      if (subscriber.rights.presence.read)
        subscriber.push('presence_state', presenceOf(membersOf(subscriber.channel)));
    },

    remove(subscriber: Subscriber): void {
      // Once deleted, the subscriber isn't a member any more, so the others get its presence as
      // leaving and it gets nothing itself.
      subscribers.delete(subscriber);
      setPresence(subscriber, undefined);
    },

    broadcast(
      channel: ChannelName,
      { event, payload }: { event: string; payload?: unknown },
      except?: Subscriber,
    ) {
      for (const member of membersOf(channel)) {
        if (member !== except && member.rights.broadcast.read)
          member.push('broadcast', { type: 'broadcast', event, payload });
      }
    },
  };
}
