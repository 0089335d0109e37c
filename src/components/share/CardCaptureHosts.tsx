/*
 * Mounts a capture host for each of two share cards, pairing the card with its own register
 * function. A host renders no card until a capture is requested.
 */
import {
  registerProfileShareCapture,
  registerPromoterUpdateShareCapture,
} from '@/services/share/cardCapture';

import { CardCaptureHost } from './CardCaptureHost';
import { ProfileShareCard } from './cards/ProfileShareCard';
import { PromoterUpdateShareCard } from './cards/PromoterUpdateShareCard';

export function CardCaptureHosts() {
  return (
    <>
      <CardCaptureHost register={registerProfileShareCapture} Card={ProfileShareCard} />
      <CardCaptureHost register={registerPromoterUpdateShareCapture} Card={PromoterUpdateShareCard} />
    </>
  );
}
