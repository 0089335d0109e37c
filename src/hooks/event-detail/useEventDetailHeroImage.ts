import {
  type EventDetailHeroInput,
  resolveEventDetailHeroImageSource,
} from '@/domain/imagery/sources/heroImage';
import { useImageFallback } from '@/hooks/imagery/useImageFallback';

export function useEventDetailHeroImage(hero: EventDetailHeroInput) {
  const fallbackImageSource = resolveEventDetailHeroImageSource(hero, { forceFallback: true });
  const image = useImageFallback(resolveEventDetailHeroImageSource(hero), fallbackImageSource, hero.eventId);
  return {
    imageSource: image.imageSource,
    fallbackImageSource,
    isHeroImageLoaded: image.isImageLoaded,
    onHeroImageLoad: image.onImageLoad,
    onHeroImageError: image.onImageError,
  };
}
