import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MapOverlay } from '../overlays/MapOverlay';
import { MAP_PANEL_FILL, Shadows } from './shadows';

type MapWorldModeToggleProps = {
  isWorld: boolean;
  cityLabel: string;
  onSelectLocal: () => void;
  onSelectWorld: () => void;
};

export function MapWorldModeToggle({
  isWorld,
  cityLabel,
  onSelectLocal,
  onSelectWorld,
}: MapWorldModeToggleProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);

  return (
    <MapOverlay style={styles.toggle} testID="map-world-mode-toggle">
      <ScopePill
        text={cityLabel}
        accessibilityLabel={t('home.map.switchToLocalA11y')}
        selected={!isWorld}
        onPress={onSelectLocal}
        testID="map-scope-local"
      />
      <ScopePill
        text={t('home.map.worldToggle')}
        accessibilityLabel={t('home.map.switchToGlobalA11y')}
        selected={isWorld}
        onPress={onSelectWorld}
        testID="map-scope-global"
      />
    </MapOverlay>
  );
}

function ScopePill({ text, ...pill }: { text: string } & ComponentProps<typeof Touchable>) {
  const styles = useEditionStyles(sheet);
  return (
    <Touchable {...pill} style={styles.pill}>
      <Text variant="label" color={pill.selected ? 'v3Accent' : 'v3TextSecondary'} numberOfLines={1}>
        {text}
      </Text>
      {pill.selected && <View style={styles.underline} />}
    </Touchable>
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
    paddingVertical: 10,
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
