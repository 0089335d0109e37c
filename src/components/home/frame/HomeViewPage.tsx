import { memo } from 'react';

import type { HomeView } from '@/domain/home/homeViews';

import { HOME_VIEW_PAGES, type HomeViewProps } from './homeViewPages';

/** Memoized, so that a change in the header doesn't re-render the views. */
export const HomeViewPage = memo(function HomeViewPage({
  view,
  ...props
}: HomeViewProps & { view: HomeView }) {
  const Page = HOME_VIEW_PAGES[view];
  return Page && <Page {...props} />;
});
