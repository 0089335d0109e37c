/**
 * The password can be public, because sample members exist only in the local backend, which only this machine can
 * reach.
 */
export const SAMPLE_PASSWORD = process.env.ORAVINE_SAMPLE_PASSWORD ?? 'find-your-scene';

export function sampleEmail(handle: string): string {
  return `${handle}@oravine.test`;
}

/** The accounts that `npm start` offers to sign in with. */
export const SAMPLE_HANDLES = ['maya', 'diego', 'chloe'] as const;
