/*
 * Tells whether a member has switched off the sport that a subject is about, by detecting the
 * sport and reading the setting of its interest.
 */
import { detectEventSport, type EventSport, type EventSportInput } from '@/domain/imagery/eventSport';
import type { SportsInterestId } from '@/domain/sports/preferences/sportInterests';
import { profileSportPreference, type SportPreferences } from '@/domain/sports/preferences/sportPreferences';

/**
 * A detected sport without a row here can't be switched off.
 */
const INTEREST_BY_SPORT: Partial<Record<EventSport, SportsInterestId>> = {
  soccer: 'football_soccer',
  football: 'american_football',
  basketball: 'basketball',
  baseball: 'baseball',
  hockey: 'hockey',
  tennis: 'tennis',
  golf: 'golf',
};

export function isSportSwitchedOff(
  subject: EventSportInput,
  preferences: SportPreferences | undefined,
  setting: 'showEvents' | 'alertsEnabled',
): boolean {
  // Avoids detecting the sport when nothing is off. Empty preferences end here too, as `every` is
  // true for an empty list.
  if (!preferences || Object.values(preferences).every((sport) => sport[setting])) return false;
  const sport = detectEventSport(subject);
  const interest = sport && INTEREST_BY_SPORT[sport];
  return interest !== undefined && !profileSportPreference(preferences, interest)[setting];
}
