import { type ReactNode, useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { useIsMicrophoneOpen } from '@/platform/media/microphone';
import { StoryVideo } from '@/platform/media/StoryVideo';
import type { VideoFailure } from '@/platform/media/videoPicture';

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
  const [failure, setFailure] = useState<VideoFailure | null>();
  const [retries, setRetries] = useState(0);
  const isOnHold = useIsMicrophoneOpen();

  function retry() {
    setFailure(undefined);
    setRetries(retries + 1);
  }

  return (
    <>
      <StoryVideo key={retries} uri={uri} muted={muted} paused={paused} onFailureChange={setFailure} />
      {children}
      <VideoOnHold />
      {failure === undefined && !isOnHold && <MediaLoading />}
      {failure === 'unreadable' && !isOnHold && (
        <MediaFailure title={t('states.couldNotLoad')} onRetry={retry} />
      )}
      {failure === 'unsupported' && (
        <MediaFailure icon="videocam-off-outline" title={t('states.videoUnsupported')} />
      )}
    </>
  );
}
