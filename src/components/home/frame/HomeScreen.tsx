import { type ReactNode, useState } from 'react';

import { lazyCompanion, lazyScreen } from '@/components/shell/lazyScreen';
import { reportRuntimeError } from '@/core/telemetry/captureError';
import { SECOND_MS } from '@/core/time/durations';
import {
  type HomeMapScope,
  type HomeSurface,
  type HomeView,
  resolveHomeNavTabOrder,
  resolveHomeSurfaceDefaultView,
} from '@/domain/home/homeViews';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useOpeningPreferences } from '@/hooks/home/filters/useOpeningPreferences';
import { CoveredHomeFilter, HomeFilterProvider } from '@/hooks/home/homeFilterContext';
import { useExpandableSearch } from '@/hooks/home/useExpandableSearch';
import { useViewToggle } from '@/hooks/home/useViewToggle';
import { useHasWaitedTooLong } from '@/hooks/reads/useHasWaitedTooLong';
import { useHasOpened } from '@/hooks/shell/useHasOpened';
import { IsPartShown } from '@/hooks/shell/useInSight';
import { useMatchday } from '@/hooks/sports/useMatchday';
import { useTravelExtensionReminder } from '@/hooks/travel/useTravelExtensionReminder';
import { setHomeTabTimingReporter } from '@/services/home/homeTabTiming';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { ActiveSearchBar } from './ActiveSearchBar';
import { AppShell } from './AppShell';
import { HomePager } from './HomePager';
import { HomeViewPage } from './HomeViewPage';
import { HOME_VIEW_PAGES } from './homeViewPages';

/**
 * How long the tabs wait for the profile, which decides whether there is a Matchday tab. If that tab appeared
 * later, it would move the others under the member's thumb.
 */
const PROFILE_PATIENCE_MS = 1.5 * SECOND_MS;
const NO_TABS: HomeView[] = [];

const HomeSearch = lazyScreen((screens) => screens.HomeSearch, null);
const MapWarmUp = lazyCompanion((screens) => screens.MapWarmUp);

setHomeTabTimingReporter(reportRuntimeError);

interface HomeScreenProps {
  surface?: HomeSurface;
  professionalAction?: ReactNode;
}

export function HomeScreen({ surface = 'home', professionalAction }: HomeScreenProps) {
  const ownerId = useSessionOwnerId();
  return (
    <HomeFilterProvider key={ownerId}>
      <HomeScreenInner surface={surface} professionalAction={professionalAction} />
    </HomeFilterProvider>
  );
}

function HomeScreenInner({ surface = 'home', professionalAction }: HomeScreenProps) {
  useOpeningPreferences();
  useTravelExtensionReminder(surface === 'home');
  const requestMapScope = useHomeNavigationStore((state) => state.requestHomeMapScope);

  const offer = { surface, matchdayNavActive: useMatchday().matchdayOffered };
  const offeredViews = resolveHomeNavTabOrder(offer).filter((view) => HOME_VIEW_PAGES[view]);
  const { views, currentView, mountedViews, viewRequests, setView } = useViewToggle(
    offeredViews,
    resolveHomeSurfaceDefaultView(offer),
  );
  const isProfileAwaited = useProfileStore((state) => state.isLoading && !state.profile);
  const hasTabs = useHasWaitedTooLong(isProfileAwaited, PROFILE_PATIENCE_MS) || !isProfileAwaited;
  const [mapScope, setMapScope] = useState<HomeMapScope>('local');
  const isGlobeActive = currentView === 'map' && mapScope === 'global';
  // On Following, a search also filters the page's events. So start with all categories, as on Events, and not with
  // people only.
  const searchSurface = currentView === 'following' ? 'events' : currentView;
  const search = useExpandableSearch(isGlobeActive ? 'globe' : searchSurface, viewRequests);
  const hasSearched = useHasOpened(search.overlayVisible);

  function openView(view: HomeView) {
    if (view === 'map' && mapScope === 'global') requestMapScope('local');
    else setView(view);
  }

  const renderView = (view: HomeView) =>
    mountedViews.has(view) && (
      <IsPartShown value={view === currentView && !search.coversHome}>
        <HomeViewPage view={view} isActive={view === currentView} onMapScopeChange={setMapScope} />
      </IsPartShown>
    );

  return (
    <>
      <CoveredHomeFilter isCovered={search.coversHome}>
        <AppShell
          tabs={hasTabs ? views : NO_TABS}
          currentView={currentView}
          onViewChange={openView}
          onOpenGlobe={() => requestMapScope('global')}
          isGlobeActive={isGlobeActive}
          searchBar={<ActiveSearchBar onOpen={search.openOverlay} />}
          showSearch={search.showSearch}
          onToggleSearch={search.toggleSearch}
          professionalAction={professionalAction}
        >
          <HomePager views={views} currentView={currentView} onSwipe={setView} renderView={renderView} />
          <MapWarmUp
            currentView={currentView}
            mapInNav={views.includes('map')}
            mapMounted={mountedViews.has('map')}
          />
        </AppShell>
      </CoveredHomeFilter>
      {hasSearched && <HomeSearch search={search} onViewChange={openView} />}
    </>
  );
}
