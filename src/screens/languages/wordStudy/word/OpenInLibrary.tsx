/*
 * Turns a found lexicon entry into a button that opens its place in a new Library tab, or into a
 * short line of text when no target can be worked out for it.
 */
import { useContentStatus } from '@/kit/ContentGate';
import { openScreen } from '@/kit/openScreen';
import { type FoundLexiconEntry, lexiconEntryTarget } from '@/shared/lexicon/lexiconBooks';
import { useLibraryCatalog } from '@/shared/library/CatalogGate';
import { LIBRARY_CONTENT } from '@/shared/library/catalog';
import styles from './sections.module.css';

interface Props {
  entry: FoundLexiconEntry;
  /** Begins the test ids. */
  testid: string;
  children?: string;
}

/** Leads to where an entry is printed, once the library has the book. */
export function OpenInLibrary({ entry, testid, children = 'Open in Library' }: Props) {
  // Its return value is unused. As a hook it has to stay above the early return, so that hooks run
  // in the same order on each render.
  useLibraryCatalog();
  // Shown only when there is no target; null or undefined falls through to the sentence about the
  // next release.
  const missing = useContentStatus()(LIBRARY_CONTENT);
  const target = lexiconEntryTarget(entry);
  if (!target)
    return (
      <span data-testid={`${testid}-pending`}>
        {missing ?? 'the whole book comes to the Library with the next book release'}
      </span>
    );
  return (
    <button
      type="button"
      data-testid={`${testid}-open`}
      className={styles.link}
      onClick={() => openScreen('LIBRARY', target, 'newTab')}
    >
      {children}
    </button>
  );
}
