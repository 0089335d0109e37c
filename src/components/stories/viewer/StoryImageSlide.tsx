import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';

import { SceneImage } from '@design/media/SceneImage';
import { USE_NATIVE_DRIVER } from '@design/motion/animateTo';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MediaFailure } from '@/components/media/MediaFailure';
import { MediaLoading } from '@/components/media/MediaLoading';
import { SECOND_MS } from '@/core/time/durations';
import { isCreatorMediaPlaceholderUrl } from '@/domain/media/creatorMediaStatus';
import { resolveStoryViewerPresentation } from '@/domain/pulse/clips/contentLabels';
import type { StoryItem } from '@/domain/stories/storyItem';
import { resolveSceneViewerImageSource } from '@/domain/stories/viewerSlides';

const DWELL_MS = 6 * SECOND_MS;
const LOAD_TIMEOUT_MS = 8 * SECOND_MS;

interface StoryImageSlideProps {
  story: StoryItem;
  /** Whether the picture's address is still being loaded. */
  isLoading: boolean;
  paused: boolean;
  /** Runs from 0 to 1 while the picture is shown. */
  progress: Animated.Value;
  onFinished: () => void;
  navigationOverlay: ReactNode;
}

/** Use a new `key` for each story. */
export function StoryImageSlide({
  story,
  isLoading,
  paused,
  progress,
  onFinished,
  navigationOverlay,
}: StoryImageSlideProps) {
  const { t } = useAppTranslation();
  const source = resolveSceneViewerImageSource(story);
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>(
    source || isLoading ? 'loading' : 'failed',
  );
  const [retries, setRetries] = useState(0);
  const finish = useEffectEvent(onFinished);

  useEffect(() => {
    if (state !== 'loading') return undefined;
    const timer = setTimeout(() => setState('failed'), LOAD_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [state]);

  useEffect(() => {
    if (state !== 'loaded' || paused) return undefined;
    progress.setValue(0);
    const fill = Animated.timing(progress, {
      toValue: 1,
      duration: DWELL_MS,
      easing: Easing.linear,
      isInteraction: false,
      useNativeDriver: USE_NATIVE_DRIVER,
    });
    fill.start();
    const timer = setTimeout(() => finish(), DWELL_MS);
    return () => {
      fill.stop();
      clearTimeout(timer);
    };
  }, [paused, progress, state]);

  function retry() {
    setState('loading');
    setRetries(retries + 1);
  }

  return (
    <>
      {source && (
        <SceneImage
          key={retries}
          source={source}
          accessibilityLabel={translateKnownCopy(
            resolveStoryViewerPresentation(story).accessibilityMediaLabel,
            t,
          )}
          onLoad={() => setState('loaded')}
          onError={() => setState('failed')}
          style={StyleSheet.absoluteFill}
          testID="story-image"
        />
      )}
      {navigationOverlay}
      {state === 'loading' && <MediaLoading />}
      {state === 'failed' && (
        <MediaFailure
          {...(isCreatorMediaPlaceholderUrl(story.mediaUrl)
            ? {
                icon: 'hourglass-outline',
                title: t('create.creatorState.media.processing.title'),
                body: t('create.creatorState.media.processing.subtitle'),
              }
            : { title: t('states.couldNotLoad') })}
          onRetry={source ? retry : undefined}
        />
      )}
    </>
  );
}
