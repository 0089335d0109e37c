import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { GlobeChrome } from '@/components/globe/GlobeChrome';
import { joinLine } from '@/domain/events/labels/displayText';
import { formatCitiesLabel } from '@/domain/globe/bubbles/countLabels';
import { NOTHING_OPEN } from '@/domain/map/view/mapViewState';
import { showGlobe } from '@/domain/map/view/worldSteps';
import type { MapState } from '@/hooks/map/useMapState';
import type { GlobeClusters } from '@/hooks/map/view/useGlobeClusters';

import { MapChip } from '../controls/MapChip';
import { MapCaption } from '../controls/MapNotices';

export function WorldMapChrome({
  map: { view, step, world, refresh },
  globe,
}: {
  map: MapState;
  globe: GlobeClusters;
}) {
  const { t } = useAppTranslation();
  if (view.drilledCountry) {
    return (
      <>
        <MapChip
          icon="chevron-back"
          label={t('home.map.backToCountries')}
          onPress={() => step(showGlobe)}
          testID="map-back-to-countries"
        />
        <MapCaption
          text={joinLine(
            translateKnownCopy(view.drilledCountry.name, t),
            formatCitiesLabel(globe.countryCities.length),
          )}
        />
      </>
    );
  }

  return (
    <GlobeChrome
      layer={globe.layer}
      cityClusters={world.cityClusters}
      isWorldEmpty={world.isEmpty}
      inventoryFailed={world.hasFailed}
      onRetryInventory={refresh}
      onSelectFilter={(globeLayer) => step({ ...NOTHING_OPEN, globeLayer })}
      onShowAll={() => step({ sharedCities: null, globeLayer: 'all' })}
    />
  );
}
