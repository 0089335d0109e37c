import type { ComponentType } from 'react';

import { LoadingState } from '@design/states/LoadingState';

import { lazyScreen, lazySportsScreen } from '@/components/shell/lazyScreen';
import type { HomeMapScope, HomeView } from '@/domain/home/homeViews';

import { EventsFeed } from '../feed/EventsFeed';

export interface HomeViewProps {
  /** False while another view is shown. The view stays mounted, but should do no work. */
  isActive: boolean;
  /** The map reports whether it shows the globe, so that the matching tab is highlighted. */
  onMapScopeChange: (scope: HomeMapScope) => void;
}

const waiting = <LoadingState variant="spinner" />;

/** Only views in this list can have a tab. */
export const HOME_VIEW_PAGES: Partial<Record<HomeView, ComponentType<HomeViewProps>>> = {
  events: EventsFeed,
  map: lazyScreen<HomeViewProps>((screens) => screens.HomeMapView, waiting),
  following: lazyScreen<HomeViewProps>((screens) => screens.FollowingFeed, waiting),
  world_cup: lazySportsScreen<HomeViewProps>((screens) => screens.MatchdayFeed, waiting),
};
