import { initI18n } from '@i18n/i18n';

import { normalizeTravelModeDestination } from './destinationNormalization';
import { defaultTravelModeDateRange, resolveTravelModeCalendarDay } from './travelDates';
import {
  eventOverlapsTravelDateWindow,
  resolveTravelQuickChoiceBlocks,
  scoreTravelCityRelevance,
} from './travelDiscovery';
import {
  buildTravelModeDraftFromForm,
  getTravelModeDraftFieldErrors,
  validateTravelModeDraft,
} from './travelDraft';
import { buildFormForDestination, buildTripFromForm } from './travelForm';
import {
  buildTravelModeUiContext,
  formatTravelDateRangeLabel,
  getTravelModeSafeLocationLabel,
} from './travelLabels';
import {
  autoDisableExpiredTravelMode,
  resolveTravelExtensionReminder,
  sanitizeIncoherentTravelDates,
} from './travelLifecycle';
import type { TravelModeState } from './travelModeState';

// The clocks go back on the last day, so it has 25 hours.
const trip = {
  isActive: true,
  city: 'San Diego',
  cityKey: 'san-diego',
  startDate: '2026-10-28',
  endDate: '2026-11-01',
  revision: 4,
} satisfies TravelModeState;

afterEach(() => jest.useRealTimers());

describe('the life of a trip', () => {
  it('lasts until midnight at the destination', () => {
    jest.useFakeTimers({ now: Date.parse('2026-11-02T07:59:59Z') });
    expect(autoDisableExpiredTravelMode(trip)).toBe(trip);
    expect(buildTravelModeUiContext(trip)).toMatchObject({ active: true, pulseLabel: 'Scenes in San Diego' });

    jest.advanceTimersByTime(1000);
    expect(autoDisableExpiredTravelMode(trip)).toEqual({ isActive: false, revision: 4 });
    expect(autoDisableExpiredTravelMode({ ...trip, endDate: undefined }).isActive).toBe(true);
    expect(buildTravelModeUiContext(trip).notificationsLabel).toBe(
      'Travel alerts for San Diego, CA (Oct 28–Nov 1, 2026)',
    );
  });

  it('uses its own time zone, or else its city’s', () => {
    const now = Date.parse('2026-06-10T03:00:00Z');

    expect(resolveTravelModeCalendarDay({ ...trip, timeZone: 'Asia/Tokyo' }, now)).toBe('2026-06-10');
    expect(resolveTravelModeCalendarDay({ ...trip, timeZone: 'Mars/Olympus' }, now)).toBe('2026-06-09');
  });

  it('counts the days of a geocoded destination in a nearby city’s time zone', () => {
    const kobe = { key: 'kobe-jp', label: 'Kobe', city: 'Kobe', country: 'JP', lat: 34.69, lng: 135.2 };
    const form = buildFormForDestination({ ...kobe, source: 'geocoded' });

    expect(buildTripFromForm(form, trip).timeZone).toBe('Asia/Tokyo');
  });

  it('offers an extension only on the last two days', () => {
    const endsToday = (day: string) =>
      resolveTravelExtensionReminder(trip, Date.parse(`${day}T20:00:00Z`))?.endsToday;

    expect(['2026-10-30', '2026-10-31', '2026-11-01', '2026-11-02'].map(endsToday)).toEqual([
      undefined,
      false,
      true,
      undefined,
    ]);
  });

  it('removes an end that is before the start', () => {
    expect(sanitizeIncoherentTravelDates(trip)).toBe(trip);
    expect(sanitizeIncoherentTravelDates({ ...trip, endDate: '2026-10-01' })).toEqual({
      ...trip,
      endDate: undefined,
    });
  });
});

describe('drafts', () => {
  const draft = {
    enabled: true,
    city: 'Miami',
    startDate: '2026-06-10',
    endDate: '2026-06-10',
    referenceDate: '2026-06-10',
  };

  it.each([
    [{}, {}],
    [{ enabled: false, city: '', startDate: '' }, {}],
    [{ city: ' ' }, { city: 'City is required when Travel Mode is enabled.' }],
    [{ startDate: '2026-02-29' }, { startDate: 'Select a valid start date.' }],
    [{ startDate: '2026-06-09' }, { startDate: 'Start date cannot be before today.' }],
    [{ startDate: '2026-06-09', allowPastStart: true }, {}],
    [{ endDate: '2026-06-09' }, { endDate: 'End date must be on or after start date.' }],
    [{ endDate: '2027-06-10' }, {}],
    [{ endDate: '2027-06-11' }, { endDate: 'Travel Mode can be set for up to 365 days.' }],
  ])('finds in a draft with %j the errors %j', (changes, errors) => {
    expect(getTravelModeDraftFieldErrors({ ...draft, ...changes })).toEqual(errors);
  });

  it.each(['honolulu', 'sydney'])('starts a trip to %s with valid dates', (cityKey) => {
    jest.useFakeTimers({ now: Date.parse('2026-06-10T06:00:00Z') });

    expect(
      validateTravelModeDraft({
        enabled: true,
        city: cityKey,
        ...defaultTravelModeDateRange(Date.now(), { cityKey }),
      }),
    ).toEqual({ ok: true });
  });

  it('keeps the country and time zone only for the same destination', () => {
    const previous = { ...trip, country: 'US', timeZone: 'America/Los_Angeles', clientMutationId: 'old' };
    const form = { ...trip, previous, enabled: true, state: '' };

    expect(buildTravelModeDraftFromForm(form)).toMatchObject({
      country: 'US',
      timeZone: previous.timeZone,
      clientMutationId: undefined,
    });
    expect(buildTravelModeDraftFromForm({ ...form, city: 'Porto' })).toMatchObject({
      country: undefined,
      timeZone: undefined,
      cityKey: undefined,
      revision: 4,
    });
  });
});

it.each([
  [{ city: 'miami' }, 'miami', 'Miami, FL'],
  [{ city: 'Mexico City', country: 'Mexico' }, 'mexico-city', 'Mexico City, México'],
  [{ city: 'Guadalajara', state: 'MX-JAL' }, 'guadalajara', 'Guadalajara, México'],
  [{ city: 'Cancún', state: 'Quintana Roo' }, 'cancun', 'Cancún, México'],
  [{ city: 'Baja Beach Fest' }, 'rosarito', 'Rosarito, México'],
  [{ city: 'Tecate', state: 'Baja California' }, undefined, 'Tecate, Baja California, México'],
  [{ city: 'Paris', state: 'TX' }, undefined, 'Paris, TX'],
  [{ city: 'Fresno', state: 'CA' }, undefined, 'Fresno, CA'],
  [{ city: 'Bilbao', state: 'Spain' }, undefined, 'Bilbao, Spain'],
  [{}, undefined, 'Set travel mode'],
])('normalises and labels the destination %j', (place, cityKey, label) => {
  expect(normalizeTravelModeDestination({ isActive: true, ...place }).cityKey).toBe(cityKey);
  expect(getTravelModeSafeLocationLabel({ isActive: true, ...place })).toBe(label);
});

it('shows the destination in the current language, and finds it by that name', async () => {
  await initI18n('fr');
  const label = getTravelModeSafeLocationLabel({ isActive: true, city: 'London', country: 'GB' });
  const { cityKey } = normalizeTravelModeDestination({ isActive: true, city: 'La Nouvelle-Orléans' });
  await initI18n('en');
  expect([label, cityKey]).toEqual(['Londres, Royaume-Uni', 'new-orleans']);
});

it('labels date ranges', () => {
  expect(formatTravelDateRangeLabel('2026-12-28', '2027-01-03', 'en-US')).toBe('Dec 28, 2026–Jan 3, 2027');
  expect(formatTravelDateRangeLabel('2026-12-28', '')).toBe('2026-12-28 → End date');
});

describe('discovery on a trip', () => {
  it.each([
    [{ startTime: '2026-10-28T05:00:00Z', endTime: '2026-10-28T07:00:00Z' }, false],
    [{ startsAt: '2026-10-28T05:00:00Z', endsAt: '2026-10-28T07:01:00Z' }, true],
    [{ startTime: '2026-11-02T07:30:00Z' }, true],
    [{ startTime: '2026-11-02T08:00:00Z' }, false],
    [{ startTime: 'soon' }, false],
  ])('tells whether an event with %j overlaps the trip: %s', (event, overlaps) => {
    expect(eventOverlapsTravelDateWindow(event, trip, 'America/Los_Angeles')).toBe(overlaps);
  });

  it('blocks "near me" until the member is at the destination, and "tonight" until the trip begins', () => {
    const input = { travelActive: true, destinationCityKey: 'san-diego', dateWindow: trip };

    expect(resolveTravelQuickChoiceBlocks({ ...input, destinationToday: '2026-10-27' })).toEqual({
      nearMe: 'not_at_destination',
      tonight: 'trip_not_today',
    });
    expect(
      resolveTravelQuickChoiceBlocks({
        ...input,
        destinationToday: '2026-10-28',
        physicalCityKey: 'san-diego',
      }),
    ).toEqual({ nearMe: null, tonight: null });
  });

  it('scores how closely an item is linked to the city', () => {
    expect(
      scoreTravelCityRelevance({
        travelCity: 'San Diego',
        itemCity: 'San Diego, CA',
        textParts: [null, 'SAN DIEGO sunset'],
      }),
    ).toBe(8);
    expect(scoreTravelCityRelevance({ travelCity: '!', itemCity: 'Miami', textParts: ['Miami'] })).toBe(0);
  });
});
