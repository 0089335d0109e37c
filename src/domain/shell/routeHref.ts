import type { BuiltRoute } from './builtRoutes.generated';

type ParamName<Path> = Path extends `${string}[${infer Name}]${infer Rest}` ? Name | ParamName<Rest> : never;
type PathParams<Path> = Record<ParamName<Path>, string>;
type RouteQuery = Record<string, string | undefined>;

type PlainPath = Exclude<BuiltRoute, `${string}[${string}`>;
export type PlainHref = PlainPath | `${PlainPath}?${string}`;

/**
 * The routes that a link can open. A path with parameters is never written as a single string, because the compiler
 * couldn't check that it exists.
 */
export type RouteHref =
  | PlainHref
  | { [Path in BuiltRoute]: { pathname: Path; params: PathParams<Path> & RouteQuery } }[BuiltRoute];

declare module 'expo-router' {
  namespace ExpoRouter {
    // Makes every push, replace and redirect take this type.
    interface __routes {
      href: RouteHref;
    }
  }
}

export function fillPath<Path extends BuiltRoute>(path: Path, params: PathParams<Path>): string {
  const values: Record<string, string> = params;
  return path.replace(/\[(\w+)\]/g, (_, name: string) => encodeURIComponent((values[name] ?? '').trim()));
}

export function fillAddress<Path extends BuiltRoute>(
  path: Path,
  params: PathParams<Path> & RouteQuery,
): string {
  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(params)) {
    if (value && !path.includes(`[${name}]`)) query.set(name, value);
  }
  return [fillPath(path, params), query.toString()].filter(Boolean).join('?');
}

export function buildAppLink<Path extends BuiltRoute>(path: Path, params: PathParams<Path>): string {
  return `oravine:/${fillPath(path, params)}`;
}

export function pathOfAppLink(link: string): PlainHref | null {
  const path = link.replace(/^oravine:\//, '');
  return isAppPath(path) ? path : null;
}

/**
 * Whether the address is a path in the app. The router would open any other address outside the app. Doesn't check that
 * the path exists, because a wrong one opens the not-found screen.
 */
export function isAppPath(href: unknown): href is PlainHref {
  return typeof href === 'string' && /^\/[^/\\]/.test(href);
}
