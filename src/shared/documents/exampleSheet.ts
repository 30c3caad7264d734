import type { TextItem, VerseItem } from '@contract/studySheet';
import { plainVerseText } from '@core/bible/verseMarkup';
import { bibleBookModules } from '@/data/bibleBookModules';
import { addSheetItem, addSheetLink, setSheetItemPosition } from '@/store/study/sheetChanges';
import { createSheet, listSheets } from '@/store/study/sheets';

export const EXAMPLE_TITLE = 'Baptism in Acts (example)';

const COMMENTARY =
  '<p>A crowd in Jerusalem, a traveller on a desert road, a persecutor in Damascus: each hears of ' +
  'Jesus, and each is baptized without delay. Peter’s answer gives the pattern, and the two later ' +
  'accounts show it in a single life.</p>';

/** Null where the King James text is not installed. */
export function exampleSheetItems(): [VerseItem, VerseItem, VerseItem, TextItem] | null {
  const [call, road, damascus] = [fromActs(2, 38), fromActs(8, 36, 38), fromActs(22, 16)];
  return call && road && damascus && [call, road, damascus, { kind: 'text', html: COMMENTARY }];
}

/** The example sheet's id; the sheet is made the first time. */
export function openExampleSheet(): string | null {
  const existing = listSheets().find(({ title }) => title === EXAMPLE_TITLE);
  if (existing) return existing.id;
  const items = exampleSheetItems();
  if (!items) return null;

  const { id } = createSheet(EXAMPLE_TITLE);
  const [call = '', road = '', , commentary = ''] = items.map(
    (item) => addSheetItem(id, item).item?.id,
  );
  addSheetLink(id, road, 'illustrates', call);
  setSheetItemPosition(id, commentary, 36, 236);
  return id;
}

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
