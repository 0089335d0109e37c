import { randomBytes } from 'node:crypto';

import {
  DataPacket,
  DisconnectReason,
  LeaveRequest,
  LeaveRequest_Action,
  MediaSectionsRequirement,
  ParticipantInfo,
  ParticipantInfo_State,
  Pong,
  RequestResponse,
  RequestResponse_Reason,
  SessionDescription,
  SignalResponse,
  TrackInfo,
  TrackPublishedResponse,
  TrackType,
  TrackUnpublishedResponse,
  type AddTrackRequest,
  type ParticipantPermission,
  type SignalRequest,
} from '@livekit/protocol';

import type { Claims, Entry } from './accessTokens';
import { MediaSession } from './mediaSession';
import { grantOf, permissionOf } from './permission';
import { PublishedTrack } from './publishedTrack';
import type { DataKind } from './transport';

export const newSid = (prefix: string) =>
  `${prefix}_${randomBytes(9).toString('base64url').replace(/[-_]/g, '0')}`;

/** What a participant asks of its room. */
export interface ParticipantRoom {
  announce(participant: Participant): void;
  offerToAll(track: PublishedTrack): void;
  subscribe(participant: Participant, trackSids: string[], isWanted: boolean): void;
  shareData(sender: Participant, kind: DataKind, packet: DataPacket): void;
  remove(participant: Participant, reason: DisconnectReason): void;
}

export class Participant {
  readonly sid = newSid('PA');
  readonly identity: string;
  readonly tracks = new Map<string, PublishedTrack>();
  readonly media: MediaSession;
  permission: ParticipantPermission;
  private readonly joinedAt = Date.now();
  private version = 0;
  private hasLeft = false;

  constructor(
    private readonly entry: Entry,
    private readonly room: ParticipantRoom,
    private readonly autoSubscribe: boolean,
    private readonly sendSignal: (response: SignalResponse) => void,
    private readonly signToken: (claims: Claims) => Promise<string>,
  ) {
    this.identity = entry.identity;
    this.permission = permissionOf(entry.claims);
    this.media = new MediaSession(this.tracks, {
      onLinesNeeded: (numAudios, numVideos) =>
        this.tell({
          case: 'mediaSectionsRequirement',
          value: new MediaSectionsRequirement({ numAudios, numVideos }),
        }),
      onTracksOffered: (tracks) => this.noteOffered(tracks),
      onData: (kind, message) => this.shareData(kind, message),
    });
  }

  tell(message: SignalResponse['message']) {
    if (!this.hasLeft) this.sendSignal(new SignalResponse({ message }));
  }

  /** After an interruption, the client returns with its latest token, and so with its present rights. */
  async refreshToken(): Promise<void> {
    const { claims } = this.entry;
    const video = { ...claims.video, ...grantOf(this.permission) };
    this.tell({ case: 'refreshToken', value: await this.signToken({ ...claims, video }) });
  }

  info(state = ParticipantInfo_State.ACTIVE): ParticipantInfo {
    const { name, metadata, attributes } = this.entry.claims;
    this.version += 1;
    return new ParticipantInfo({
      sid: this.sid,
      identity: this.identity,
      name,
      metadata,
      attributes,
      state,
      version: this.version,
      joinedAt: BigInt(Math.floor(this.joinedAt / 1000)),
      joinedAtMs: BigInt(this.joinedAt),
      permission: this.permission,
      isPublisher: this.tracks.size > 0,
      tracks: [...this.tracks.values()].filter(({ mid }) => mid).map(({ info }) => info),
    });
  }

  async handle({ message }: SignalRequest): Promise<void> {
    if (this.hasLeft) return undefined;
    switch (message.case) {
      case 'offer':
        return this.answer(message.value);
      case 'addTrack':
        return this.addTrack(message.value);
      case 'mute':
        return this.setMuted(message.value.sid, message.value.muted);
      case 'subscription':
        return this.room.subscribe(this, message.value.trackSids, message.value.subscribe);
      case 'pingReq':
        return this.tell({
          case: 'pongResp',
          value: new Pong({ lastPingTimestamp: message.value.timestamp, timestamp: BigInt(Date.now()) }),
        });
      case 'leave':
        return this.room.remove(this, DisconnectReason.CLIENT_INITIATED);
      default:
        return undefined;
    }
  }

  async answer(offer: SessionDescription): Promise<void> {
    const { sdp, midToTrackId } = await this.media.answer(offer.sdp);
    this.tell({
      case: 'answer',
      value: new SessionDescription({ type: 'answer', sdp, id: offer.id, midToTrackId }),
    });
  }

  wants(track: PublishedTrack): boolean {
    return this.autoSubscribe && this.permission.canSubscribe && track.publisherSid !== this.sid;
  }

  setMuted(trackSid: string, muted: boolean) {
    const track = this.tracks.get(trackSid);
    if (!track) return;
    track.info.muted = muted;
    this.room.announce(this);
  }

  setPermission(permission: ParticipantPermission) {
    this.permission = permission;
    void this.refreshToken();
    for (const track of [...this.tracks.values()].filter(({ info }) => !this.mayPublish(info))) {
      this.unpublish(track);
      this.tell({
        case: 'trackUnpublished',
        value: new TrackUnpublishedResponse({ trackSid: track.info.sid }),
      });
    }
    this.room.announce(this);
  }

  /** Sends the last message. The client then closes the connection itself. */
  dismiss(reason: DisconnectReason) {
    this.tell({
      case: 'leave',
      value: new LeaveRequest({ reason, action: LeaveRequest_Action.DISCONNECT }),
    });
    this.hasLeft = true;
  }

  withdraw() {
    for (const track of this.tracks.values()) this.unpublish(track);
    this.media.stopDeliveries();
  }

  private mayPublish({ source }: Pick<TrackInfo, 'source'>) {
    const { canPublish, canPublishSources } = this.permission;
    return canPublish && (canPublishSources.length === 0 || canPublishSources.includes(source));
  }

  private addTrack(request: AddTrackRequest) {
    if (!this.mayPublish(request)) {
      this.tell({
        case: 'requestResponse',
        value: new RequestResponse({
          reason: RequestResponse_Reason.NOT_ALLOWED,
          message: 'does not have permission to publish',
          request: { case: 'addTrack', value: request },
        }),
      });
      return;
    }
    const { cid, name, type, source, muted, width, height, stream } = request;
    const isVideo = type === TrackType.VIDEO;
    const info = new TrackInfo({
      sid: newSid(isVideo ? 'TR_V' : 'TR_A'),
      mimeType: isVideo ? 'video/VP8' : 'audio/opus',
      name,
      type,
      source,
      muted,
      width,
      height,
      stream,
    });
    this.tracks.set(info.sid, new PublishedTrack(info, cid, this.sid, () => this.media));
    this.tell({ case: 'trackPublished', value: new TrackPublishedResponse({ cid, track: info }) });
  }

  /** Tells the others about a track when the browser offers it, and again when the browser no longer offers it. */
  private noteOffered(offered: Set<PublishedTrack>) {
    const gone = [...this.tracks.values()].filter((track) => track.mid && !offered.has(track));
    const fresh = [...offered].filter((track) => !track.isAnnounced);
    for (const track of gone) this.unpublish(track);
    for (const track of fresh) track.isAnnounced = true;
    if (gone.length + fresh.length > 0) this.room.announce(this);
    for (const track of fresh) this.room.offerToAll(track);
  }

  private unpublish(track: PublishedTrack) {
    this.tracks.delete(track.info.sid);
    for (const session of track.receivers.keys()) session.endDelivery(track);
  }

  private shareData(kind: DataKind, message: Buffer) {
    if (this.hasLeft || !this.permission.canPublishData) return;
    const packet = DataPacket.fromBinary(message);
    packet.participantSid = this.sid;
    packet.participantIdentity = this.identity;
    if (packet.value.case === 'user') {
      packet.value.value.participantSid = this.sid;
      packet.value.value.participantIdentity = this.identity;
    }
    this.room.shareData(this, kind, packet);
  }
}
