/** What the list of people and the card say of a person. */
import type { PersonRecord } from '@contract/people';
import { invertName } from '@core/citations/names';
import { findTyped } from '@core/search/findTyped';
import { sortKey } from '@core/text/sortKey';

/**
 * A filter keeps a person when its field is there at all, so even an empty list counts. The
 * literal keys survive `as const`, and `satisfies` still checks the shape of each entry.
 */
export const PEOPLE_FILTERS = [
  { key: 'all', label: 'Everyone', keeps: () => true },
  { key: 'dunra', label: 'Biographical sketches', keeps: ({ dunra }) => Boolean(dunra) },
  { key: 'authors', label: 'Authors', keeps: ({ wrote }) => Boolean(wrote) },
  { key: 'debates', label: 'Debates', keeps: ({ debates }) => Boolean(debates) },
] as const satisfies { key: string; label: string; keeps(person: PersonRecord): boolean }[];

/**
 * Follows from the array above: a filter added there is accepted here without another edit.
 */
export type PeopleFilterKey = (typeof PEOPLE_FILTERS)[number]['key'];

/**
 * The keys are the `kind` of a life event. `personListLine` looks for 'born' and 'died' by the
 * same spelling.
 */
export const LIFE_KIND_LABELS = new Map([
  ['born', 'Born'],
  ['died', 'Died'],
  ['obeyed the gospel', 'Obeyed the gospel'],
  ['began preaching', 'Began preaching'],
  ['married', 'Married'],
  ['editor', 'Editor'],
  ['entered school', 'Entered school'],
  ['graduated', 'Graduated'],
  ['moved', 'Moved'],
]);

export const quoted = (text = '') => `“${text}”`;

/**
 * The plural only adds an "s": 0 gives "0 books" and 1 gives "1 book", so a noun with another
 * plural does not fit.
 */
export const counted = (count: number, noun: string) =>
  `${count.toLocaleString()} ${noun}${count === 1 ? '' : 's'}`;

/** By surname. */
export function shownPeople(people: PersonRecord[], filter: PeopleFilterKey, search: string) {
  // A key that matches no filter leaves this undefined, and then nobody is kept.
  const passes = PEOPLE_FILTERS.find(({ key }) => key === filter)?.keeps;
  // `filter` makes a new array, so the sort below, which works in place, cannot reorder the
  // caller's list.
  const chosen = people.filter((person) => passes?.(person));
  // The name and its other forms are searched as one text, a line for each. Sorting comes last, so
  // surnames decide the final order and not how well a person matched.
  return findTyped(chosen, search.trim(), ({ name, forms = [] }) =>
    [name, ...forms].join('\n'),
  ).sort((a, b) => personSortKey(a).localeCompare(personSortKey(b)));
}

export function personSortKey({ name }: Pick<PersonRecord, 'name'>): string {
  // Both ends go in one call because of the `g` flag: "King Saul of Israel" becomes "Saul" before
  // it is inverted.
  const ownName = name.replace(/^(?:King|Queen|Pope|Emperor) | of .*$/g, '');
  return sortKey(invertName(ownName));
}

/**
 * The first fact that is there wins: printed dates, books, debates, years from the life events,
 * then the books about the person. With none of them the line is empty.
 */
export function personListLine(person: PersonRecord): string {
  const { dates, wrote, debates = [], life = [], subject_of = [], described = [] } = person;
  // A date that is missing leaves its side of the dash blank, as in "1801–".
  if (dates && !dates.not_printed) return `${dates.born ?? ''}–${dates.died ?? ''}`;
  if (wrote) return `Wrote or edited ${counted(wrote.length, 'book')} in the library`;
  if (debates.length > 0) return debates.map(({ title }) => title).join(' · ');

  // Takes the first event of the kind and the part before the first hyphen: "1788-09-12" gives
  // "1788".
  const yearOf = (kind: string) => life.find((event) => event.kind === kind)?.date?.split('-')[0];
  const [born, died] = [yearOf('born'), yearOf('died')];
  if (born && died) return `${born}–${died}`;
  if (born || died) return born ? `Born ${born}` : `Died ${died}`;
  if (subject_of[0]?.title) return `Subject of ${subject_of[0].title}`;
  return described[0]?.title ? `Described in ${described[0].title}` : '';
}

export function linkingNotes(person: PersonRecord): string[] {
  const { held, signed, scoped_forms = [], held_forms = [] } = person;
  // This case must come before the plain `held` one, which would also match. Either of them
  // returns at once, so the notes on single forms are for people who are not held.
  if (held && signed) {
    return [
      'His name is not linked in the text yet: other people in the library share it. His initials are, where they sign his pieces.',
    ];
  }
  if (held) return ['Not linked in the text yet: other people in the library share this name.'];
  const notes = scoped_forms.map(({ form, through }) =>
    through
      ? `${quoted(form)} is linked to him in books published by ${through}.`
      : `${quoted(form)} is linked to him only in the book he is the subject of.`,
  );
  // No forms give an empty string, and so no note.
  const shared = held_forms.map((form) => quoted(form)).join(', ');
  if (shared) notes.push(`${shared} is not linked: others in the library share that name.`);
  return notes;
}

/** A data file's address may be opened only if it is one of the web. */
export function isWebAddress(address: string): boolean {
  // `canParse` goes first because `new URL` throws on what it cannot read. A relative path has no
  // base here and is refused.
  return URL.canParse(address) && ['http:', 'https:'].includes(new URL(address).protocol);
}
