import { useMemo } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { uniqueBy } from '@/core/values/lists';
import { withEventFacts } from '@/domain/notifications/eventFacts';
import {
  buildCityTrendingNotificationItems,
  buildEventSocialNotificationItems,
} from '@/domain/notifications/socialSignals';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchNotificationEventFacts } from '@/services/notifications/notificationEvents';
import { fetchCityTrendingSignals, fetchEventSocialSignalsForCity } from '@/services/ranking/socialSignals';

export function useSocialSignalNotifications(enabled: boolean, isInView: boolean) {
  const { language } = useAppTranslation();
  const { backendCityKey, cityKey, cityName, hydrated } = useDiscoveryCityAnchor();
  const city = { cityKey: backendCityKey ?? cityKey, cityName };
  const { value, reload: refresh } = useScopedValue(
    enabled && hydrated ? JSON.stringify(city) : null,
    async () => {
      const [trending, social] = await Promise.all([
        fetchCityTrendingSignals(city),
        fetchEventSocialSignalsForCity(city),
      ]);
      // If both reads fail, throw, so that the previous result stays.
      if (!trending.ok && !social.ok) throw new Error('social_signals_unavailable');
      const signals = { trending: trending.ok ? trending.data : [], social: social.ok ? social.data : [] };
      const events = await fetchNotificationEventFacts([
        ...signals.trending.map(({ relatedEventId }) => relatedEventId ?? undefined),
        ...signals.social.map(({ eventId }) => eventId),
      ]);
      return { ...signals, events };
    },
    { isInView },
  );

  const items = useMemo(
    () => {
      if (!value) return [];
      const signals = [
        ...buildCityTrendingNotificationItems(value.trending),
        ...buildEventSocialNotificationItems(value.social, value.events),
      ];
      return withEventFacts(
        uniqueBy(signals, ({ id, metadata }) => metadata?.event_id ?? id),
        value.events,
      );
    },
    // oxlint-disable-next-line react/exhaustive-deps -- the items contain texts in the current language
    [value, language],
  );
  return { items, refresh };
}
