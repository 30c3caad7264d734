import type { PersonBook, PersonCite } from '@contract/people';
import { createContext, type ReactNode, use } from 'react';
import { openScreen } from '@/kit/openScreen';
import { asLink } from '@/utils/asLink';
import { findCatalogBook } from '../catalog';
import styles from './PersonCard.module.css';
import { citeLabel, citeTarget } from './peopleIndex';

/** Closes the card and opens a screen. */
export const OpenScreen = createContext(openScreen);

export function CiteLink({ cite, children }: { cite?: PersonCite; children?: ReactNode }) {
  const open = use(OpenScreen);
  const target = citeTarget(cite);
  const text = children ?? citeLabel(cite);
  if (!target) return <span className={styles.muted}>{text}</span>;
  // A button element would not wrap with the line that it stands in.
  return (
    <span className={styles.link} {...asLink(() => open('LIBRARY', target))}>
      {text}
    </span>
  );
}

/** A link with words of its own, and after it the book and page. */
export function CitedLine(props: { lead?: string; cite?: PersonCite; children: ReactNode }) {
  const { lead, cite, children } = props;
  return (
    <p className={styles.small}>
      {lead}
      <CiteLink cite={cite}>{children}</CiteLink> · {citeLabel(cite)}
    </p>
  );
}

export function BookLink({ book }: { book: PersonBook }) {
  const open = use(OpenScreen);
  const { title, year } = findCatalogBook(book.id) ?? book;
  return (
    <button
      type="button"
      className={`${styles.link} ${styles.book}`}
      aria-label={`Open ${title} in the Library`}
      onClick={() => open('LIBRARY', { openBookId: book.id, snippet: '' })}
    >
      {citeLabel({ title, year })}
    </button>
  );
}

export function CardSection({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section>
      <h3>{title}</h3>
      {children}
    </section>
  );
}
