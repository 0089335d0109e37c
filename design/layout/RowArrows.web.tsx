import { type CSSProperties, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { IconButton } from '../buttons/IconButton';
import { useReducedMotion } from '../motion/useReducedMotion';

const LARGEST = 36;
/** Makes the arrows smaller in a low row, so that they don't cover the labels. */
const SHARE_OF_HEIGHT = 0.6;
/** Scrolls by less than the visible width, so that the last visible items stay visible. */
const STEP = 0.8;

/** Resets the browser's default styles for popovers. */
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
  size: number;
  top: number;
  left: number;
  /** The left edge of the right arrow. */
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

/** The top and bottom of the part of the row that isn't clipped by a scrolling parent. */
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

/**
 * Places half of the arrow outside the row if the window has room, so that the item under the arrow can still be read
 * and pressed.
 */
function placeAtEdge(edge: number, size: number) {
  return Math.min(Math.max(edge - size / 2, 0), document.documentElement.clientWidth - size);
}

function measure(element: HTMLElement): Row {
  const { left, right, height } = element.getBoundingClientRect();
  const { top, bottom } = findVisibleHeight(element);
  const size = Math.min(LARGEST, SHARE_OF_HEIGHT * height);
  const hasRoom = bottom - top >= size;
  return {
    element,
    size,
    top: (top + bottom - size) / 2,
    left: placeAtEdge(left, size),
    right: placeAtEdge(right, size),
    hasBefore: hasRoom && element.scrollLeft > 1,
    hasAfter: hasRoom && element.scrollLeft < element.scrollWidth - element.clientWidth - 1,
  };
}

/**
 * A mouse can't swipe, so the row under the pointer shows arrows. Each end has an arrow if the row can scroll further
 * in that direction. The arrows are only for the mouse: the tab key and screen readers skip them.
 */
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
    // The scrolled element may be the row itself or a parent that moves the row.
    const follow = () => setRow((shown) => shown && measure(shown.element));

    document.addEventListener('pointerover', point, options);
    document.addEventListener('scroll', follow, options);
    // A click can open another screen. Safari then sends no `pointerover` until the mouse moves.
    document.addEventListener('click', ({ target }) => isArrow(target) || setRow(null), options);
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
    // Keep the focus where it is. If the arrow took the focus, an open sheet would take it back.
    <div aria-hidden data-row-arrows="" onMouseDown={(event) => event.preventDefault()}>
      {row.hasBefore && (
        <Arrow icon="chevron-back" size={row.size} top={row.top} left={row.left} onPress={() => move(-1)} />
      )}
      {row.hasAfter && (
        <Arrow
          icon="chevron-forward"
          size={row.size}
          top={row.top}
          left={row.right}
          onPress={() => move(1)}
        />
      )}
    </div>
  );
}

interface ArrowProps {
  icon: 'chevron-back' | 'chevron-forward';
  size: number;
  top: number;
  left: number;
  onPress: () => void;
}

/** Drawn as a popover, because the row may be in a sheet that covers the rest of the app. */
function Arrow({ top, left, ...props }: ArrowProps) {
  return (
    <div ref={(node) => node?.showPopover()} popover="manual" style={{ ...ARROW, top, left }}>
      <IconButton
        {...props}
        accessibilityLabel=""
        tabIndex={-1}
        style={styles.button}
        testID={`row-${props.icon}`}
      />
    </div>
  );
}

const styles = StyleSheet.create({ button: { boxShadow: '0 4px 14px rgba(0, 0, 0, 0.35)' } });
