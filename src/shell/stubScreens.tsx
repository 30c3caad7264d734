import type { ShellProps } from './boundScreens';
import { type ModuleKey, moduleRegistry } from './moduleRegistry';

/**
 * For tests: the registry has these screens and no others but the Credits, until the returned
 * function is called. Each shows its key and what the shell gave it.
 */
export function stubScreens(...keys: ModuleKey[]): () => void {
  const rows = Object.entries(moduleRegistry).filter(([key]) => key !== 'CREDITS');
  const real = rows.map(([, entry]) => ({ entry, component: entry.component }));
  for (const [key, entry] of rows) {
    entry.component = keys.includes(key as ModuleKey) ? screenNamed(key) : undefined;
  }
  return () => {
    for (const { entry, component } of real) entry.component = component;
  };
}

const screenNamed =
  (key: string) =>
  ({ initialQuery, debateData }: Partial<ShellProps>) => (
    <article aria-label={key}>{initialQuery ?? debateData?.title}</article>
  );
