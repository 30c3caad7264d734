/*
 * Holds the word view's built-in sections as data: the heading of each, its hint, the source to
 * name, the content it waits for and the component that answers it. The keys follow those of
 * `builtInSectionOrder`, so the two have to change together. The registry and `dataNames` are
 * imported as types only, which keeps this module from loading them at run time.
 */
import type { ComponentType } from 'react';
import type { Content } from '@/store/contentStatus';
import type { builtInSectionOrder } from '../sections/registry';
import type { SourceId } from '../sources/sources';
import { BeyondSection } from './BeyondSection';
import type { dataNames } from './dataNames';
import { FamilySection } from './FamilySection';
import { FormsSection } from './FormsSection';
import { MeaningsSection } from './MeaningsSection';
import { PartnersSection } from './PartnersSection';
import { RenderingsSection } from './RenderingsSection';
import { StatusSection } from './StatusSection';
import { UsageSection } from './UsageSection';
import { UseSection } from './UseSection';
import { WritersSection } from './WritersSection';

/**
 * Taken from what `dataNames` returns, so a source renamed there fails to compile in the functions
 * below.
 */
type Names = ReturnType<typeof dataNames>;

/**
 * `needs` is set only by `renderings` and `writers`, which each name a file by its path and the
 * words to call it by.
 */
export interface Question {
  testid: string;
  /** In the New Testament, and in the Old where it is another. */
  question: string;
  /**
   * Left out where one wording serves both. `status` has its own because Hebrew uses are grouped
   * by parts of the Old Testament, and Greek ones by writers.
   */
  hebrewQuestion?: string;
  /**
   * The four questions that name a source also have a hint, since the tag follows this text.
   */
  hint?: string;
  /** Tagged after the hint. */
  source?(names: Names): SourceId;
  /** What it says until this is there. */
  needs?: Content;
  /**
   * Declared without props, so what a body needs of the studied word has to reach it another way,
   * such as the study context.
   */
  Body: ComponentType;
}

/** The questions of the word view itself. */
export const QUESTIONS: Record<keyof typeof builtInSectionOrder, Question> = {
  meanings: {
    testid: 'ws-step-meanings',
    question: 'What does it mean?',
    hint: 'Each meaning the dictionary gives it where it stands, with how often and where.',
    // A function and not a fixed id, because `dataNames` is asked for one testament or the other
    // and the source can differ with it.
    source: ({ dictionarySource }) => dictionarySource,
    Body: MeaningsSection,
  },
  forms: {
    testid: 'ws-step-forms',
    question: 'What forms does it take?',
    Body: FormsSection,
  },
  usage: {
    testid: 'ws-step-usage',
    question: 'How is it used in a sentence?',
    hint: 'From the syntax trees: the part of the clause it fills, what it takes, and the phrases it stands in.',
    source: ({ syntaxSource }) => syntaxSource,
    Body: UsageSection,
  },
  use: {
    testid: 'ws-use',
    question: 'Where does the New Testament use it?',
    hebrewQuestion: 'Where does the Old Testament use it?',
    hint: 'Book by book; tap a count or a bar for the verses behind it.',
    // The counts by book cite the text, where `usage` and `partners` cite the syntax trees.
    source: ({ textSource }) => textSource,
    Body: UseSection,
  },
  family: {
    testid: 'ws-family',
    question: 'Where does it come from, and what family does it belong to?',
    Body: FamilySection,
  },
  partners: {
    testid: 'ws-partners',
    question: 'What words keep it company?',
    hint: 'From the syntax trees: nouns, verbs and adjectives only, no names, no one addressed. Ranked by log-likelihood: how much more often than chance; two uses at least.',
    source: ({ syntaxSource }) => syntaxSource,
    Body: PartnersSection,
  },
  status: {
    testid: 'ws-status',
    question: 'Is it rare, or one writer’s word?',
    hebrewQuestion: 'Is it rare, or one part of the Old Testament’s word?',
    Body: StatusSection,
  },
  renderings: {
    testid: 'ws-step-renderings',
    question: 'How do translations render it?',
    needs: { path: '/data/wordstudy/renderings-nt.json', name: 'The table of translations' },
    Body: RenderingsSection,
  },
  beyond: {
    testid: 'ws-step-beyond',
    question: 'Before and beside the New Testament',
    hebrewQuestion: 'Beyond the Hebrew Bible',
    Body: BeyondSection,
  },
  writers: {
    testid: 'ws-writers',
    question: 'What did our writers say about it?',
    hint: 'Paragraphs of the library that explain the word: they name it beside a word such as signifies, means, literally or rendered. They are quoted exactly. Those of the Restoration Movement come first where there are any, then their forerunners, the reference works and the others, the oldest first.',
    needs: { path: '/data/wordstudy/writers-index.json', name: 'The index of the writers' },
    Body: WritersSection,
  },
};
