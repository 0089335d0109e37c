import tripPicture from '@assets/travel/trip.jpg';
import { OvV6EditorialHero } from '@design/surfaces/OvV6EditorialHero';

import { joinLine } from '@/domain/events/labels/displayText';
import { buildTravelModeUiContext } from '@/domain/travel/travelLabels';
import type { TravelModeState } from '@/domain/travel/travelModeState';

export function TripHero({ trip, eyebrow }: { trip: TravelModeState; eyebrow: string }) {
  const { locationLabel, dateRangeLabel } = buildTravelModeUiContext(trip);
  const [city = '', ...region] = locationLabel.split(', ');

  return (
    <OvV6EditorialHero
      eyebrow={eyebrow}
      title={city}
      subtitle={joinLine(region.join(', '), dateRangeLabel)}
      source={tripPicture}
      minHeight={190}
      testID="travel-trip-hero"
    />
  );
}
