import { Component, type RefObject } from 'react';
import type { ScrollView } from 'react-native';

type Row = { element: HTMLElement; top: number };
type View = { start: number; rows: Row[] };

const measure = (element: HTMLElement): Row => ({ element, top: element.offsetTop });

/**
 * Keeps the rows in view where they are when others are added, removed or moved above them. Safari does nothing like
 * that. Chrome does, but it would follow a row that moves to the start of the list. This is a class, because hooks can't
 * measure the rows before they move. Render it whenever the rows may change.
 */
export class ScrollAnchor extends Component<{ list: RefObject<ScrollView | null> }> {
  /** How much further to scroll once the list has rendered the rows at its end. */
  private rest = { start: 0, distance: 0 };

  private getFrame(): HTMLElement | undefined {
    return this.props.list.current?.getScrollableNode();
  }

  override getSnapshotBeforeUpdate(): View | null {
    const frame = this.getFrame();
    const start = frame?.scrollTop;
    // At the start of the list, the member sees what is new.
    if (!frame || !start) return null;
    const isInView = ({ element, top }: Row) =>
      top + element.offsetHeight > start && top < start + frame.clientHeight;
    const rows = [...frame.querySelectorAll<HTMLElement>(':scope > * > *')];
    // Leave out the footer, because new rows above it should come into view.
    return { start, rows: rows.slice(0, -1).map(measure).filter(isInView) };
  }

  override componentDidUpdate(_props: unknown, _state: unknown, before: View | null) {
    const frame = this.getFrame();
    if (!frame || !before) return;
    const kept = before.rows.filter(({ element }) => element.isConnected);
    const tops = kept.map(({ element }) => element.offsetTop);
    const shifts = kept.map(({ top }, place) => (tops[place] ?? top) - top);
    const [shift = 0] = shifts.sort((a, b) => Math.abs(a) - Math.abs(b));
    const hasNewOrder = tops.some((top, place) => top < (tops[place - 1] ?? 0));
    const end = before.start + shift + (this.rest.start === before.start ? this.rest.distance : 0);
    // Ignore rounding errors, because Safari ends a fling when a script scrolls.
    const isMoved = Math.abs(end - before.start) > 1 || hasNewOrder;
    if (isMoved) frame.scrollTop = end;
    this.rest = { start: frame.scrollTop, distance: isMoved ? Math.max(0, end - frame.scrollTop) : 0 };
  }

  override render() {
    return null;
  }
}
