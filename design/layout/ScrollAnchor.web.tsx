import { Component } from 'react';

import type { ScrollAnchorProps } from './ScrollAnchor';

type Anchor = { row: HTMLElement; top: number };

/** This is a class, because hooks can't measure the rows before they move. */
export class ScrollAnchor extends Component<ScrollAnchorProps> {
  private getFrame(): HTMLElement | undefined {
    return this.props.list.current?.getScrollableNode();
  }

  override getSnapshotBeforeUpdate({ firstKey }: ScrollAnchorProps): Anchor | null {
    const frame = this.getFrame();
    const isAtStart = !frame?.scrollTop;
    if (firstKey === this.props.firstKey || isAtStart || CSS.supports('overflow-anchor', 'auto')) return null;
    const rows = frame.querySelectorAll<HTMLElement>(':scope > * > *');
    const row = [...rows].find(({ offsetTop }) => offsetTop >= frame.scrollTop);
    return row ? { row, top: row.offsetTop } : null;
  }

  override componentDidUpdate(_props: ScrollAnchorProps, _state: unknown, anchor: Anchor | null) {
    const frame = this.getFrame();
    if (frame && anchor?.row.isConnected) frame.scrollTop += anchor.row.offsetTop - anchor.top;
  }

  override render() {
    return null;
  }
}
