/** One collector for each store: it tells what the user has kept there, and where it opens. */
import type { ScreenTarget } from '@contract/navigation';
import type { SavedItem } from '@contract/savedItem';
import type { StudySheet } from '@contract/studySheet';
import { parseDateKey } from '@core/calendar';
import { oncePer } from '@core/oncePer';
import { capitalize } from '@core/text/capitalize';
import { plural } from '@core/text/plural';
import { listSavedSearches } from '@/shared/corpus/savedSearches';
import { textOfVersion, versionsToShow, worksWithoutDocument } from '@/shared/documents/versions';
import {
  eachWritingDocText,
  getWritingDoc,
  writingDocSavedItems,
} from '@/shared/documents/writing/entries';
import { bibliographySavedItems } from '@/shared/library/bibliography/savedItems';
import { bookmarkTarget, getAllBookmarks } from '@/shared/library/bookmarks';
import { bookTitleById } from '@/shared/library/catalog';
import { libraryTags, type TagEntry, tagTarget } from '@/shared/library/libraryTags';
import { listWebBookmarks } from '@/shared/web/webBookmarks';
import { type CustomTimeline, customTimelines, type EventTexts } from '@/store/customTimelines';
import { eventEdits } from '@/store/eventEdits';
import { highlightColor, highlightStore } from '@/store/highlights';
import { type Illustration, ownIllustrations } from '@/store/illustrations';
import { inkStore } from '@/store/ink';
import { kvStore } from '@/store/kvStore';
import { readMemoryLists } from '@/store/memoryLists';
import type { NoteWithText } from '@/store/notes/noteTexts';
import { type ReadingPlan, readingPlans } from '@/store/readingPlans';
import { sermonPlan } from '@/store/sermonPlan';
import { eachMyStudyItem } from '@/store/study/myStudy';
import { clip, joinKnown } from '@/store/study/plainText';
import { listSheets } from '@/store/study/sheets';
import { sheetToText } from '@/store/study/sheetText';
import { type StudyCollectionItem, studyCollection } from '@/store/study/studyCollection';
import { getAllVersePoints } from '@/store/versePoints';
import { markLabel, versesOf, wordMarkStore } from '@/store/wordMarks';
import { longDate, timeOf } from '@/utils/dates';
import { tryTo } from '@/utils/errorReports';
import type { StudyWorkflow } from '../../workflows/store/workflow';
import { listWorkflows } from '../../workflows/store/workflows';
import {
  debateNotes,
  marginNotes,
  noteFileTarget,
  paragraphNotes,
  type SavedNote,
} from '../savedNotes';
import type { FoundItem } from './findItems';
import { myStudySavedItem } from './myStudyItems';
import { SNIPPET_LENGTH, wordsOf, wordsOfMarkdown } from './snippet';

/** The items come one by one, so that the page can answer between them. */
export type Collector = () => Iterable<SavedItem | undefined>;

/** Every verse has fewer words: a highlight on all of them ends beyond the last. */
const WHOLE_VERSE = 10_000;
/**
 * Without the g flag just the first line that holds the marker is removed, along with its line
 * break; the m flag lets that line stand anywhere in the note.
 */
const TRANSCRIPT = /^.*\*Sermon recorded .*\n?/m;

/** What is read at once. */
export const quickCollectors: Record<string, Collector> = {
  // The stores are read inside the arrow functions, so each call of a collector sees their present
  // contents and nothing is read when the module loads.
  mystudy: () => each(eachMyStudyItem(), myStudySavedItem),
  writing,
  unsaved: () => each(worksWithoutDocument(), unsavedWork),
  // The first argument begins the ids. It keeps a margin note and a debate note apart even where
  // both have the same key.
  margin: () => each(marginNotes(), ofNote('margin', 'Margin note')),
  dialectical: () => each(debateNotes(), ofNote('dnote', 'Debate note')),
  points,
  highlights,
  wordMarks,
  ink,
  webBookmarks: () => each(listWebBookmarks(), webBookmark),
  morph: () => each(listSavedSearches(), savedSearch),
  sheets: () => each(listSheets(), studySheet),
  illustrations: () => each(ownIllustrations.get(), illustration),
  workflows: () => each(listWorkflows(), workflow),
  plan,
  stageNotes,
  collected: () => each(studyCollection.getItems(), collected),
  memorize,
  readingPlans: () => each(readingPlans.get().plans, readingPlan),
  // The pairs are passed on whole, because eventNote builds the id of its item from the key of the
  // record.
  eventNotes: () => each(Object.entries(eventEdits.get()), eventNote),
  timelines: () => each(customTimelines.get(), timeline),
};

/** What is named after books of the library, whose catalogue must have been loaded. */
export const libraryCollectors: Record<string, Collector> = {
  bibliography: () => bibliographySavedItems(),
  library: () => each(paragraphNotes(), ofNote('libnote', 'Library note')),
  libraryBookmarks,
  // A tag gives one item for each of its entries, not one for itself: a tag set in three places is
  // listed three times, under the same title.
  hashtags: () =>
    each(
      libraryTags.allTags().flatMap(({ entries }) => entries),
      hashtag,
    ),
};

/** One odd record must not hide the others of its store. */
function* each<Record>(
  records: Iterable<Record>,
  toItem: (record: Record) => SavedItem | undefined,
): Generator<SavedItem | undefined> {
  // The work on a record is done only when the consumer asks for the next item. The tryTo
  // surrounds toItem alone, so an error thrown by the iterable of records itself is not caught
  // here.
  for (const record of records) yield tryTo('read a saved record', () => toItem(record));
}

/** Work that was never saved as a document, with all that stood there. */
function unsavedWork(key: string): FoundItem | undefined {
  // The first version supplies title, snippet and target, while the text joins the words of all of
  // them, so a search also finds what stands in a later one of the list. The new id replaces the
  // one that begins with the document prefix; findItems therefore does not look for earlier
  // versions of this item a second time.
  const versions = versionsToShow(key);
  const [latest] = versions;
  if (!latest) return undefined;
  const item = myStudySavedItem(latest);
  const text = versions.map(textOfVersion).join(' ');
  return { ...item, id: `unsaved:${key}`, kind: `${item.kind}, not saved`, text, earlierOf: key };
}

/**
 * Takes what is the same for a whole store and returns the function that each applies to its
 * notes. The place is always the title, but it becomes the ref only for a note that does not open
 * in the library.
 */
function ofNote(prefix: string, kind: string) {
  return ({ key, where, text, time, open }: SavedNote): SavedItem => ({
    id: `${prefix}:${key}`,
    module: 'notes',
    kind,
    title: where,
    ...wordsOf(text),
    ...(open.module !== 'LIBRARY' && { ref: where }),
    updatedAt: time,
    open,
  });
}

/** A document may hold megabytes of pictures, so only a changed one is read again. */
const knownDocuments = new Map<string, { text: string; items: SavedItem[] }>();

/**
 * Goes through the texts of all documents, but parses one only if its text differs from the
 * remembered one. Only ids that the store still lists are yielded, whatever else the map holds.
 */
function* writing(): Generator<SavedItem | undefined> {
  for (const [id, text] of eachWritingDocText()) {
    const known = knownDocuments.get(id);
    // This is also true for a document not met before, as known is then undefined. If reading
    // fails, an empty list is remembered with the text, so the document is not tried again until
    // its text changes.
    if (known?.text !== text) {
      const entry = tryTo('read a document', () => getWritingDoc(id));
      const items = (entry && tryTo('read a document', () => writingDocSavedItems([entry]))) ?? [];
      knownDocuments.set(id, { text, items });
    }
    yield* knownDocuments.get(id)?.items ?? [];
  }
}

function points(): Iterable<SavedItem | undefined> {
  // The key names the verse, and the record under it maps the number of a point to its text. A key
  // that names no verse, or a record without points, gives no item.
  return each(Object.entries(getAllVersePoints()), ([key, texts]) => {
    const place = readPlace(key);
    // The keys are strings, so they are compared as numbers: point 10 comes after point 2, not
    // before it.
    const numbers = Object.keys(texts).sort((a, b) => Number(a) - Number(b));
    if (!place || numbers.length === 0) return undefined;
    const written = numbers.map((number) => `${number}. ${texts[number]}`);
    return {
      id: `points:${key}`,
      module: 'notes',
      kind: '20 Points',
      title: `${place.ref} — ${plural(numbers.length, 'point')}`,
      ...wordsOf(written.join('; ')),
      ref: place.ref,
      updatedAt: 0,
      open: place.open,
    };
  });
}

/** "John:3:16" */
function readPlace(key: string) {
  // "John:3:16" gives the book "John", chapter 3 and verse 16. A key of another form matches
  // nothing, the empty array leaves book undefined, and the caller gets undefined.
  const [, book, chapter, verse] = /^(.+):(\d+):(\d+)$/.exec(key) ?? [];
  return book ? versePlace(book, Number(chapter), Number(verse)) : undefined;
}

/**
 * The printed reference and the target come from the same three values, so an item can't show one
 * verse and open another.
 */
function versePlace(book: string, chapter: number, verse: number) {
  const open: ScreenTarget = { module: 'BIBLE TEXTS', data: { book, chapter, verse } };
  return { ref: `${book} ${chapter}:${verse}`, open };
}

/** An older key names the version too: "bible:kjv:John:3". */
const SCOPE = /^bible:(?:[^:]+:)?([^:]+):(\d+)$/;

function* highlights(): Generator<SavedItem | undefined> {
  for (const [scope, records] of Object.entries(highlightStore.read().scopes)) {
    // "bible:John:3" and "bible:kjv:John:3" both give "John" and "3", since the version is matched
    // but not captured. Scopes of another form are skipped with all their records.
    const [, book, chapter] = SCOPE.exec(scope) ?? [];
    if (!book) continue;
    yield* each(records, ({ id, anchor, color, createdAt }) => {
      // Without a verse number there is nothing to name or open, so such a record is left out. A
      // verse number of 0 is treated as missing too.
      if (!anchor?.verseNum) return undefined;
      const name = highlightColor(color);
      const { ref, open } = versePlace(book, Number(chapter), anchor.verseNum);
      return {
        id: `hl:${scope}:${id}`,
        module: 'highlights',
        kind: 'Highlight',
        title: ref,
        snippet: `${capitalize(name)} highlight, ${rangeOf(anchor)}`,
        ref,
        updatedAt: timeOf(createdAt),
        open,
      };
    });
  }
}

/**
 * Stored positions count from 0 and the shown ones from 1: 0 to 2 reads "words 1–3", and 4 to 4
 * reads "word 5". The whole verse is tested first, because an end such as 10,000 is no real
 * position and must not be printed.
 */
function rangeOf({ startWord, endWord }: { startWord: number; endWord: number }): string {
  if (endWord >= WHOLE_VERSE) return 'whole verse';
  return startWord === endWord ? `word ${startWord + 1}` : `words ${startWord + 1}–${endWord + 1}`;
}

function* wordMarks(): Generator<SavedItem | undefined> {
  for (const [scope, records] of Object.entries(wordMarkStore.read().scopes)) {
    const [, book, chapter] = SCOPE.exec(scope) ?? [];
    if (!book) continue;
    yield* each(records, (mark) => {
      // The check comes before versesOf and markLabel, so that they are given only marks that the
      // store accepts.
      if (!wordMarkStore.isSound(mark)) return undefined;
      // A mark over several verses is named after the first one listed, and opens there. If no
      // verse is listed, verse 1 of the chapter stands in.
      const { ref, open } = versePlace(book, Number(chapter), versesOf(mark)[0] ?? 1);
      return {
        id: `wm:${scope}:${mark.id}`,
        module: 'highlights',
        kind: 'Marks',
        title: ref,
        ...wordsOf(joinKnown(' · ', capitalize(markLabel(mark)), mark.phrase)),
        ref,
        updatedAt: timeOf(mark.createdAt),
        open,
      };
    });
  }
}

function* ink(): Generator<SavedItem | undefined> {
  for (const [key, verses] of Object.entries(inkStore.get())) {
    // The key has three parts, as in "kjv|John|3". The version appears only in the title, as "John
    // 3:16 (KJV)"; the ref leaves it out.
    const [version = '', book = '', chapter] = key.split('|');
    yield* each(Object.entries(verses), ([verse, items]) => {
      // An emptied verse must be left out before the time is worked out, since Math.max of no
      // values is -Infinity.
      if (items.length === 0) return undefined;
      // Whatever is not a stroke counts as an icon: five items, three of them with t equal to 's',
      // make 3 strokes and 2 icons. A count of zero is passed on as 0 and not worded as "0 icons".
      const strokes = items.filter(({ t }) => t === 's').length;
      const icons = items.length - strokes;
      const { ref, open } = versePlace(book, Number(chapter), Number(verse));
      const drawn = joinKnown(
        ', ',
        strokes && plural(strokes, 'stroke'),
        icons && plural(icons, 'icon'),
      );
      // There is no date on the record, so the newest time found in the ids of the drawn items is
      // used; an id that holds none counts as 0.
      return {
        id: `ink:${key}:${verse}`,
        module: 'highlights',
        kind: 'Marks',
        title: `${ref} (${version.toUpperCase()})`,
        snippet: `Drawn on the verse: ${drawn}`,
        ref,
        updatedAt: Math.max(...items.map(({ id }) => idTime(id, 'k'))),
        open,
      };
    });
  }
}

function* libraryBookmarks(): Generator<SavedItem | undefined> {
  for (const [bookId, bookmarks] of Object.entries(getAllBookmarks())) {
    yield* each(bookmarks, (bookmark) => {
      // The _ts of the target is taken off, and the rest is kept as the data to open with. Where
      // that has no snippet, the section number is shown counted from 1, so a sectionIdx of 4
      // reads "Section 5".
      const { _ts, ...data } = bookmarkTarget(bookId, bookmark);
      return {
        id: `libbm:${bookId}:${bookmark.id}`,
        module: 'bookmarks',
        kind: 'Library bookmark',
        title: bookTitleById(bookId, bookId),
        ...wordsOf(data.snippet || `Section ${bookmark.sectionIdx + 1}`),
        updatedAt: timeOf(bookmark.createdAt),
        open: { module: 'LIBRARY', data },
      };
    });
  }
}

/**
 * The book title stored with the entry is preferred, and the catalogue is asked only if that is
 * empty. In the same way a quote goes before a snippet.
 */
function hashtag(entry: TagEntry): SavedItem {
  const { id, bookId, tag, bookTitle, quote, snippet, createdAt } = entry;
  const { _ts, ...data } = tagTarget(entry);
  return {
    id: `tag:${bookId}:${id}`,
    module: 'bookmarks',
    kind: 'Hashtag',
    title: `#${tag}`,
    ...wordsOf(joinKnown(' · ', bookTitle || bookTitleById(bookId, bookId), quote || snippet)),
    updatedAt: timeOf(createdAt),
    open: { module: 'LIBRARY', data },
  };
}

function webBookmark({
  id,
  url,
  title,
  folder,
  tags,
  accessed,
  added,
}: ReturnType<typeof listWebBookmarks>[number]): SavedItem {
  // The snippet may be cut, so the text repeats folder and address in full and adds the tags; a
  // search can then match what is not shown. The last access decides the date, and the time of
  // adding is used only if that gives 0.
  return {
    id: `web:${id}`,
    module: 'bookmarks',
    kind: 'Web bookmark',
    title,
    snippet: clip(joinKnown(' · ', folder, url), SNIPPET_LENGTH),
    text: [folder, url, ...tags].join(' '),
    updatedAt: timeOf(accessed) || timeOf(added),
    open: { module: 'WEB VIEWER', data: { url } },
  };
}

/**
 * Looked up by the start of a saved search. A start that is not listed gives undefined, and the
 * type says so by being Partial.
 */
const SEARCH_STARTS: Partial<Record<string, string>> = {
  word: 'a word in all its forms',
  form: 'a form or kind of word',
  use: 'how a word is used',
  pattern: 'a grammatical pattern',
  reading: 'a word from the reader',
};

function savedSearch({
  id,
  title,
  g,
  savedAt,
}: ReturnType<typeof listSavedSearches>[number]): SavedItem {
  // Only 'hebrew-ot' is told apart; every other value of lang is labelled as Greek.
  const corpus = g.lang === 'hebrew-ot' ? 'Hebrew OT' : 'Greek NT';
  // The target carries the whole stored query, not its id, so the search screen is handed
  // everything that was saved in g.
  return {
    id: `morph:${id}`,
    module: 'searches',
    kind: 'Morphology search',
    title: title || 'Saved search',
    snippet: joinKnown(' · ', corpus, SEARCH_STARTS[g.start]),
    updatedAt: timeOf(savedAt),
    open: {
      module: 'WORD STUDY',
      data: { view: 'search', search: { guided: g }, _alwaysNew: true },
    },
  };
}

function studySheet(sheet: StudySheet): SavedItem {
  const { id, title, items, updated, created } = sheet;
  // The snippet only counts the items, so the contents of the sheet can be found by a search
  // through the text alone.
  return {
    id: `sheet:${id}`,
    module: 'sheets',
    kind: 'Study sheet',
    title: title || 'Untitled sheet',
    snippet: plural(items.length, 'item'),
    text: sheetToText(sheet),
    updatedAt: timeOf(updated) || timeOf(created),
    open: { module: 'STUDY SHEETS', data: { openSheetId: id } },
  };
}

function illustration(saved: Illustration): SavedItem {
  const { id, title, content, source, tags, updatedAt, createdAt } = saved;
  // The target names the illustration by its title and not by its id, so the title must be passed
  // on as stored, without clipping it.
  return {
    id: `illustration:${id}`,
    module: 'illustrations',
    kind: 'Illustration',
    title,
    snippet: clip(content, SNIPPET_LENGTH),
    text: [content, source, ...tags].join(' '),
    updatedAt: timeOf(updatedAt) || timeOf(createdAt),
    open: { module: 'SERMON CREATOR', data: { findIllustration: title } },
  };
}

function workflow({ id, name, description, phases, updatedAt }: StudyWorkflow): SavedItem {
  // Steps are counted over all phases: two phases with 2 and 3 steps make 5. In the snippet the
  // description is clipped before the count is joined to it, so a long description can't push the
  // count out.
  const steps = phases.flatMap((phase) => phase.steps);
  const titles = phases.map((phase) => phase.title);
  const instructions = steps.flatMap((step) => [step.title, step.instruction]);
  return {
    id: `workflow:${id}`,
    module: 'workflows',
    kind: 'Workflow',
    title: name || 'Untitled workflow',
    snippet: joinKnown(' — ', clip(description, SNIPPET_LENGTH), plural(steps.length, 'step')),
    text: [description, ...titles, ...instructions].join(' '),
    updatedAt: timeOf(updatedAt),
    open: { module: 'STUDY WORKFLOWS', data: { openWorkflowId: id } },
  };
}

function plan(): Iterable<SavedItem | undefined> {
  const { entries, events } = sermonPlan.get();
  // A day may have an entry, events or both. The Set lists a day with both only once, and the
  // fallbacks below serve a day that has just one of them. A day with nothing but the event
  // "Easter" is titled "Easter", and the written-out date is the title of last resort.
  return each([...new Set([...Object.keys(entries), ...Object.keys(events)])], (date) => {
    const { topic, text, series, notes } = entries[date] ?? {};
    const onThatDay = events[date] ?? [];
    const day = longDate(parseDateKey(date));
    return {
      id: `plan:${date}`,
      module: 'documents',
      kind: 'Sermon plan',
      title: topic || text || onThatDay[0] || series || day,
      ...wordsOf(joinKnown(' · ', day, text, series, ...onThatDay, notes)),
      updatedAt: 0,
      open: { module: 'SERMON CREATOR', data: { openPlanDay: date } },
    };
  });
}

/** "qm.notes.John 3:16.stage2" */
const STAGE_NOTE = /^qm\.notes\.(.+)\.stage\d+$/;

function* stageNotes(): Generator<SavedItem | undefined> {
  for (const key of kvStore.keys()) {
    // From "qm.notes.John 3:16.stage2" this takes "John 3:16". For any other key ref is empty, so
    // the value is never fetched and the loop goes on, as it does for a blank note. Two stages of
    // one verse become two items with the same title, told apart by the full key in their ids.
    const [, ref = ''] = STAGE_NOTE.exec(key) ?? [];
    const text = ref && kvStore.getItem(key);
    if (!text?.trim()) continue;
    yield {
      id: `stage:${key}`,
      module: 'notes',
      kind: 'Verse study note',
      title: ref,
      ...wordsOf(text),
      ref,
      updatedAt: 0,
      open: { module: 'VERSE STUDY', data: { verseRef: ref } },
    };
  }
}

function collected({ id, title, source, snippet, addedAt }: StudyCollectionItem): SavedItem {
  // The target has no data, so this opens the screen as a whole and not the single piece of
  // material.
  return {
    id: `collected:${id}`,
    module: 'documents',
    kind: 'Study material',
    title,
    ...wordsOf(joinKnown(' · ', source, snippet)),
    updatedAt: timeOf(addedAt),
    open: { module: 'STUDY MATERIAL' },
  };
}

function memorize(): Iterable<SavedItem | undefined> {
  return each(Object.entries(readMemoryLists()), ([id, list]) => {
    const { title, verses, description } = list;
    // The references make the snippet, and verses without one are left out of it. The description
    // is shown only when no reference is left, but a search covers it in either case.
    const refs = verses.map(({ ref }) => ref).filter(Boolean);
    // The two dates are read as unknown, so nothing is assumed about their form before timeOf gets
    // them. If both give 0, the id is tried: "custom-1700000000000" yields 1700000000000.
    const { updatedAt, createdAt } = list as { updatedAt?: unknown; createdAt?: unknown };
    return {
      id: `mem:${id}`,
      module: 'memorize',
      kind: 'Memory list',
      title: title || 'My list',
      snippet: clip(refs.join(', ') || description, SNIPPET_LENGTH),
      text: [description, ...verses.flatMap(({ ref, text }) => [ref, text])].join(' '),
      updatedAt: timeOf(updatedAt) || timeOf(createdAt) || idTime(id, 'custom-'),
      open: { module: 'MEMORIZE', data: { openMemoryList: id } },
    };
  });
}

function readingPlan({ id, title, divisions, updatedAt, createdAt }: ReadingPlan): SavedItem {
  // The snippet sets the finished readings against all of them, as in "3 of 10 readings done"; a
  // plan without divisions counts 0 of 0.
  const done = divisions.filter((division) => division.done).length;
  return {
    id: `rp:${id}`,
    module: 'documents',
    kind: 'Reading plan',
    title: title || 'Reading plan',
    snippet: `${done} of ${plural(divisions.length, 'reading')} done`,
    text: divisions.map(({ label }) => label).join(' '),
    updatedAt: timeOf(updatedAt) || timeOf(createdAt),
    open: { module: 'READING PLANS' },
  };
}

/** What the user has written about a built-in event. */
function eventNote([id, texts]: [string, Partial<EventTexts>]): SavedItem | undefined {
  const { title, year, summary, whyMatters, userNotes } = texts;
  // The title is kept out of the joined words, so the test below has to ask for both: an event
  // that was merely renamed still gives an item, and one with all fields empty gives none.
  const written = joinKnown(' · ', userNotes, year, summary, whyMatters);
  if (!written && !title) return undefined;
  return {
    id: `event:${id}`,
    module: 'timelines',
    kind: 'Timeline event',
    title: title || 'Notes on an event',
    ...wordsOf(written),
    updatedAt: 0,
    open: { module: 'TIMELINE' },
  };
}

function timeline({ id, title, description, entries }: CustomTimeline): SavedItem {
  // The date is the newest time held in the id of the timeline or of one of its entries. Adding an
  // entry can therefore raise it, but editing the words of one does not, as ids are all that is
  // looked at.
  const times = entries.map((entry) => idTime(entry.id, 'ce_'));
  const count = entries.length === 1 ? '1 entry' : `${entries.length} entries`;
  const texts = entries.flatMap(({ title, year, summary, whyMatters, userNotes, refs }) => [
    title,
    year,
    summary,
    whyMatters,
    userNotes,
    ...refs,
  ]);
  return {
    id: `tl:${id}`,
    module: 'timelines',
    kind: 'Custom timeline',
    title: title || 'Untitled Timeline',
    snippet: joinKnown(' — ', clip(description, SNIPPET_LENGTH), count),
    text: [description, ...texts].join(' '),
    updatedAt: Math.max(idTime(id, 'ct_'), ...times),
    open: { module: 'TIMELINE', data: { openTimelineId: id } },
  };
}

/**
 * The notes are handed in with their contents, unlike in the collectors above, which read their
 * stores themselves. Using noteFileItem before its declaration works because this body runs only
 * when called, after the module has loaded.
 */
export function noteFileItems(notes: NoteWithText[]): Iterable<SavedItem | undefined> {
  return each(notes, noteFileItem);
}

/** A note that has not changed is the same object, and is not looked at again. */
const noteFileItem = oncePer((note: NoteWithText): SavedItem => {
  const { fullPath, title, name, modified, content } = note;
  // The marker in the content decides, not the folder or the name. It sets module and kind, and
  // the line that holds it is taken out so that it does not become part of the words shown.
  const isTranscript = content.includes('*Sermon recorded ');
  const words = isTranscript ? content.replace(TRANSCRIPT, '') : content;
  return {
    id: `file:${fullPath}`,
    module: isTranscript ? 'recordings' : 'notes',
    kind: isTranscript ? 'Sermon transcript' : 'Note',
    title: title || name || fullPath,
    ...wordsOfMarkdown(words),
    updatedAt: timeOf(modified),
    open: noteFileTarget(note),
  };
});

/**
 * These bounds tell a time from ordinary letters. Eight characters of an id can always be read in
 * base 36: "abcdefgh" gives about 0.8 trillion, which is below the lower bound and so counts as no
 * time.
 */
const EARLIEST = 1_400_000_000_000;
const LATEST = 4_000_000_000_000;

/** Some ids hold the time of their making, in decimal digits or in base 36; otherwise 0. */
export function idTime(id: unknown, prefix: string): number {
  const text = String(id ?? '');
  if (!text.startsWith(prefix)) return 0;
  const rest = text.slice(prefix.length);
  // Digits must be tried first, as they are valid in base 36 too: the first eight of
  // "1700000000000" would be read as a far smaller number and rejected. Thirteen digits are
  // returned without a check of the bounds.
  const [digits] = /^\d{13}/.exec(rest) ?? [];
  if (digits) return Number(digits);
  // With the prefix 'k', "kloyw3v28" leaves "loyw3v28", which is 1700000000000 in base 36. Only
  // the first eight characters count, so whatever follows them in the id does no harm.
  const [letters] = /^[\da-z]{8}/.exec(rest) ?? [];
  const time = letters ? Number.parseInt(letters, 36) : 0;
  return time > EARLIEST && time < LATEST ? time : 0;
}
