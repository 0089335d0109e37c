import { useAppTranslation } from '@i18n/useAppTranslation';

import { ResourceNotFoundState } from '@/components/states/ResourceNotFoundState';

export function SceneUnavailable() {
  const { t } = useAppTranslation();
  return (
    <ResourceNotFoundState
      icon="hourglass-outline"
      title={t('sceneSharing.unavailableTitle')}
      message={t('sceneSharing.unavailableBody')}
      homeLabel={t('sceneSharing.explore')}
      testID="scene-unavailable"
    />
  );
}
