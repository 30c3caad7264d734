/*
 * Keeps the page's night look in step with a stored on/off choice. Loading the module applies the
 * choice at once; later changes come through the store's subscription, whichever way they were
 * made, so the setter only writes the value. The `qm-dark` class on the root element records what
 * was last applied, and the styles are built the first time night mode is on.
 */
import { COLORS, colorVariable, HIGHLIGHT_COLORS } from '@contract/colors';
import { emit } from '@contract/events';
import { NIGHT_MODE_KEY } from '@contract/nightMode';
import { storedValue, useStored } from '@/store/storedValue';
import { colorUnderFilter, FILTERS_SVG } from './nightFilter';
import rules from './nightMode.css?inline';

const nightMode = storedValue(NIGHT_MODE_KEY, { fallback: false });
const HIGHLIGHT_BRIGHTNESS = 0.8;

/**
 * As they show by night, where the filter alone would make light of a shadow and of a filled button,
 * and leave the ground of the page lighter than its cards.
 */
const NIGHT_COLORS: Partial<Record<keyof typeof COLORS, string>> = {
  shadow: '#000000',
  pageBackground: COLORS.nightBackground,
  divider: '#38353d',
  deepPlum: '#c3a8ec',
  wisteria: '#b892ea',
  purple: '#c49ae6',
  tagLink: '#bfa4f2',
  fill: '#5a4188',
  onFill: '#e6e6e6',
  darkSurface: '#37324a',
  textOnDark: '#ddd8e8',
  linkOnDark: '#fff7e0',
};
/** Where the filter is turned back. */
const OWN_COLORS = ':is(img, video, picture, canvas, iframe, .qm-app-header, .qm-noinvert)';

const root = document.documentElement;

export function setNightMode(isOn: boolean): void {
  nightMode.set(isOn);
}

export function useNightMode(): [isOn: boolean, setNightMode: (isOn: boolean) => void] {
  return [useStored(nightMode), setNightMode];
}

function apply(isOn: boolean): void {
  if (isOn) addStyle();
  root.classList.toggle('qm-dark', isOn);
}

function addStyle(): void {
  // Switching off removes just the class, so the style and the SVG filters are still there the
  // next time.
  if (document.querySelector('style[data-qm-dark]')) return;
  const style = document.createElement('style');
  style.dataset.qmDark = '1';
  style.textContent = rules + colorRules() + highlightRule();
  document.head.append(style);
  document.body.insertAdjacentHTML('beforeend', FILTERS_SVG);
}

function colorRules(): string {
  const names = Object.keys(NIGHT_COLORS) as (keyof typeof COLORS)[];
  const set = (colorOf: (name: keyof typeof COLORS) => string) =>
    names.map((name) => `${colorVariable(name)}: ${colorOf(name)};`).join(' ');
  // Under the filter, the variables hold colours put through its inverse, so that the night
  // colours come out. Where the filter is turned back, they return to the plain colours. The MUI
  // variables are declared again there because a `var()` is resolved where it is declared, and the
  // night value would otherwise be inherited.
  return `
    html.qm-dark { ${set((name) => colorUnderFilter(NIGHT_COLORS[name] ?? '', 1))} }
    html.qm-dark ${OWN_COLORS} { ${set((name) => COLORS[name])} }
    html.qm-dark, :where(html.qm-dark ${OWN_COLORS}) {
      --mui-palette-primary-main: var(--qm-deep-plum);
      --mui-palette-divider: var(--qm-divider);
    }
    html.qm-dark .MuiButton-contained.MuiButton-colorError:enabled {
      background: ${colorUnderFilter('#94324a', 1)};
      color: var(--qm-on-fill);
    }`;
}

/** Darkened with the page, yellow and orange would be olive and brown: highlights stay light. */
function highlightRule(): string {
  // For example, white at 0.8 is painted as 1.125 - 1.25 * 0.8 = 0.125, or rgb(32 32 32), which
  // the filter shows as 0.8 again.
  const colors = Object.entries(HIGHLIGHT_COLORS).map(
    ([name, hex]) => `--qm-highlight-${name}: ${colorUnderFilter(hex, HIGHLIGHT_BRIGHTNESS)};`,
  );
  return `html.qm-dark { ${colors.join(' ')} --qm-highlight-text: white; }`;
}

// If the choice is on, `document.body` must exist by now, as the filters are added to it.
apply(nightMode.get());
root.classList.remove('qm-starting');

nightMode.subscribe(() => {
  const isOn = nightMode.get();
  // Without a real change nothing is announced. Otherwise the class is set first, so listeners
  // already find the new state on the page.
  if (isOn === root.classList.contains('qm-dark')) return;
  apply(isOn);
  emit('qm-dark-changed', isOn);
  globalThis.quillmeridianHost?.send('night-mode-changed', isOn);
});
