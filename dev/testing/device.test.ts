import { readdirSync } from 'node:fs';
import { join } from 'node:path';

const ADAPTERS = join(__dirname, '../../src/platform');

test('platform adapters without JSX can be imported in plain Node', () => {
  const adapters = readdirSync(ADAPTERS, { recursive: true, encoding: 'utf8' }).filter((file) =>
    /^[\w/]+\.ts$/.test(file),
  );
  expect(adapters).not.toHaveLength(0);
  for (const file of adapters) jest.requireActual(join(ADAPTERS, file));
});
