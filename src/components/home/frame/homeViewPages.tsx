import type { ComponentType } from 'react';

import { LoadingState } from '@design/states/LoadingState';

import { lazyScreen, lazySportsScreen } from '@/components/shell/lazyScreen';
import type { HomeMapScope, HomeView } from '@/domain/home/homeViews';

import { EventsFeed } from '../feed/EventsFeed';

export interface HomeViewProps {
  /** False while another view is current. The view stays mounted, and should do no work. */
  isActive: boolean;
  /** The map says here whether it shows the globe, so that the right tab is lit. */
  onMapScopeChange: (scope: HomeMapScope) => void;
}

const waiting = <LoadingState variant="spinner" />;

/** Each view listed here has a tab. */
export const HOME_VIEW_PAGES: Partial<Record<HomeView, ComponentType<HomeViewProps>>> = {
  events: EventsFeed,
  map: lazyScreen<HomeViewProps>((screens) => screens.HomeMapView, waiting),
  following: lazyScreen<HomeViewProps>((screens) => screens.FollowingFeed, waiting),
  world_cup: lazySportsScreen<HomeViewProps>((screens) => screens.MatchdayFeed, waiting),
};
