import { spawnSync } from 'node:child_process';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';
import packageJson from './package.json' with { type: 'json' };
import { globalStyle } from './renderer/components/styles/global-style.ts';

/** Empty where the source didn't come from Git. */
function askGit(...args: string[]): string {
  return spawnSync('git', args, { encoding: 'utf8' }).stdout?.trim() ?? '';
}

/** The modules that load before anything is shown. */
const START: Array<'$initial'> = ['$initial'];

/** The page that every window shows. It is opened as a file, so its own files are named relative to it. */
export default defineConfig({
  root: 'renderer',
  base: './',
  plugins: [react(), globalStyle],
  define: {
    // Settings of the build, read in renderer/core/build-settings.ts.
    'import.meta.env.APP_VERSION': JSON.stringify(packageJson.version),
    'import.meta.env.GIT_COMMIT': JSON.stringify(askGit('rev-parse', '--short', 'HEAD')),
    'import.meta.env.GIT_BRANCH': JSON.stringify(askGit('rev-parse', '--abbrev-ref', 'HEAD')),
    ...Object.fromEntries(
      [
        'QUILLMARK_CRASH_REPORT_DSN',
        'QUILLMARK_ANALYTICS_TOKEN',
        'QUILLMARK_ANALYTICS_URL',
        'QUILLMARK_ACCESS_CODE_KEY',
      ].map(name => [`import.meta.env.${name}`, JSON.stringify(process.env[name] ?? '')]),
    ),
  },
  build: {
    target: 'chrome142',
    chunkSizeWarningLimit: Number.POSITIVE_INFINITY,
    rolldownOptions: {
      output: {
        codeSplitting: {
          // What each window starts with, in a few files that are read and compiled side by side. One large file takes
          // longer, and so do the many small ones that the pages' own imports would cut it into.
          groups: [
            {
              name: 'react',
              test: /node_modules[\\/](react|react-dom|scheduler)[\\/]/,
              tags: START,
              priority: 4,
            },
            { name: 'texts', test: /localization[\\/]en[\\/]/, tags: START, priority: 3 },
            // Without the fonts' stylesheets, which else were one more file to wait for.
            { name: 'packages', test: /node_modules.*\.[cm]?js$/, tags: START, priority: 2 },
            { name: 'start', tags: START, priority: 1 },
            // With all that the start lacks for it: asking for sixty small files takes longer than showing the page.
            { name: 'first-page', test: /ProtocolsLanding\.tsx$/ },
          ],
        },
      },
    },
  },
});
