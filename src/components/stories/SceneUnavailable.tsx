import { useAppTranslation } from '@i18n/useAppTranslation';

import { ResourceNotFoundState } from '@/components/states/ResourceNotFoundState';

/**
 * Set `onContinue` if the scene disappeared while the viewer was watching stories. They can then go on to the next one.
 */
export function SceneUnavailable({ onContinue }: { onContinue?: () => void }) {
  const { t } = useAppTranslation();
  return (
    <ResourceNotFoundState
      icon="hourglass-outline"
      title={t('sceneSharing.unavailableTitle')}
      message={t('sceneSharing.unavailableBody')}
      homeLabel={t('sceneSharing.explore')}
      secondaryLabel={onContinue && t('common.continue')}
      onSecondary={onContinue}
      testID="scene-unavailable"
    />
  );
}
