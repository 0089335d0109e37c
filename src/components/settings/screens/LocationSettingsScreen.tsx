import { useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { useLocationPermission } from '@/hooks/geography/useLocationPermission';
import { useReloadOnReturn } from '@/hooks/reads/useReloadOnReturn';
import { canOpenAppSettings, openAppSettings } from '@/platform/app/appSettings';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

export function LocationSettingsScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { permissionStatus, isRequesting, requestPermission, refreshPermissionStatus } =
    useLocationPermission();
  // The member may have changed the permission in the system's settings.
  useReloadOnReturn(refreshPermissionStatus);

  function changePermission() {
    // After a refusal, the system might not ask again. So open the system's settings.
    if (permissionStatus === 'denied' && canOpenAppSettings) void openAppSettings();
    else void requestPermission();
  }

  return (
    <Screen
      title={t('settings.location.title')}
      onBack={() => goBackOrHome(router)}
      testID="location-settings"
    >
      <Text variant="body" color="v3TextSecondary">
        {t('settings.location.subtitle')}
      </Text>
      <ListGroup>
        <ListRow
          icon="location-outline"
          title={t('settings.location.deviceLocation')}
          subtitle={t(
            isRequesting ? 'settings.location.requesting' : `settings.location.status.${permissionStatus}`,
          )}
          busy={isRequesting}
          onPress={changePermission}
          testID="location-settings-permission"
        />
        <ListRow
          icon="airplane-outline"
          title={t('settings.location.travelMode')}
          subtitle={t('settings.location.travelModeSubtitle')}
          onPress={() => router.push(PROFILE_ROUTES.travelMode)}
          testID="location-settings-travel"
        />
        <ListRow
          icon="home-outline"
          title={t('settings.location.homeCity')}
          subtitle={t('settings.location.homeCitySubtitle')}
          onPress={() => router.push(PROFILE_ROUTES.editHomeCity)}
          testID="location-settings-home-city"
        />
        <ListRow
          icon="eye-outline"
          title={t('settings.location.visibility')}
          subtitle={t('settings.location.visibilitySubtitle')}
          onPress={() => router.push(PROFILE_ROUTES.privacy)}
          testID="location-settings-visibility"
        />
      </ListGroup>
    </Screen>
  );
}
