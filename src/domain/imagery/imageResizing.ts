import { backendSettings } from '@config/backend';
import { imageSettings } from '@config/images';

import { trimToEmpty } from '@/core/text/trim';
import { hasWebScheme, parseUrl } from '@/core/text/url';

import { isOwnBackendUrl } from './backendPictures';
import type { ImageSource } from './imageSource';

export const IMAGE_DISPLAY_WIDTHS = { thumb: 400, card: 800, hero: 1400, avatar: 256 } as const;

/** A named slot, or a width in pixels. */
export type ImageDisplaySize = keyof typeof IMAGE_DISPLAY_WIDTHS | number;

export const SUPABASE_IMAGE_TRANSFORMS_ENABLED = true;

const OBJECT_PATH = '/storage/v1/object/';
const RENDER_PATH = '/storage/v1/render/image/';
const TRANSFORM_PARAMETERS = ['width', 'height', 'resize', 'quality', 'format'];

export function isLocalOrAssetImageUri(uri: string | null | undefined): boolean {
  const text = trimToEmpty(uri);
  if (isOwnBackendUrl(text)) return false;
  return !hasWebScheme(text) || /^http:\/\/(localhost|127\.0\.0\.1)/i.test(text);
}

const isSubdomainOf = (url: URL, domain: string) => url.hostname.endsWith(`.${domain}`);

function isStorageUrl(url: URL): boolean {
  const { hostedDomain } = backendSettings;
  const isHosted =
    url.hostname === hostedDomain || isSubdomainOf(url, hostedDomain) || isOwnBackendUrl(url.href);
  return isHosted && (url.pathname.includes(OBJECT_PATH) || url.pathname.includes(RENDER_PATH));
}

function setIfAbsent(url: URL, name: string, value: string) {
  if (!url.searchParams.has(name)) url.searchParams.set(name, value);
}

function toStorageRender(url: URL, width: number): string {
  url.pathname = url.pathname.replace(OBJECT_PATH, RENDER_PATH);
  url.searchParams.set('width', String(width));
  setIfAbsent(url, 'resize', 'contain');
  return url.href;
}

function toStorageObject(url: URL): string {
  url.pathname = url.pathname.replace(RENDER_PATH, OBJECT_PATH);
  for (const name of TRANSFORM_PARAMETERS) url.searchParams.delete(name);
  return url.href;
}

function resizeCloudinary(url: URL, width: number): string {
  const [, prefix, firstSegment = '', tail = ''] =
    /^(.*\/image\/upload\/)([^/]*)(.*)$/.exec(url.pathname) ?? [];
  if (!prefix) return url.href;

  const limit = `w_${width},c_limit,f_auto,q_auto`;
  // The last segment is the picture's file name, even if it looks like a transformation ("my_photo.jpg").
  if (tail && /(^|,)[a-z]+_\w/.test(firstSegment)) {
    const kept = firstSegment.split(',').filter((component) => !/^w_\d+$/.test(component));
    url.pathname = prefix + [limit, ...kept].join(',') + tail;
  } else {
    url.pathname = `${prefix}${limit}/${firstSegment}${tail}`;
  }
  return url.href;
}

function resizeImgix(url: URL, width: number): string {
  url.searchParams.set('w', String(width));
  setIfAbsent(url, 'fit', 'max');
  setIfAbsent(url, 'auto', 'format');
  return url.href;
}

function resizeStaticMap(url: URL, width: number): string {
  url.pathname = url.pathname.replace(
    /\/(\d+)x(\d+)(?=(?:@2x)?$)/,
    (_size, oldWidth: string, oldHeight: string) => {
      const scaled = Math.max(1, Math.round((Number(oldHeight) / Number(oldWidth)) * width));
      return `/${width}x${Number(oldWidth) === 0 ? oldHeight : scaled}`;
    },
  );
  return url.href;
}

export function resizedImageUrl(
  address: string | null | undefined,
  size: ImageDisplaySize = 'card',
  {
    supabaseTransformsEnabled = SUPABASE_IMAGE_TRANSFORMS_ENABLED,
  }: { supabaseTransformsEnabled?: boolean } = {},
): string | null {
  const text = trimToEmpty(address);
  const url = isLocalOrAssetImageUri(text) ? null : parseUrl(text);
  if (!url) return text || null;

  const width = typeof size === 'number' ? size : IMAGE_DISPLAY_WIDTHS[size];
  if (isStorageUrl(url)) {
    // Storage ignores the size in the address of a private picture, but charges for resizing it.
    const canResize = supabaseTransformsEnabled && !url.searchParams.has('token');
    return canResize ? toStorageRender(url, width) : toStorageObject(url);
  }
  if (isSubdomainOf(url, imageSettings.cloudinaryDomain)) return resizeCloudinary(url, width);
  if (isSubdomainOf(url, imageSettings.imgixDomain)) return resizeImgix(url, width);
  if (url.hostname.endsWith(imageSettings.mapboxDomain) && url.pathname.includes('/static/')) {
    return resizeStaticMap(url, width);
  }
  return text;
}

export function originalSupabaseStorageUrl(address: string | null | undefined): string | null {
  const url = address?.includes(RENDER_PATH) ? parseUrl(address.trim()) : null;
  return url && isStorageUrl(url) && url.pathname.includes(RENDER_PATH) ? toStorageObject(url) : null;
}

export function applyResizedImageSource(
  source: ImageSource,
  size?: ImageDisplaySize,
): Exclude<ImageSource, string> {
  if (typeof source === 'string') return { uri: resizedImageUrl(source, size) ?? source };
  if (typeof source === 'number' || Array.isArray(source)) return source;

  const uri = resizedImageUrl(source.uri, size);
  return uri && uri !== source.uri ? { ...source, uri } : source;
}
