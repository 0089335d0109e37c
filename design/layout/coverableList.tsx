import { useRef } from 'react';
import {
  type CellRendererProps,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  type ScrollViewProps,
  View,
} from 'react-native';

function Cell({ children, style, onLayout, onFocusCapture }: CellRendererProps<unknown>) {
  function reportUnlessCovered(event: LayoutChangeEvent) {
    if (event.nativeEvent.layout.width > 0) onLayout?.(event);
  }

  return (
    <View {...{ onFocusCapture }} style={style} onLayout={reportUnlessCovered}>
      {children}
    </View>
  );
}

/**
 * Delays a scroll event that arrives while the list is covered, and passes it on when the list is visible again. A
 * browser's scroll event reads the list only when its values are used, so they are correct by then.
 */
function Scroller({ onScroll, onLayout, ...props }: ScrollViewProps) {
  const heldScroll = useRef<NativeSyntheticEvent<NativeScrollEvent>>(null);

  function reportScroll(event: NativeSyntheticEvent<NativeScrollEvent>) {
    const isCovered = event.nativeEvent.layoutMeasurement.width === 0;
    heldScroll.current = isCovered ? event : null;
    if (!isCovered) onScroll?.(event);
  }

  function reportLayout(event: LayoutChangeEvent) {
    onLayout?.(event);
    if (heldScroll.current) reportScroll(heldScroll.current);
  }

  return <ScrollView {...props} onScroll={reportScroll} onLayout={reportLayout} />;
}

/**
 * Props for a long list that another screen can cover. In a browser, a covered list has no size and reports a scroll
 * position of 0. With these values, the list would mount the wrong rows and stay blank when it is visible again.
 */
export const COVERABLE_LIST = {
  CellRendererComponent: Cell,
  renderScrollComponent: (props: ScrollViewProps) => <Scroller {...props} />,
};
