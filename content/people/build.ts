/** Writes the people index. The tables name places and dates; all words come from the books. */
import { DEBATE_CATALOG_FILE } from '@contract/debates';
import { MENTIONS_FOLDER, PEOPLE_INDEX_FILE, type PeopleIndexFile } from '@contract/people';
import type { StepContext } from '../step';
import { readBooks } from './books';
import { findMentions } from './mentions';
import { personRecords } from './records';

export function build({ outputOf, output }: StepContext): void {
  const books = [...readBooks(outputOf('library'))];
  const debates = JSON.parse(outputOf('debates/catalog').text(DEBATE_CATALOG_FILE));
  const records = personRecords(books, debates);
  const mentions = findMentions(records, books);

  const people = records.map((person) => {
    // Held names with no other form, and people known only as debaters, have no forms, so they get
    // neither a file nor a count. An empty list passes this check, since scoped forms can come
    // with it.
    if (!person.forms) return person;
    const found = mentions.get(person.id) ?? [];
    // Written even when nothing was found, so a person whose count is 0 still has his file.
    output.json(`${MENTIONS_FOLDER}${person.id}.json`, { books: found });
    const count = found.reduce((sum, book) => sum + book.count, 0);
    return { ...person, mentions: { count, books: found.length } };
  });
  const versions = Object.fromEntries(books.map(({ slug, version }) => [slug, version]));
  output.json(PEOPLE_INDEX_FILE, { people, versions } satisfies PeopleIndexFile);
}
