import { TravelModeScreen } from '@/components/travel/TravelModeScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

export default function TravelModeRoute() {
  return (
    <TravelModeScreen
      destinationCityKey={useRouteParam('destinationCityKey')}
      extendTripKey={useRouteParam('extendTripKey')}
    />
  );
}
