/*
 * Splits the tests into two projects: those beside the sources run inside headless Chromium with
 * touch enabled, while those under test/ run outside the browser and get more time, as they open
 * whole pages.
 */
import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { chromiumOptions } from './build/chromium.mjs';

/**
 * With 'passed-only', console output is hidden for tests that pass and still shown for those that
 * fail.
 */
export default defineConfig({
  test: {
    silent: 'passed-only',
    // So that no test leans on another.
    sequence: { shuffle: true },
    projects: [
      {
        test: {
          name: 'source',
          include: ['src/**/*.test.ts'],
          setupFiles: ['test/setup.ts'],
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({
              launchOptions: chromiumOptions(),
              contextOptions: { hasTouch: true },
            }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
      {
        test: {
          name: 'phone',
          include: ['test/**/*.test.ts'],
          testTimeout: 30_000,
          // A second is short where other programs keep the machine busy.
          expect: { poll: { timeout: 5000 } },
        },
      },
    ],
  },
});
