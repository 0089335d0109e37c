import {
  createContext,
  type Ref,
  useContext,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import {
  type CellRendererProps,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  type ScrollViewProps,
  View,
} from 'react-native';

import { createEmitter } from '@/core/async/emitter';

import { ScrollAnchor } from './ScrollAnchor.web';

const ContentResizes = createContext(createEmitter());

function Cell({ children, index, style, onLayout, onFocusCapture }: CellRendererProps<unknown>) {
  const view = useRef<View>(null);
  const reported = useRef<{ index: number; y: number }>(null);
  const contentResizes = useContext(ContentResizes);

  function report(event: LayoutChangeEvent) {
    const { width, y } = event.nativeEvent.layout;
    const isCovered = width === 0;
    if (isCovered) return;
    reported.current = { index, y };
    onLayout?.(event);
  }

  const reportMove = useEffectEvent(() => {
    // The report of another row can make the list remove this one.
    const row = view.current as HTMLElement | null;
    const last = reported.current;
    if (!row || !last || (last.index === index && last.y === row.offsetTop)) return;
    const layout = { x: row.offsetLeft, y: row.offsetTop, width: row.offsetWidth, height: row.offsetHeight };
    report({ nativeEvent: { layout } } as LayoutChangeEvent);
  });
  // The list chooses its rows right after this effect, so it must know the new place by then.
  useLayoutEffect(() => reportMove(), [index]);
  useEffect(() => contentResizes.subscribe(reportMove), [contentResizes]);

  return (
    <View ref={view} {...{ onFocusCapture }} style={style} onLayout={report}>
      {children}
    </View>
  );
}

/**
 * Delays a scroll event that arrives while the list is covered, and passes it on when the list is visible again. A
 * browser's scroll event reads the list only when its values are used, so they are correct by then.
 */
function Scroller({
  ref,
  onScroll,
  onLayout,
  onContentSizeChange,
  ...props
}: ScrollViewProps & { ref?: Ref<ScrollView | null> }) {
  const list = useRef<ScrollView>(null);
  useImperativeHandle<ScrollView | null, ScrollView | null>(ref, () => list.current, []);
  const heldScroll = useRef<NativeSyntheticEvent<NativeScrollEvent>>(null);
  const [contentResizes] = useState(() => createEmitter());

  function reportScroll(event: NativeSyntheticEvent<NativeScrollEvent>) {
    const isCovered = event.nativeEvent.layoutMeasurement.width === 0;
    heldScroll.current = isCovered ? event : null;
    if (!isCovered) onScroll?.(event);
  }

  function reportLayout(event: LayoutChangeEvent) {
    onLayout?.(event);
    if (heldScroll.current) reportScroll(heldScroll.current);
  }

  function reportContentSize(width: number, height: number) {
    contentResizes.emit();
    onContentSizeChange?.(width, height);
  }

  return (
    <ContentResizes value={contentResizes}>
      <ScrollView
        {...props}
        ref={list}
        onScroll={reportScroll}
        onLayout={reportLayout}
        onContentSizeChange={reportContentSize}
      />
      <ScrollAnchor list={list} />
    </ContentResizes>
  );
}

/**
 * Props for long lists. Without them, a list would mount the wrong rows in a browser, and show blank space instead of
 * rows:
 * - A list that is covered by another screen has no size there, and reports a scroll position of 0.
 * - A row is reported only when its size changes, and not when it moves because the rows above it have changed.
 *
 * They also keep the visible rows in place when others change (`ScrollAnchor`).
 */
export const LONG_LIST = {
  CellRendererComponent: Cell,
  renderScrollComponent: (props: ScrollViewProps) => <Scroller {...props} />,
};
