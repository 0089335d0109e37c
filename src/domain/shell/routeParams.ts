import { trimToUndefined } from '@/core/text/trim';

/** A link may repeat a parameter, which the router then gives as a list. The first value counts. */
export function getRouteParamString(value: unknown): string | undefined {
  return trimToUndefined(Array.isArray(value) ? value[0] : value);
}

export type RouteParams = Record<string, string | null | undefined>;

/** Trims every value and drops the blank ones. */
export function compactRouteParams(params: RouteParams): Record<string, string> {
  const entries = Object.entries(params).flatMap(([name, value]) => {
    const text = trimToUndefined(value);
    return text ? [[name, text] as const] : [];
  });
  return Object.fromEntries(entries);
}
