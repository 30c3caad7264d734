/*
 * Draws a person's place in the library as sections that depend on what the record holds. Books,
 * citations and debates open through the `OpenScreen` context, which on the card closes it first.
 * For signed pieces and mentions the record has only counts, which make the button labels;
 * `PassageListSection` fetches the passages by person id and picks them by `field`. Mentions are
 * left out for a person who is `held` or of tier 3.
 */
import type { PassageCount, PersonRecord } from '@contract/people';
import { use } from 'react';
import { asLink } from '@/utils/asLink';
import { BookLink, CardSection, CitedLine, CiteLink, OpenScreen } from './cardParts';
import { PassageListSection } from './PassageListSection';
import styles from './PersonCard.module.css';
import { citeLabel } from './peopleIndex';
import { counted, quoted } from './personText';

/**
 * A count of zero is still worth a line, as it says that a search found nothing. A count of 3 in 2
 * books gives "Signed 3 pieces with his initials, in 2 volumes".
 */
const signedLabel = ({ count, books }: PassageCount) =>
  count === 0
    ? 'No signed pieces found'
    : `Signed ${counted(count, 'piece')} with his initials, in ${counted(books, 'volume')}`;

/**
 * Names the books first: a count of 250 in 1 book gives "Mentioned in 1 book (250 passages)".
 */
const mentionedLabel = ({ count, books }: PassageCount) =>
  count === 0
    ? 'Not mentioned by these names in the library'
    : `Mentioned in ${counted(books, 'book')} (${counted(count, 'passage')})`;

/** Where he stands in the library: the lower half of the card. */
export function PersonBooks({ person }: { person: PersonRecord }) {
  const { subject_of = [], source_of = [], described, wrote, debates, signed, mentions } = person;
  return (
    <>
      {subject_of.length > 0 && (
        <CardSection title="Subject of">
          {subject_of.map((book) => (
            <BookLink key={book.id} book={book} />
          ))}
        </CardSection>
      )}
      {source_of.length > 0 && (
        <CardSection title="Source of">
          {source_of.map((book) => (
            <Source key={book.id} book={book} />
          ))}
        </CardSection>
      )}
      {described && (
        <CardSection title="Described in">
          {described.map((cite) => (
            <CitedLine key={`${cite.book} ${cite.para}`} cite={cite}>
              {cite.heading ? `Sketch, ${quoted(cite.heading)}` : `…${cite.snippet ?? ''}…`}
            </CitedLine>
          ))}
        </CardSection>
      )}
      {wrote && (
        <CardSection title="Wrote or edited">
          {wrote.map((book) => (
            <p key={book.id}>
              <CiteLink cite={{ bookId: book.id }}>{citeLabel(book)}</CiteLink>
            </p>
          ))}
        </CardSection>
      )}
      {debates && (
        <CardSection title="Debates">
          {debates.map(({ id, title, as_printed }) => (
            <p key={id}>
              <DebateLink id={id}>{title}</DebateLink>
              {as_printed && ` · ${quoted(as_printed)}`}
            </p>
          ))}
        </CardSection>
      )}
      {signed && (
        <PassageListSection
          title="Signed"
          label={signedLabel(signed)}
          personId={person.id}
          field="signed"
        />
      )}
      {mentions && !person.held && person.tier !== 3 && (
        <PassageListSection
          title="Mentioned"
          label={mentionedLabel(mentions)}
          personId={person.id}
          field="books"
        />
      )}
    </>
  );
}

/**
 * Outside a provider the context falls back to the plain `openScreen`, which would leave the card
 * open.
 */
function DebateLink({ id, children }: { id: string; children: string }) {
  const open = use(OpenScreen);
  return (
    <span className={styles.link} {...asLink(() => open('DEBATES', { debateId: id }))}>
      {children}
    </span>
  );
}

/**
 * The type is that of one element of the optional `source_of` list. `line` and `cite` are
 * independent, so either may be missing; the quoted snippet ends in an ellipsis.
 */
function Source({ book }: { book: NonNullable<PersonRecord['source_of']>[number] }) {
  const { line, cite } = book;
  return (
    <div>
      <BookLink book={book} />
      <p className={styles.small}>
        {line && `(${line}) `}
        {cite && 'Cited to the preface: '}
        {cite && <CiteLink cite={cite}>{quoted(`${cite.snippet ?? ''}…`)}</CiteLink>}
      </p>
    </div>
  );
}
