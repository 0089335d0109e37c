import type { ProfileShareCardData, PromoterUpdateShareCardData } from '@/domain/share/shareEntity';

type Capture<Data> = (data: Data) => Promise<string | null>;

export type RegisterCapture<Data> = (capture: Capture<Data> | null) => void;

type CaptureRegistry<Data> = {
  register: RegisterCapture<Data>;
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

export const { register: registerProfileShareCapture, capture: captureProfileShareCardImage } =
  createCaptureRegistry<ProfileShareCardData>();

export const { register: registerPromoterUpdateShareCapture, capture: capturePromoterUpdateShareCardImage } =
  createCaptureRegistry<PromoterUpdateShareCardData>();
