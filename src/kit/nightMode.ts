import { useSyncExternalStore } from 'react';
import { listen, raise } from '../../contract/events';
import { kvStore } from '../store/kvStore';
import { quietly } from '../utils/quietly';
import rules from './nightMode.css?inline';

const KEY = 'qm_bible_night';

const root = document.documentElement;

export function setNightMode(on: boolean): void {
  quietly(() => kvStore.setItem(KEY, on ? '1' : '0'));
  show(on);
}

export function useNightMode(): [on: boolean, setNightMode: (on: boolean) => void] {
  return [useSyncExternalStore(followNightMode, isNight), setNightMode];
}

function followNightMode(changed: () => void): () => void {
  return listen('qm-dark-changed', changed);
}

function isNight(): boolean {
  return root.classList.contains('qm-dark');
}

function isStoredNight(): boolean {
  return quietly(() => kvStore.getItem(KEY)) === '1';
}

function show(on: boolean): void {
  apply(on);
  raise('qm-dark-changed', on);
}

function apply(on: boolean): void {
  addStyle();
  root.classList.toggle('qm-dark', on);
}

function addStyle(): void {
  if (document.querySelector('style[data-qm-dark]')) return;
  const style = document.createElement('style');
  style.dataset.qmDark = '1';
  style.textContent = rules;
  document.head.append(style);
}

apply(isStoredNight());

// Another window's choice. One that is shown already is not raised again: two windows would
// otherwise answer each other for ever.
listen('qm-kv-changed', ({ keys }) => {
  if (keys.includes(KEY) && isStoredNight() !== isNight()) show(isStoredNight());
});
