import { useRouter } from 'expo-router';

import { Card } from '@design/surfaces/Card';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { pathOfAppLink } from '@/domain/shell/routeHref';
import {
  getCurrentSportsMomentOrder,
  resolveMajorSportsStatusKey,
} from '@/domain/sports/majorEvents/moments';
import { useActiveMajorEvent } from '@/hooks/sports/useActiveMajorEvent';
import { majorSportsRouteKey, pushRouteOnce } from '@/services/shell/navigation/pushOnce';

export function ActiveMajorEventEntry() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { event } = useActiveMajorEvent();
  const path = event && pathOfAppLink(event.deepLinkBase);
  if (!event || !path || getCurrentSportsMomentOrder().includes(event.id)) return null;
  return (
    <Card>
      <ListRow
        icon="trophy-outline"
        title={event.displayNameKey ? t(event.displayNameKey) : event.displayName}
        subtitle={t(resolveMajorSportsStatusKey(event.id))}
        onPress={() => pushRouteOnce(router, path, majorSportsRouteKey(event.id))}
        testID={`matchday-major-event-${event.id}`}
      />
    </Card>
  );
}
