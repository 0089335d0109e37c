import { trimToUndefined } from '@/core/text/trim';

/** If a link repeats a parameter, the router returns a list. This uses its first value. */
export function getRouteParamString(value: unknown): string | undefined {
  return trimToUndefined(Array.isArray(value) ? value[0] : value);
}

export type RouteParams = Record<string, string | null | undefined>;

export function compactRouteParams(params: RouteParams): Record<string, string> {
  const entries = Object.entries(params).flatMap(([name, value]) => {
    const text = trimToUndefined(value);
    return text ? [[name, text] as const] : [];
  });
  return Object.fromEntries(entries);
}
