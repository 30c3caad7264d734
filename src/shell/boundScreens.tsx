import type { IngestedTranscript } from '@contract/transcript';
import { type ComponentType, type Context, createContext, use } from 'react';
import type { ScreenProps } from '@/kit/screenProps';
import { type ModuleEntry, type ModuleKey, moduleRegistry } from './moduleRegistry';

/** What the shell gives some screens in place of what their tab would, or besides it. */
export interface ShellProps extends Pick<ScreenProps, 'onNavigate' | 'navigationData'> {
  initialQuery: string;
  debateData: IngestedTranscript | null;
}

export const ShellPropsContext: Context<Partial<ShellProps>> = createContext({});

const BOUND: Partial<Record<ModuleKey, (keyof ShellProps)[]>> = {
  'STUDY SHEETS': ['onNavigate'],
  PEOPLE: ['onNavigate'],
  SEARCH: ['initialQuery'],
  TRANSCRIPT_VIEWER: ['debateData'],
  MY_STUDY: ['onNavigate'],
  NOTES: ['onNavigate', 'navigationData'],
  START_WRITING: ['onNavigate', 'navigationData'],
  MEMORIZE: ['onNavigate'],
  RESEARCH: ['onNavigate'],
  CURRICULUM_STUDIO: ['onNavigate'],
  THREADS: ['onNavigate'],
};

/** The registry as the workspace gets it. Made once a shell: a new component is a new screen. */
export function bindRegistry(): Record<ModuleKey, ModuleEntry> {
  const bound = { ...moduleRegistry };
  for (const [key, names] of Object.entries(BOUND) as [ModuleKey, (keyof ShellProps)[]][]) {
    const { component } = bound[key];
    if (component) bound[key] = { ...bound[key], component: withShellProps(component, names) };
  }
  return bound;
}

function withShellProps(Screen: ComponentType<ScreenProps>, names: (keyof ShellProps)[]) {
  return function BoundScreen(props: ScreenProps) {
    const shell = use(ShellPropsContext);
    return <Screen {...props} {...Object.fromEntries(names.map((name) => [name, shell[name]]))} />;
  };
}
