import type { ReactNode } from 'react';

import type { HomeView } from '@/domain/home/homeViews';

export interface HomePagerProps {
  views: readonly HomeView[];
  currentView: HomeView;
  onSwipe: (view: HomeView) => void;
  renderView: (view: HomeView) => ReactNode;
}
