import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty } from '@/core/text/trim';
import { isKeyOf } from '@/core/values/read';

/**
 * The city registry's region codes that travellers wouldn't know. Codes in the United States and Canada are shown
 * unchanged.
 */
const REGION_NAMES = {
  BCN: 'Baja California',
  BCS: 'Baja California Sur',
  GUA: 'Guanajuato',
  JAL: 'Jalisco',
  NLE: 'Nuevo León',
  PUE: 'Puebla',
  QUE: 'Querétaro',
  ROO: 'Quintana Roo',
  YUC: 'Yucatán',
};

export function describeRegion(region: MaybeText): string {
  const code = trimToEmpty(region);
  return isKeyOf(REGION_NAMES, code) ? REGION_NAMES[code] : code;
}
