export const CREW_NAME_LENGTH = { min: 3, max: 80 };

export function isCrewName(name: string): boolean {
  const { length } = name.trim();
  return length >= CREW_NAME_LENGTH.min && length <= CREW_NAME_LENGTH.max;
}
