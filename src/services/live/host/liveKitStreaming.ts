import { liveSettings } from '@config/live';

import { createEmitter } from '@/core/async/emitter';
import { readOwnedAsyncJson, writeOwnedAsyncJson } from '@/core/storage/ownedStorage';
import { liveHostLog } from '@/core/telemetry/liveHostLog';
import { trimToEmpty } from '@/core/text/trim';
import type { LiveRoomConnection } from '@/domain/live/host/hostState';
import { buildLiveKitRoomName, type LiveRoomSubject } from '@/domain/live/liveRoomName';
import { type AppStateName, subscribeToAppState } from '@/platform/app/appState';
import type { LiveKitSdk, LocalAudioTrack, LocalVideoTrack, Room } from '@/platform/live/liveKitTypes';
import { giveBackMicrophone } from '@/platform/media/microphone';

import { getLiveJoinToken } from '../media/joinTokens';
import { isLiveKitClientConfigured, loadLiveKitSdk, registerLiveKitGlobalsOnce } from '../media/liveKitSdk';
import {
  followRoomMicrophone,
  isRoomMicrophoneSilent,
  muteRoomMicrophone,
  openRoomMicrophone,
  turnOnRoomMicrophone,
} from '../media/roomMicrophone';
import {
  type LiveCameraFacing,
  type LivePublishState,
  type LiveStreamingService,
  NOTHING_PUBLISHED,
} from './streamingService';

const ignore = (): void => undefined;
const USER = 'broadcast';

/**
 * The id of the broadcast that the host has muted is stored under this key. If the broadcast resumes after the app was
 * closed, the host stays muted.
 */
const MUTED_SESSION_KEY = 'oravine:muted_live:v1';

const readMutedSession = () =>
  readOwnedAsyncJson({
    key: MUTED_SESSION_KEY,
    fallback: null,
    isData: (data) => typeof data === 'string',
    feature: 'live',
  });

export class LiveKitStreamingService implements LiveStreamingService {
  readonly providerId = 'livekit';
  private readonly changes = createEmitter();
  private connectionState: LiveRoomConnection = 'disconnected';
  private publishState = NOTHING_PUBLISHED;
  private facingMode: LiveCameraFacing = 'environment';
  private activeSession: { sessionId: string; roomName: string } | null = null;
  private joinedUrl = '';
  private sdk: LiveKitSdk | null = null;
  private room: Room | null = null;
  private localVideoTrack: LocalVideoTrack | null = null;
  private localAudioTrack: LocalAudioTrack | null = null;
  private stopFollowingApp = ignore;
  private cameraPausedForBackground = false;
  private isMuted = false;
  /** Prevents a start that is still connecting from going on air after the host has ended the broadcast. */
  private isStopped = false;

  readonly subscribe = this.changes.subscribe;
  getConnectionState = () => this.connectionState;
  getPublishState = () => this.publishState;
  getLocalVideoTrack = () => this.localVideoTrack;
  getFacingMode = () => this.facingMode;
  getRoom = () => this.room;
  getSessionId = () => (this.room && this.activeSession ? this.activeSession.sessionId : null);

  private log(message: string, layer: string, data: Record<string, unknown> = {}) {
    const { sessionId: liveSessionId, roomName } = this.activeSession ?? {};
    liveHostLog(message, { layer, liveSessionId, roomName, ...data });
  }

  private fail(code: string): never {
    this.connectionState = 'failed';
    this.changes.emit();
    throw new Error(code);
  }

  private changePublished(change: Partial<LivePublishState>) {
    this.publishState = { ...this.publishState, ...change };
    this.changes.emit();
  }

  async createSession(subject: LiveRoomSubject) {
    this.isStopped = false;
    if (!isLiveKitClientConfigured()) this.fail('live_streaming_not_configured');
    const sessionId = subject.sessionId.trim();
    if (sessionId !== this.activeSession?.sessionId) this.isMuted = (await readMutedSession()) === sessionId;
    this.activeSession = { sessionId, roomName: buildLiveKitRoomName({ ...subject, sessionId }) };
    return this.activeSession;
  }

  async getJoinToken(sessionId: string): Promise<string> {
    const answer = await getLiveJoinToken({ sessionId, roomName: this.activeSession?.roomName });
    if (!answer.ok) {
      this.log('token failure', 'token');
      return this.fail('live_streaming_not_configured');
    }
    const { token, url, roomName, role } = answer.data;
    if (role === 'subscriber') {
      this.log('token failure', 'token', { reason: 'subscriber' });
      return this.fail('live_streaming_publish_forbidden');
    }
    this.joinedUrl = url;
    if (this.activeSession?.sessionId === sessionId) this.activeSession = { sessionId, roomName };
    return token;
  }

  async connect(token: string): Promise<void> {
    const url = this.joinedUrl || trimToEmpty(liveSettings.livekitUrl);
    if (this.room) await this.leaveRoom();
    this.connectionState = 'connecting';
    this.changes.emit();

    this.sdk = await loadLiveKitSdk();
    if (!this.sdk) {
      this.log('room connect failure', 'room', { reason: 'live_streaming_livekit_sdk_missing' });
      return this.fail('live_streaming_livekit_sdk_missing');
    }
    try {
      registerLiveKitGlobalsOnce();
      const room = new this.sdk.Room();
      this.followRoom(room);
      await room.connect(url, token);
      this.room = room;
    } catch {
      this.log('room connect failure', 'room');
      return this.fail('live_streaming_livekit_connect_failed');
    }
    this.connectionState = 'connected';
    this.stopFollowingApp();
    this.stopFollowingApp = subscribeToAppState((state) => this.handleAppStateChange(state));
    this.log('room connected', 'room');
    this.changes.emit();
    return undefined;
  }

  private showMicrophone(room: Room, change: Partial<LivePublishState> = {}) {
    const microphoneSilent = isRoomMicrophoneSilent(room);
    this.changePublished({
      ...change,
      microphoneSilent,
      microphoneEnabled: !this.isMuted && !microphoneSilent,
    });
  }

  private followRoom(room: Room) {
    const follow = (state: LiveRoomConnection, line: string) => () => {
      if (room !== this.room) return;
      this.connectionState = state;
      this.log(line, 'room');
      this.changes.emit();
    };
    followRoomMicrophone(room, () => room === this.room && this.showMicrophone(room));
    room
      // LiveKit has already closed the microphone at this point.
      .on('disconnected', () => room === this.room && giveBackMicrophone(USER))
      .on('disconnected', follow('disconnected', 'room disconnected'))
      .on('reconnecting', follow('reconnecting', 'reconnect started'))
      .on('reconnected', follow('connected', 'reconnect complete'));
  }

  /** In the background, only the camera is turned off. The microphone stays on, but Android silences it. */
  private handleAppStateChange(state: AppStateName) {
    const isAway = state === 'background' || state === 'inactive';
    if (isAway) this.log('app background → interrupted', 'heartbeat', { state });
    if (isAway ? !this.publishState.cameraPublished : state !== 'active') return;
    if (isAway === this.cameraPausedForBackground) return;
    this.cameraPausedForBackground = isAway;
    void this.room?.localParticipant.setCameraEnabled(!isAway).catch(ignore);
    this.changes.emit();
  }

  private requireRoom() {
    if (!this.room || !this.sdk || this.connectionState !== 'connected' || this.isStopped)
      throw new Error('live_streaming_livekit_sdk_missing');
    return { sdk: this.sdk, room: this.room };
  }

  private async publish(room: Room, track: LocalVideoTrack | LocalAudioTrack) {
    if (!this.isStopped) await room.localParticipant.publishTrack(track);
    if (this.isStopped) throw new Error('live_streaming_stopped');
  }

  async publishCamera(): Promise<void> {
    const { sdk, room } = this.requireRoom();
    try {
      const track = await sdk.createLocalVideoTrack({ facingMode: this.facingMode });
      this.localVideoTrack = track;
      await this.publish(room, track);
    } catch {
      this.log('track publish failure', 'publish', { track: 'camera' });
      throw new Error('live_streaming_camera_publish_failed');
    }
    this.log('video published', 'camera');
    this.changePublished({ cameraPublished: true });
  }

  async publishMicrophone(): Promise<void> {
    const { sdk, room } = this.requireRoom();
    try {
      await this.openMicrophone(async () => {
        const track = await sdk.createLocalAudioTrack();
        this.localAudioTrack = track;
        if (this.isMuted) await track.mute();
        await this.publish(room, track);
      });
      if (this.isMuted) await muteRoomMicrophone(USER, room);
    } catch {
      this.log('track publish failure', 'publish', { track: 'mic' });
      throw new Error('live_streaming_microphone_publish_failed');
    }
    this.log('audio published', 'mic');
    this.showMicrophone(room, { microphonePublished: true });
  }

  private openMicrophone = (open: () => Promise<unknown>) =>
    openRoomMicrophone(USER, open, () => this.setMicrophoneEnabled(false));

  async setMicrophoneEnabled(enabled: boolean): Promise<void> {
    const { room } = this;
    if (!room) throw new Error('live_streaming_microphone_unavailable');
    if (enabled) await this.openMicrophone(() => turnOnRoomMicrophone(room));
    else await muteRoomMicrophone(USER, room);
    this.isMuted = !enabled;
    void writeOwnedAsyncJson(MUTED_SESSION_KEY, enabled ? null : this.getSessionId()).catch(ignore);
    this.log(`muted=${!enabled}`, 'mic');
    this.showMicrophone(room);
  }

  setFacingMode(facing: LiveCameraFacing) {
    this.facingMode = facing;
  }

  async switchCamera(): Promise<void> {
    const { localVideoTrack: camera } = this;
    if (!camera) throw new Error('live_streaming_camera_switch_failed');
    const facingMode = this.facingMode === 'environment' ? 'user' : 'environment';
    await camera.restartTrack({ facingMode });
    // LiveKit mutes a camera that was unplugged, or that another program has taken.
    if (camera.isMuted) await camera.unmute();
    this.facingMode = facingMode;
    this.log('camera switched', 'camera', { facingMode });
    this.changes.emit();
  }

  async disconnect(): Promise<void> {
    this.isStopped = true;
    await this.leaveRoom();
  }

  private async leaveRoom(): Promise<void> {
    this.log('tracks unpublished', 'publish');
    const { room, localVideoTrack, localAudioTrack } = this;
    this.room = null;
    this.localVideoTrack = null;
    this.localAudioTrack = null;
    this.connectionState = 'disconnected';
    this.publishState = NOTHING_PUBLISHED;
    this.joinedUrl = '';
    this.cameraPausedForBackground = false;
    this.stopFollowingApp();
    this.stopFollowingApp = ignore;

    localVideoTrack?.stop();
    localAudioTrack?.stop();
    await room?.disconnect().catch(ignore);
    giveBackMicrophone(USER);
    this.log('room disconnected', 'room');
    this.changes.emit();
  }
}
