/**
 * Reads the settings. Each area has its own file in this folder, and documents its settings in `.env.example`.
 *
 * The bundler inserts a value only where the code has the full expression `process.env.EXPO_PUBLIC_…`. So every setting
 * passes both its name and that expression. In a browser, the server's values take priority, so that one build works
 * with any backend.
 */

declare global {
  var __ORAVINE_SETTINGS__: Record<string, string | undefined> | undefined;
}

export const isDevBuild = typeof __DEV__ !== 'undefined' && __DEV__;

const BOOLEAN_WORDS = new Map([
  ['true', true],
  ['1', true],
  ['yes', true],
  ['false', false],
  ['0', false],
  ['no', false],
]);

export function readBooleanEnv(text: string | null | undefined, fallback = false): boolean {
  return BOOLEAN_WORDS.get(text?.trim().toLowerCase() ?? '') ?? fallback;
}

function warnOfBadSetting(name: string, expected: string): void {
  console.warn(`EXPO_PUBLIC_${name} is ignored: it must be ${expected}. See .env.example.`);
}

export function textSetting(name: string, inlined: string | undefined, fallback = ''): string {
  return (globalThis.__ORAVINE_SETTINGS__?.[`EXPO_PUBLIC_${name}`] ?? inlined)?.trim() || fallback;
}

export function switchSetting(name: string, inlined: string | undefined, fallback: boolean): boolean {
  const text = textSetting(name, inlined);
  if (text && !BOOLEAN_WORDS.has(text.toLowerCase())) warnOfBadSetting(name, '"true" or "false"');
  return readBooleanEnv(text, fallback);
}

export function urlSetting(name: string, inlined: string | undefined, fallback = ''): string {
  const text = textSetting(name, inlined, fallback);
  if (!text || isWebAddress(text)) return text.replace(/\/+$/, '');
  warnOfBadSetting(name, 'an address that starts with http:// or https://');
  return fallback;
}

export function listSetting(name: string, inlined: string | undefined, fallback: string[] = []): string[] {
  const items = textSetting(name, inlined)
    .split(',')
    .flatMap((item) => item.trim() || []);
  return items.length > 0 ? items : fallback;
}

function isWebAddress(text: string): boolean {
  try {
    return /^https?:$/.test(new URL(text).protocol);
  } catch {
    return false;
  }
}
