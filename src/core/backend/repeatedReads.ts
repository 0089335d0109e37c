import { delay } from '../async/timeout';
import { containsAny } from '../text/words';
import { connectivityMessageFromUnknown } from './connectivity';
import { READING_PROCEDURES } from './database.generated';

const REPEAT_AFTER_MS = 400;
/** A gateway sends these if the backend behind it didn't answer. */
const GATEWAY_FAILURES = [502, 503, 504];

/** The client keeps only the name and the message of an error, so the name tells that the lost request was a read. */
const LOST_READ = 'LostRead';

function isRead(input: RequestInfo | URL, method = 'GET'): boolean {
  const address = typeof input === 'string' ? input : '';
  const [, procedure = ''] = /\/rpc\/(\w+)/.exec(address) ?? [];
  return (
    ['GET', 'HEAD'].includes(method) ||
    READING_PROCEDURES.has(procedure) ||
    // The address of a private file, and the entry to a broadcast or an audio room.
    containsAny(address, ['/object/sign/', '/functions/v1/get-live-join-token'])
  );
}

function asLostRead(cause: unknown): Error {
  return Object.assign(new Error(String(cause), { cause }), { name: LOST_READ });
}

/** A lost read has changed nothing. Any other request without a response may have succeeded. */
export function isLostRead(error: unknown): boolean {
  return connectivityMessageFromUnknown(error).startsWith(LOST_READ);
}

/**
 * On a weak line, single responses get lost. Repeats such a read once, so that it neither leaves a hole in the screen
 * nor stops a change that begins with it. Other requests may have succeeded, so they aren't repeated here.
 *
 * If the second response gets lost too, the device or the backend is probably offline. Then nothing is repeated until a
 * read succeeds, so that an outage causes few additional requests, and its message appears at once.
 */
export function repeatLostReads(send: typeof fetch): typeof fetch {
  let isOffline = false;

  const read: typeof fetch = async (input, init) => {
    const response = await send(input, init);
    if (GATEWAY_FAILURES.includes(response.status)) throw new Error(`HTTP ${response.status}`);
    isOffline = false;
    return response;
  };

  return async (input, init) => {
    if (!isRead(input, init?.method)) return send(input, init);
    const mayRepeat = () => !isOffline && !init?.signal?.aborted;
    try {
      return await read(input, init);
    } catch (error) {
      if (mayRepeat()) await delay(REPEAT_AFTER_MS);
      if (!mayRepeat()) throw asLostRead(error);
      return read(input, init).catch((secondError: unknown) => {
        isOffline = true;
        throw asLostRead(secondError);
      });
    }
  };
}
