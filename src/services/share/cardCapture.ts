import type { ProfileShareCardData, PromoterUpdateShareCardData } from '@/domain/share/shareEntity';

type Capture<Data> = (data: Data) => Promise<string | null>;

export type RegisterCapture<Data> = (capture: Capture<Data> | null) => void;

type CaptureRegistry<Data> = {
  register: RegisterCapture<Data>;
  /** Returns a PNG of the card, or null if none could be made. */
  capture: Capture<Data>;
};

/** `CardCaptureHosts` registers here, and draws the card off-screen. */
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
