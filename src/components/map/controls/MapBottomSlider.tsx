import { useMemo, useState } from 'react';
import { Animated, PanResponder, StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { animateTo, USE_NATIVE_DRIVER } from '@design/motion/animateTo';
import { useReducedMotion } from '@design/motion/useReducedMotion';
import { Badge } from '@design/surfaces/Badge';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventCard } from '@/components/events/card/EventCard';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { MapBottomPanel } from './MapBottomPanel';

type MapBottomSliderProps = {
  event: DiscoveryEvent;
  index: number;
  total: number;
  onSelectIndex: (index: number) => void;
  onEventPress: (event: DiscoveryEvent) => void;
  onDismiss: () => void;
};

const DRAG_START = 8;
const DISMISS_THRESHOLD = 80;
const PRESS_DIP = 8;
const PRESS_DIP_MS = 60;

/** One event at a time over the map. It follows a finger down, and is dismissed when let go far enough. */
export function MapBottomSlider({
  event,
  index,
  total,
  onSelectIndex,
  onEventPress,
  onDismiss,
}: MapBottomSliderProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const reducedMotion = useReducedMotion();
  const [offset] = useState(() => new Animated.Value(0));

  const drag = useMemo(() => {
    const springBack = () =>
      Animated.spring(offset, { toValue: 0, damping: 20, useNativeDriver: USE_NATIVE_DRIVER }).start();
    return PanResponder.create({
      onMoveShouldSetPanResponder: (_, { dy }) => dy > DRAG_START,
      onPanResponderMove: (_, { dy }) => offset.setValue(Math.max(0, dy)),
      onPanResponderRelease: (_, { dy }) => (dy > DISMISS_THRESHOLD ? onDismiss() : springBack()),
      onPanResponderTerminate: springBack,
    });
  }, [offset, onDismiss]);

  function dipThenOpen() {
    const duration = reducedMotion ? 0 : PRESS_DIP_MS;
    Animated.sequence([animateTo(offset, PRESS_DIP, duration), animateTo(offset, 0, duration)]).start(
      ({ finished }) => finished && onEventPress(event),
    );
  }

  return (
    <MapBottomPanel
      {...drag.panHandlers}
      style={[styles.panel, { transform: [{ translateY: offset }] }]}
      testID="map-bottom-slider"
    >
      <View style={styles.handle} />
      <View style={styles.header}>
        <IconButton
          icon="chevron-back"
          variant="plain"
          accessibilityLabel={t('map.slider.previous')}
          disabled={index === 0}
          onPress={() => onSelectIndex(index - 1)}
        />
        <Badge
          style={styles.position}
          tone="accent"
          label={t('map.slider.position', { position: index + 1, total })}
        />
        <IconButton
          icon="chevron-forward"
          variant="plain"
          accessibilityLabel={t('map.slider.next')}
          disabled={index === total - 1}
          onPress={() => onSelectIndex(index + 1)}
        />
        <IconButton
          icon="close"
          variant="plain"
          accessibilityLabel={t('common.close')}
          onPress={onDismiss}
          style={styles.close}
        />
      </View>
      <EventCard event={event} variant="compact" onPress={dipThenOpen} />
    </MapBottomPanel>
  );
}

const sheet = StyleSheet.create({
  panel: { paddingTop: 8 },
  handle: { alignSelf: 'center', width: 36, height: 4, borderRadius: 2, backgroundColor: Colors.v3TextMuted },
  header: { flexDirection: 'row', alignItems: 'center', marginHorizontal: -12 },
  position: { alignSelf: 'center' },
  close: { marginLeft: 'auto' },
});
