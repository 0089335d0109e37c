import { trimToLowerCase } from '@/core/text/trim';
import { capitalizeWords } from '@/core/text/words';

/** Keys from links, stored state and old rows can have any case and may contain underscores. */
export function normalizeCityKey(key: string | null | undefined): string {
  return trimToLowerCase(key).replaceAll('_', '-');
}

export function titleCaseCityKey(key: string): string {
  return capitalizeWords(key, '-');
}

export function firstNameSegment(name: string | null | undefined): string {
  return name?.split(',')[0]?.trim() ?? '';
}
