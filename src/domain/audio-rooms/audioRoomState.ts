import type { Translate } from '@i18n/translationKey';

export type AudioRoomConnection = 'idle' | 'connecting' | 'connected' | 'reconnecting' | 'disconnected';

export type AudioRoomFacts = {
  featureEnabled: boolean;
  notFound: boolean;
  roomStatus?: string;
  /** True if the host removed the member. A removed member can't rejoin. */
  wasRemoved: boolean;
  errorMessage: string | null;
  connectionState: AudioRoomConnection;
};

type AudioRoomPhase =
  | 'unavailable'
  | 'not_found'
  | 'ended'
  | 'kicked'
  | 'error'
  | 'reconnecting'
  | 'active'
  | 'connecting';

export type AudioRoomUiState = { phase: AudioRoomPhase; title: string; detail: string; canRetry: boolean };

const TEXTS = {
  unavailable: 'unavailable',
  not_found: 'notFound',
  ended: 'ended',
  kicked: 'removed',
  reconnecting: 'reconnecting',
  active: 'connected',
  connecting: 'joining',
} as const;

function resolvePhase(facts: AudioRoomFacts): AudioRoomPhase {
  if (!facts.featureEnabled) return 'unavailable';
  if (facts.notFound) return 'not_found';
  if (facts.roomStatus === 'closed') return 'ended';
  if (facts.wasRemoved) return 'kicked';
  if (facts.errorMessage?.trim()) return 'error';
  if (facts.connectionState === 'reconnecting') return 'reconnecting';
  return facts.connectionState === 'connected' ? 'active' : 'connecting';
}

export function resolveAudioRoomUiState(facts: AudioRoomFacts, t: Translate): AudioRoomUiState {
  const phase = resolvePhase(facts);
  if (phase === 'error') {
    const detail = facts.errorMessage?.trim() ?? '';
    return { phase, title: t('audioRoom.state.joinFailedTitle'), detail, canRetry: true };
  }
  const text = TEXTS[phase];
  return {
    phase,
    title: t(`audioRoom.state.${text}Title`),
    detail: t(`audioRoom.state.${text}Detail`),
    canRetry: false,
  };
}
