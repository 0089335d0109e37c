import { readdirSync } from 'node:fs';
import { join, parse } from 'node:path';

// A file in fakes/ stands in for the adapter of the same name in src/platform/.
for (const file of readdirSync(join(__dirname, 'fakes'))) {
  const { name } = parse(file);
  jest.doMock(`@/platform/${name}`, () => jest.requireActual(`./fakes/${name}`));
}

process.env.EXPO_PUBLIC_ENABLE_BACKEND_WRITES = 'true';

// The app's own tagged log lines (APP_LOGS=1 shows them), and the backend client's notice about Node 20.
const QUIET_LINES = /^\[|Node\.js 20 and below/;

if (!process.env.APP_LOGS) {
  for (const channel of ['log', 'warn'] as const) {
    const print = console[channel].bind(console);
    console[channel] = (...parts: unknown[]) => {
      if (!QUIET_LINES.test(String(parts[0]))) print(...parts);
    };
  }
}
