import tripPicture from '@assets/travel/trip.jpg';
import { OvV6EditorialHero } from '@design/surfaces/OvV6EditorialHero';

import { joinLine } from '@/domain/events/labels/displayText';
import { findPictureOfCity } from '@/domain/imagery/sources/cityImages';
import { buildTravelModeUiContext } from '@/domain/travel/travelLabels';
import type { TravelModeState } from '@/domain/travel/travelModeState';

interface TripHeroProps {
  trip: TravelModeState;
  eyebrow: string;
  showsDestination?: boolean;
}

export function TripHero({ trip, eyebrow, showsDestination }: TripHeroProps) {
  const { locationLabel, dateRangeLabel } = buildTravelModeUiContext(trip);
  const [city = '', ...region] = locationLabel.split(', ');

  return (
    <OvV6EditorialHero
      eyebrow={eyebrow}
      title={city}
      subtitle={joinLine(region.join(', '), dateRangeLabel)}
      source={(showsDestination && findPictureOfCity(trip.cityKey ?? trip.city)) || tripPicture}
      minHeight={190}
      testID="travel-trip-hero"
    />
  );
}
