/*
 * Sorts the words of a verse into labelled, coloured groups by their parsing code, either by
 * discourse function or by clause role. For each mode groupWords pairs a table of groups with a
 * classifier whose results are the keys of that table. The table sets the order of the groups.
 */
import { COLORS } from '@contract/colors';
import type { InterlinearWord } from '@contract/interlinear';
import { readGreekCode } from '@core/bible/greekCodes';

/**
 * The type follows from this list. groupWords takes whatever is not 'discourse' as clause roles.
 */
export const WORKSPACE_MODES = ['discourse', 'functional'] as const;
export type WorkspaceMode = (typeof WORKSPACE_MODES)[number];

interface WordGroup {
  label: string;
  color: string;
  words: InterlinearWord[];
}

type Groups = Record<string, [label: string, color: string]>;

/** In the order in which they are shown. */
const DISCOURSE_GROUPS = {
  connective: ['Connectives', COLORS.purple],
  foreground: ['Foreground (mainline)', COLORS.blue],
  background: ['Background (subordinate)', COLORS.cyan],
  supporting: ['Supporting', '#777'],
} satisfies Groups;

/**
 * With satisfies the keys stay literal, so clauseRoleClass can return nothing but a key of this
 * table.
 */
const ROLE_GROUPS = {
  subject: ['Subject', COLORS.green],
  verb: ['Verb', COLORS.blue],
  object: ['Object', COLORS.orange],
  recipient: ['Recipient (dative)', COLORS.cyan],
  modifier: ['Modifier', COLORS.purple],
  connective: ['Connective', '#777'],
  address: ['Address (vocative)', COLORS.red],
  other: ['Other', COLORS.textLight],
} satisfies Groups;

/**
 * A letter that is not listed here becomes 'other' in clauseRoleClass.
 */
const ROLES_BY_CASE: Record<string, keyof typeof ROLE_GROUPS> = {
  N: 'subject',
  G: 'modifier',
  D: 'recipient',
  A: 'object',
  V: 'address',
};

/** The groups of the mode that hold a word. */
export function groupWords(words: readonly InterlinearWord[], mode: WorkspaceMode): WordGroup[] {
  const [groups, classOf]: [Groups, (code: string) => string] =
    mode === 'discourse' ? [DISCOURSE_GROUPS, discourseClass] : [ROLE_GROUPS, clauseRoleClass];
  return Object.entries(groups)
    .map(([key, [label, color]]) => {
      // Filtering keeps the order of the verse and the word objects themselves, by which VerseCard
      // finds their keys.
      return { label, color, words: words.filter(({ m }) => classOf(m) === key) };
    })
    .filter((group) => group.words.length > 0);
}

export function discourseClass(code: string): keyof typeof DISCOURSE_GROUPS {
  const { pos, mood } = readGreekCode(code);
  if (pos === 'CONJ' || pos === 'PRT') return 'connective';
  if (pos !== 'V') return 'supporting';
  return mood === 'I' || mood === 'M' ? 'foreground' : 'background';
}

export function clauseRoleClass(code: string): keyof typeof ROLE_GROUPS {
  const { pos, mood = '', case: wordCase = '' } = readGreekCode(code);
  // Verbs are settled before the case is read: V-PAP-NSM is nominative, yet a modifier and not a
  // subject.
  if (pos === 'V') return ['I', 'S', 'M', 'O'].includes(mood) ? 'verb' : 'modifier';
  if (pos === 'PREP' || pos === 'ADV') return 'modifier';
  if (pos === 'CONJ' || pos === 'PRT') return 'connective';
  return ROLES_BY_CASE[wordCase] ?? 'other';
}
