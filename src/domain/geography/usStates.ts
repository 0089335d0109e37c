/*
 * Finds a US state's code from its code or its name; both sides are folded alike, and unknown text
 * gives undefined.
 */
import { foldText } from '@/core/text/fold';

import { REGION_NAMES } from './directoryRegions';

const CODE_BY_TEXT: ReadonlyMap<string, string> = new Map([
  ...Object.entries(REGION_NAMES.US ?? {}).flatMap(([code, name]) => [
    [foldText(code), code] as const,
    [foldText(name), code] as const,
  ]),
  ['district of columbia', 'DC'],
]);

export function resolveUsStateCode(text: string | null | undefined): string | undefined {
  return CODE_BY_TEXT.get(foldText(text));
}
