/**
 * Next week's sermon is written over last week's, the next lesson over a saved class. My Study keeps
 * the earlier versions of each document, so no word is lost by that. Where another work plainly stands
 * there now, the old one also stays as a document of its own.
 */

import { emit } from '@contract/events';
import { isPlainObject } from '@core/isPlainObject';
import { wordsOf } from '@/store/conflicts';
import { readVersions, withWrittenOver } from '@/store/study/earlierVersions';
import { earlierVersions, type MyStudyItem } from '@/store/study/myStudy';
import { linesOf, shareLost } from '@/store/textMerge';
import { storeStudyDocument } from './studyDocuments';

export interface Work {
  title: string;
  /** The day that it is for, such as "2026-04-05". */
  date?: string;
  text: string;
}

/** What stood on a page before, for work that My Study does not have yet. */
export interface Past {
  /** When the work was last written in. */
  at?: string;
  versions?: string | null;
}

const MOST = 0.9;
/** What is so much shorter was a sketch of what stands there now. */
const SKETCH = 3;
const A_PART = 1.1;
const TOLD_MS = 10_000;

/**
 * When another work was written over that of a document, the old one is left in the document, and the
 * other needs one of its own: then this is true.
 */
export function leaveOldWork(document: MyStudyItem, now: Document): boolean {
  const states = [document, ...earlierVersions(document.id)].map((item) => ({
    record: item,
    updatedAt: item.updatedAt,
  }));
  const old = findOldWork(states, workOf, workOf(now));
  if (!old) return false;
  if (old !== document && !storeStudyDocument({ ...old, id: document.id }))
    throw new Error('not saved');
  const message = `“${old.title}” stays in My Study as it was, beside this one.`;
  emit('qm-link-toast', { message, ms: TOLD_MS });
  return true;
}

interface Document {
  title: string;
  body: string;
  sermonData?: unknown;
}

function workOf({ title, body, sermonData }: Document): Work {
  if (!isPlainObject(sermonData)) return { title, text: body };
  // The body also has headings, which all sermons have in common.
  const { sermonTitle: _title, sermonDate, docFormat: _format, ...texts } = sermonData;
  return { title, date: String(sermonDate ?? ''), text: wordsOf(JSON.stringify(texts)).join('\n') };
}

/** The past of a work that has changed. */
export function withChange<T>(past: Past = {}, before: T, now: T): Past {
  const at = new Date().toISOString();
  const textOf = (record: T, updatedAt = at) => JSON.stringify({ updatedAt, record });
  const versions = withWrittenOver(past.versions ?? null, textOf(before, past.at), textOf(now));
  return { at, versions };
}

/** The work that another one was written over, as far as that is plain. */
export function leftBehind<T>(past: Past = {}, read: (record: T) => Work, now: T): T | undefined {
  const versions = readVersions(past.versions ?? null);
  const states = versions.map(([, text]): State<T> => JSON.parse(text));
  return findOldWork(states, read, read(now));
}

interface State<T> {
  record: T;
  updatedAt: string;
}

/**
 * The work that stood there before the first words of the other one came. The states are given from the
 * latest back: as long as the new work was written, each had more of the old one, and less of the new.
 */
function findOldWork<T>(states: State<T>[], read: (record: T) => Work, now: Work): T | undefined {
  const lines = linesOf(now.text);
  let old: { record: T; length: number; lost: number; stood: number } | undefined;
  let until = Date.now();
  for (const { record, updatedAt } of states) {
    const at = Date.parse(updatedAt);
    const stood = Math.round((until - at) / 1000);
    until = at;
    const { text } = read(record);
    const { length } = text;
    const lost = Math.round(length * shareLost(linesOf(text), lines));
    const state = { record, length, lost, stood };
    if (old?.lost === lost) {
      // With the title or the date of the other work it stood for a moment only.
      if (stood > old.stood || (stood === old.stood && isOther(read(record), now))) old = state;
      continue;
    }
    const more = old && length - lost - (old.length - old.lost);
    // A sentence less is an earlier draft; a part less was taken out for the other work.
    const isDraft = old && more === 0 && lost < old.lost * A_PART;
    if (old && (lost < old.lost || Number(more) > 0 || isDraft)) break;
    old = state;
  }
  if (!old || !isOther(read(old.record), now)) return undefined;
  const isPlain = old.lost > MOST * old.length && old.length * SKETCH > now.text.length;
  return isPlain ? old.record : undefined;
}

/** Under another title, or for another day. */
function isOther(before: Work, now: Work): boolean {
  const [title = '', other = ''] = [before, now].map((work) => work.title.trim().toLowerCase());
  // A first title makes no other work of it.
  const isTitled = ![title, other].some((it) => !it || it.startsWith('untitled'));
  const isRetitled = isTitled && title !== other;
  return Boolean(isRetitled || (before.date && now.date && before.date !== now.date));
}
