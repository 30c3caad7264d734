/*
 * Keeps the colours of the graph in the store and offers the steps by which an editor changes
 * them. What is read from the store is laid over the defaults, so callers get a complete theme.
 * Changes return a new theme and leave the given one as it was; nothing is kept until the result
 * is saved. Types, canvas items and custom categories share one space of keys, which is why a
 * colour can be set by key alone.
 */
import { isPlainObject } from '@core/isPlainObject';
import { storedValue } from '@/store/storedValue';
import { tryTo } from '@/utils/errorReports';
import type { NodeType } from './buildNotesGraph';

export interface GraphCategory {
  key: string;
  label: string;
  color: string;
}

export interface GraphTheme extends Record<CanvasItem, string> {
  types: Record<NodeType, string>;
  custom: GraphCategory[];
}

const TYPE_LABELS = { note: 'Notes', bible: 'References', library: 'Library' };

const CANVAS_LABELS = {
  background: 'Background',
  text: 'Text / labels',
  edge: 'Connections',
  selected: 'Selected outline',
  border: 'Node border',
};
type CanvasItem = keyof typeof CANVAS_LABELS;

export const DEFAULT_GRAPH_THEME: GraphTheme = {
  types: { note: '#4a154b', bible: '#d9730d', library: '#b91c1c' },
  custom: [],
  background: '#ffffff',
  text: '#000000',
  edge: '#b89bd6',
  selected: '#4a154b',
  border: '#ffffff',
};

export const graphTheme = storedValue('qm_graph_theme', {
  fallback: DEFAULT_GRAPH_THEME,
  // Only keys of the default theme are taken over, so unknown ones vanish. Custom entries that are
  // null or have no key are dropped, since a category is found by its key.
  normalize: (stored: Record<string, unknown>): GraphTheme => {
    const { types, custom, ...canvas } = DEFAULT_GRAPH_THEME;
    return {
      ...overlay(canvas, stored),
      types: overlay(types, stored.types),
      custom: Array.isArray(stored.custom) ? stored.custom.filter((it) => it?.key) : custom,
    };
  },
});

export const loadGraphTheme = graphTheme.get;

export function saveGraphTheme(theme: GraphTheme): void {
  tryTo('save the colours of the graph', () => graphTheme.set(theme));
}

function overlay<Colors extends Record<string, string>>(defaults: Colors, stored: unknown): Colors {
  const colors = Object.entries(defaults).map(([item, fallback]) => {
    // If nothing usable is stored, this is false or not a filled string, and the default colour
    // stands.
    const color = isPlainObject(stored) && stored[item];
    return [item, typeof color === 'string' && color ? color : fallback];
  });
  return Object.fromEntries(colors);
}

/** Everything that has a colour, by the key that `withColor` takes. */
export function themeItems(
  theme: GraphTheme,
): Record<'types' | 'custom' | 'canvas', GraphCategory[]> {
  // The labels decide which keys are listed and in what order, so the whole theme can be passed as
  // colours without its types and custom lists showing up.
  const items = <Key extends string>(
    labels: Record<Key, string>,
    colors: Record<NoInfer<Key>, string>,
  ) =>
    (Object.keys(labels) as Key[]).map((key) => ({ key, label: labels[key], color: colors[key] }));
  return {
    types: items(TYPE_LABELS, theme.types),
    custom: theme.custom,
    canvas: items(CANVAS_LABELS, theme),
  };
}

export function withColor(theme: GraphTheme, key: string, color: string): GraphTheme {
  // An own-property test keeps a category called "constructor" from being taken for a canvas item.
  // A key found nowhere changes no colour.
  if (Object.hasOwn(CANVAS_LABELS, key)) return { ...theme, [key]: color };
  if (Object.hasOwn(TYPE_LABELS, key)) return { ...theme, types: { ...theme.types, [key]: color } };
  return { ...theme, custom: theme.custom.map((it) => (it.key === key ? { ...it, color } : it)) };
}

/** Null for no name, and for one whose key is taken. */
export function newCategory(theme: GraphTheme, name: string): GraphCategory | null {
  const label = name.trim();
  // "My  Topic" becomes "my-topic", so names that differ only in case or spacing count as the
  // same.
  const key = label.toLowerCase().replace(/\s+/g, '-');
  const isTaken = Object.values(themeItems(theme))
    .flat()
    .some((it) => it.key === key);
  return key && !isTaken ? { key, label, color: '#6b21a8' } : null;
}

/** Towards white for a positive percentage, towards black for a negative one. */
export function shadeColor(color: string, percent: number): string {
  // Takes three or six hex digits, with or without "#". Other values, such as "plum" or a
  // gradient, come back unchanged.
  const digits = /^#?([\da-f]{3}|[\da-f]{6})$/i.exec(color)?.[1];
  if (!digits) return color;
  const pairs =
    digits.length === 3 ? [...digits].map((it) => it + it) : (digits.match(/../g) ?? []);
  const target = percent < 0 ? 0 : 255;
  const shaded = pairs.map((pair) => {
    const channel = Number.parseInt(pair, 16);
    // For FF at -35 percent: 255 + round(-89.25) = 166, which is a6. Percentages from -100 to 100
    // keep a channel within 0 to 255.
    return channel + Math.round(((target - channel) * Math.abs(percent)) / 100);
  });
  return `#${shaded.map((it) => it.toString(16).padStart(2, '0')).join('')}`;
}
