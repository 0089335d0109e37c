import { existsSync } from 'node:fs';

const BOOLEAN = /^(true|false|yes|no|1|0)$/i;

function readPort(name: string, fallback: number) {
  const text = process.env[name];
  if (!text) return fallback;
  const port = Number(text);
  if (Number.isInteger(port) && port > 0 && port < 65_536) return port;
  throw new Error(`${name} is "${text}". Set it to a port between 1 and 65535.`);
}

/** Stops `npm start` for a bad setting. The app itself would only log a warning and use a default. */
function refuseBadSetting(name: string, value: string) {
  const protocol = name === 'EXPO_PUBLIC_LIVEKIT_URL' ? 'ws' : 'http';
  if (/_(URL|ORIGIN)$/.test(name) && !(RegExp(`^${protocol}s?://`).test(value) && URL.canParse(value))) {
    throw new Error(`${name} is "${value}". Set it to an address that starts with ${protocol}s://.`);
  }
  if (name.includes('_ENABLE_') && !BOOLEAN.test(value)) {
    throw new Error(`${name} is "${value}". Set it to "true" or "false".`);
  }
}

export function readStartSettings() {
  if (existsSync('.env')) process.loadEnvFile('.env');

  const app: Record<string, string> = {};
  for (const [name, text] of Object.entries(process.env)) {
    const value = text?.trim();
    if (!name.startsWith('EXPO_PUBLIC_') || !value) continue;
    refuseBadSetting(name, value);
    app[name] = value;
  }

  const hostedUrl = app.EXPO_PUBLIC_SUPABASE_URL;
  if (Boolean(hostedUrl) !== Boolean(app.EXPO_PUBLIC_SUPABASE_ANON_KEY)) {
    throw new Error('Set both EXPO_PUBLIC_SUPABASE_URL and EXPO_PUBLIC_SUPABASE_ANON_KEY, or neither.');
  }

  return {
    app,
    hostedUrl,
    appPort: readPort('ORAVINE_PORT', 8081),
    backendPort: readPort('ORAVINE_BACKEND_PORT', 54321),
  };
}
