/** One record for each author and debater of the library, and each person whose life it tells. */
import type { Debate } from '@contract/debates';
import type { LifeEvent, PersonRecord } from '@contract/people';
import { type Book, citeOf, sentencesOf } from './books';
import { eventsOf, mergeEvents, sketchOf } from './events';
import { founders } from './lives/founders';
import type { Life } from './lives/life';
import { NOTES } from './lives/notes';
import { pioneers } from './lives/pioneers';
import { preachers } from './lives/preachers';
import { subjects } from './lives/subjects';
import { worthies } from './lives/worthies';
import {
  COMMON_NAMES,
  KNOWN_WORTHIES,
  NAMESAKES_IN,
  OTHER_FORMS,
  SHARED_NAMES,
  WRITERS_IN,
} from './names';

/**
 * The order counts: where several books tell of one person, the first account gives the heading,
 * the birth quoted and the first citation.
 */
const LIVES = [...preachers, ...founders, ...worthies, ...pioneers, ...subjects];

type LifeInBook = { life: Life; book: Book };

/** A book that could not be built takes its people with it. */
export function personRecords(books: Book[], debates: Debate[]): PersonRecord[] {
  const lives = LIVES.flatMap((life) => {
    const book = books.find(({ record }) => record.id === life.bookId);
    return book ? { life, book } : [];
  });
  // The name alone joins the sources: an author, a debater and the subject of a life become one
  // record when their names are spelled exactly alike.
  const names = new Set([
    ...books.flatMap(authorsOf),
    ...lives.map(({ life }) => life.name),
    ...debates.flatMap(debatersOf),
  ]);
  return [...names].map((name) => {
    const told = lives.filter(({ life }) => life.name === name);
    const written = books.filter((book) => authorsOf(book).includes(name));
    const namesakes = books.filter(({ record }) => NAMESAKES_IN[name]?.includes(record.id));
    return {
      ...personRecord(name, told, written),
      debates: orNone(debatesOf(name, debates)),
      namesakes_in: orNone(namesakes.map(({ slug }) => slug)),
    };
  });
}

/**
 * Splits a printed list of names at "and" and at commas, but not at the comma before Jr. or Sr.:
 * "John Smith, Jr. and Amos Hill" gives "John Smith, Jr." and "Amos Hill". A missing editor
 * becomes an empty string, which the filter drops.
 */
function authorsOf({ record: { id, author, editors } }: Book): string[] {
  return [author, editors ?? '', ...(WRITERS_IN[id] ?? [])]
    .flatMap((names) => names.replace(/ \(editors?\)$/, '').split(/ and |, (?![JS]r\.)/))
    .filter((name) => name && name !== 'Various');
}

/** "Henry Haggar (with Mr. Browne)" is Henry Haggar; "The editor of…" is nobody that is known. */
function debatersOf({ participants = [] }: Debate): string[] {
  return participants
    .map((participant) => (typeof participant === 'string' ? participant : participant.name))
    .map((name) => name.replace(/ \(.*/, ''))
    .filter((name) => !name.startsWith('The '));
}

/**
 * Compares the names as debatersOf shortens them, so a name taken from a debate finds that debate
 * again.
 */
function debatesOf(name: string, debates: Debate[]): NonNullable<PersonRecord['debates']> {
  return debates
    .filter((debate) => debatersOf(debate).includes(name))
    .map(({ id, title }) => ({ id, title }));
}

function personRecord(name: string, lives: LifeInBook[], written: Book[]): PersonRecord {
  // Kept unmerged for datesOf, which needs the place of each account; mergeEvents would leave one
  // event of each kind.
  const events = lives.flatMap(({ life, book }) => eventsOf(life, book));
  const described = lives.flatMap(sketchCite);
  const heading = described[0]?.heading;
  // The first birth listed need not be the most exact, but its year is the same, since mergeEvents
  // stops the build where accounts disagree.
  const born = events.find(({ kind }) => kind === 'born');
  const subjectOf = lives.filter(({ life }) => life.isSubject).map(({ book }) => book);
  return {
    id: personId(name, born && yearOf(born)),
    name,
    dunra: heading ? { heading_as_printed: heading } : undefined,
    dates: datesOf(events),
    note: NOTES[name],
    quote: born?.words ? { text: born.words, cite: born.cite } : undefined,
    life: orNone(mergeEvents(events)),
    // Of one who is known as a debater alone, a book's namesake may well be another.
    ...(lives.length + written.length > 0 && formsOf(name, lives)),
    subject_of: orNone(subjectOf.map(entryOf)),
    described: orNone(described),
    wrote: orNone(written.map(entryOf)),
  };
}

/**
 * An undefined field is left out of the JSON, so whoever reads the index must supply a default for
 * an absent list.
 */
const orNone = <T>(list: T[]) => (list.length > 0 ? list : undefined);
const entryOf = ({ record: { id, title, year } }: Book) => ({ id, title, year });
const yearOf = ({ date }: LifeEvent) => date?.split('-')[0];

/** "campbell-alexander-1788". Study sheets store these, so a person's must not change. */
function personId(name: string, born?: string): string {
  // The surname goes first, and Jr. or Sr. is dropped. Accents are split off and removed, and
  // every other run of signs becomes one hyphen: "Ann H. Judson", born 1789, gives
  // judson-ann-h-1789. Without a birth the id has no year, so listing a first birth for a person
  // changes his id.
  const words = name.replace(/, [JS]r\.$/, '').split(' ');
  return [words.pop(), ...words, born]
    .join(' ')
    .normalize('NFD')
    .replace(/[\p{M}’]/gu, '')
    .toLowerCase()
    .replace(/[^a-z\d]+/g, ' ')
    .trim()
    .replaceAll(' ', '-');
}

/**
 * Cites the first sentence of the sketch. A life without a sketch gives an empty list, which
 * flatMap removes, so the heading comes from the first life that has one.
 */
function sketchCite({ life, book }: LifeInBook): NonNullable<PersonRecord['described']> {
  const sketch = sketchOf(life, book);
  const first = sketch?.paragraphs[0];
  if (!first) return [];
  // "Chapter IV. The Reformer" becomes "The Reformer".
  const heading = sketch.title.replace(/^Chapter \w+\. /, '');
  return [{ ...citeOf(book, first, sentencesOf(first)[0] ?? ''), heading }];
}

/** The two years have one citation, so one paragraph must print both. */
function datesOf(events: LifeEvent[]): PersonRecord['dates'] {
  const placeOf = ({ cite }: LifeEvent) => `${cite?.book} ${cite?.para}`;
  // Tries each account of the birth until one has a death in the same paragraph of the same book.
  // A birth at paragraph 13 and a death at 22 give no dates, though both stay in the life.
  for (const born of events.filter(({ kind }) => kind === 'born')) {
    const died = events.find((event) => event.kind === 'died' && placeOf(event) === placeOf(born));
    if (died) return { born: yearOf(born), died: yearOf(died), cite: born.cite };
  }
  return undefined;
}

function formsOf(name: string, lives: LifeInBook[]): Partial<PersonRecord> {
  const forms = OTHER_FORMS[name] ?? [];
  // A shared name is never a form by itself. It is held back beside the person's other forms, or
  // he is marked as held and has no forms at all.
  if (SHARED_NAMES.has(name)) return forms.length ? { forms, held_forms: [name] } : { held: true };
  const isLittleKnown = worthies.some((life) => life.name === name) && !KNOWN_WORTHIES.has(name);
  if (!isLittleKnown && !COMMON_NAMES.has(name)) return { forms: [name, ...forms] };
  // A common or little known name is tied to the books that tell his life; forms has only his
  // other names and may be empty. An author whose life no book tells gets an empty list of books
  // here.
  return { forms, scoped_forms: [{ form: name, books: lives.map(({ book }) => book.slug) }] };
}
