import type { ProfileShareCardData, PromoterUpdateShareCardData } from '@/domain/share/shareEntity';

type Capture<Data> = (data: Data) => Promise<string | null>;

export type CaptureRegistry<Data> = {
  register: (capture: Capture<Data> | null) => void;
  /** Answers a PNG of the card, or null when none could be made. */
  capture: Capture<Data>;
};

/** Lets any code ask for a picture of a card that a host in the root layout draws off-screen. */
function createCaptureRegistry<Data>(): CaptureRegistry<Data> {
  let registered: Capture<Data> | null = null;
  return {
    register(capture) {
      registered = capture;
    },
    capture: async (data) => registered?.(data) ?? null,
  };
}

export const profileCardCapture = createCaptureRegistry<ProfileShareCardData>();
export const promoterUpdateCardCapture = createCaptureRegistry<PromoterUpdateShareCardData>();
