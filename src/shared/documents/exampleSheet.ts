/*
 * Gathers the contents of an example study sheet and makes that sheet once. Opening it first
 * checks that the texts are ready, then loads the items, looks for a sheet of the same title, and
 * only then creates, fills, links and arranges a new one. The verses are required; the passage and
 * the person from the library may be missing. The passage loader and the verses also serve the
 * example documents.
 */
import { emit } from '@contract/events';
import { EXAMPLE_PASSAGE_FILE, type ExamplePassage } from '@contract/exampleStudy';
import { PEOPLE_INDEX_FILE, type PeopleIndexFile } from '@contract/people';
import type { NewSheetItem, PersonItem, VerseItem } from '@contract/studySheet';
import { plainVerseText } from '@core/bible/verseMarkup';
import { bibleBookModules } from '@/data/bibleBookModules';
import { KJV_TEXT } from '@/data/installed';
import { fetchJsonOrNull } from '@/store/content';
import { whyAwaited, whyMissing } from '@/store/contentStatus';
import { joinKnown } from '@/store/study/plainText';
import { addSheetItem, addSheetLink, setSheetItemPosition } from '@/store/study/sheetChanges';
import { paraSheetItem } from '@/store/study/sheetParagraphs';
import { createSheet, listSheets } from '@/store/study/sheets';

/**
 * Also the key by which an existing example sheet is found: under a changed title the next opening
 * would make a second one.
 */
export const EXAMPLE_TITLE = 'Baptism in Acts (example)';

/** Whom the passage from the library quotes. */
export const EXAMPLE_SPEAKER = 'Alexander Campbell';

const COMMENTARY =
  '<p>A crowd in Jerusalem, a traveller on a desert road, a persecutor in Damascus: each hears of ' +
  `Jesus, and each is baptized without delay. ${EXAMPLE_SPEAKER}, in the speech that the history ` +
  'quotes, sets the first and the last of them side by side to show how much baptism means.</p>';

export function loadExamplePassage(): Promise<ExamplePassage | null> {
  return fetchJsonOrNull(EXAMPLE_PASSAGE_FILE);
}

/** Null where the King James text is not installed. */
export function exampleVerses(): [VerseItem, VerseItem, VerseItem] | null {
  // All three or none: one missing chapter makes the whole result null.
  const [call, road, damascus] = [fromActs(2, 38), fromActs(8, 36, 38), fromActs(22, 16)];
  return call && road && damascus && [call, road, damascus];
}

/** Null without the King James text; without the library, only the verses and the commentary. */
export async function exampleSheetItems(): Promise<NewSheetItem[] | null> {
  const verses = exampleVerses();
  // The two load side by side, and either may come back null; the filter below then drops it.
  const [passage, person] = await Promise.all([loadExamplePassage(), loadSpeaker()]);
  const fromLibrary = [passage && paraSheetItem(passage.place), person].filter(
    (item) => item !== null,
  );
  // The verses must stay first and in this order, since `openExampleSheet` takes the first two
  // added items as the ends of its links.
  return verses && [...verses, ...fromLibrary, { kind: 'text', html: COMMENTARY }];
}

/** False, with a notice, while its texts are being built: what is made then would stay without them. */
export function isExampleReady(): boolean {
  const name = 'The example';
  const message =
    whyMissing({ ...KJV_TEXT, name }) ??
    whyAwaited({ path: EXAMPLE_PASSAGE_FILE, name }) ??
    whyAwaited({ path: PEOPLE_INDEX_FILE, name });
  // Only the first reason found is shown: the Bible text comes before the passage, and the passage
  // before the people.
  if (message) emit('qm-link-toast', { message });
  return !message;
}

/** The example sheet's id; the sheet is made the first time. Null once the user has been told why not. */
export async function openExampleSheet(): Promise<string | null> {
  if (!isExampleReady()) return null;
  const items = await exampleSheetItems();
  // Looked up after the last await, with none from here to `createSheet`. Two calls at one time
  // therefore give one sheet: the second finds what the first has made. Moved above the loading,
  // both could find nothing.
  const existing = listSheets().find(({ title }) => title === EXAMPLE_TITLE);
  if (existing || !items) return existing?.id ?? null;

  const { id } = createSheet(EXAMPLE_TITLE);
  // An item that could not be added gives an empty list here, so `added` holds only what is on the
  // sheet.
  const added = items.flatMap((item) => addSheetItem(id, item).item ?? []);
  const [call = '', road = ''] = added.map((item) => item.id);
  // Found by kind and not by place, because without the library the commentary moves up from sixth
  // to fourth.
  const [paragraph = '', commentary = '', person = ''] = ['para', 'text', 'person'].map(
    (kind) => added.find((item) => item.kind === kind)?.id,
  );
  addSheetLink(id, paragraph, 'expands', call);
  addSheetLink(id, road, 'illustrates', call);
  addSheetLink(id, commentary, 'derives from', paragraph);
  for (const [column, item] of [paragraph, commentary, person].entries()) {
    // The columns start at 2, 36 and 70, all at the same height. A missing item leaves its column
    // empty, and the others do not move up.
    if (item) setSheetItemPosition(id, item, 2 + 34 * column, 236);
  }
  return id;
}

async function loadSpeaker(): Promise<PersonItem | null> {
  const index = await fetchJsonOrNull<PeopleIndexFile>(PEOPLE_INDEX_FILE);
  const card = index?.people.find(({ name }) => name === EXAMPLE_SPEAKER);
  if (!card) return null;
  // Born 1788, died 1866 and the note "Editor." give "1788–1866. Editor."
  const years = joinKnown('–', card.dates?.born, card.dates?.died);
  const summary = joinKnown('. ', years, card.note);
  return { kind: 'person', personId: card.id, name: card.name, summary };
}

/**
 * Gives one verse, or a range when `rangeEnd` is set. (8, 36, 38) becomes "Acts 8:36-38", with
 * each verse's number before its words; (2, 38) becomes "Acts 2:38" without numbers. Null only
 * where the chapter is not there.
 */
function fromActs(chapter: number, verse: number, rangeEnd?: number): VerseItem | null {
  const acts = bibleBookModules.find(({ fullName }) => fullName === 'Acts');
  const verses = acts?.text.kjv?.[chapter]?.verses;
  if (!verses) return null;
  const texts = verses
    .filter(({ num }) => num >= verse && num <= (rangeEnd ?? verse))
    .map(({ num, text }) => (rangeEnd ? `${num} ` : '') + plainVerseText(text));
  return {
    kind: 'verse',
    ref: `Acts ${chapter}:${verse}${rangeEnd ? `-${rangeEnd}` : ''}`,
    translation: 'KJV',
    book: 'Acts',
    chapter,
    verse,
    ...(rangeEnd && { rangeEnd }),
    text: texts.join(' '),
  };
}
