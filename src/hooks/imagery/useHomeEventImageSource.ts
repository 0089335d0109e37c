import { useMemo } from 'react';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { EVENT_ARTWORK_PLACEHOLDER } from '@/domain/imagery/catalog/brandAssets';
import type { ImageDisplaySize } from '@/domain/imagery/imageResizing';
import { resolveHomeEventCardImageSourceFromEvent } from '@/domain/imagery/sources/eventImageSources';

import { useImageFallback } from './useImageFallback';

export function useHomeEventImageSource(event: DiscoveryEvent, displaySize?: ImageDisplaySize) {
  const source = useMemo(
    () => resolveHomeEventCardImageSourceFromEvent(event, { displaySize }),
    [event, displaySize],
  );
  return {
    ...useImageFallback(source, EVENT_ARTWORK_PLACEHOLDER, event.id),
    fallbackSource: EVENT_ARTWORK_PLACEHOLDER,
  };
}
