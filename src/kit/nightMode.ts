import { HIGHLIGHT_COLORS } from '@contract/colors';
import { emit, on } from '@contract/events';
import { useSyncExternalStore } from 'react';
import { kvStore } from '@/store/kvStore';
import { ignoreErrors } from '@/utils/ignoreErrors';
import { colorUnderFilter, FILTERS_SVG } from './nightFilter';
import rules from './nightMode.css?inline';

const KEY = 'qm_bible_night';
const HIGHLIGHT_BRIGHTNESS = 0.8;

const root = document.documentElement;

export function setNightMode(isOn: boolean): void {
  ignoreErrors(() => kvStore.setItem(KEY, isOn ? '1' : '0'));
  show(isOn);
}

export function useNightMode(): [isOn: boolean, setNightMode: (isOn: boolean) => void] {
  return [useSyncExternalStore(followNightMode, isNight), setNightMode];
}

function followNightMode(changed: () => void): () => void {
  return on('qm-dark-changed', changed);
}

function isNight(): boolean {
  return root.classList.contains('qm-dark');
}

function isStoredNight(): boolean {
  return ignoreErrors(() => kvStore.getItem(KEY)) === '1';
}

function show(isOn: boolean): void {
  apply(isOn);
  emit('qm-dark-changed', isOn);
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

apply(isStoredNight());

// Another window's choice. One that is shown already is not emitted again: two windows would
// otherwise trigger each other for ever.
on('qm-kv-changed', ({ keys }) => {
  if (keys.includes(KEY) && isStoredNight() !== isNight()) show(isStoredNight());
});
