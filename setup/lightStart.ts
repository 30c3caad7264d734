import { relative, resolve } from 'node:path';
import type { Plugin } from 'vite';
import { cssVariables } from './cssVariables.ts';

const THEME_VARIABLES = 'virtual:theme-variables.css';
/** Asks Chromium to compile, and so to keep compiled, the whole file and not just its top level. */
const COMPILE_AHEAD = '//# allFunctionsCalledOnLoad';
const MUI = /node_modules\/(@emotion|@mui\/(?!icons-material))/;
const SCREEN_CODE = /^src\/(shared|screens)\//;
const SCREEN_ENTRY = /^src\/screens\/.+\/entry\.tsx$/;

/** Whether a file, named from the project's folder, must be loaded on demand. */
export function isRefusedAtStart(file: string): boolean {
  return MUI.test(file) || (SCREEN_CODE.test(file) && !SCREEN_ENTRY.test(file));
}

/**
 * Keeps MUI, which would take a third of its time, and all code of screens but their entry files
 * out of the page's start. The theme's variables are written at build time, and icons are plain
 * elements.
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
        const refused = start.moduleIds
          .map((id) => relative('.', id).replaceAll('\\', '/'))
          .find(isRefusedAtStart);
        if (refused) this.error(`The start imports ${refused}: load it on demand.`);
        start.code = `${COMPILE_AHEAD}\n${start.code}`;
      },
    },
  };
}
