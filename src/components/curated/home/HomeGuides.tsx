import { StyleSheet, View } from 'react-native';

import { Spacing } from '@design/tokens/spacing';

import { deriveLocalPicks } from '@/domain/curated/localPicks';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { useOpenEvent } from '@/hooks/events/useOpenEvent';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { LocationSceneCollections } from '../LocationSceneCollections';
import { EventTimeChips } from './EventTimeChips';
import { LocalPicksSection } from './LocalPicksSection';
import { VerifiedCuratedDiscovery } from './VerifiedCuratedDiscovery';

interface HomeGuidesProps {
  cityKey: string;
  cityName: string;
  events: readonly DiscoveryEvent[];
}

export function HomeGuides({ cityKey, cityName, events }: HomeGuidesProps) {
  const openEvent = useOpenEvent('home-guides');
  const profile = useProfileStore((state) => state.profile);
  const labels = [...(profile?.interestClusters ?? []), ...(profile?.vibes ?? [])].map(({ label }) => label);

  return (
    <View style={styles.guides}>
      <LocalPicksSection picks={deriveLocalPicks(events)} onPressEvent={openEvent} />
      <VerifiedCuratedDiscovery key={cityKey} cityKey={cityKey} labels={labels} />
      {events.length > 0 && <EventTimeChips />}
      {events.length > 0 && (
        <LocationSceneCollections
          cityKey={cityKey}
          cityName={cityName}
          events={events}
          loading={false}
          showsDirectory
          onPressEvent={openEvent}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  guides: { gap: 24, paddingTop: 24, paddingHorizontal: Spacing.screenPadding },
});
