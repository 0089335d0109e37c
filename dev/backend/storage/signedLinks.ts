import { z } from 'zod';

import { signToken, verifyToken } from '../gateway/callers';
import { keyedDigest, type Keys } from '../gateway/keys';
import { Refusal } from '../gateway/refusal';
import { transformShape, type Transform } from './imageResizing';
import type { ObjectKey } from './objectStore';

const linkShape = z.object({ url: z.string(), exp: z.number(), transform: transformShape.optional() });

/**
 * Links are signed with their own secret, so that a link can't be used as a login token, and a login token can't be
 * used as a link.
 */
const linkSecret = (keys: Keys) => keyedDigest(keys, 'storage', 'links');

export async function signLink(
  keys: Keys,
  { bucket, name }: ObjectKey,
  seconds: number,
  transform?: Transform,
) {
  const url = `${bucket}/${name}`;
  const token = await signToken(linkSecret(keys), {
    url,
    transform,
    exp: Math.floor(Date.now() / 1000) + seconds,
  });
  return `/${transform ? 'render/image' : 'object'}/sign/${url}?token=${token}`;
}

export async function verifyLink(keys: Keys, { bucket, name }: ObjectKey, token = '') {
  const link = await verifyToken(linkSecret(keys), token, linkShape).catch((error: Error) => {
    throw new Refusal(400, 'InvalidJWT', error.message);
  });
  if (link.url !== `${bucket}/${name}`) throw new Refusal(400, 'InvalidSignature', 'Invalid signature');
  return link;
}
