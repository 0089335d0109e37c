import { availableParallelism } from 'node:os';

import { defineConfig } from '@playwright/test';

import { CHROMIUM_ARGS } from './dev/web/findChromium';
import './scripts/withoutNodeNotice.mjs';

/** The first step after a page load also waits for the app to start, which is slow on a busy machine. */
const LONGEST_WAIT_MS = 45_000;

export default defineConfig({
  testDir: 'e2e',
  testMatch: '**/*.e2e.ts',
  globalSetup: './e2e/support/startStack.ts',
  outputDir: '.local/journeys',
  fullyParallel: true,
  workers: Math.max(1, Math.min(4, Math.floor(availableParallelism() / 2))),
  timeout: 180_000,
  expect: { timeout: LONGEST_WAIT_MS },
  reporter: 'list',
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    colorScheme: 'dark',
    locale: 'en-US',
    timezoneId: 'America/New_York',
    actionTimeout: LONGEST_WAIT_MS,
    screenshot: 'only-on-failure',
    // Set by the global set-up. Each worker reads it, since it loads this file again.
    baseURL: process.env.ORAVINE_E2E_APP_URL,
    launchOptions: { executablePath: process.env.CHROMIUM_PATH, args: CHROMIUM_ARGS },
  },
});
