import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { ChoiceSheet } from '@design/forms/ChoiceSheet';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET, Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { UseLocationButton } from '@/components/create/form/UseLocationButton';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { useCityChoice } from '@/hooks/create/location/useCityChoice';
import type { useResolvedPhysicalCreateLocationContext } from '@/hooks/create/location/useResolvedPhysicalCreateLocationContext';

interface CreateCityPillProps {
  city: ReturnType<typeof useResolvedPhysicalCreateLocationContext>;
}

export function CreateCityPill({ city }: CreateCityPillProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const [isOpen, setOpen] = useState(false);
  const { context, isResolving, onSelectCity, onEnableLocation } = city;
  const choice = useCityChoice(context, onSelectCity);
  const placeholder = isResolving ? t('create.liveHost.findingLocation') : t('create.city.selectPlaceholder');
  const label = localizeStoredCityName(context.cityName, context.cityKey) || placeholder;

  return (
    <>
      <Touchable
        accessibilityLabel={`${t('create.cameraComposer.postCityLabel')} ${label}`}
        onPress={() => setOpen(true)}
        style={styles.pill}
        testID="camera-composer-city"
      >
        <Icon name="location-outline" size={16} color="v3PhotoText" />
        <Text variant="label" color="v3PhotoText" numberOfLines={1} style={styles.label}>
          {label}
        </Text>
        <Icon name="chevron-down" size={14} color="v3PhotoText" />
      </Touchable>
      <ChoiceSheet
        {...choice}
        visible={isOpen}
        title={t('create.cameraComposer.chooseCityTitle')}
        footer={
          !context.usedDeviceLocation && (
            <UseLocationButton
              onEnableLocation={onEnableLocation}
              onPress={() => setOpen(false)}
              testID="camera-composer-use-location"
            />
          )
        }
        onClose={() => setOpen(false)}
        testID="camera-composer-city-sheet"
      />
    </>
  );
}

const sheet = StyleSheet.create({
  pill: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: MOBILE_MIN_TOUCH_TARGET,
    paddingHorizontal: 14,
    borderRadius: Spacing.pillRadius,
    backgroundColor: Colors.overlayMedium,
  },
  label: { flexShrink: 1 },
});
