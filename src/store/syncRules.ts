import { type MergeRule, rowOf } from '@contract/storedKeys';
import { isSyncedKey } from '@contract/syncedKeys';
import { DEFAULT_COLLECTIONS } from '@core/books/collections';
import { joinPageRanges, type PageRange } from '@core/citations/pageRanges';
import type { Steps } from '@core/steps';
import { parseJSON } from '@/utils/parseJSON';
import { documentCopy, mergeDocumentRecords } from './documentMerge';
import { copyRecord, keepMine, type Merge, type MergeRules, mergeByRecord } from './merges';
import { formatOf, schemaOf, soundPart } from './schemas';
import { mergeSermons, SERMON_POINTS, SERMON_TEXTS, sermonCopy } from './sermonMerge';
import { withValidLinks } from './study/sheetLinks';
import type { TextFormat } from './textMerge';

export interface SyncRule {
  merge: Merge;
  /**
   * What to write so that a version that loses a merge goes on, named by the device that it comes
   * from. Without this it is set aside.
   */
  keepLoser?: (text: string, device: string) => [key: string, text: string][];
  /** Nobody has written in it, or the words stand elsewhere too. */
  hasNoWords?: true;
  /** What it means beside this text that the other version has no record. */
  whenAbsent?: (text: string) => string;
}

export const VERSE_HISTORY_LENGTH = 25;
export const SEARCH_HISTORY_LENGTH = 20;

const byRecord = mergeByRecord();
const byField = joining(textFields('line', 'title name tag folder'));

/** A saved class is JSON in the body of its document, and a sermon stands beside it. */
export const MY_STUDY_TEXTS = {
  ...textFields('line', 'title topic book scripture author'),
  ...textFields('text', 'body answer description memoryVerse objectives content'),
  ...textFields('text', 'outline questions application handout quote'),
  ...textFields('text', 'custom followup purpose crossRefs teacherNote'),
  ...SERMON_TEXTS,
};

const MY_STUDY_LISTS: MergeRules<unknown> = {
  idOf: (record) => record.id ?? record.week,
  paired: SERMON_POINTS,
  positional: [...SERMON_POINTS, 'openingQuestions', 'probingQuestions', 'closingQuestions'],
};

const SYNC_RULES: Record<MergeRule, SyncRule> = {
  mine: { merge: keepMine },
  byRecord: { merge: byRecord },
  byField: { merge: byField },
  marks: { merge: byRecord, hasNoWords: true },
  firstMarks: { merge: (mine, theirs, base) => byRecord(theirs, mine, base), hasNoWords: true },
  memoryLists: { merge: byField, hasNoWords: true },
  points: { merge: joining('line') },
  notes: { merge: joining({ text: 'html' }) },
  workflow: {
    merge: joining(
      {
        ...textFields('line', 'name title placeholder'),
        ...textFields('text', 'description instruction'),
      },
      { keepsWhole: 'theirs' },
    ),
    keepLoser: copyRecord('qm_study_workflow:', 'name'),
  },
  bibliography: {
    merge: joining<{ pages: PageRange[] }>(
      textFields('line', 'author title edition publisher place year volume editors'),
      {
        sets: ['pages'],
        normalize: (entry) =>
          Array.isArray(entry.pages) ? { ...entry, pages: joinPageRanges(entry.pages) } : entry,
      },
    ),
  },
  sermonPlan: {
    merge: joining({ ...textFields('line', 'topic text series'), ...textFields('text', 'notes') }),
  },
  illustrations: {
    merge: joining({ ...textFields('line', 'title source'), ...textFields('text', 'content') }),
  },
  timelines: {
    merge: joining({
      ...textFields('line', 'title year'),
      ...textFields('text', 'description summary whyMatters userNotes'),
    }),
  },
  myStudy: {
    merge: joining(MY_STUDY_TEXTS, { ...MY_STUDY_LISTS, keepsWhole: 'theirs' }),
    keepLoser: copyRecord('quillmeridian_my_study:', 'title'),
  },
  unsavedClass: { merge: joining(MY_STUDY_TEXTS, MY_STUDY_LISTS) },
  verseHistory: {
    merge: mergeByRecord<unknown[]>({ normalize: (all) => all.slice(0, VERSE_HISTORY_LENGTH) }),
    hasNoWords: true,
  },
  searchHistory: {
    merge: mergeByRecord<{ at: number }[]>({
      idOf: (entry) => entry.query,
      normalize: (all) => all.sort((a, b) => b?.at - a?.at).slice(0, SEARCH_HISTORY_LENGTH),
    }),
    hasNoWords: true,
  },
  studyCollection: {
    merge: mergeByRecord({
      idOf: (item) => (item.sourceId ? [item.sourceId, item.kind] : item.id),
    }),
  },
  sheet: { merge: joining({ title: 'line', html: 'html' }, { normalize: withValidLinks }) },
  libraryCollections: {
    // Every device starts from the built-in ones: an untouched one must not undo a renaming.
    merge: (mine, theirs, base) =>
      byField(mine, theirs, base ?? JSON.stringify(DEFAULT_COLLECTIONS)),
  },
  // Each device has a document of its own open, and the text stands elsewhere.
  openDocument: { merge: keepMine, hasNoWords: true },
  document: { merge: mergeDocumentRecords, keepLoser: documentCopy },
  sermon: { merge: mergeSermons, keepLoser: sermonCopy },
  memoryProgress: {
    merge: mergeByRecord({ timeOf: (progress) => Number(progress.attempts) || 0 }),
    hasNoWords: true,
  },
};

/** Merges by fields, and joins the user's own words in those that are named. */
function joining<Value>(texts: MergeRules<Value>['texts'], rules: MergeRules<Value> = {}): Merge {
  return mergeByRecord({ byField: true, texts, ...rules });
}

function textFields(format: TextFormat, names: string): Record<string, TextFormat> {
  return Object.fromEntries(names.split(' ').map((name) => [name, format]));
}

/** Every key that follows the account has one. */
export function syncRuleFor(key: string): SyncRule | undefined {
  const { merge, entryOf } = rowOf(key) ?? {};
  const rule = merge && SYNC_RULES[merge];
  return rule && entryOf ? entryRule(rule) : rule;
}

/** Without a record an entry is what the map holds: see `entryRecords.ts`. */
function entryRule({ merge, ...rule }: SyncRule): SyncRule {
  const baseOf = (text: string | null) => (parseJSON(text) as { base?: unknown } | undefined)?.base;
  const whenAbsent = (text: string) => JSON.stringify({ now: baseOf(text), base: baseOf(text) });
  return {
    ...rule,
    whenAbsent,
    merge(mine, theirs, base) {
      const [one, other] = [mine, theirs].map(whenAbsent);
      return merge(mine, theirs, base ?? (one === other ? one : null));
    },
  };
}

const LONG_TEXT = 100_000;

/** Long texts that are whole: the latest two by key, for a sync asks of the value and its base. */
const soundTexts = new Map<string, string[]>();

/** Spares the next look at a document with pictures the parsing of megabytes. */
export function rememberSound(key: string, text: string): void {
  const known = soundTexts.get(key) ?? [];
  if (text.length > LONG_TEXT && known[0] !== text)
    soundTexts.set(key, [text, ...known.slice(0, 1)]);
}

/** Whether a text can't be the value of this synced key. An empty one never is. */
export function isDamaged(key: string, text: string | null): boolean {
  if (text === null || soundTexts.get(key)?.includes(text)) return false;
  const isSound = looksSound(key, text);
  if (isSound) rememberSound(key, text);
  return !isSound;
}

/** As `isDamaged`, which then knows the answer, but without parsing a year's ink in one go. */
export function* isDamagedInSteps(key: string, text: string | null): Steps<boolean> {
  if (text && text.length > LONG_TEXT && !soundTexts.get(key)?.includes(text)) {
    if (yield* partsLookSound(key, text)) rememberSound(key, text);
  }
  return isDamaged(key, text);
}

/**
 * Whether a long object is sound, entries by entries. The schemas judge each entry by itself, so it
 * is if its parts are; a cut that was no end of an entry leaves parts that do not parse.
 */
function* partsLookSound(key: string, text: string): Steps<boolean> {
  if (!text.startsWith('{') || !text.endsWith('}')) return false;
  for (let start = 1; start < text.length; ) {
    const cut = text.indexOf('},"', start + LONG_TEXT);
    const end = cut < 0 ? text.length - 1 : cut + 1;
    if (!looksSound(key, `{${text.slice(start, end)}}`)) return false;
    start = end + 1;
    yield;
  }
  return true;
}

function looksSound(key: string, text: string): boolean {
  if (!isSyncedKey(key)) return true;
  const schema = schemaOf(key);
  if (schema) return schema.isSound(formatOf(key).parse(text));
  const looksLikeJson = /^\s*[[{"]/.test(text);
  return looksLikeJson ? parseJSON(text) !== undefined : text.trim() !== '' && !text.includes('\0');
}

/** What is left of a damaged text without its odd entries; null when nothing is. */
export function soundText(key: string, text: string | null): string | null {
  const [schema, format] = [schemaOf(key), formatOf(key)];
  const part = schema && text !== null ? soundPart(schema, format.parse(text)) : undefined;
  return part === undefined ? null : format.stringify(part);
}
