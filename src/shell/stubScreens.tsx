import type { ModuleKey } from '@contract/navigation';
import type { ComponentType } from 'react';
import type { ScreenProps } from '@/kit/screenProps';
import { moduleRegistry } from './moduleRegistry';

/**
 * For tests: the registry has these screens and no others but the Credits, until the returned
 * function is called.
 */
export function stubScreens(
  keys: ModuleKey[],
  component: ComponentType<ScreenProps> = StubScreen,
): () => void {
  const entries = Object.values(moduleRegistry).filter(({ key }) => key !== 'CREDITS');
  const real = entries.map((entry) => ({ entry, component: entry.component }));
  for (const entry of entries) entry.component = keys.includes(entry.key) ? component : undefined;
  return () => {
    for (const { entry, component } of real) entry.component = component;
  };
}

function StubScreen({ currentModule, navigationData }: ScreenProps) {
  return <article aria-label={currentModule}>{JSON.stringify(navigationData)}</article>;
}
