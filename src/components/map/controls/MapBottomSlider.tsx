/*
 * Shows one event of a series in a sheet at the bottom of the map, with buttons to step through
 * the series. The parent owns the event and its index, so a step only asks for another index and
 * the new event comes back as props. The sheet can be closed by a drag, the close button or the
 * dismiss keys, all through onDismiss. Opening the event waits for a short press animation.
 */
import { useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { DraggableSheet, SheetDragArea, SheetScrollArea } from '@design/gestures/DraggableSheet';
import { animateTo } from '@design/motion/animateTo';
import { useReducedMotion } from '@design/motion/useReducedMotion';
import { Badge } from '@design/surfaces/Badge';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventCard } from '@/components/events/card/EventCard';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { useCardEvent } from '@/hooks/events/useCardEvent';
import { useDismissKeys } from '@/hooks/shell/useDismissKeys';

import { useMapBottomPanelStyle } from './MapBottomPanel';

type MapBottomSliderProps = {
  event: DiscoveryEvent;
  /**
   * Counted from 0. It must lie between 0 and total - 1, because the buttons compare it with
   * exactly these two ends.
   */
  index: number;
  total: number;
  onSelectIndex: (index: number) => void;
  onEventPress: (event: DiscoveryEvent) => void;
  onDismiss: () => void;
};

const SPRING_BACK = { damping: 20, stiffness: 100 };
/**
 * The drag must go past this distance: 80 keeps the sheet open and 81 closes it.
 */
const DISMISS_THRESHOLD = 80;
const PRESS_DIP = 4;
const PRESS_DIP_MS = 60;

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
  const panelStyle = useMapBottomPanelStyle();
  // The card shows what useCardEvent returns, or the event as passed if there is nothing. The
  // press still hands the parent the event from the props.
  const current = useCardEvent(event) ?? event;
  useDismissKeys(onDismiss);
  // The initialiser makes one value for the component's life. A new one on each render would cut
  // the animation off from the view.
  const [dip] = useState(() => new Animated.Value(0));

  // The card sinks by 4 and comes back, 60 ms each way, so the event opens after about 120 ms.
  // With reduced motion both steps last 0 ms, but the same path still opens it.
  function dipThenOpen() {
    const duration = reducedMotion ? 0 : PRESS_DIP_MS;
    // An animation that is stopped early reports finished as false. In that case the event doesn't
    // open.
    Animated.sequence([animateTo(dip, PRESS_DIP, duration), animateTo(dip, 0, duration)]).start(
      ({ finished }) => finished && onEventPress(event),
    );
  }

  // Only the handle and header are inside the drag area, so the card below can scroll. With index
  // 2 of 5, the badge says position 3 and both arrows work. At index 4 the next arrow is off.
  return (
    <DraggableSheet
      motion={SPRING_BACK}
      onRelease={({ translation }) => translation > DISMISS_THRESHOLD && onDismiss()}
      style={[panelStyle, styles.panel]}
      testID="map-bottom-slider"
    >
      <SheetDragArea>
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
      </SheetDragArea>
      {/* Scrolls, because large text can make the card taller than the map. */}
      <SheetScrollArea>
        <Animated.View style={{ transform: [{ translateY: dip }] }}>
          <EventCard event={current} variant="compact" onPress={dipThenOpen} />
        </Animated.View>
      </SheetScrollArea>
    </DraggableSheet>
  );
}

/**
 * The height limit keeps a tall card inside the map and makes it scroll. The header's negative
 * margin reaches 12 into the panel's padding of 16, which leaves its buttons 4 from the edge. The
 * automatic margin pushes the close button to the far right.
 */
const sheet = StyleSheet.create({
  panel: { maxHeight: '100%', paddingTop: 8 },
  handle: { alignSelf: 'center', width: 36, height: 4, borderRadius: 2, backgroundColor: Colors.v3TextMuted },
  header: { flexDirection: 'row', alignItems: 'center', marginHorizontal: -12 },
  position: { alignSelf: 'center' },
  close: { marginLeft: 'auto' },
});
