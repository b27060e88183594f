import { defineConfig } from 'vitest/config';

/** Tests that run a whole application in its windows. `node scripts/build.mjs` comes first. */
export default defineConfig({
  test: {
    include: ['e2e/**/*.test.ts'],
    testTimeout: 30_000,
    hookTimeout: 30_000,
  },
});
