import type { LibraryTarget } from '@contract/screens/library';
import { openScreen } from '@/kit/openScreen';
import styles from './sections.module.css';

interface Props {
  target: LibraryTarget | null | undefined;
  /** Begins the test ids. */
  testid: string;
}

/** Leads to where an entry is printed, once the library has the book. */
export function OpenInLibrary({ target, testid }: Props) {
  if (!target)
    return (
      <span data-testid={`${testid}-pending`}>
        the whole book comes to the Library with the next book release
      </span>
    );
  return (
    <button
      type="button"
      data-testid={`${testid}-open`}
      className={styles.link}
      onClick={() => openScreen('LIBRARY', target, 'newTab')}
    >
      Open in Library
    </button>
  );
}
