import react from '@vitejs/plugin-react';
import { defineConfig } from 'vitest/config';

const exclude = ['**/node_modules/**', 'build/**', 'e2e/**'];
/** What takes a second by itself takes many on a small computer that runs all tests at once. */
const testTimeout = 30_000;

export default defineConfig({
  test: {
    passWithNoTests: true,
    // Tests of failures log them, as they should: only what a failed test has written is of interest.
    silent: 'passed-only',
    projects: [
      {
        resolve: { alias: { electron: `${import.meta.dirname}/src/testing/electron.ts` } },
        test: {
          name: 'node',
          environment: 'node',
          env: { QM_APP_LOG__LEVEL__CONSOLE: 'error' },
          include: [
            '{definitions,contract,src,desktop-runtime,simulators,scripts}/**/*.test.ts',
            'packaging/*.test.mjs',
          ],
          exclude,
          testTimeout,
        },
      },
      {
        plugins: [react()],
        test: {
          name: 'window',
          environment: 'jsdom',
          setupFiles: ['renderer/testing/setup.ts'],
          include: ['renderer/**/*.test.{ts,tsx}'],
          exclude,
          testTimeout,
          css: { modules: { classNameStrategy: 'non-scoped' } },
        },
      },
    ],
  },
});
