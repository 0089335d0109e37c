import { foldWords } from '@/core/text/fold';
import { getCalendarDayKey } from '@/core/time/calendarDays';
import { parseInstant } from '@/core/time/instants';
import { isValidIanaTimeZone } from '@/core/time/zones';

import { isDateAfter, isDateBefore, readTravelDateWindow } from './travelDates';
import type { TravelDateWindow } from './travelModeState';

type Timed = {
  startTime?: string | null;
  startsAt?: string | null;
  endTime?: string | null;
  endsAt?: string | null;
};
type MaybeWindow = TravelDateWindow | null | undefined;

export type TravelQuickChoiceBlocks = {
  nearMe: 'not_at_destination' | null;
  tonight: 'trip_not_today' | null;
};

const MAX_CITY_RELEVANCE = 10;
const MIN_RELEVANT_WORD_LENGTH = 3;

function resolveWindowZone(timeZone: string | null | undefined): string | undefined {
  return isValidIanaTimeZone(timeZone?.trim()) ? timeZone?.trim() : 'UTC';
}

function touchesWindow(event: Timed, window: TravelDateWindow, timeZone: string | undefined): boolean {
  const start = parseInstant(event.startTime ?? event.startsAt);
  if (start === null) return false;

  const end = parseInstant(event.endTime ?? event.endsAt) ?? start;
  // An event that ends at midnight doesn't count as an event of the next day.
  const lastMoment = end > start ? end - 1 : end;
  return (
    getCalendarDayKey(start, timeZone) <= window.endDate &&
    getCalendarDayKey(lastMoment, timeZone) >= window.startDate
  );
}

export function eventOverlapsTravelDateWindow(
  event: Timed,
  window: TravelDateWindow,
  timeZone?: string | null,
): boolean {
  return !readTravelDateWindow(window) || touchesWindow(event, window, resolveWindowZone(timeZone));
}

export function filterItemsByTravelDateWindow<Item extends Timed>(
  items: readonly Item[],
  window?: MaybeWindow,
  timeZone?: string | null,
): Item[] {
  const validWindow = readTravelDateWindow(window);
  if (!validWindow) return [...items];

  const zone = resolveWindowZone(timeZone);
  return items.filter((item) => touchesWindow(item, validWindow, zone));
}

export function resolveActiveTravelInventoryDateWindow({
  discoveryActive,
  dateWindow,
}: {
  discoveryActive?: boolean;
  dateWindow?: MaybeWindow;
}): TravelDateWindow | null {
  return discoveryActive && dateWindow && readTravelDateWindow(dateWindow) ? dateWindow : null;
}

export function resolveTravelQuickChoiceBlocks(input: {
  travelActive: boolean;
  destinationCityKey?: string | null;
  physicalCityKey?: string | null;
  dateWindow?: MaybeWindow;
  destinationToday?: string | null;
}): TravelQuickChoiceBlocks {
  if (!input.travelActive) return { nearMe: null, tonight: null };

  const window = readTravelDateWindow(input.dateWindow);
  const today = input.destinationToday;
  const hasArrived = Boolean(input.destinationCityKey) && input.destinationCityKey === input.physicalCityKey;
  const isOutsideTrip = isDateBefore(today, window?.startDate) || isDateAfter(today, window?.endDate);
  return {
    nearMe: hasArrived ? null : 'not_at_destination',
    tonight: isOutsideTrip ? 'trip_not_today' : null,
  };
}

export function scoreTravelCityRelevance(input: {
  travelCity?: string | null;
  itemCity?: string | null;
  textParts: readonly (string | null | undefined)[];
}): number {
  const travelCity = foldWords(input.travelCity);
  if (!travelCity) return 0;

  const itemCity = foldWords(input.itemCity);
  const text = foldWords(input.textParts.join(' '));
  const isSameCity = itemCity !== '' && (itemCity.includes(travelCity) || travelCity.includes(itemCity));
  const mentionedWords = travelCity
    .split(' ')
    .filter((word) => word.length >= MIN_RELEVANT_WORD_LENGTH && text.includes(word));
  const score = (isSameCity ? 3 : 0) + (text.includes(travelCity) ? 3 : 0) + mentionedWords.length;
  return Math.min(score, MAX_CITY_RELEVANCE);
}
