import { type ReactNode, useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { MediaFailure } from '@/components/media/MediaFailure';
import { StoryVideo } from '@/platform/media/StoryVideo';

interface StoryVideoSlideProps {
  url: string;
  paused: boolean;
  navigationOverlay: ReactNode;
}

/** One video, which loops until the viewer moves on. */
export function StoryVideoSlide({ url, paused, navigationOverlay }: StoryVideoSlideProps) {
  const { t } = useAppTranslation();
  const [hasFailed, setFailed] = useState(false);
  const [retries, setRetries] = useState(0);

  function retry() {
    setFailed(false);
    setRetries(retries + 1);
  }

  return (
    <>
      <StoryVideo key={retries} uri={url} paused={paused} onFailedChange={setFailed} />
      {navigationOverlay}
      {hasFailed && <MediaFailure title={t('states.couldNotLoad')} onRetry={retry} />}
    </>
  );
}
