import { View } from 'react-native';

import { hasTranslation } from '@i18n/i18n';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { getEventCardCategoryId, isFanZoneEvent } from '@/domain/events/card/cardSigns';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { useEventBadgeType } from '@/hooks/events/useEventBadgeType';
import { useIsGoing } from '@/hooks/events/useIsGoing';

import { CardPill } from './CardPill';
import { pillStyles } from './cardStyles';
import { EventBadge } from './EventBadge';

interface EventCardSignsProps {
  event: DiscoveryEvent;
  showCategory: boolean;
  onPhoto?: boolean;
}

export function EventCardSigns({ event, showCategory, onPhoto = false }: EventCardSignsProps) {
  const { t } = useAppTranslation();
  const badge = useEventBadgeType(event);
  const isGoing = useIsGoing(event.backendEventId ?? event.id);
  const categoryKey = `eventCard.categories.${isFanZoneEvent(event) ? 'fan_zone' : getEventCardCategoryId(event)}`;
  const category = showCategory && hasTranslation(categoryKey) ? t(categoryKey) : undefined;
  if (!isGoing && !badge && !category) return null;

  return (
    <View style={pillStyles.row}>
      {isGoing && (
        <CardPill
          label={`${t('eventPlanningHub.choices.going')} ✓`}
          ink="v3OnAccent"
          fill="v3Accent"
          testID="event-card-going"
        />
      )}
      {badge && <EventBadge type={badge} />}
      {category && (
        <CardPill label={category} {...(onPhoto && { ink: 'v3PhotoText', fill: 'v3PhotoScrim' })} />
      )}
    </View>
  );
}
