import { isOneOf } from '@/core/values/read';

import { comingRoutes } from './comingRoutes';
import type { PlainHref } from './routeHref';

/** Whether a control that leads there may be drawn. */
export function isScreenBuilt(href: PlainHref): boolean {
  return !isOneOf(href, comingRoutes);
}
