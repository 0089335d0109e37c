import { unique } from '@/core/values/lists';
import type { CreateDraft } from '@/domain/create/createDraft';
import { utcIsoToCreateDateAndTime } from '@/domain/events/time/createClock';
import { suggestDefaultEndTime } from '@/domain/events/time/createSchedule';
import { resolveDiscoveryQueryCityKeys } from '@/domain/geography/backendCityKeys';
import type { CityReference } from '@/domain/geography/cityTypes';
import { type WorldCupHostCity, worldCupHostCities2026 } from '@/domain/worldCup/tournament/hostCities';
import { type WorldCupTeam, worldCupTeamMetadata2026 } from '@/domain/worldCup/tournament/teams';

export function resolveSelectedHostCity({ cityKey, cityName }: CityReference): WorldCupHostCity | undefined {
  const key = cityKey?.trim();
  const { backendCityKey } = resolveDiscoveryQueryCityKeys({ cityKey, cityName });
  const name = cityName?.trim().toLowerCase();
  return (
    worldCupHostCities2026.find((city) => city.cityKey === key) ??
    worldCupHostCities2026.find((city) => city.cityKey === backendCityKey) ??
    worldCupHostCities2026.find(({ displayName }) => displayName.toLowerCase() === name)
  );
}

export function resolveCreateTeamOptions(preferredCodes: readonly string[]): WorldCupTeam[] {
  const preferred = preferredCodes.flatMap(
    (code) => worldCupTeamMetadata2026.find((team) => team.code === code.trim()) ?? [],
  );
  return unique([...preferred, ...worldCupTeamMetadata2026]);
}

/** Also clears the match and the listed place, because they belong to the old city. */
export function changeHostCity(
  draft: CreateDraft,
  city: { cityKey: string; cityName: string },
): Partial<CreateDraft> {
  if (draft.cityKey === city.cityKey) return {};
  return {
    cityKey: city.cityKey,
    city: city.cityName,
    matchId: undefined,
    ...(draft.watchPlaceId && { watchPlaceId: undefined, venueName: '' }),
  };
}

export function chooseMatch(
  { cityKey }: CreateDraft,
  match: { id: string; kickoffAt: string | null } | null,
): Partial<CreateDraft> {
  const kickoff = utcIsoToCreateDateAndTime(match?.kickoffAt, cityKey);
  return {
    matchId: match?.id,
    ...(kickoff && {
      date: kickoff.date,
      startTime: kickoff.time,
      endTime: suggestDefaultEndTime(kickoff.time) ?? '21:00',
    }),
  };
}
