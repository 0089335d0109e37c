import { type ReactNode, useEffect, useEffectEvent, useMemo, useState } from 'react';
import { Animated, PanResponder, ScrollView, StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { Touchable } from '@design/buttons/Touchable';
import { USE_NATIVE_DRIVER } from '@design/motion/animateTo';
import { useReducedMotion } from '@design/motion/useReducedMotion';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { SheetDragRule } from '@/domain/globe/sheets/sheetDrag';
import { MAP_OVERLAY_Z_INDEX } from '@/domain/map/mapLayout';

interface PulseSheetFrameProps {
  title: string;
  subtitle: string;
  drag: SheetDragRule;
  canExpand: boolean;
  /** Room to leave under the footer, for a bar that lies over the map. */
  bottomInset?: number;
  children: (isExpanded: boolean) => ReactNode;
  footer: ReactNode;
  onDismiss: () => void;
  testID: string;
}

const DRAG_SLOP = 6;
const ENTRY_SHIFT = 160;

function springHome(shift: Animated.Value, { spring }: SheetDragRule) {
  Animated.spring(shift, {
    ...spring,
    toValue: 0,
    overshootClamping: true,
    useNativeDriver: USE_NATIVE_DRIVER,
  }).start();
}

/** A sheet that leaves the map usable. It follows a finger on its header, and its handle also works by a tap. */
export function PulseSheetFrame(props: PulseSheetFrameProps) {
  const { title, subtitle, drag, canExpand, bottomInset = 0, children, footer, onDismiss, testID } = props;
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const reducedMotion = useReducedMotion();
  const [isExpanded, setExpanded] = useState(false);
  const [shift] = useState(() => new Animated.Value(reducedMotion ? 0 : ENTRY_SHIFT));

  // A responder keeps the gesture's state, so it must not be remade for a new `onDismiss`.
  const [isDraggedAway, setDraggedAway] = useState(false);
  const dismiss = useEffectEvent(onDismiss);
  useEffect(() => {
    if (isDraggedAway) dismiss();
    else springHome(shift, drag);
  }, [isDraggedAway, shift, drag]);

  const responder = useMemo(
    () =>
      PanResponder.create({
        onStartShouldSetPanResponder: () => true,
        onMoveShouldSetPanResponderCapture: (_event, { dy }) => Math.abs(dy) > DRAG_SLOP,
        onPanResponderMove: (_event, { dy }) => shift.setValue(Math.max(0, dy)),
        onPanResponderTerminate: () => springHome(shift, drag),
        onPanResponderRelease(_event, { dy, vy }) {
          const outcome = drag.resolve({ translation: dy, velocity: vy * 1000 }, isExpanded);
          if (outcome === 'close') setDraggedAway(true);
          else if (outcome !== 'stay') setExpanded(canExpand && outcome === 'expand');
          springHome(shift, drag);
        },
      }),
    [shift, drag, isExpanded, canExpand],
  );

  return (
    <Animated.View
      role="region"
      aria-label={title}
      style={[styles.sheet, { paddingBottom: bottomInset + 16, transform: [{ translateY: shift }] }]}
      testID={testID}
    >
      <View {...responder.panHandlers} style={styles.header}>
        <Touchable
          accessibilityLabel={t(isExpanded ? 'map.globe.collapse' : 'map.globe.expand')}
          disabled={!canExpand}
          onPress={() => setExpanded(!isExpanded)}
          style={styles.handle}
          testID={`${testID}-handle`}
        >
          <View style={styles.grabber} />
        </Touchable>
        <View style={styles.titleRow}>
          <View style={styles.titles}>
            <Text role="heading" variant="photoTitle">
              {title}
            </Text>
            <Text variant="supporting" color="v3TextSecondary">
              {subtitle}
            </Text>
          </View>
          <IconButton
            icon="close"
            size={34}
            accessibilityLabel={t('common.close')}
            onPress={onDismiss}
            testID={`${testID}-close`}
          />
        </View>
      </View>
      <ScrollView alwaysBounceVertical={false} contentContainerStyle={styles.content}>
        {children(isExpanded)}
      </ScrollView>
      <View style={styles.footer}>{footer}</View>
    </Animated.View>
  );
}

const sheet = StyleSheet.create({
  sheet: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    zIndex: MAP_OVERLAY_Z_INDEX.cityPulseSheet,
    maxHeight: '92%',
    borderTopLeftRadius: 26,
    borderTopRightRadius: 26,
    borderTopWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  header: { paddingHorizontal: 16, userSelect: 'none' },
  handle: { alignItems: 'center', justifyContent: 'center', minHeight: 28 },
  grabber: { width: 40, height: 5, borderRadius: 3, backgroundColor: Colors.ovGreenDark },
  titleRow: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  titles: { flex: 1, gap: 2 },
  content: { gap: 12, paddingHorizontal: 16, paddingVertical: 12 },
  footer: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 16 },
});
