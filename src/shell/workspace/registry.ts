import { canOpenScreen } from '@/kit/openable';
import type { ModuleEntry } from '../moduleRegistry';

export type Registry = Readonly<Record<string, ModuleEntry>>;

export function canOpen(registry: Registry, key: string): boolean {
  return Object.hasOwn(registry, key) && canOpenScreen(key);
}

/** The screens that the user may add by hand, in the registry's order. */
export function offeredScreens(registry: Registry): [key: string, entry: ModuleEntry][] {
  return Object.entries(registry).filter(([key, { hidden }]) => !hidden && canOpenScreen(key));
}
