import { type CellRendererProps, type LayoutChangeEvent, View } from 'react-native';

/**
 * The `CellRendererComponent` of a long list that other screens open over. In a browser a covered screen measures
 * nothing; a list that believed those sizes would mount the wrong rows when it came back, and could stay blank.
 */
export function ListCell({ children, style, onLayout, onFocusCapture }: CellRendererProps<unknown>) {
  function reportUnlessCovered(event: LayoutChangeEvent) {
    if (event.nativeEvent.layout.width > 0) onLayout?.(event);
  }

  return (
    <View {...{ onFocusCapture }} style={style} onLayout={reportUnlessCovered}>
      {children}
    </View>
  );
}
