import { useAppTranslation } from '@i18n/useAppTranslation';

import { displayableMediaUri } from '@/domain/media/mediaUri';

import { FullScreenVideo } from '../FullScreenVideo';
import { MediaFailure } from '../MediaFailure';

export function VideoMediaView({ url, isOnShow }: { url: string | undefined; isOnShow: boolean }) {
  const { t } = useAppTranslation();
  const uri = displayableMediaUri(url);
  return uri ? (
    <FullScreenVideo uri={uri} muted paused={!isOnShow} />
  ) : (
    <MediaFailure title={t('errors.sceneUnavailable')} />
  );
}
