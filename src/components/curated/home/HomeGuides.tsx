import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Card } from '@design/surfaces/Card';
import { ListRow } from '@design/surfaces/ListRow';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { deriveLocalPicks } from '@/domain/curated/localPicks';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { useCuratedListsByCity } from '@/hooks/curated/useCuratedListsByCity';
import { useOpenEvent } from '@/hooks/events/useOpenEvent';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { LocationSceneCollections } from '../LocationSceneCollections';
import { LocalPicksSection } from './LocalPicksSection';
import { VerifiedCuratedDiscovery } from './VerifiedCuratedDiscovery';

interface HomeGuidesProps {
  cityKey: string;
  cityName: string;
  events: readonly DiscoveryEvent[];
}

/** The guides of the city, under its events. */
export function HomeGuides({ cityKey, cityName, events }: HomeGuidesProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const openEvent = useOpenEvent('home-guides');
  const { data: lists = [] } = useCuratedListsByCity(cityKey);
  const profile = useProfileStore((state) => state.profile);
  const labels = [...(profile?.interestClusters ?? []), ...(profile?.vibes ?? [])].map(({ label }) => label);

  return (
    <View style={styles.guides}>
      <LocalPicksSection picks={deriveLocalPicks(events)} onPressEvent={openEvent} />
      <VerifiedCuratedDiscovery key={cityKey} cityKey={cityKey} labels={labels} publishedLocalLists={lists} />
      {events.length > 0 && (
        <LocationSceneCollections
          cityKey={cityKey}
          cityName={cityName}
          events={events}
          loading={false}
          onPressEvent={openEvent}
        />
      )}
      <Card>
        <ListRow
          icon="map-outline"
          title={t('curatedLists.directoryEntry')}
          subtitle={t('curatedLists.directoryEntryHint')}
          onPress={() => router.push('/curated-directory')}
          testID="curated-directory-entry"
        />
      </Card>
    </View>
  );
}

const styles = StyleSheet.create({
  guides: { gap: 24, paddingTop: 24, paddingHorizontal: Spacing.screenPadding },
});
