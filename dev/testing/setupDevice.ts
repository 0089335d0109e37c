import { readdirSync } from 'node:fs';
import { join, parse } from 'node:path';

// A file in fakes/ stands in for the adapter of the same name in src/platform/.
for (const file of readdirSync(join(__dirname, 'fakes'))) {
  const { name } = parse(file);
  jest.doMock(`@/platform/${name}`, () => jest.requireActual(`./fakes/${name}`));
}

process.env.EXPO_PUBLIC_ENABLE_BACKEND_WRITES = 'true';

// The app's own log lines start with a tag in brackets. Run with APP_LOGS=1 to see them.
if (!process.env.APP_LOGS) {
  for (const channel of ['log', 'warn'] as const) {
    const print = console[channel].bind(console);
    console[channel] = (...parts: unknown[]) => {
      if (!String(parts[0]).startsWith('[')) print(...parts);
    };
  }
}
