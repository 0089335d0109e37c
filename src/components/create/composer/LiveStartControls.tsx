import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { Text } from '@design/text/Text';
import { CAMERA_COMPOSER_COPY } from '@i18n/copy/create';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { resolveGeneralGoLiveReadiness } from '@/domain/live/host/goLiveEntry';
import type { useResolvedPhysicalCreateLocationContext } from '@/hooks/create/location/useResolvedPhysicalCreateLocationContext';
import type { LiveHost } from '@/hooks/live/useLiveHost';

interface LiveStartControlsProps {
  live: LiveHost;
  city: ReturnType<typeof useResolvedPhysicalCreateLocationContext>;
  /** True if the app may use the camera and the camera hasn't failed. */
  hasPicture: boolean;
  onFlip: () => void;
}

export function LiveStartControls({ live, city, hasPicture, onFlip }: LiveStartControlsProps) {
  const { t } = useAppTranslation();
  const { cityKey, cityName, hasResolvableCity } = city.context;
  const { canPublish, blockReason, publishButtonLabel } = resolveGeneralGoLiveReadiness({
    isResolving: city.isResolving && !hasResolvableCity,
    hasResolvableCity,
  });
  const cityHint = cityName
    ? CAMERA_COMPOSER_COPY.livePreStartHint(localizeStoredCityName(cityName, cityKey))
    : t('create.cameraComposer.livePreStartHintNoCity');
  const hint = live.isForGuestsOnly ? t('create.linkedEvent.guestsOnly') : cityHint;
  return (
    <View style={styles.controls}>
      {hasPicture && (
        <Text variant="supporting" color="v3PhotoText" style={styles.hint}>
          {hint}
        </Text>
      )}
      <ChoiceRail
        look="segments"
        label={t('create.liveHost.audienceLabel')}
        choices={[
          { value: 'public', label: t('create.liveHost.audiencePublic') },
          { value: 'unlisted', label: t('create.liveHost.audienceFollowers') },
        ]}
        value={live.audience}
        onChange={live.setAudience}
        style={styles.audience}
        testID="live-audience"
      />
      <View style={styles.row}>
        <OvActionButton
          label={canPublish ? t('create.liveHost.startLive') : publishButtonLabel}
          icon="radio-outline"
          disabled={live.phase === 'countdown' || blockReason === 'resolving'}
          busy={live.phase === 'asking'}
          onPress={live.askToBegin}
          style={styles.start}
          testID="live-start"
        />
        <IconButton
          icon="camera-reverse-outline"
          variant="photo"
          size={52}
          accessibilityLabel={t('create.cameraComposer.flip')}
          onPress={onFlip}
          testID="camera-composer-flip"
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  controls: { gap: 12 },
  hint: { textAlign: 'center' },
  audience: { alignSelf: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  start: { flex: 1 },
});
