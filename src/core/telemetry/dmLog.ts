/*
 * Logs the events of the dm feature, with one function for each kind of event. What goes into the
 * log is limited to numbers, flags, codes and fixed words.
 */
import type { BackendErrorCode } from '../backend/errorCodes';
import { type FeatureLogEvent, logFeatureEvent } from './featureLog';

/** Logs only counts and codes, never messages or their recipients. */
const log = (event: string, level: FeatureLogEvent['level'], data?: FeatureLogEvent['data']) =>
  logFeatureEvent({ feature: 'dm', event, level, data });

export const logDmInboxSync = (counts: { conversations: number; unread: number }) =>
  log('inbox sync', 'info', counts);
export const logDmConversationSync = (messages: number, elapsedMs: number) =>
  log('conversation sync', 'info', { messages, elapsedMs: Math.round(elapsedMs) });
export const logDmSend = (success: boolean) => log('send', success ? 'info' : 'error', { success });
export const logDmMarkRead = () => log('markRead', 'info');
export const logDmBlocked = () => log('blocked', 'info');
export const logDmReport = () => log('report', 'info');
export const logDmThreadLoadFailed = (code: BackendErrorCode) => log('thread load failed', 'error', { code });
/**
 * Only whether there was an address is logged, not the address.
 */
export const logVoicePlaybackError = (hasAddress: boolean) =>
  log('voice playback error', 'error', { audioUrlExists: hasAddress });
/**
 * The error is reduced to its kind, because its message could quote a chat.
 */
export const logChatCrash = (error: unknown) =>
  log('chat crash', 'error', { errorKind: error instanceof Error ? 'exception' : 'unknown' });
