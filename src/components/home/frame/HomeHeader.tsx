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

  // During a trip, the city comes from the trip, so the member changes it there.
  const changeCity = () => setOpenSheet(travelModeDiscoveryActive ? 'trip' : 'city');

  return (
    <>
      <Header cityName={cityLabel} onPressCity={changeCity} chips={chips}>
        {/* This button loads late. Keep it first in the row, where it doesn't move the other buttons. */}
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
