import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';
import { globalStyle } from '../styles/global-style.ts';

export default defineConfig({
  plugins: [
    react(),
    globalStyle,
    {
      name: 'watch-components',
      // New pages appear without a restart, though they stand outside this folder.
      configureServer: server => void server.watcher.add(`${server.config.root}/..`),
    },
  ],
  server: { fs: { allow: ['../../..'] } },
  optimizeDeps: { entries: ['main.tsx', '../**/*.gallery.tsx'] },
});
