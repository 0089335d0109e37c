import { t } from '@i18n/i18n';

import { formatCount } from '@/core/format/counts';
import { formatEventTimeParts } from '@/core/format/dateText';
import { collapseWhitespace, firstNonBlank } from '@/core/text/trim';
import { uniqueBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';

import { isRealProductionMapEvent } from '../pins/productionPins';

function identityOf({ backendEventId, sourcePayload, title, startTime, venue }: DiscoveryEvent): string {
  const described = [
    collapseWhitespace(title),
    startTime.trim(),
    venue.id,
    venue.name,
    venue.location.address,
  ].join('::');
  return (firstNonBlank(backendEventId, sourcePayload?.id) ?? described).toLowerCase();
}

export function listSheetEvents(events: readonly DiscoveryEvent[]): DiscoveryEvent[] {
  return uniqueBy(
    events.filter((event) => isRealProductionMapEvent(event)),
    identityOf,
  );
}

/** Includes the day, since the map also shows events on later days. */
export function formatSheetStartTime({ startTime, isAllDay, cityKey }: DiscoveryEvent): string {
  return formatEventTimeParts(startTime, { allDay: isAllDay, timeZone: resolveEventTimeZone({ cityKey }) })
    .full;
}

export function formatGoingLine({ goingCount: count }: DiscoveryEvent): string | null {
  return count > 0 ? t('map.place.goingCount', { count, formattedCount: formatCount(count) }) : null;
}
