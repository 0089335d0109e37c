/*
 * Draws the picture of a search result in a box whose size depends on the layout. It tries the
 * result's own image first. If there is none or it fails to load, an event gets an EventCover
 * without an image, and any other result gets the fallback.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { SceneImage } from '@design/media/SceneImage';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

import { EventCover } from '@/components/create/EventCover';
import { resizedImageUrl } from '@/domain/imagery/imageResizing';
import { searchResultImageUri } from '@/domain/search/results/resultText';
import type { GlobalSearchResult } from '@/domain/search/searchResult';

const FADE_IN_MS = 100;
/**
 * The keys also define the layout prop and are looked up as style names in the sheet, so a new
 * layout needs an entry in both places.
 */
const IMAGE_SIZES = { thumbnail: 'avatar', event: 'card', cover: 'card' } as const;

interface SearchResultThumbnailProps {
  result: GlobalSearchResult;
  /** Identifies the picture when rows are recycled. */
  resultKey: string;
  fallback?: ReactNode;
  layout?: keyof typeof IMAGE_SIZES;
  /**
   * Read by the 'cover' layout alone. The others have a fixed height in the sheet.
   */
  coverHeight?: number;
}

export function SearchResultThumbnail({
  result,
  resultKey,
  fallback,
  layout = 'thumbnail',
  coverHeight = 112,
}: SearchResultThumbnailProps) {
  const styles = useEditionStyles(sheet);
  const uri = searchResultImageUri(result);
  // Remembers which address failed instead of a plain flag, so nothing has to be reset when the
  // result changes. After A fails, A shows the replacement, but a new address B is tried at once.
  // The address is kept as it was before resizing, since that is what the check below compares.
  const [failedUri, setFailedUri] = useState<string>();

  return (
    <View style={[styles.box, styles[layout], layout === 'cover' && { height: coverHeight }]}>
      {uri && uri !== failedUri ? (
        <SceneImage
          source={resizedImageUrl(uri, IMAGE_SIZES[layout])}
          variant={layout === 'thumbnail' ? 'thumbnail' : 'card'}
          recyclingKey={resultKey}
          priority="low"
          transition={FADE_IN_MS}
          aria-hidden
          onError={() => setFailedUri(uri)}
          style={StyleSheet.absoluteFill}
        />
      ) : result.type === 'event' ? (
        <EventCover
          eventId={result.eventId}
          imageUrl={null}
          title={result.title}
          displaySize="card"
          style={StyleSheet.absoluteFill}
        />
      ) : (
        fallback
      )}
    </View>
  );
}

const sheet = StyleSheet.create({
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 10,
    backgroundColor: Colors.v3Control,
  },
  thumbnail: { width: 46, height: 46 },
  event: { width: 96, height: 113, borderRadius: 13 },
  cover: { width: '100%' },
});
