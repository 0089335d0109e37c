import { useAppTranslation } from '@i18n/useAppTranslation';

import { useIsMicrophoneOpen } from '@/platform/media/microphone';

import { MediaFailure } from './MediaFailure';

/** Explains why an iPhone shows no video while the member's microphone is on. */
export function VideoOnHold() {
  const { t } = useAppTranslation();
  return useIsMicrophoneOpen() ? <MediaFailure icon="mic-outline" title={t('states.videoOnHold')} /> : null;
}
