import type { LostCapture } from './lostCapture';

/** A browser keeps its page while it takes a photo. */
export const takeLostCapture = async (): Promise<LostCapture | null> => null;
