/** The five hundred best known items of each kind, and the cards of a quiz that were made of them. */
import type { WorldCategory } from '@contract/timeline';
import type { Folder } from '../../step';
import { dateInCentury, fromAstronomicalYear } from '../years';
import { dateInYear, FIRST_CHRONICLES } from './dateInYear';
import type { FoundEvent } from './foundEvent';

interface Row {
  item: string;
  itemLabel: string;
  year: string;
  sitelinks: string;
  authorLabel?: string;
  composerLabel?: string;
  creatorLabel?: string;
  lyricistLabel?: string;
  warLabel?: string;
  description?: string;
}

interface Card {
  qid: string;
  /** A sentence: "Ottoman Empire is established". */
  title: string;
  subtitle: string;
  year: number;
  wikipediaSlug: string;
}

type Summarise = (row: Row, dateIn: (list: string) => string | undefined) => string | undefined;

const FOUNDED = 'historical-countries-creation-year';
const ENDED = 'historical-states-fall-year';

const QUERIES: [name: string, category: WorldCategory, summarise: Summarise][] = [
  ['battles-year', 'battles', ({ warLabel }) => after('Part of: ', warLabel)],
  ['wars-start-year', 'wars', () => undefined],
  [FOUNDED, 'nations-formed', (_, dateIn) => after('A state that lasts until ', dateIn(ENDED))],
  [
    ENDED,
    'nations-dissolved',
    (_, dateIn) => after('The end of a state founded in ', dateIn(FOUNDED)),
  ],
  ['books-publication-year', 'books', ({ authorLabel }) => after('Book by ', authorLabel)],
  [
    'paintings-creation-year',
    'artworks',
    ({ creatorLabel }) => after('Painting by ', creatorLabel),
  ],
  [
    'sculptures-creation-year',
    'artworks',
    ({ description, creatorLabel }) => description || after('Sculpture by ', creatorLabel),
  ],
  ['historical-hymns-and-carols', 'music', (row) => ofMusic('Hymn or carol', row)],
  ['historical-national-anthems', 'music', (row) => ofMusic('National anthem', row)],
];

const DECKS: [name: string, category: WorldCategory][] = [
  ['history-nations', 'nations-formed'],
  ['entertainment-books', 'books'],
  ['entertainment-plays', 'books'],
  ['entertainment-songs', 'music'],
];

export function readWellKnown(source: Folder): FoundEvent[] {
  const cards = new Map(readCards(source).map((card) => [card.qid, card]));
  const lists = new Map(
    QUERIES.map(([name]) => {
      const rows: Row[] = JSON.parse(source.text(`content/queries/${name}/rows.json`));
      return [name, new Map(rows.map((row) => [qidOf(row), row]))];
    }),
  );
  const fromQueries = QUERIES.flatMap(([name, category, summarise]) =>
    [...(lists.get(name) ?? [])].map(([qid, row]): FoundEvent => {
      const dateIn = (list: string) => {
        const other = lists.get(list)?.get(qid);
        const date = other && dateOf(other, category);
        if (!date || isFirstYear(date)) return undefined;
        return date.yearLabel.replace(/^.*(?:century|\ds$)/, 'the $&');
      };
      // A book has a row for each edition, and its card the first of them.
      const card = category === 'books' ? cards.get(qid) : undefined;
      return {
        category,
        qid,
        ...dateOf(card ?? row, category),
        title: row.itemLabel,
        summary: summarise(row, dateIn),
        sitelinks: Number(row.sitelinks),
      };
    }),
  );
  const all = [
    ...fromQueries,
    ...DECKS.flatMap(([name, category]) => readDeck(source, name, category)),
  ];
  return all.filter(isDated);
}

/** The year 1500 may stand for a work of 1500, of that decade, or of either century. */
function isDated(event: FoundEvent): boolean {
  const { category, year } = event;
  const isWork = category === 'artworks' || category === 'music';
  return !isFirstYear(event) && (!isWork || year < 0 || year % 100 !== 0);
}

/** The first year before or after Christ may stand for a century or a millennium. */
function isFirstYear({ year }: Pick<FoundEvent, 'year'>): boolean {
  return year === 1 || year === fromAstronomicalYear(-1);
}

/** The cards also have what is less known than the rows. */
function readDeck(source: Folder, name: string, category: WorldCategory): FoundEvent[] {
  return readCardsOf(source, `public/decks/all-${name}.json`).map((card) => ({
    category: / falls$/.test(card.title) ? 'nations-dissolved' : category,
    qid: card.qid,
    ...dateOf(card, category),
    title: nameOn(card),
    summary: card.subtitle,
  }));
}

const PREDICATE =
  /’? (?:(?:is|are) (?:established|proclaimed|published|Published|founded)|begins|falls|premieres|dates to)$/;

function nameOn({ title }: Card): string {
  return title.replace(PREDICATE, '').replace(/^‘/, '');
}

/** The titles of the encyclopedia's articles, by item. */
export function readArticles(source: Folder): Map<string, string> {
  return new Map(
    readCards(source).map(({ qid, wikipediaSlug }) => [
      qid,
      decodeURIComponent(wikipediaSlug).replaceAll('_', ' '),
    ]),
  );
}

function readCards(source: Folder): Card[] {
  const decks = source.list().filter((path) => path.startsWith('public/decks/'));
  return decks.flatMap((path) => readCardsOf(source, path));
}

function readCardsOf(source: Folder, path: string): Card[] {
  return JSON.parse(source.text(path));
}

function qidOf({ item }: Row): string {
  return item.slice(item.lastIndexOf('/') + 1);
}

/**
 * The founding or the end of an ancient state, and a battle before the first chronicles, is often known to
 * the century only. Such a year is given as it is, without the shift by one.
 */
function dateOf({ year }: Pick<Row | Card, 'year'>, category: WorldCategory) {
  const given = Number(year);
  const isCentury =
    given % 100 === 0 && given < (category.startsWith('nations-') ? 0 : FIRST_CHRONICLES);
  return isCentury ? dateInCentury(given) : dateInYear(fromAstronomicalYear(given), category);
}

/** Nothing when the name is missing, or only the number of an item. */
function after(words: string, name: string | undefined): string | undefined {
  return name && !/^Q\d+$|^https?:/.test(name) ? words + name : undefined;
}

function ofMusic(kind: string, { lyricistLabel, composerLabel }: Row): string {
  const makers = [after('words by ', lyricistLabel), after('music by ', composerLabel)];
  return [kind, ...makers.filter(Boolean)].join(', ');
}
