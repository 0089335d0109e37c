import { Image, type ImageProps } from 'expo-image';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';

import { trimToNull } from '@/core/text/trim';
import { originalSupabaseStorageUrl } from '@/domain/imagery/imageResizing';
import {
  type ImageSource,
  isRemoteFallbackMediaSource,
  readImageAddress,
} from '@/domain/imagery/imageSource';
import { displayableMediaUri } from '@/domain/media/mediaUri';

import { FALLBACK_IMAGE_PLACEHOLDER } from './fallbackPlaceholder';

export interface SceneImageProps extends Omit<ImageProps, 'source' | 'onError' | 'onLoad'> {
  source: ImageSource | null | undefined;
  /** The cached copy is stored under `mediaId`, `mediaVersion` and `variant`. A new version is downloaded again. */
  mediaId?: string | null;
  mediaVersion?: string | number | null;
  variant?: string;
  onError?: () => void;
  onLoad?: () => void;
}

function buildSource(source: SceneImageProps['source'], uri: string | null, cacheKey: string | undefined) {
  if (uri === null) return source;
  return { ...(typeof source === 'object' && !Array.isArray(source) ? source : null), uri, cacheKey };
}

/** If a resized picture from the storage fails to load, retries once with the original address. */
export function SceneImage({
  source,
  mediaId,
  mediaVersion,
  variant = 'card',
  placeholder,
  contentFit = 'cover',
  recyclingKey,
  accessibilityLabel = '',
  onError,
  onLoad,
  ...props
}: SceneImageProps) {
  const address = trimToNull(readImageAddress(source));
  const originalAddress = originalSupabaseStorageUrl(address);
  const isUndisplayable = address !== null && !displayableMediaUri(address);

  const request = JSON.stringify([source, mediaId, mediaVersion, variant]);
  const [failedRequest, setFailedRequest] = useState<string>();
  const isRetrying = originalAddress !== null && failedRequest === request;

  // Load events can arrive in any order, even for a source that has been replaced. So compare each event with the
  // latest attempt.
  const attempt = `${request}:${isRetrying ? 'original' : 'resized'}`;
  const latestAttempt = useRef(attempt);
  useLayoutEffect(() => {
    latestAttempt.current = attempt;
  }, [attempt]);

  const reportUndisplayable = useEffectEvent(() => onError?.());
  useEffect(() => {
    if (isUndisplayable) reportUndisplayable();
  }, [isUndisplayable, request]);

  if (isUndisplayable) return null;

  function handleError() {
    if (latestAttempt.current !== attempt) return;
    if (originalAddress !== null && !isRetrying) setFailedRequest(request);
    else onError?.();
  }

  function handleLoad() {
    if (latestAttempt.current === attempt) onLoad?.();
  }

  const cacheKey =
    mediaId && mediaVersion !== undefined ? `${mediaId}:${mediaVersion}:${variant}` : undefined;
  return (
    <Image
      cachePolicy="memory-disk"
      enforceEarlyResizing
      {...props}
      source={buildSource(source, isRetrying ? originalAddress : address, cacheKey)}
      placeholder={
        placeholder ?? (isRemoteFallbackMediaSource(source) ? FALLBACK_IMAGE_PLACEHOLDER : undefined)
      }
      contentFit={contentFit}
      placeholderContentFit={contentFit}
      recyclingKey={isRetrying ? `${recyclingKey ?? address}:original` : recyclingKey}
      // On iOS, screen readers skip a picture that has a label but isn't `accessible`.
      accessible={accessibilityLabel !== ''}
      accessibilityLabel={accessibilityLabel}
      onError={handleError}
      onLoad={handleLoad}
    />
  );
}

export function prefetchSceneImages(addresses: string[]): Promise<boolean> {
  return Image.prefetch(addresses, 'memory-disk').catch(() => false);
}
