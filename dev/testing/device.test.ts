import { readdirSync } from 'node:fs';
import { join } from 'node:path';

const ADAPTERS = join(__dirname, '../../src/platform');

test('every platform adapter can be imported in plain Node, so that every service and store can too', () => {
  const adapters = readdirSync(ADAPTERS, { recursive: true, encoding: 'utf8' }).filter((file) =>
    /^[\w/]+\.ts$/.test(file),
  );
  expect(adapters).not.toHaveLength(0);
  for (const file of adapters) jest.requireActual(join(ADAPTERS, file));
});
