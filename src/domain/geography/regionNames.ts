import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty } from '@/core/text/trim';
import { isKeyOf } from '@/core/values/read';

/** The registry's codes that mean nothing to a traveller. Those of the United States and Canada are read as they stand. */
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

/** A region as people write it. Whatever is no such code stays as it is. */
export function describeRegion(region: MaybeText): string {
  const code = trimToEmpty(region);
  return isKeyOf(REGION_NAMES, code) ? REGION_NAMES[code] : code;
}
