import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';

/** The page that every window shows. It is opened as a file, so its own files are named relative to it. */
export default defineConfig({
  root: 'renderer',
  base: './',
  plugins: [react()],
  build: {
    target: 'chrome142',
    chunkSizeWarningLimit: Number.POSITIVE_INFINITY,
  },
});
