import { backendSettings } from '@config/backend';

import { capitalize } from '@/core/text/words';

import type { ImageSource } from '../imageSource';

export const EVENT_IMAGES_BUCKET = 'event-images';

type Usage = 'icon' | 'background' | 'card' | 'hero' | 'thumb' | 'avatar' | 'empty-state';
type Feature = 'brand' | 'shared' | 'home' | 'pulse' | 'profile' | 'create' | 'notifications' | 'onboarding';

export type FallbackMediaEntry = Readonly<{
  /** Also the key under which a row of `event_images` replaces the picture. */
  id: string;
  src: ImageSource;
  category: 'brand' | 'fallback' | 'notification';
  alt: string;
  /** The kind of slot for which the picture is cropped. */
  usage: Usage;
  feature: Feature;
  isRuntime: boolean;
}>;

/** Catalog pictures in the bucket are always JPEGs. */
export function fallbackStoragePath(name: string): string {
  const path = name
    .replace(/^@?\/?assets\/images\/fallbacks\//, '')
    .replace(/^\/+/, '')
    .replace(/\.png$/i, '.jpg');
  return `fallback-catalog/bundled/${path}`;
}

export function remoteFallbackMediaSource(name: string): { uri: string } {
  const bucketUrl = `${backendSettings.url}/storage/v1/object/public/${EVENT_IMAGES_BUCKET}`;
  return { uri: `${bucketUrl}/${fallbackStoragePath(name)}` };
}

/** `picture` is a packaged picture, or the name of a picture in the bucket, without its extension. */
export function catalogEntry(
  id: string,
  picture: string | { packaged: number },
  usage: Usage = 'card',
  feature: Feature = 'shared',
  category: FallbackMediaEntry['category'] = 'fallback',
): FallbackMediaEntry {
  const isRemote = typeof picture === 'string';
  const subject = isRemote ? picture.replace(/^.*\/|-\d+$/g, '') : id;
  const src = isRemote ? remoteFallbackMediaSource(`${picture}.jpg`) : picture.packaged;
  return {
    id,
    src,
    category,
    alt: capitalize(subject.replaceAll('-', ' ')),
    usage,
    feature,
    isRuntime: true,
  };
}

/**
 * An entity's id selects a position in these lists. So changing the order of a group changes the pictures of entities.
 */
export function sourcesOf(group: Record<string, FallbackMediaEntry>): ImageSource[] {
  return Object.values(group).map(({ src }) => src);
}
