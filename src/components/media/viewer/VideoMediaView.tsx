import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { displayableMediaUri } from '@/domain/media/mediaUri';
import { StoryVideo } from '@/platform/media/StoryVideo';

import { MediaFailure } from '../MediaFailure';

/** A silent video, which plays while it is on show. */
export function VideoMediaView({ url, isOnShow }: { url: string | undefined; isOnShow: boolean }) {
  const { t } = useAppTranslation();
  const [hasFailed, setFailed] = useState(false);
  const uri = displayableMediaUri(url);

  return (
    <>
      {uri && <StoryVideo uri={uri} muted paused={!isOnShow} onFailedChange={setFailed} />}
      {(!uri || hasFailed) && <MediaFailure title={t('errors.sceneUnavailable')} />}
    </>
  );
}
