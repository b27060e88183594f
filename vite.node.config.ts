import { existsSync } from 'node:fs';
import { defineConfig, type Plugin } from 'vite';
import packageJson from './package.json' with { type: 'json' };

/** Everything that isn't the window's own page. `scripts/build.mjs` names the part to build as the mode. */
export default defineConfig(({ mode }) => {
  const { format, entries } = parts[mode as keyof typeof parts];
  const input = Object.entries(entries).filter(([, entry]) => existsSync(entry));
  return {
    ...(mode === 'main' ? mainProcess : {}),
    ...(mode === 'touchscreen' ? { plugins: [describeApplication()] } : {}),
    build: {
      // Packages stay outside the bundle, except in the main process and in scripts that run in a page.
      ssr: format !== 'iife',
      target: format === 'iife' ? 'chrome142' : 'node20.19',
      minify: false,
      rolldownOptions: {
        input: Object.fromEntries(input),
        output: {
          format,
          entryFileNames: '[name].js',
          // Beside the entry, so that each file finds its neighbours from its own folder.
          chunkFileNames: '[name]-[hash].js',
          ...(format === 'iife' ? { name: 'desktopRuntime' } : {}),
        },
        ...(format === 'iife' ? { preserveEntrySignatures: 'strict' as const } : {}),
      },
    },
  };
});

/** Makes the output a folder that the desktop runtime can start. */
function describeApplication(): Plugin {
  const { version } = packageJson;
  const source = JSON.stringify({ name: 'quillmark-touchscreen', version, main: 'main.js' });
  return {
    name: 'describe-application',
    generateBundle() {
      this.emitFile({ type: 'asset', fileName: 'package.json', source });
    },
  };
}

const mainProcess = {
  // One file loads in half the time of many small ones. Packages with native parts can't be built in.
  ssr: { noExternal: true as const, external: ['electron', 'serialport', 'usb'] },
  // Settings of the build, read in src/build-settings.ts.
  define: {
    'process.env.QUILLMARK_CRASH_REPORT_DSN': JSON.stringify(process.env.QUILLMARK_CRASH_REPORT_DSN ?? ''),
    'process.env.NODE_ENV': JSON.stringify(process.env.NODE_ENV ?? 'development'),
    'process.env.QUILLMARK_PROJECT': JSON.stringify(process.env.QUILLMARK_PROJECT ?? 'robot-stack'),
  },
};

const parts = {
  main: { format: 'cjs', entries: { main: 'src/main.ts' } },
  // By itself, so that it ends up in one file: it runs in the page, where it can't load a second one.
  preload: { format: 'cjs', entries: { preload: 'src/preload.ts' } },
  runtime: { format: 'es', entries: { start: 'desktop-runtime/start.ts' } },
  'runtime-page': { format: 'iife', entries: { page: 'desktop-runtime/page/start.ts' } },
  simulators: {
    format: 'es',
    entries: {
      robot: 'simulators/robot.ts',
      analysis: 'simulators/analysis.ts',
      releases: 'simulators/releases.ts',
      'touchscreen-robot': 'simulators/touchscreen/robot.ts',
    },
  },
  touchscreen: { format: 'cjs', entries: { main: 'simulators/touchscreen/main.ts' } },
} as const;
