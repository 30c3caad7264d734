import type { CssVarsTheme } from '@mui/material/styles';
import { COLORS, colorVariable, HIGHLIGHT_COLORS } from '../contract/colors.ts';
import { Z_INDEX } from '../contract/zIndex.ts';
import { appTheme } from '../src/kit/theme/appTheme.ts';

type Variable = [name: string, value: string | number];

export const NAMED_VARIABLES: Variable[] = [
  ...prefixed('', COLORS),
  ...prefixed('highlight-', HIGHLIGHT_COLORS),
  ...prefixed('z-', Z_INDEX),
];

/** The named colours, the z-indexes and MUI's theme, as one rule. */
export function cssVariables(): string {
  const variables = [...NAMED_VARIABLES, ...muiVariables()];
  return `:root { ${variables.map(([name, value]) => `${name}: ${value};`).join(' ')} }`;
}

function prefixed(prefix: string, table: Record<string, string | number>): Variable[] {
  return Object.entries(table).map(([name, value]) => [colorVariable(prefix + name), value]);
}

function muiVariables(): Variable[] {
  const sheets = (appTheme as unknown as CssVarsTheme).generateStyleSheets();
  return sheets
    .flatMap((sheet) => Object.values(sheet).flatMap((rules) => Object.entries<string>(rules)))
    .filter(([name]) => name.startsWith('--'))
    .map(([name, value]) => [name, name.includes('-shadows-') ? inShadowColor(value) : value]);
}

/** MUI's are black, which night mode would turn into light. */
function inShadowColor(shadow: string): string {
  return shadow.replaceAll('rgba(0,0,0,', 'rgb(from var(--qm-shadow) r g b / ');
}
