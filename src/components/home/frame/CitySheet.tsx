import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { SearchField } from '@design/forms/SearchField';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { EmptyState } from '@design/states/EmptyState';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { listBrowsableCities } from '@/domain/home/browsableCities';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useDiscoveryContextStore } from '@/stores/geography/useDiscoveryContextStore';

export function CitySheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { t } = useAppTranslation();
  return (
    <BottomSheet
      visible={visible}
      title={t('home.city.title')}
      onClose={onClose}
      scroll={false}
      heightRatio={0.8}
      testID="home-city-sheet"
    >
      <CityChoices onChosen={onClose} />
    </BottomSheet>
  );
}

function CityChoices({ onChosen }: { onChosen: () => void }) {
  const { t } = useAppTranslation();
  const [query, setQuery] = useState('');
  const owner = useSessionOwnerId();
  const shownCityKey = useDiscoveryContextStore((state) => state.backendCityKey);
  const isExploring = useDiscoveryContextStore((state) => state.explorationCityKey !== null);
  const setExplorationCity = useDiscoveryContextStore((state) => state.setExplorationCity);
  const cities = listBrowsableCities(query, shownCityKey);

  function explore(cityKey: string | null) {
    if (owner && setExplorationCity(owner, cityKey)) onChosen();
  }

  return (
    <>
      <SearchField
        value={query}
        onChangeText={setQuery}
        placeholder={t('home.city.search')}
        accessibilityLabel={t('home.city.search')}
        style={styles.search}
      />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.list}>
        {isExploring && !query ? (
          <ListRow icon="home-outline" title={t('home.city.backHome')} onPress={() => explore(null)} />
        ) : null}
        {cities.length > 0 ? (
          <ListGroup accessibilityLabel={t('home.city.title')}>
            {cities.map(({ cityKey, name, region, country }) => (
              <ListRow
                key={cityKey}
                title={name}
                subtitle={[region, country].filter(Boolean).join(', ')}
                selected={cityKey === shownCityKey}
                onPress={() => explore(cityKey)}
                testID={`home-city-${cityKey}`}
              />
            ))}
          </ListGroup>
        ) : (
          <EmptyState title={t('home.city.noneTitle')} body={t('home.city.noneBody')} />
        )}
      </ScrollView>
    </>
  );
}

const styles = StyleSheet.create({
  search: { marginHorizontal: Spacing.sheetPadding, marginBottom: 12 },
  list: { paddingHorizontal: Spacing.sheetPadding, paddingBottom: Spacing.sheetPadding },
});
