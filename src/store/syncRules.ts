import type { SYNCED_KEY_PREFIXES } from '@contract/syncedKeys';
import { DEFAULT_COLLECTIONS } from '@core/books/collections';
import type { Steps } from '@core/steps';
import * as v from 'valibot';
import { parseJSON } from '@/utils/parseJSON';
import { documentCopy, mergeDocumentRecords } from './documentMerge';
import { keepMine, type Merge, mergeByRecord, newerRecord } from './merges';
import { chapterLayer, idList, listOfRecords, mapOf, objectWith, soundPart } from './schemas';
import { mergeSermons, sermonCopy } from './sermonMerge';
import { withValidLinks } from './study/sheetLinks';

interface SyncRule {
  /** What to call it when the user must be told that it is lost. */
  label: string | null;
  /**
   * The outline of the key that the row names, or of every record where that ends in ":". A text that
   * fails it counts as damaged and is never pushed, so it must admit all that is ever written.
   */
  schema?: v.GenericSchema;
  merge: Merge;
  /** What to write so that a version that loses a merge goes on. Without this it is set aside. */
  keepLoser?: (text: string) => [key: string, text: string][];
}

type SyncedPrefix = (typeof SYNCED_KEY_PREFIXES)[number];

export const VERSE_HISTORY_LENGTH = 25;
export const SEARCH_HISTORY_LENGTH = 20;

const byRecord = mergeByRecord();
/** For records that carry no time of their last change, or hold lists of their own. */
const byField = mergeByRecord({ byField: true });

const anyObject = objectWith({});
const recordWithId = objectWith({ id: v.union([v.string(), v.number()]) });

const list = { schema: listOfRecords(), merge: byField };
const mapOfLists = { schema: mapOf(listOfRecords()), merge: byRecord };
const mapOfObjects = { schema: mapOf(anyObject), merge: byField };
const record = { schema: recordWithId, merge: newerRecord };
/** An index that is lost is made again from its records. */
const index = { label: null, schema: idList, merge: byRecord };
const flag = { label: 'settings', schema: v.picklist([0, 1]), merge: keepMine };
/** Nothing is stored under the bare prefix yet: whoever does gives it a schema. */
const reserved = { merge: byRecord };

/**
 * How the keys that follow the account are checked and merged. Every synced prefix must have a row,
 * and a longer one under it may: the longest that fits a key decides.
 */
const SYNC_RULES: Record<SyncedPrefix, SyncRule> & Record<`${SyncedPrefix}${string}`, SyncRule> = {
  qm_verse: { label: 'verse records', ...reserved },
  qm_verse_nav_history: {
    label: 'verse history',
    schema: listOfRecords(),
    merge: mergeByRecord<unknown[]>({ normalize: (all) => all.slice(0, VERSE_HISTORY_LENGTH) }),
  },
  qm_verse_history: {
    label: 'search history',
    schema: listOfRecords(),
    merge: mergeByRecord<{ at: number }[]>({
      idOf: (entry) => entry.query,
      normalize: (all) => all.sort((a, b) => b?.at - a?.at).slice(0, SEARCH_HISTORY_LENGTH),
    }),
  },
  qm_verse_points: { label: 'verse points', ...mapOfObjects },
  qm_verse_points_on: flag,
  qm_highlights: { label: 'highlights', schema: chapterLayer(), merge: byRecord },
  qm_bible_ink: { label: 'ink marks', schema: mapOf(mapOf(listOfRecords())), merge: byRecord },
  qm_margin_notes: { label: 'margin notes', ...mapOfLists },
  qm_margin_notes_on: flag,
  qm_dialectical_notes: { label: 'notes on debated verses', ...mapOfLists },

  qm_study: { label: 'studies', ...reserved },
  qm_study_collection: {
    label: 'collected study material',
    schema: objectWith({ items: listOfRecords() }),
    merge: mergeByRecord({
      idOf: (item) => (item.sourceId ? [item.sourceId, item.kind] : item.id),
    }),
  },
  'qm_study_sheet:': {
    label: 'study sheets',
    schema: recordWithId,
    merge: mergeByRecord({ normalize: withValidLinks }),
  },
  qm_study_sheets: index,
  'qm_study_workflow:': { label: 'study workflows', ...record },
  qm_study_workflows: index,
  quillmeridian_my_study: { label: 'My Study items', ...list },
  'quillmeridian_my_study:': { label: 'My Study items', ...record },
  quillmeridian_my_study_ids: index,
  qm_morph_saved: { label: 'saved searches', ...list },
  'qm_morph_saved:': { label: 'saved searches', ...record },
  qm_morph_saved_ids: index,
  qm_web_bookmarks: { label: 'web bookmarks', ...reserved },
  'qm_web_bookmarks:': { label: 'web bookmarks', ...record },
  qm_web_bookmarks_ids: index,

  qm_library_tags: { label: 'library tags', ...mapOfLists },
  qm_library_notes: { label: 'library notes', ...mapOfLists },
  qm_library_notes_on: flag,
  qm_library_bookmarks: { label: 'library bookmarks', ...mapOfLists },
  qm_library_collections: {
    label: 'library collections',
    schema: listOfRecords(),
    // Every device starts from the built-in ones: an untouched one must not undo a renaming.
    merge: (mine, theirs, base) =>
      byField(mine, theirs, base ?? JSON.stringify(DEFAULT_COLLECTIONS)),
  },
  qm_library_assignments: { label: 'library collections', schema: anyObject, merge: byRecord },
  qm_library_hits_off: { label: 'settings', schema: mapOf(v.number()), merge: byRecord },
  qm_citation: { label: 'citations', ...reserved },
  qm_citation_settings: { label: 'settings', schema: anyObject, merge: byRecord },
  'qm_citation_entry:': { label: 'bibliography entries', ...record },
  qm_citation_entry_ids: index,

  qm_writing_doc: {
    label: 'open document',
    schema: objectWith({ blocks: listOfRecords() }),
    // Each device has a document of its own open, and the text stands in that document's record.
    merge: keepMine,
    keepLoser: () => [],
  },
  'qm_writing_doc:': {
    label: 'documents',
    schema: recordWithId,
    merge: mergeDocumentRecords,
    keepLoser: documentCopy,
  },
  qm_writing_doc_ids: index,
  qm_sermon_draft: {
    label: 'sermon draft',
    schema: anyObject,
    merge: mergeSermons,
    keepLoser: sermonCopy,
  },
  'qm.sermonPlanner': { label: 'sermon plan', schema: anyObject, merge: byRecord },
  qm_sermon_custom_workflows: { label: 'sermon approaches', ...mapOfObjects },
  quillmeridian_illustrations: { label: 'illustrations', ...list },

  quillmeridian_bible_class_creator: { label: 'lesson', schema: anyObject, merge: byField },
  quillmeridian_memorization_custom_lists: { label: 'memory lists', ...mapOfObjects },
  quillmeridian_memorization_progress: {
    label: 'memory progress',
    schema: mapOf(anyObject),
    merge: mergeByRecord({ timeOf: (progress) => Number(progress.attempts) || 0 }),
  },
  quillMeridianAddToMemory: { label: 'memory verses', ...reserved },
  qm_custom_timelines: { label: 'timelines', ...list },
  qm_timeline_event_edits: { label: 'timeline edits', ...mapOfObjects },

  qm_tags: { label: 'tags', ...reserved },
  qm_collections: { label: 'collections', ...reserved },
  qm_prefs: { label: 'settings', ...reserved },
  qm_bible_prefs: { label: 'settings', ...reserved },
};

const LONGEST_FIRST = Object.entries<SyncRule>(SYNC_RULES).sort(([a], [b]) => b.length - a.length);

/** `undefined` for a key that stays on the device. */
export function syncRuleFor(key: string): SyncRule | undefined {
  const [prefix, rule] = LONGEST_FIRST.find(([start]) => key.startsWith(start)) ?? [];
  const isNamed = prefix === key || prefix?.endsWith(':');
  return rule && (isNamed ? rule : { ...rule, schema: undefined });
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
  const rule = syncRuleFor(key);
  if (!rule) return true;
  if (rule.schema) return v.is(rule.schema, parseJSON(text));
  const looksLikeJson = /^\s*[[{"]/.test(text);
  return looksLikeJson ? parseJSON(text) !== undefined : text.trim() !== '' && !text.includes('\0');
}

/** What is left of a damaged text without its odd entries; null when nothing is. */
export function soundText(key: string, text: string | null): string | null {
  const { schema } = syncRuleFor(key) ?? {};
  const part = schema && soundPart(schema, parseJSON(text));
  return part === undefined ? null : JSON.stringify(part);
}
