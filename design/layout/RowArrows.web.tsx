import { type CSSProperties, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { IconButton } from '../buttons/IconButton';
import { useReducedMotion } from '../motion/useReducedMotion';

const SIZE = 36;
/** What is at the edge of one view is still there at the other edge of the next. */
const STEP = 0.8;
const MARGIN = 6;

/** Takes back what a browser gives every popover. */
const ARROW: CSSProperties = {
  position: 'fixed',
  inset: 'auto',
  margin: 0,
  padding: 0,
  border: 0,
  background: 'none',
  overflow: 'visible',
};

interface Row {
  element: HTMLElement;
  top: number;
  left: number;
  right: number;
  hasBefore: boolean;
  hasAfter: boolean;
}

function findRow(target: EventTarget | null): HTMLElement | null {
  let element = target instanceof Element ? target : null;
  for (; element; element = element.parentElement) {
    if (!(element instanceof HTMLElement) || element.scrollWidth <= element.clientWidth + 1) continue;
    if (/auto|scroll/.test(getComputedStyle(element).overflowX)) return element;
  }
  return null;
}

/** What a list around the row leaves to be seen of its height. */
function findVisibleHeight(row: HTMLElement) {
  let { top, bottom } = row.getBoundingClientRect();
  for (let frame = row.parentElement; frame; frame = frame.parentElement) {
    if (getComputedStyle(frame).overflowY === 'visible') continue;
    const box = frame.getBoundingClientRect();
    top = Math.max(top, box.top);
    bottom = Math.min(bottom, box.bottom);
  }
  return { top, bottom };
}

function measure(element: HTMLElement): Row {
  const { left, right, height } = element.getBoundingClientRect();
  const { top, bottom } = findVisibleHeight(element);
  const hasRoom = bottom - top >= Math.min(SIZE, height);
  return {
    element,
    top: (top + bottom - SIZE) / 2,
    left,
    right,
    hasBefore: hasRoom && element.scrollLeft > 1,
    hasAfter: hasRoom && element.scrollLeft < element.scrollWidth - element.clientWidth - 1,
  };
}

/** A mouse cannot swipe, so the row under it shows an arrow at each end that has more. Keyboards move a row by themselves. */
export function RowArrows() {
  const [row, setRow] = useState<Row | null>(null);
  const isMotionReduced = useReducedMotion();

  useEffect(() => {
    const listening = new AbortController();
    const options = { capture: true, passive: true, signal: listening.signal };
    const isArrow = (target: EventTarget | null) =>
      target instanceof Element && target.closest('[data-row-arrows]') !== null;

    function point({ pointerType, target }: PointerEvent) {
      if (isArrow(target)) return;
      const element = pointerType === 'mouse' ? findRow(target) : null;
      setRow(element && measure(element));
    }
    // Whatever scrolls may be the row itself, or carry it along.
    const follow = () => setRow((shown) => shown && measure(shown.element));

    document.addEventListener('pointerover', point, options);
    document.addEventListener('scroll', follow, options);
    document.documentElement.addEventListener('pointerleave', () => setRow(null), {
      signal: listening.signal,
    });
    return () => listening.abort();
  }, []);

  if (!row) return null;
  const move = (direction: 1 | -1) =>
    row.element.scrollBy({
      left: direction * STEP * row.element.clientWidth,
      behavior: isMotionReduced ? 'auto' : 'smooth',
    });

  return (
    // A press leaves the focus where it is, as an open sheet would take it back.
    <div aria-hidden data-row-arrows="" onMouseDown={(event) => event.preventDefault()}>
      {row.hasBefore && (
        <Arrow icon="chevron-back" top={row.top} left={row.left + MARGIN} onPress={() => move(-1)} />
      )}
      {row.hasAfter && (
        <Arrow
          icon="chevron-forward"
          top={row.top}
          left={row.right - SIZE - MARGIN}
          onPress={() => move(1)}
        />
      )}
    </div>
  );
}

interface ArrowProps {
  icon: 'chevron-back' | 'chevron-forward';
  top: number;
  left: number;
  onPress: () => void;
}

/** A popover, since the row may lie in a sheet that covers the rest of the app. */
function Arrow({ top, left, ...props }: ArrowProps) {
  return (
    <div ref={(node) => node?.showPopover()} popover="manual" style={{ ...ARROW, top, left }}>
      <IconButton
        {...props}
        accessibilityLabel=""
        tabIndex={-1}
        size={SIZE}
        style={styles.button}
        testID={`row-${props.icon}`}
      />
    </div>
  );
}

const styles = StyleSheet.create({ button: { boxShadow: '0 4px 14px rgba(0, 0, 0, 0.35)' } });
