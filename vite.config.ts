import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';
import about from './package.json' with { type: 'json' };
import { alias } from './setup/aliases.mjs';
import { lightStart } from './setup/lightStart.ts';

const devPort = Number(process.env.QM_DEV_PORT ?? 3000);

/** What every control of MUI builds on; the first screen does with this alone. */
const MUI_BASE =
  /@emotion|@mui[\\/](?:system|styled-engine|utils|private-theming|material[\\/](?:styles|utils|zero-styled|SvgIcon|Box))/;

/** Without the components, whose controls would come along for screens that do without them. */
const OWN_LOGIC = /[\\/](?:src|core|contract)[\\/].+\.ts$/;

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
    // Each file costs a millisecond to ask for. What the start needs comes as one, however many
    // screens share its pieces, and so do the pieces of MUI and of our own that many screens use.
    rolldownOptions: {
      // It names also what the start does load later.
      checks: { ineffectiveDynamicImport: false },
      output: {
        // A single other character doubles a file's memory, and the time that it takes to decode it.
        charset: 'ascii',
        codeSplitting: {
          groups: [
            { name: 'start', tags: ['$initial'], priority: 3 },
            { name: 'icons', test: /@mui[\\/]icons-material/, minShareCount: 2, priority: 2 },
            { name: 'theme', test: MUI_BASE, minShareCount: 8, priority: 2 },
            { name: 'controls', test: /@mui[\\/]material/, minShareCount: 8, priority: 1 },
            { name: 'common', test: OWN_LOGIC, minShareCount: 4 },
          ],
        },
      },
    },
  },
});
