import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { searchWatchPlacesByQuery } from '@/services/search/placeNameSearch';

import { PickSearch } from './PickSearch';

async function findPlaces(searchTerm: string) {
  const places = await searchWatchPlacesByQuery({ searchTerm });
  return {
    rows: places.map(({ id, name, cityName, address }) => ({
      id,
      title: name,
      note: cityName ? localizeStoredCityName(cityName, null) : address,
    })),
  };
}

export function CuratedListAddPlaces(list: { listId: string; listedIds: readonly string[] }) {
  const { t } = useAppTranslation();
  return (
    <>
      <SectionHeader
        title={t('curatedLists.advanced.addPlaces')}
        subtitle={t('curatedLists.advanced.addPlacesHelp')}
      />
      <PickSearch {...list} kind="place" find={findPlaces} />
    </>
  );
}
