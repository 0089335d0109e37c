import { useFestivalHeader } from './useFestivalHeader';

export function useFestivalTitle(parentEventId: string, givenTitle: string | undefined): string | undefined {
  const header = useFestivalHeader(givenTitle ? null : parentEventId);
  return givenTitle ?? header?.title;
}
