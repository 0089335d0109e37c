import { containsAny } from '../text/words';
import { readRecord } from '../values/read';

// iOS: timed out, host not found, cannot connect, connection lost, no connection, data not allowed.
const URL_LOADING_FAILURE = /nsurlerrordomain[^\d-]*-10(01|03|04|05|09|20)\b/;
const GATEWAY_STATUS = /\b50[234]\b/;

/** Network errors from the system are in the phone's language. */
const NETWORK_FRAGMENTS = [
  'no hay conexión a internet',
  'sin conexión a internet',
  'tiempo de espera agotado',
  'connexion réseau a été perdue',
  'connexion internet semble être désactivée',
  'délai d’attente',
  "délai d'attente",
  'conexão de rede foi perdida',
  'conexão com a internet parece estar',
  'tempo limite da solicitação',
  'sem conexão com a internet',
  'network error',
  'err_network',
  'timeout',
  'gateway timed out',
  'bad gateway',
  'service unavailable',
  'econnrefused',
  'enotfound',
  'socket hang up',
  'offline',
];

const LOST_REQUEST =
  /fetch failed|failed to fetch|network request failed|network connection was lost|request timed out|conexi[oó]n de red se perdi[oó]|se agot[oó] el tiempo de espera|a solicita[cç][aã]o expirou|la requ[êe]te a expir[ée]/i;

/** Also true for a gateway that is down. */
export function isAuthNetworkError(message: string | null | undefined): boolean {
  const text = message?.toLowerCase() ?? '';
  return (
    isLostRequestMessage(text) ||
    URL_LOADING_FAILURE.test(text) ||
    containsAny(text, NETWORK_FRAGMENTS) ||
    GATEWAY_STATUS.test(text)
  );
}

/** A slow query would only be slow again, so a statement timeout doesn't count. */
export function isTransientConnectivityFailure(message: string): boolean {
  const text = message.toLowerCase();
  if (text.includes('statement timeout')) return false;
  return isAuthNetworkError(text) || text.includes('network down');
}

/** Whether the request never got a response. A gateway that is down doesn't count. */
export function isLostRequestMessage(message: string): boolean {
  return LOST_REQUEST.test(message);
}

export function connectivityMessageFromUnknown(error: unknown): string {
  if (typeof error === 'string') return error;
  const { message } = readRecord(error);
  return typeof message === 'string' && message.trim() ? message : '';
}
