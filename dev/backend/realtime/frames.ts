/*
 * Translates between the bytes on a socket and the `Frame` that the session works with. Text
 * frames are JSON arrays of five items in a fixed order, and binary frames are accepted for
 * broadcasts with a JSON payload. Outgoing frames are text.
 */
import { z } from 'zod';

export type Frame = {
  joinRef: string | null;
  ref: string | null;
  topic: string;
  event: string;
  payload: unknown;
};

const BROADCAST_PUSH = 3;
const JSON_ENCODING = 1;
const HEADER_BYTES = 7;

const textFrameShape = z.tuple([
  z.string().nullable(),
  z.string().nullable(),
  z.string(),
  z.string(),
  z.unknown(),
]);

/** The frame consists of its kind, the lengths of five texts, an encoding, the texts and the payload. */
function decodeBroadcastPush(data: Buffer): Frame {
  if (data[0] !== BROADCAST_PUSH || data[6] !== JSON_ENCODING) throw new Error('Unsupported binary frame');
  let offset = HEADER_BYTES;
  // With the lengths 1, 1, 5, 3 and 0, the texts start at 7, 8, 9, 14 and 17, and the payload at
  // 17. The fifth text isn't used, but its length must still move the offset.
  const [joinRef = '', ref = '', topic = '', event] = Array.from(data.subarray(1, 6), (length) => {
    offset += length;
    return data.toString('utf8', offset - length, offset);
  });
  const payload: unknown = JSON.parse(data.toString('utf8', offset));
  return { joinRef, ref, topic, event: 'broadcast', payload: { event, payload } };
}

/** Reads a frame in version 2.0.0 of the Realtime protocol. */
export function decodeFrame(data: Buffer, isBinary: boolean): Frame | undefined {
  // Broken JSON, a wrong shape and an unsupported kind all end as undefined, so the caller has one
  // case to handle.
  try {
    if (isBinary) return decodeBroadcastPush(data);
    const [joinRef, ref, topic, event, payload] = textFrameShape.parse(JSON.parse(data.toString()));
    return { joinRef, ref, topic, event, payload };
  } catch {
    return undefined;
  }
}

export function encodeFrame({ joinRef, ref, topic, event, payload }: Frame): string {
  return JSON.stringify([joinRef, ref, topic, event, payload]);
}
