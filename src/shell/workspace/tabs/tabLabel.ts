import { findEntry } from '../../moduleRegistry';
import type { Tab } from '../list/panels';

export function tabLabel({ moduleKey, initialNavData, title }: Tab): string {
  if (title) return title;
  const { label = '', tabSubtitle } = findEntry(moduleKey) ?? {};
  const subtitle = tabSubtitle?.(initialNavData ?? {});
  return subtitle ? `${label}: ${subtitle}` : label;
}
