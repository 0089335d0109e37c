import type { BuiltRoute } from './builtRoutes.generated';

type ParamName<Path> = Path extends `${string}[${infer Name}]${infer Rest}` ? Name | ParamName<Rest> : never;
type PathParams<Path> = Record<ParamName<Path>, string>;
type RouteQuery = Record<string, string | undefined>;

type PlainPath = Exclude<BuiltRoute, `${string}[${string}`>;
export type PlainHref = PlainPath | `${PlainPath}?${string}`;

/**
 * Where a link may lead. A path with parameters is never written as one text, because no compiler could tell
 * whether it exists.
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

/** The text of a path, for a link that leaves the app. */
export function fillPath<Path extends BuiltRoute>(path: Path, params: PathParams<Path>): string {
  const values: Record<string, string> = params;
  return path.replace(/\[(\w+)\]/g, (_, name: string) => encodeURIComponent((values[name] ?? '').trim()));
}

/** The same with its query, which is what the path has no place for. */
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

/** A link that opens the app on a device that has it. */
export function buildAppLink<Path extends BuiltRoute>(path: Path, params: PathParams<Path>): string {
  return `oravine:/${fillPath(path, params)}`;
}

/** The path that such a link opens. */
export function pathOfAppLink(link: string): PlainHref | null {
  const path = link.replace(/^oravine:\//, '');
  return isAppPath(path) ? path : null;
}

/**
 * Whether outside text is a path inside the app: the router would open anything else elsewhere. That it exists is not
 * checked, as a wrong one leads to the not-found screen.
 */
export function isAppPath(href: unknown): href is PlainHref {
  return typeof href === 'string' && /^\/[^/\\]/.test(href);
}
