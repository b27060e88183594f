import { defineConfig } from 'vitest/config';

/** Tests that run a whole application in its windows. `node scripts/build.mjs` comes first. */
export default defineConfig({
  test: {
    include: ['e2e/**/*.test.ts'],
    // Applications that start side by side hold each other up, on some machines for many seconds.
    maxWorkers: 4,
    silent: 'passed-only',
    testTimeout: 120_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 20_000 } },
  },
});
