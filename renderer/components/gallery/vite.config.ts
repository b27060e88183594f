import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';

export default defineConfig({
  plugins: [
    react(),
    {
      name: 'watch-components',
      // New pages appear without a restart, though they stand outside this folder.
      configureServer: server => void server.watcher.add(`${server.config.root}/..`),
    },
  ],
  server: { fs: { allow: ['../../..'] } },
  optimizeDeps: { entries: ['main.tsx', '../**/*.gallery.tsx'] },
});
