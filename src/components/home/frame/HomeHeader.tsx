import { type ReactNode, useState } from 'react';

import { NotificationBell } from '@/components/notifications/NotificationBell';
import { showUpForRandomSettingInfo } from '@/components/onboarding/parts/settingInfo';
import { lazyScreen } from '@/components/shell/lazyScreen';
import type { HomeView } from '@/domain/home/homeViews';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useHomeContextChips } from '@/hooks/home/useHomeContextChips';
import { useHasOpened } from '@/hooks/shell/useHasOpened';

import { HomeFilterControls } from '../filters/HomeFilterControls';
import { CitySheet } from './CitySheet';
import { Header } from './Header';
import { HomeMessagesButton } from './HomeMessagesButton';

const TravelTripDetailSheet = lazyScreen((screens) => screens.TravelTripDetailSheet, null);

interface HomeHeaderProps {
  currentView: HomeView;
  professionalAction?: ReactNode;
}

/** The header, bound to the city on show, with the sheets that it opens. */
export function HomeHeader({ currentView, professionalAction }: HomeHeaderProps) {
  const anchor = useDiscoveryCityAnchor();
  const { cityLabel, travelModeDiscoveryActive } = anchor;
  const [openSheet, setOpenSheet] = useState<'city' | 'trip' | null>(null);
  const hasSheetOpened = useHasOpened(openSheet !== null);
  const chips = useHomeContextChips({
    onOpenTravelDetails: () => setOpenSheet('trip'),
    onExplainMix: showUpForRandomSettingInfo,
  });
  const close = () => setOpenSheet(null);

  // During a trip the city is the trip's, and is changed there.
  const changeCity = () => setOpenSheet(travelModeDiscoveryActive ? 'trip' : 'city');

  return (
    <>
      <Header cityName={cityLabel} onPressCity={changeCity} chips={chips}>
        {/* It comes late, and moves none of the buttons after it. */}
        {professionalAction}
        <HomeMessagesButton />
        <NotificationBell />
        <HomeFilterControls anchor={anchor} currentView={currentView} />
      </Header>
      {hasSheetOpened && <CitySheet visible={openSheet === 'city'} onClose={close} />}
      {hasSheetOpened && <TravelTripDetailSheet visible={openSheet === 'trip'} onClose={close} />}
    </>
  );
}
