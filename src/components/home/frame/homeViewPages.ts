import { type ComponentType, lazy } from 'react';

import type { HomeMapScope, HomeView } from '@/domain/home/homeViews';

import { EventsFeed } from '../feed/EventsFeed';

export interface HomeViewProps {
  /** False while another view is current. The view stays mounted, and should do no work. */
  isActive: boolean;
  /** The map says here whether it shows the globe, so that the right tab is lit. */
  onMapScopeChange: (scope: HomeMapScope) => void;
}

/** Each view listed here has a tab. Those that the first screen does not need are loaded with `lazy`. */
export const HOME_VIEW_PAGES: Partial<Record<HomeView, ComponentType<HomeViewProps>>> = {
  events: EventsFeed,
  map: lazy(async () => ({ default: (await import('@/components/map/home/HomeMapView')).HomeMapView })),
  following: lazy(async () => ({
    default: (await import('@/components/following/feed/FollowingFeed')).FollowingFeed,
  })),
};
