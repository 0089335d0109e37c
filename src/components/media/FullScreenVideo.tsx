import { type ReactNode, useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { useIsMicrophoneOpen } from '@/platform/media/microphone';
import { StoryVideo } from '@/platform/media/StoryVideo';

import { MediaFailure } from './MediaFailure';
import { MediaLoading } from './MediaLoading';
import { VideoOnHold } from './VideoOnHold';

interface FullScreenVideoProps {
  uri: string;
  paused: boolean;
  muted?: boolean;
  children?: ReactNode;
}

export function FullScreenVideo({ uri, paused, muted, children }: FullScreenVideoProps) {
  const { t } = useAppTranslation();
  // Undefined until the video can play or has failed.
  const [hasFailed, setFailed] = useState<boolean>();
  const [retries, setRetries] = useState(0);
  const isOnHold = useIsMicrophoneOpen();

  function retry() {
    setFailed(undefined);
    setRetries(retries + 1);
  }

  return (
    <>
      <StoryVideo key={retries} uri={uri} muted={muted} paused={paused} onFailedChange={setFailed} />
      {children}
      <VideoOnHold />
      {hasFailed === undefined && !isOnHold && <MediaLoading />}
      {hasFailed && !isOnHold && <MediaFailure title={t('states.couldNotLoad')} onRetry={retry} />}
    </>
  );
}
