/*
 * Gives panels at the map's bottom edge one common look. The style is also available as a hook,
 * for a component such as MapBottomSlider that needs another root than a plain View.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';

import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

import { MAP_OVERLAY_Z_INDEX } from '@/domain/map/mapLayout';

import { Shadows } from './shadows';

export const useMapBottomPanelStyle = () => useEditionStyles(sheet).panel;

/**
 * The caller's style is taken out of the props and applied last, so it adds to the panel's style
 * instead of replacing it.
 */
export function MapBottomPanel({ style, ...props }: ViewProps) {
  return <View {...props} style={[useMapBottomPanelStyle(), style]} />;
}

const sheet = StyleSheet.create({
  panel: {
    ...Shadows.shadowSheet,
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    zIndex: MAP_OVERLAY_Z_INDEX.bottomSheet,
    padding: 16,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: Colors.v3Panel,
  },
});
