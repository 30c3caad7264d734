import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';
import about from './package.json' with { type: 'json' };
import { alias } from './setup/aliases.mjs';
import { lightStart } from './setup/lightStart.ts';

const devPort = Number(process.env.QM_DEV_PORT ?? 3000);

/** The page, as the host serves it. */
export default defineConfig({
  root: 'src',
  resolve: { alias },
  plugins: [react(), lightStart()],
  define: { 'import.meta.env.VITE_VERSION': JSON.stringify(about.version) },
  // The page comes by way of the host; only the news of changes comes straight from here.
  server: { strictPort: true, hmr: { host: 'localhost', clientPort: devPort }, port: devPort },
  build: {
    outDir: '../build/page',
    emptyOutDir: true,
    target: 'esnext',
    modulePreload: { polyfill: false },
    assetsInlineLimit: 0,
    // In kB: the graph and the chart libraries are that large, and come with the first graph or chart.
    chunkSizeWarningLimit: 600,
    // What the start needs comes as one file, however many screens share its pieces.
    rolldownOptions: {
      output: { codeSplitting: { groups: [{ name: 'start', tags: ['$initial'] }] } },
    },
  },
});
