import { useState } from 'react';

import { useHomeContextChips } from '@/hooks/home/useHomeContextChips';
import { useDiscoveryContextStore } from '@/stores/geography/useDiscoveryContextStore';

import { CitySheet } from './CitySheet';
import { Header } from './Header';

/** The header, bound to the city on show, with the sheets that it opens. */
export function HomeHeader() {
  const location = useDiscoveryContextStore((state) => state.location);
  const [openSheet, setOpenSheet] = useState<'city' | null>(null);
  const chips = useHomeContextChips();
  const close = () => setOpenSheet(null);

  return (
    <>
      <Header cityName={location?.displayName} onPressCity={() => setOpenSheet('city')} chips={chips} />
      <CitySheet visible={openSheet === 'city'} onClose={close} />
    </>
  );
}
