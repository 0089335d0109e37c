import { lazyScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const TravelModeScreen = lazyScreen((screens) => screens.TravelModeScreen);

export default function TravelModeRoute() {
  return (
    <TravelModeScreen
      destinationCityKey={useRouteParam('destinationCityKey')}
      extendTripKey={useRouteParam('extendTripKey')}
      opensForm={useRouteParam('edit') === 'true'}
    />
  );
}
