/** The password can be public, because the local backend accepts no connections from the network. */
export const SAMPLE_PASSWORD = process.env.ORAVINE_SAMPLE_PASSWORD ?? 'find-your-scene';

export function sampleEmail(handle: string): string {
  return `${handle}@oravine.test`;
}

/** The accounts that `npm start` offers to sign in with. */
export const SAMPLE_HANDLES = ['maya', 'diego', 'chloe'] as const;
