import { HIGHLIGHT_COLORS } from '@contract/colors';
import { emit } from '@contract/events';
import { NIGHT_MODE_KEY } from '@contract/nightMode';
import { storedValue, useStored } from '@/store/storedValue';
import { colorUnderFilter, FILTERS_SVG } from './nightFilter';
import rules from './nightMode.css?inline';

const nightMode = storedValue(NIGHT_MODE_KEY, { fallback: false });
const HIGHLIGHT_BRIGHTNESS = 0.8;

const root = document.documentElement;

export function setNightMode(isOn: boolean): void {
  nightMode.set(isOn);
}

export function useNightMode(): [isOn: boolean, setNightMode: (isOn: boolean) => void] {
  return [useStored(nightMode), setNightMode];
}

function apply(isOn: boolean): void {
  addStyle();
  root.classList.toggle('qm-dark', isOn);
}

function addStyle(): void {
  if (document.querySelector('style[data-qm-dark]')) return;
  const style = document.createElement('style');
  style.dataset.qmDark = '1';
  style.textContent = rules + highlightRule();
  document.head.append(style);
  document.body.insertAdjacentHTML('beforeend', FILTERS_SVG);
}

/** Darkened with the page, yellow and orange would be olive and brown: highlights stay light. */
function highlightRule(): string {
  const colors = Object.entries(HIGHLIGHT_COLORS).map(
    ([name, hex]) => `--qm-highlight-${name}: ${colorUnderFilter(hex, HIGHLIGHT_BRIGHTNESS)};`,
  );
  return `html.qm-dark { ${colors.join(' ')} --qm-highlight-text: white; }`;
}

apply(nightMode.get());
root.classList.remove('qm-starting');

nightMode.subscribe(() => {
  const isOn = nightMode.get();
  if (isOn === root.classList.contains('qm-dark')) return;
  apply(isOn);
  emit('qm-dark-changed', isOn);
  globalThis.quillmeridianHost?.send('night-mode-changed', isOn);
});
