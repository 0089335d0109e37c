/*
 * Adapts the root Playwright configuration to `*.measure.ts` files, with one worker so that
 * measurements don't overlap.
 */
import { defineConfig } from '@playwright/test';

import journeys from '../../playwright.config';

export default defineConfig({
  ...journeys,
  testDir: '.',
  testMatch: '*.measure.ts',
  globalSetup: '../../e2e/support/startStack.ts',
  outputDir: '../../.local/bench',
  workers: 1,
  timeout: 300_000,
  use: { ...journeys.use, actionTimeout: 60_000 },
});
