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

/** A scroll that is reported after a press has covered the list waits for its return, and then reads true. */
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
 * Props for a long list that other screens open over. In a browser a covered screen measures nothing and reads as
 * scrolled to its top; a list that believed either would mount the wrong rows when it came back, and stay blank.
 */
export const COVERABLE_LIST = {
  CellRendererComponent: Cell,
  renderScrollComponent: (props: ScrollViewProps) => <Scroller {...props} />,
};
