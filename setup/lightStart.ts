import { resolve } from 'node:path';
import type { Plugin } from 'vite';
import { cssVariables } from './cssVariables.ts';

const THEME_VARIABLES = 'virtual:theme-variables.css';
/** Asks the engine to compile, and so to keep compiled, the whole file and not just its top level. */
const COMPILE_AHEAD = '//# allFunctionsCalledOnLoad';
const MUI = /node_modules\/(@emotion|@mui\/(?!icons-material))/;

/**
 * Keeps MUI out of the page's start, of whose time it would take a third. The theme's
 * variables are written at build time, and icons are plain elements.
 */
export function lightStart(): Plugin {
  return {
    name: 'light-start',
    enforce: 'pre',
    // Packages that are bundled ahead of the development server would keep their own icon maker.
    config: () => ({ optimizeDeps: { exclude: ['@mui/icons-material'] } }),
    resolveId(name, importer) {
      if (name === THEME_VARIABLES) return name;
      const makesIcons = name.includes('createSvgIcon') && importer?.includes('icons-material');
      return makesIcons ? resolve('src/kit/theme/plainIcon.tsx') : undefined;
    },
    load: (name) => (name === THEME_VARIABLES ? cssVariables() : undefined),
    generateBundle: {
      order: 'post',
      handler(_, files) {
        const start = Object.values(files).find(({ fileName }) => /start-.*\.js$/.test(fileName));
        if (start?.type !== 'chunk') return;
        const heavy = start.moduleIds.find((id) => MUI.test(id));
        if (heavy) this.error(`The start imports MUI (${heavy}): use onDemand.`);
        start.code = `${COMPILE_AHEAD}\n${start.code}`;
      },
    },
  };
}
