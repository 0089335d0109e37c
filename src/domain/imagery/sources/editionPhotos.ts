import palmsPicture from '@assets/travel/trip.jpg';

import type { ImageSource } from '../imageSource';

type PhotoSlot = 'discover' | 'pulse' | 'create' | 'artWeek';

const EDITION_PHOTOS: Partial<Record<string, Partial<Record<PhotoSlot, ImageSource>>>> = {
  miami: { discover: palmsPicture, pulse: palmsPicture, create: palmsPicture },
};

export function cityEditionPhoto(edition: string, slot: PhotoSlot, fallback: ImageSource): ImageSource {
  return EDITION_PHOTOS[edition]?.[slot] ?? fallback;
}
