import * as Crypto from 'expo-crypto';

export function createUuid(): string {
  return Crypto.randomUUID();
}

export function sha256Hex(text: string): Promise<string> {
  return Crypto.digestStringAsync(Crypto.CryptoDigestAlgorithm.SHA256, text);
}

/**
 * Phones have no Web Crypto. Without it, the backend client would create its sign-in code verifier with `Math.random`
 * and send it unhashed.
 */
export function ensureWebCrypto(): void {
  if (typeof globalThis.crypto !== 'undefined') return;
  Object.defineProperty(globalThis, 'crypto', {
    configurable: true,
    value: {
      getRandomValues: Crypto.getRandomValues,
      randomUUID: Crypto.randomUUID,
      subtle: { digest: Crypto.digest },
    },
  });
}
