/*
 * Gives the map's round-the-edge controls one look: centring on a position and zooming in or out.
 * The named buttons only choose an icon and a spoken label, and MapButton draws them all. None of
 * them touches the map itself, as the parent's callbacks do the work.
 */
import { StyleSheet } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import type { IconName } from '@design/media/Icon';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MAP_PANEL_FILL, Shadows } from './shadows';

export function GpsButton({ onPress }: { onPress: () => void }) {
  const { t } = useAppTranslation();
  return <MapButton icon="navigate" label={t('a11y.centerMap')} onPress={onPress} />;
}

/**
 * Returned in a fragment, so the two buttons become direct children of the parent's layout and
 * take their spacing from it.
 */
export function MapZoomButtons({ onZoomIn, onZoomOut }: { onZoomIn: () => void; onZoomOut: () => void }) {
  const { t } = useAppTranslation();
  return (
    <>
      <MapButton icon="add" label={t('a11y.zoomIn')} onPress={onZoomIn} />
      <MapButton icon="remove" label={t('a11y.zoomOut')} onPress={onZoomOut} />
    </>
  );
}

/**
 * The button shows just an icon. The label is therefore what a screen reader has to go by, and it
 * must arrive already translated.
 */
export function MapButton({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) {
  const styles = useEditionStyles(sheet);
  return (
    <IconButton
      icon={icon}
      color="v3Accent"
      accessibilityLabel={label}
      onPress={onPress}
      style={styles.button}
    />
  );
}

const sheet = StyleSheet.create({
  button: {
    ...Shadows.buttonTap,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: MAP_PANEL_FILL,
  },
});
