/**
 * One record of everything that follows the account, as its screens write and show it. The table
 * has a row for each of the account's keys, so that a new kind cannot be forgotten.
 */
import type { STORED_KEYS } from '@contract/storedKeys';
import { createMarginDraft } from '@/screens/bible/marginNotes/draft';
import * as shelves from '@/screens/library/shelves/collections';
import { ownApproaches, saveOwnApproach } from '@/screens/sermon/approaches/ownApproaches';
import {
  changeSermon,
  flushSermon,
  sermonDocument,
} from '@/screens/sermon/document/sermonDocument';
import * as illustrations from '@/screens/sermon/illustrations/illustrations';
import { withTexts } from '@/screens/sermon/planner/plan';
import { createOpenDocument, newDocument } from '@/screens/study/myStudy/documents/openDocument';
import * as workflows from '@/screens/study/workflows/store/workflows';
import { deleteMemoryList, saveMemoryList } from '@/screens/teaching/memory/lists';
import * as searches from '@/shared/corpus/savedSearches';
import { newWritingBlock, newWritingDoc, withRemoved } from '@/shared/documents/writing/document';
import * as writing from '@/shared/documents/writing/entries';
import { openNewWriting, openWriting } from '@/shared/documents/writing/openDocument';
import { saveWritingDocChecked } from '@/shared/documents/writing/saveDocument';
import * as bibliography from '@/shared/library/bibliography/entries';
import { recordBookVisit } from '@/shared/library/bibliography/visits';
import * as libraryBookmarks from '@/shared/library/bookmarks';
import { libraryTags } from '@/shared/library/libraryTags';
import * as webBookmarks from '@/shared/web/webBookmarks';
import * as timelines from '@/store/customTimelines';
import * as debateNotes from '@/store/dialecticalNotes';
import { eventEdits, resetEventEdit, saveEventEdit } from '@/store/eventEdits';
import { addHighlights, highlightStore, removeHighlights } from '@/store/highlights';
import { ownIllustrations } from '@/store/illustrations';
import { changeInk, inkStore, settleInk } from '@/store/ink';
import { memoryLists } from '@/store/memoryLists';
import * as marginNotes from '@/store/notes/marginNotes';
import * as paragraphNotes from '@/store/notes/paragraphNotes';
import { sermonPlan } from '@/store/sermonPlan';
import * as myStudy from '@/store/study/myStudy';
import { addSheetItem, removeSheetItem, writeSheetText } from '@/store/study/sheetChanges';
import * as sheets from '@/store/study/sheets';
import { studyCollection } from '@/store/study/studyCollection';
import { undoable } from '@/store/undoable';
import * as versePoints from '@/store/versePoints';

/**
 * The id is whatever the same kind's `edit` and `remove` can find the record by: a stored id, a
 * day, a slot number, or two ids joined by a space where records are nested, as in a sheet and its
 * item.
 */
export interface Shown {
  id: string;
  text: string;
}

/**
 * In most kinds `edit` takes what the screen shows at the moment of typing, and the function it
 * returns hands that over together with the new text. Reading the old text only inside the
 * returned function would hide a change made in between.
 */
interface Kind {
  /** What its screen shows. */
  list(): Shown[];
  /** False where there is no room for another. */
  add(text: string): unknown;
  /**
   * Types into its editor or form, and gives what saves it: somebody else may write in between. Absent
   * where the user can only add and remove.
   */
  edit?(id: string, text: string): () => unknown;
  /**
   * Absent where records can only be added, as with `approachKind`.
   */
  remove?(id: string): unknown;
}

const BOOK = '7';
const CHAPTER = 'bible:John:3';
const INK_KEY = 'kjv|John|3';
const VERSE = ['John', 3, 16] as const;
/**
 * The only days that `planKind` fills, so it has room for three records.
 */
const DAYS = ['2027-01-03', '2027-01-10', '2027-01-17'];
/**
 * The only events that `eventEditKind` fills, in this order.
 */
const EVENTS = ['exodus', 'exile', 'pentecost'];
const SERMON_TEXTS = ['introduction', 'conclusion'] as const;

/**
 * Gives 12 for "Sentence 12." and takes the first number if there are several. Without a sentence
 * it is NaN, so callers must pass text that holds one.
 */
const numberIn = (text: string) => Number(/Sentence (\d+)/.exec(text)?.[1]);
/**
 * The cast hides that an id without a space has no second part. `sermonKind.edit` relies on this:
 * "introduction" gives undefined there, and "detail 2" gives "2".
 */
const splitId = (id: string) => id.split(' ') as [string, string];
/**
 * What the screen shows for a record now, or an empty text if it is gone. Kinds pass it on as the
 * text that the user had before them while typing.
 */
const textIn = (kind: Kind, id: string) => kind.list().find((shown) => shown.id === id)?.text ?? '';

const marginNoteKind: Kind = {
  list: () => marginNotes.getMarginNotes(...VERSE),
  add: (text) => marginNotes.addMarginNote(...VERSE, text),
  // The draft is opened on the note as it stands now, and stored only when the returned function
  // runs. If the note is already gone, the draft is opened without one.
  edit(id, text) {
    const note = marginNotes.getMarginNotes(...VERSE).find((other) => other.id === id);
    const draft = createMarginDraft({ book: 'John', chapter: 3 }, 16, note);
    return () => draft.store(text);
  },
  remove: (id) => marginNotes.deleteMarginNote('John', 3, id),
};

const versePointKind: Kind = {
  // The id is the point's place counted from 1, so places are numbered before empty ones are
  // dropped. With "a", "" and "b" the ids are 1 and 3; filtering first would make "b" 2, and an
  // edit would hit the wrong place.
  list: () =>
    versePoints
      .getVersePoints(...VERSE)
      .map((text, at) => ({ id: String(at + 1), text }))
      .filter(({ text }) => text),
  // Takes the first empty place. If there is none, `findIndex` gives -1 and the place passed on is
  // 0, so the answer of `setVersePoint` decides what `add` reports.
  add(text) {
    const free = versePoints.getVersePoints(...VERSE).findIndex((point) => !point);
    return versePoints.setVersePoint(...VERSE, free + 1, text, '');
  },
  edit(id, text) {
    const known = textIn(versePointKind, id);
    return () => versePoints.setVersePoint(...VERSE, Number(id), text, known);
  },
  // A point is removed by saving an empty text in its place, which `list` then leaves out. The
  // other points keep their numbers.
  remove: (id) => versePointKind.edit?.(id, '')(),
};

const debateNoteKind: Kind = {
  list: () => [...debateNotes.getDialecticalNotes('Acts 2:38')],
  add: (text) => debateNotes.addDialecticalNote('Acts 2:38', text),
  // If the note can no longer be edited when it is saved, the text is added as a new note, so that
  // the typed words are not lost.
  edit(id, text) {
    const known = textIn(debateNoteKind, id);
    return () =>
      debateNotes.editDialecticalNote('Acts 2:38', id, text, known) ||
      debateNotes.addDialecticalNote('Acts 2:38', text);
  },
  remove: (id) => debateNotes.deleteDialecticalNote('Acts 2:38', id),
};

/** It has no words, so its place holds the sentence's number. */
const highlightKind: Kind = {
  list: () =>
    (highlightStore.read().scopes[CHAPTER] ?? [])
      .filter(highlightStore.isSound)
      .map(({ id, anchor }) => ({ id, text: `Sentence ${anchor.startWord}.` })),
  // The highlight covers a single word whose number is that of the sentence: "Sentence 12." starts
  // and ends at word 12, and `list` turns `startWord` back into "Sentence 12.". This is why there
  // is no `edit`.
  add(text) {
    const [startWord, endWord] = [numberIn(text), numberIn(text)];
    addHighlights(CHAPTER, [{ verseNum: 16, startWord, endWord }], 'yellow');
  },
  remove: (id) => removeHighlights(CHAPTER, [id]),
};

const inkKind: Kind = {
  // Only icons carry a text here. Other ink is still listed, with an empty text, so that it can be
  // removed by its id.
  list: () =>
    (inkStore.get()[INK_KEY]?.['16'] ?? []).map(({ id, ...item }) => ({
      id,
      text: 'icon' in item ? item.icon : '',
    })),
  // The id is made from the text, so the same text gives the same id again. The wait for
  // `settleInk` keeps `add` from finishing while the change is still under way.
  async add(text) {
    const item = { id: `k${text}`, t: 'i', icon: text, c: 'red', sz: 1, x: 0, y: 0 } as const;
    changeInk({ added: [{ key: INK_KEY, verse: '16', item }], removed: [] });
    await settleInk();
  },
  async remove(id) {
    // `changeInk` takes the whole item and not its id, so the item is looked up first. If it is
    // gone, nothing is removed.
    const item = inkStore.get()[INK_KEY]?.['16']?.find((other) => other.id === id);
    if (item) changeInk({ added: [], removed: [{ key: INK_KEY, verse: '16', item }] });
    await settleInk();
  },
};

const collectedKind: Kind = {
  list: () => studyCollection.getItems().map(({ id, snippet }) => ({ id, text: snippet })),
  // The text serves as the id too, so a record can be removed by its own sentence.
  add: (text) => studyCollection.addItem({ id: text, nav: null, snippet: text }),
  remove: (id) => studyCollection.removeItem(id),
};

const sheetKind: Kind = {
  // Items of all sheets come in one list, so each id names the sheet and then the item. `splitId`
  // takes them apart again, which needs ids without spaces.
  list: () =>
    sheets.listSheets().flatMap((sheet) =>
      sheet.items.map((item) => ({
        id: `${sheet.id} ${item.id}`,
        text: item.kind === 'text' ? item.html : '',
      })),
    ),
  // Everything goes to the first sheet, and one is created only if there is none. Both devices
  // thus tend to write into the same sheet once they have synced.
  add: (html) =>
    addSheetItem((sheets.listSheets()[0] ?? sheets.createSheet('Grace')).id, {
      kind: 'text',
      html,
    }),
  // The sheet and the text known to the user are both taken at typing. If the sheet was not there
  // then, saving does nothing.
  edit(id, html) {
    const [sheetId, itemId] = splitId(id);
    const sheet = sheets.getSheet(sheetId);
    const known = textIn(sheetKind, id);
    return () => sheet && writeSheetText(sheet, itemId, html, known);
  },
  remove: (id) => removeSheetItem(...splitId(id)),
};

const workflowKind: Kind = {
  list: () => workflows.listWorkflows().map(({ id, description }) => ({ id, text: description })),
  add: (description) =>
    workflows.saveWorkflow({ ...workflows.workflowFromTemplate(), name: 'Method', description }),
  // The copy taken at typing is saved whole, with only the description replaced, so `saveEdited`
  // also receives the other fields as they were at that time.
  edit(id, description) {
    const workflow = workflows.getWorkflow(id);
    return () => workflow && workflows.saveEdited({ ...workflow, description });
  },
  remove: (id) => workflows.deleteWorkflow(id),
};

const myStudyKind: Kind = {
  list: () => myStudy.listMyStudy().map(({ id, body }) => ({ id, text: body })),
  // Types and saves in one go: the second pair of brackets calls the save that `writeDocument`
  // returns.
  add: (text) => writeDocument(newDocument('sermon'), text)(),
  // For a missing document this still returns a function, because undefined would tell
  // `typeInKind` that the kind cannot be edited at all.
  edit(id, text) {
    const item = myStudy.getMyStudyItem(id);
    return item ? writeDocument(item, text) : () => {};
  },
  remove: (id) => myStudy.removeMyStudyItem(id),
};

/**
 * Opens the document, types the body at once and returns the save for later. `save` is handed over
 * without its object, so it has to work when called on its own.
 */
function writeDocument(item: myStudy.MyStudyItem, body: string): () => Promise<void> {
  const isNew = !myStudy.getMyStudyItem(item.id);
  // A new item is stored before it is opened, and the document is opened on what the store gives
  // back. A known item, or a new one for which the store gives nothing back, is opened as it was
  // passed in.
  const document = createOpenDocument((isNew && myStudy.putMyStudyItem(item)) || item);
  document.edit({ body });
  return document.save;
}

const searchKind: Kind = {
  list: () => searches.listSavedSearches().map(({ id, title }) => ({ id, text: title })),
  // Only the title matters here; the search itself is the same for each record.
  add: (title) =>
    searches.saveSearch(title, {
      start: 'word',
      lang: 'greek-nt',
      words: [],
      gap: 0,
      agree: [],
      scope: 'all',
      narrow: false,
    }),
  remove: (id) => searches.removeSavedSearch(id),
};

const webBookmarkKind: Kind = {
  list: () => webBookmarks.listWebBookmarks().map(({ id, folder }) => ({ id, text: folder })),
  // The sentence's number makes the address, so each sentence gets a bookmark of its own:
  // "Sentence 12." ends in /12.
  add: (folder) =>
    webBookmarks.saveWebBookmark(
      { url: `https://example.org/${numberIn(folder)}` },
      { typed: { folder }, read: {} },
    ),
  // `read` holds the folder that the user saw and `typed` the new one. Both are fixed before
  // somebody else can write. A bookmark that is missing at typing is not created on saving.
  edit(id, folder) {
    const bookmark = webBookmarks.listWebBookmarks().find((other) => other.id === id);
    const edit = { typed: { folder }, read: { folder: bookmark?.folder } };
    return () => bookmark && webBookmarks.saveWebBookmark({ url: bookmark.url }, edit);
  },
  remove: (id) => webBookmarks.removeWebBookmark(id),
};

const libraryTagKind: Kind = {
  list: () => libraryTags.getForBook(BOOK).map(({ id, tag }) => ({ id, text: tag })),
  add: (tag) => libraryTags.addTag(BOOK, { tag }),
  remove: (id) => libraryTags.removeTag(BOOK, id),
};

const libraryNoteKind: Kind = {
  list: () => paragraphNotes.listParagraphNotes(BOOK, 0, 0),
  add: (text) => paragraphNotes.addParagraphNote(BOOK, 0, 0, text),
  // The old text is read at typing, but whether the note still exists is checked at saving. A note
  // deleted in between comes back as a new one with the typed text.
  edit(id, text) {
    const known = textIn(libraryNoteKind, id);
    return () => {
      const isThere = libraryNoteKind.list().some((note) => note.id === id);
      if (isThere) paragraphNotes.editParagraphNote(BOOK, 0, 0, id, text, known);
      else paragraphNotes.addParagraphNote(BOOK, 0, 0, text);
    };
  },
  remove: (id) => paragraphNotes.deleteParagraphNote(BOOK, 0, 0, id),
};

const libraryBookmarkKind: Kind = {
  list: () =>
    libraryBookmarks.getBookmarksForBook(BOOK).map(({ id, snip = '' }) => ({ id, text: snip })),
  add: (snip) => libraryBookmarks.addBookmark(BOOK, 0, 0, { snip }),
  remove: (id) => libraryBookmarks.removeBookmark(BOOK, id),
};

const shelfKind: Kind = {
  // Shelves without the word "Sentence" in their name are left out, so that the random user
  // neither renames nor deletes them. A shelf whose new name lacks the word disappears from this
  // list too.
  list: () =>
    shelves.storedCollections
      .get()
      .filter(({ name }) => name.includes('Sentence'))
      .map(({ id, name }) => ({ id, text: name })),
  add: (name) => shelves.saveCollection({ typed: { name, icon: '📖' }, read: {} }),
  edit(id, name) {
    const edit = { typed: { name }, read: { name: textIn(shelfKind, id) } };
    return () => shelves.saveCollection(edit, id);
  },
  remove: (id) => shelves.deleteCollection(id),
};

const bibliographyKind: Kind = {
  list: () =>
    bibliography
      .listBibliographyEntries()
      .map(({ id, overrides }) => ({ id, text: String(overrides.title ?? '') })),
  // An entry comes from a visit to a book, not from a form. The number gives each sentence its own
  // book, and the title is then typed over the entry like any correction.
  add(title) {
    const entry = recordBookVisit({ bookId: `book ${numberIn(title)}`, page: 1 });
    if (entry) bibliographyKind.edit?.(entry.id, title)();
  },
  edit(id, title) {
    const entry = bibliography.bibliography.get(id);
    const edit = { typed: { title }, read: { title: textIn(bibliographyKind, id) } };
    return () => entry && bibliography.correctBibliographyEntry(entry, edit);
  },
  remove: (id) => bibliography.removeBibliographyEntry(id),
};

const writingKind: Kind = {
  list: () =>
    writing
      .listWritingDocs()
      .flatMap(({ id, doc }) =>
        doc.blocks.map((block) => ({ id: `${id} ${block.id}`, text: block.html })),
      ),
  // Each addition opens a new document with a single paragraph, so documents grow further blocks
  // only by other means.
  add(html) {
    const doc = {
      ...newWritingDoc(),
      title: 'Grace',
      blocks: [newWritingBlock('paragraph', html)],
    };
    const open = openNewWriting();
    saveWritingDocChecked({ ...open, doc });
  },
  // The new blocks are worked out at typing and saved with the document as it was opened then, so
  // `saveWritingDocChecked` gets the user's older view and not the current one.
  edit(id, html) {
    const [docId, blockId] = splitId(id);
    const open = openWriting(docId);
    if (!open) return () => {};
    const blocks = open.doc.blocks.map((block) =>
      block.id === blockId ? { ...block, html } : block,
    );
    return () => saveWritingDocChecked({ ...open, doc: { ...open.doc, blocks } });
  },
  // A document is removed whole when its last block goes, or when it cannot be opened. Otherwise
  // it is saved without the block, and `withRemoved` is given the id of the block that was taken
  // out.
  remove(id) {
    const [docId, blockId] = splitId(id);
    const open = openWriting(docId);
    const blocks = open?.doc.blocks.filter((block) => block.id !== blockId) ?? [];
    if (!open || blocks.length === 0) return writing.removeWritingDoc(docId);
    saveWritingDocChecked({ ...open, doc: withRemoved({ ...open.doc, blocks }, [blockId]) });
  },
};

const sermonKind: Kind = {
  // Details are numbered before empty texts are dropped, so "detail 2" remains the third entry of
  // `mainPointDetails` even if the first two are empty.
  list() {
    const { sermon } = sermonDocument.get();
    const texts = SERMON_TEXTS.map((id) => ({ id, text: sermon[id] }));
    const details = sermon.mainPointDetails.map((text, at) => ({ id: `detail ${at}`, text }));
    return [...texts, ...details].filter(({ text }) => text);
  },
  // Fills the introduction, then the conclusion, then the first empty detail. With all of them
  // full, `detail` is -1, `free` is false, and that false tells `addToKind` that there was no
  // room.
  add(text) {
    const { sermon } = sermonDocument.get();
    const detail = sermon.mainPointDetails.findIndex((other) => !other);
    const free = SERMON_TEXTS.find((id) => !sermon[id]) ?? (detail >= 0 && `detail ${detail}`);
    return free && sermonKind.edit?.(free, text)();
  },
  // Unlike most other kinds, this one changes the sermon already while typing, and only the flush
  // is left for later. "detail 2" gives 2 and replaces that one entry; "conclusion" gives NaN and
  // sets the field of that name.
  edit(id, text) {
    const at = Number(splitId(id)[1]);
    changeSermon(({ mainPointDetails }) =>
      Number.isNaN(at)
        ? { [id]: text }
        : { mainPointDetails: mainPointDetails.toSpliced(at, 1, text) },
    );
    return flushSermon;
  },
  remove: (id) => sermonKind.edit?.(id, '')(),
};

const planKind: Kind = {
  list: () =>
    Object.entries(sermonPlan.get().entries).map(([id, { notes = '' }]) => ({ id, text: notes })),
  // Takes the first day without an entry, and gives false once all three have one.
  add(notes) {
    const free = DAYS.find((day) => !sermonPlan.get().entries[day]);
    return free !== undefined && planKind.edit?.(free, notes)();
  },
  edit(day, notes) {
    const edit = { typed: { notes }, read: { notes: textIn(planKind, day) } };
    // The current plan is passed in when this runs, while `edit` still holds the notes as they
    // were read at typing.
    return () => sermonPlan.update((plan) => withTexts(plan, day, edit));
  },
  remove: (day) => planKind.edit?.(day, '')(),
};

const approachKind: Kind = {
  list: () => Object.values(ownApproaches.get()).map(({ id, name }) => ({ id, text: name })),
  // With neither `edit` nor `remove`, these records only grow in number.
  add: (name) => saveOwnApproach(name, []),
};

const illustrationKind: Kind = {
  list: () => ownIllustrations.get().map(({ id, content }) => ({ id, text: content })),
  add: (content) =>
    illustrations.saveIllustration({ typed: { title: 'Grace', content }, read: {} }),
  edit(id, content) {
    const edit = { typed: { content }, read: { content: textIn(illustrationKind, id) } };
    return () => illustrations.saveIllustration(edit, id);
  },
  remove: (id) => illustrations.deleteIllustration(id),
};

const memoryListKind: Kind = {
  list: () => Object.entries(memoryLists.get()).map(([id, { title }]) => ({ id, text: title })),
  add: (title) => saveMemoryList(title, []),
  remove: (id) => deleteMemoryList(id),
};

const timelineKind: Kind = {
  list: () =>
    timelines.customTimelines.get().flatMap((timeline) =>
      timeline.entries.map(({ id, userNotes }) => ({
        id: `${timeline.id} ${id}`,
        text: userNotes,
      })),
    ),
  // All entries go to the first timeline, which is created when there is none. The id therefore
  // has to be settled before the entry is saved.
  add(userNotes) {
    const [timeline] = timelines.customTimelines.get();
    const id = timeline?.id ?? timelines.createCustomTimeline('Grace', '');
    timelines.saveTimelineEntry({ id, title: 'Grace' }, { typed: { userNotes }, read: {} });
  },
  edit(id, userNotes) {
    const [timelineId, entryId] = splitId(id);
    const edit = { typed: { userNotes }, read: { userNotes: textIn(timelineKind, id) } };
    return () => timelines.saveTimelineEntry({ id: timelineId, title: 'Grace' }, edit, entryId);
  },
  remove: (id) => timelines.deleteTimelineEntry(...splitId(id)),
};

const eventEditKind: Kind = {
  list: () =>
    Object.entries(eventEdits.get()).map(([id, { userNotes = '' }]) => ({ id, text: userNotes })),
  // An event can be edited once for each id in `EVENTS`. When all of them have an edit, the answer
  // is false, for no room.
  add(userNotes) {
    const free = EVENTS.find((id) => !eventEdits.get()[id]);
    return free !== undefined && eventEditKind.edit?.(free, userNotes)();
  },
  edit(id, userNotes) {
    const edit = { typed: { userNotes }, read: { userNotes: textIn(eventEditKind, id) } };
    return () => saveEventEdit(id, edit);
  },
  remove: (id) => resetEventEdit(id),
};

/** Null for what holds no words of the user's. */
const KINDS: Record<keyof (typeof STORED_KEYS)['account'], Kind | null> = {
  qm_verse: null,
  qm_verse_nav_history: null,
  qm_verse_history: null,
  qm_verse_points: versePointKind,
  qm_verse_points_on: null,
  qm_highlights: highlightKind,
  qm_bible_ink: inkKind,
  qm_margin_notes: marginNoteKind,
  qm_margin_notes_on: null,
  qm_dialectical_notes: debateNoteKind,

  qm_study: null,
  qm_study_collection: collectedKind,
  qm_study_pictures: null,
  qm_study_pictures_differing: null,
  'qm_study_sheet:': sheetKind,
  'qm_study_workflow:': workflowKind,
  quillmeridian_my_study: null,
  'quillmeridian_my_study:': myStudyKind,
  qm_morph_saved: null,
  'qm_morph_saved:': searchKind,
  qm_web_bookmarks: null,
  'qm_web_bookmarks:': webBookmarkKind,

  qm_library_tags: libraryTagKind,
  qm_library_notes: libraryNoteKind,
  qm_library_notes_on: null,
  qm_library_bookmarks: libraryBookmarkKind,
  qm_library_collections: shelfKind,
  qm_library_assignments: null,
  qm_library_hits_off: null,
  qm_citation: null,
  qm_citation_settings: null,
  'qm_citation_entry:': bibliographyKind,

  qm_writing_doc: null,
  'qm_writing_doc:': writingKind,
  qm_sermon_draft: sermonKind,
  qm_sermon_draft_document: null,
  'qm.sermonPlanner': planKind,
  qm_sermon_custom_workflows: approachKind,
  quillmeridian_illustrations: illustrationKind,

  // Its lessons are made documents of My Study, and no screen writes it any more.
  quillmeridian_bible_class_creator: null,
  quillmeridian_memorization_custom_lists: memoryListKind,
  quillmeridian_memorization_progress: null,
  quillMeridianAddToMemory: null,
  qm_custom_timelines: timelineKind,
  qm_timeline_event_edits: eventEditKind,

  qm_tags: null,
  qm_collections: null,
  qm_prefs: null,
  qm_bible_prefs: null,
};

/**
 * Leaves out the keys marked null, so everything below deals only with kinds that have records.
 * The order of `KINDS` is kept, which lets a seeded run choose the same kinds again.
 */
const kinds = Object.entries(KINDS).flatMap(([name, kind]) =>
  kind ? [[name, kind] as const] : [],
);
/**
 * Undefined for an unknown name and for a key marked null alike.
 */
const kindOf = (name: string) => kinds.find(([other]) => other === name)?.[1];

/** Saves what was typed last. */
let save: (() => unknown) | undefined;

/**
 * What a device can be asked to do with its records, by the name of the kind. `typeInKind` and
 * `saveTyped` share `save`, so typing must come first, and other work can be done between the two.
 */
export const kindActions = {
  kindNames: () => kinds.map(([name]) => name),
  listKind: (name: string) => kindOf(name)?.list() ?? [],
  /** All that the screens show, by kind. */
  listAll: () => Object.fromEntries(kinds.map(([name, kind]) => [name, kind.list()])),
  async addToKind(name: string, text: string) {
    // Only a plain false means that nothing was added. Several kinds return nothing from `add`,
    // and that counts as success.
    return (await kindOf(name)?.add(text)) !== false;
  },
  /** False where the user can only add and remove. */
  typeInKind(name: string, id: string, text: string) {
    // Replaces whatever was typed before, even if it was never saved. For a kind without `edit` it
    // clears `save`, so a later `saveTyped` does nothing.
    save = kindOf(name)?.edit?.(id, text);
    return save !== undefined;
  },
  async saveTyped() {
    // The function is kept afterwards, so calling this twice runs the same save twice.
    await save?.();
  },
  /** Both in one go. */
  async editInKind(name: string, id: string, text: string) {
    // Keeps its own function and leaves `save` alone, so an edit made here does not disturb text
    // that still waits for `saveTyped`.
    const edited = kindOf(name)?.edit?.(id, text);
    await edited?.();
    return edited !== undefined;
  },
  // The answer tells whether this kind can remove at all, not whether the record was still there.
  async removeFromKind(name: string, id: string) {
    const kind = kindOf(name);
    await kind?.remove?.(id);
    return Boolean(kind?.remove);
  },
  undoRemoval(name: string, id: string): void {
    // `undoable` gives back a function, which is called at once. The result of `remove` is
    // dropped, so nobody waits for a kind whose removal is asynchronous, such as ink.
    undoable(() => void kindOf(name)?.remove?.(id))();
  },
};
