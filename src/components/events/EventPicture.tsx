import { StyleSheet } from 'react-native';

import { SceneImage } from '@design/media/SceneImage';

import { EVENT_ARTWORK_PLACEHOLDER } from '@/domain/imagery/catalog/brandAssets';
import type { ImageSource } from '@/domain/imagery/imageSource';
import { useImageFallback } from '@/hooks/imagery/useImageFallback';

interface EventPictureProps {
  eventId: string;
  source: ImageSource;
  testID: string;
  fallbackTestID?: string;
}

export function EventPicture({ eventId, source, testID, fallbackTestID = testID }: EventPictureProps) {
  const { imageSource, onImageLoad, onImageError } = useImageFallback(
    source,
    EVENT_ARTWORK_PLACEHOLDER,
    eventId,
  );
  return (
    <SceneImage
      source={imageSource}
      recyclingKey={eventId}
      onLoad={onImageLoad}
      onError={onImageError}
      style={StyleSheet.absoluteFill}
      testID={imageSource === EVENT_ARTWORK_PLACEHOLDER ? fallbackTestID : testID}
    />
  );
}
