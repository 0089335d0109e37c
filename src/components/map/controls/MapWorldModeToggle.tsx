import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { HomeMapScope } from '@/domain/home/homeViews';

import { MAP_PANEL_FILL, Shadows } from './shadows';

type MapWorldModeToggleProps = {
  scope: HomeMapScope;
  cityLabel: string;
  onSelect: (scope: HomeMapScope) => void;
};

export function MapWorldModeToggle({ scope, cityLabel, onSelect }: MapWorldModeToggleProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const pills = [
    { key: 'local', text: cityLabel, label: t('home.map.switchToLocalA11y') },
    { key: 'global', text: t('home.map.worldToggle'), label: t('home.map.switchToGlobalA11y') },
  ] as const;

  return (
    <View style={styles.toggle} testID="map-world-mode-toggle">
      {pills.map(({ key, text, label }) => (
        <Touchable
          key={key}
          accessibilityLabel={label}
          selected={key === scope}
          onPress={() => onSelect(key)}
          style={styles.pill}
          testID={`map-scope-${key}`}
        >
          <Text variant="label" color={key === scope ? 'v3Accent' : 'v3TextSecondary'} numberOfLines={1}>
            {text}
          </Text>
          {key === scope && <View style={styles.underline} />}
        </Touchable>
      ))}
    </View>
  );
}

const sheet = StyleSheet.create({
  toggle: {
    ...Shadows.buttonTap,
    flexDirection: 'row',
    flexShrink: 1,
    paddingHorizontal: 6,
    borderRadius: 23,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: MAP_PANEL_FILL,
  },
  pill: {
    minHeight: 44,
    minWidth: 64,
    maxWidth: 160,
    flexShrink: 1,
    paddingHorizontal: 10,
    alignItems: 'center',
    justifyContent: 'center',
  },
  underline: {
    position: 'absolute',
    bottom: 7,
    width: 18,
    height: 2,
    borderRadius: 1,
    backgroundColor: Colors.v3Accent,
  },
});
