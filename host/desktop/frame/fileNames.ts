import type { FileFilter } from '@contract/dialogs';
import { DEVICE_NAME } from '@core/text/fileName';
import { freeName } from '@core/text/freeName';

/** The nearest name that every system can store; empty when nothing is left of it. */
export function cleanFileName(name: string): string {
  return name
    .replace(/[:/\\|]/g, '-')
    .replace(/[<>"?*\p{Cc}]/gu, ' ')
    .replace(/\s+/g, ' ')
    .replace(/ (?=\.[^. ]+$)/, '')
    .replace(/^ +|[ .]+$/g, '')
    .replace(DEVICE_NAME, '$1_');
}

/** Adds the chosen filter's extension, unless the name has one that any of the filters offers. */
export function withExtension(name: string, filters: FileFilter[], chosen?: FileFilter): string {
  const extension = chosen?.extensions[0];
  if (!name || !extension || extension === '*') return name;
  const isTyped = filters.some((each) => !each.extensions.includes('*') && hasType(name, each));
  return isTyped ? name : `${name}.${extension}`;
}

export function hasType(name: string, { extensions }: FileFilter): boolean {
  const lower = name.toLowerCase();
  return extensions.some((each) => each === '*' || lower.endsWith(`.${each.toLowerCase()}`));
}

/** How much of the name stands before its extension. */
export function stemLength(name: string): number {
  const dot = name.lastIndexOf('.');
  return dot > 0 ? dot : name.length;
}

/** "Grace (2).pdf" in a folder that has a "Grace.pdf". */
export function freeFileName(name: string, entries: readonly { name: string }[]): string {
  const [stem, ending] = [name.slice(0, stemLength(name)), name.slice(stemLength(name))];
  const taken = entries.map((entry) => entry.name);
  return freeName(name, taken, (number) => `${stem} (${number})${ending}`);
}
