import { OvActionButton } from '@design/buttons/OvActionButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { showAppAlert } from '@/platform/feedback/alerts';

export interface UseLocationButtonProps {
  /** Asks for the permission, and returns whether it was given. */
  onEnableLocation: () => Promise<boolean>;
  onLocated?: () => void;
  onPress?: () => void;
  testID?: string;
}

export function UseLocationButton({ onEnableLocation, onLocated, onPress, testID }: UseLocationButtonProps) {
  const { t } = useAppTranslation();

  async function locate() {
    onPress?.();
    if (await onEnableLocation()) onLocated?.();
    else showAppAlert(t('create.cameraComposer.chooseCityTitle'), t('location.banner.deniedHelp'));
  }

  return (
    <OvActionButton
      tone="secondary"
      icon="navigate-outline"
      label={t('location.banner.useMyLocation')}
      onPress={() => void locate()}
      testID={testID}
    />
  );
}
