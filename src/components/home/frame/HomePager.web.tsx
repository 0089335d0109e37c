import type { CSSProperties } from 'react';

import type { HomePagerProps } from './homePagerProps';

const PAGE: CSSProperties = { position: 'absolute', inset: 0, display: 'flex', flexDirection: 'column' };
// Unlike `display: none` this keeps a list's size and scroll position, and still takes it out of the tab order.
const HIDDEN_PAGE: CSSProperties = { ...PAGE, visibility: 'hidden', opacity: 0 };

/** In a browser a sideways swipe means "back", so the views lie on top of one another. */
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
