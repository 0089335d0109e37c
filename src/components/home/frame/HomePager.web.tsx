import type { CSSProperties } from 'react';

import type { HomePagerProps } from './homePagerProps';

const PAGE: CSSProperties = { position: 'absolute', inset: 0, display: 'flex', flexDirection: 'column' };
// Keeps a list's size and scroll position, which `display: none` doesn't. Also removes the page from the tab
// order.
const HIDDEN_PAGE: CSSProperties = { ...PAGE, visibility: 'hidden', opacity: 0 };

/** Stacks the views without swiping between them, because a sideways swipe means "back" in a browser. */
export function HomePager({ views, currentView, renderView }: HomePagerProps) {
  return views.map((view) => (
    <div
      key={view}
      inert={view !== currentView}
      style={view === currentView ? PAGE : HIDDEN_PAGE}
      data-testid={`home-page-${view}`}
    >
      {renderView(view)}
    </div>
  ));
}
