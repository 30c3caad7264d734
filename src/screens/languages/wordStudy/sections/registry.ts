import type { MorphCorpusId, MorphFormsTable } from '@contract/morphology';
import type { MorphCorpus } from '@core/morphology/corpus/indexCorpus';
import type { WordUse } from '@core/morphology/statistics/occurrences';
import type { WordOption } from '@core/morphology/words/wordOptions';
import type { Language } from '@core/text/wordLanguage';
import type { ReactNode } from 'react';
import type { Content } from '@/store/contentStatus';
import type { PaneStackApi } from '../panes/paneContext';

/** The questions of the word view itself, with their places. */
export const builtInSectionOrder = {
  meanings: 10,
  forms: 20,
  usage: 30,
  use: 40,
  family: 50,
  partners: 60,
  status: 70,
  renderings: 80,
  beyond: 90,
  writers: 100,
} as const;

/** The studied word, as the registered sections get it. */
export interface SectionContext {
  row: WordOption;
  hebrew: boolean;
  lang: MorphCorpusId;
  table: MorphCorpus;
  /** The printed forms; undefined while they load, null when they did not. */
  F: MorphFormsTable | null | undefined;
  use: WordUse;
  /** Every word of the corpus. */
  options: readonly WordOption[];
  /** How the word was counted, in one line. */
  basis: string;
  /** Studies another word. */
  openWord(option: WordOption): void;
  panes: PaneStackApi | null;
  /** The word's key in the files of writers and commentators. */
  writersKey: string;
}

/** A question about the studied word that stands among those of the word view. */
export interface WordStudySection<Data = unknown> {
  id: string;
  title(context: SectionContext): string;
  /** `data` is null without `load`, and when it failed. */
  render(context: SectionContext, data: Data | null): ReactNode;
  load?(context: SectionContext): Promise<Data | null>;
  /** While it is still being built, the section says so, and loads when it is there. */
  needs?: Content;
  /** Its place among all questions; at the end without one. */
  order?: number;
  /** Both languages without it. */
  langs?: Language[];
  available?(context: SectionContext): boolean;
  /** The ids of its sources. */
  sources?(context: SectionContext): string[];
  hint?(context: SectionContext): string;
  /** A short text beside the heading. */
  provenance?: string;
}

/** The place of a section that names none. */
export const LAST_SECTION = 1000;

const sections = new Map<string, WordStudySection>();
const listeners = new Set<() => void>();

/** Gives the function that takes the section away again. */
export function registerSection<Data>(section: WordStudySection<Data>): () => void {
  const { id } = section ?? {};
  if (!id || typeof section.render !== 'function')
    throw new Error('registerSection: an id and a render function are required');
  if (Object.hasOwn(builtInSectionOrder, id))
    throw new Error(`registerSection: "${id}" is a built-in section`);

  sections.set(id, section as WordStudySection);
  notify();
  return () => {
    sections.delete(id);
    notify();
  };
}

/** The registered sections for a word, in order. */
export function sectionsFor(context: SectionContext): WordStudySection[] {
  const lang = context.hebrew ? 'hebrew' : 'greek';
  return [...sections.values()]
    .filter(({ langs }) => !langs || langs.includes(lang))
    .filter((section) => section.available?.(context) ?? true)
    .sort((a, b) => (a.order ?? LAST_SECTION) - (b.order ?? LAST_SECTION));
}

export function subscribeSections(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

function notify(): void {
  for (const listener of listeners) listener();
}
