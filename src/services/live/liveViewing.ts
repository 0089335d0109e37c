import { t } from '@i18n/i18n';
import type { TranslationKey } from '@i18n/translationKey';

import { isOneOf } from '@/core/values/read';
import type { PulseLiveSession } from '@/domain/live/liveSession';
import type { LiveStreamReaction } from '@/domain/live/reactions';
import type { RemoteTrack, RemoteVideoTrack, Room } from '@/platform/live/liveKitTypes';
import {
  fetchProfileAvatarSummariesByIds,
  type ProfileAvatarSummary,
} from '@/services/profile/avatarSummaries';

import { joinLiveSessionAsViewer, type LiveViewerErrorCode } from './joinLiveSessionAsViewer';
import { fetchLiveSessionById } from './liveSessionReads';
import { isLiveStreamingFeatureEnabled } from './media/liveKitSdk';
import { subscribeLiveStreamReactions } from './media/liveReactions';

const NOT_FOUND = 'outcomes.pulseLiveSessionNotFound';
const JOIN_FAILURES: Partial<Record<LiveViewerErrorCode, TranslationKey>> = {
  live_streaming_not_configured: 'outcomes.liveBroadcastNotConfigured',
  live_streaming_livekit_sdk_missing: 'outcomes.liveBroadcastNeedsRebuild',
  live_streaming_livekit_connect_failed: 'outcomes.liveRoomUnreachable',
  live_streaming_provider_unavailable: 'outcomes.liveViewingOff',
};

/** Joining can fail with these errors if the host has just ended the broadcast. */
const REFUSED_ONCE_OVER = ['live_streaming_refused', 'live_streaming_livekit_connect_failed'] as const;

/** How often to check a broadcast whose host lost the connection. The host may return, or the broadcast may end. */
const LOOK_AGAIN_MS = 10_000;

export type LiveView = {
  session: PulseLiveSession | null;
  host: ProfileAvatarSummary | null;
  picture: RemoteVideoTrack | null;
  isConnecting: boolean;
  isConnected: boolean;
  isReconnecting: boolean;
  needsSignIn: boolean;
  errorMessage: string | null;
  remoteTrackCount: number;
  /** The browser needs a tap before it plays any sound. */
  isSilent: boolean;
  reactions: LiveStreamReaction[];
};

export const CLOSED_VIEW: LiveView = {
  session: null,
  host: null,
  picture: null,
  isConnecting: true,
  isConnected: false,
  isReconnecting: false,
  needsSignIn: false,
  errorMessage: null,
  remoteTrackCount: 0,
  isSilent: false,
  reactions: [],
};

const isPicture = (track: RemoteTrack): track is RemoteVideoTrack => track.kind === 'video';

const listReceived = (room: Room) =>
  [...room.remoteParticipants.values()].flatMap((participant) =>
    [...participant.trackPublications.values()].flatMap(({ track, isMuted }) =>
      track ? { participant, track, isMuted } : [],
    ),
  );

export const countRemoteMediaTracks = (room: Room) => listReceived(room).length;

/** If the host has reconnected, there may be two connections. Uses the picture of the latest. */
function findPicture(room: Room): RemoteVideoTrack | null {
  const [latest = null] = listReceived(room)
    .filter(({ isMuted }) => !isMuted)
    .sort((a, b) => Number(b.participant.joinedAt) - Number(a.participant.joinedAt))
    .map(({ track }) => track)
    .filter(isPicture);
  return latest;
}

export type LiveViewing = {
  close: () => void;
  react: (emoji: string, displayName: string) => Promise<boolean>;
  startSound: () => void;
};

export function openLiveViewing(id: string, onChange: (change: Partial<LiveView>) => void): LiveViewing {
  let isOpen = true;
  let release = () => undefined as void;
  let react: LiveViewing['react'] = async () => false;
  let startSound = () => undefined as void;

  const change = (patch: Partial<LiveView>) => {
    if (isOpen) onChange(patch);
  };
  const stop = (patch: Partial<LiveView>) => change({ isConnecting: false, ...patch });

  async function readSession(): Promise<PulseLiveSession | null> {
    const read = await fetchLiveSessionById(id);
    if (!read.ok) stop({ errorMessage: read.error.userMessage });
    else if (!read.data.session) stop({ errorMessage: t(NOT_FOUND) });
    else {
      change({ session: read.data.session });
      if (read.data.session.status === 'live') return read.data.session;
      release();
      stop({ isConnected: false });
    }
    return null;
  }

  async function checkSession() {
    const read = await fetchLiveSessionById(id);
    if (!isOpen || !read.ok || read.data.session?.status === 'live') return;
    change(read.data.session ? { session: read.data.session } : { errorMessage: t(NOT_FOUND) });
    release();
  }

  async function join(session: PulseLiveSession) {
    const joined = await joinLiveSessionAsViewer({ ...session, sessionId: session.id });
    if (!joined.ok) {
      if (joined.errorCode === 'live_streaming_sign_in_required') return stop({ needsSignIn: true });
      if (isOneOf(joined.errorCode, REFUSED_ONCE_OVER) && !(await readSession())) return undefined;
      return stop({ errorMessage: t(JOIN_FAILURES[joined.errorCode] ?? 'outcomes.liveStreamUnavailable') });
    }
    if (!isOpen) return joined.leave();

    const { room, sound } = joined;
    const reactions = subscribeLiveStreamReactions(room, (active) => change({ reactions: active }));
    react = reactions.sendReaction;
    startSound = () => void sound.start();

    let received = 0;
    function look() {
      const before = received;
      received = countRemoteMediaTracks(room);
      change({ remoteTrackCount: received, picture: findPicture(room), isSilent: sound.isHeldBack() });
      if (received === 0 && before > 0) void checkSession();
    }
    const timer = setInterval(() => {
      if (received === 0) void checkSession();
    }, LOOK_AGAIN_MS);

    release = () => {
      release = () => undefined;
      clearInterval(timer);
      reactions.unsubscribe();
      void joined.leave();
    };
    for (const event of [
      'trackSubscribed',
      'trackUnsubscribed',
      'trackMuted',
      'trackUnmuted',
      'participantDisconnected',
      'audioPlaybackChanged',
    ] as const)
      room.on(event, look);
    room.on('reconnecting', () => change({ isReconnecting: true }));
    room.on('reconnected', () => {
      change({ isReconnecting: false });
      look();
    });
    room.on('disconnected', () => {
      if (!isOpen) return;
      change({ isConnected: false, isReconnecting: false, remoteTrackCount: 0, picture: null });
      release();
      void checkSession();
    });
    change({ isConnecting: false, isConnected: true });
    look();
    return undefined;
  }

  async function start() {
    if (!isLiveStreamingFeatureEnabled()) return stop({});
    const session = await readSession();
    if (!session || !isOpen) return undefined;
    void fetchProfileAvatarSummariesByIds([session.createdBy]).then((hosts) =>
      change({ host: hosts.get(session.createdBy) ?? null }),
    );
    return join(session);
  }
  void start();

  return {
    close() {
      release();
      isOpen = false;
    },
    react: (emoji, displayName) => react(emoji, displayName),
    startSound: () => startSound(),
  };
}
