import { createHash, randomUUID } from 'node:crypto';

import type * as Adapter from '@/platform/identity/crypto';

export const createUuid: typeof Adapter.createUuid = () => randomUUID();

export const sha256Hex: typeof Adapter.sha256Hex = async (text) =>
  createHash('sha256').update(text).digest('hex');

/** Does nothing, because Node has Web Crypto. */
export const ensureWebCrypto: typeof Adapter.ensureWebCrypto = () => undefined;
