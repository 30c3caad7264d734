/*
 * Lists the user's sermons or Bible classes from My Study, which are not tied to the verse. They
 * appear when search words narrow the panels or when their own filter is on. The documents are
 * read again when My Study changes, then matched by title or body, and one opens in the other
 * pane.
 */
import { useMemo } from 'react';
import { openScreen } from '@/kit/openScreen';
import { useRevision } from '@/kit/useRevision';
import { bodyText } from '@/shared/documents/bodyText';
import { isOfCategory, listMyStudy, subscribeMyStudy } from '@/store/study/myStudy';
import { useStudy } from '../studyContext';
import { Panel } from './Panel';
import styles from './Panels.module.css';

/**
 * Singular and plural for the title. The keys are the categories themselves, as tested by
 * isOfCategory and passed on to the screen.
 */
const NAMES = {
  sermon: ['sermon', 'sermons'],
  bibleclass: ['Bible class', 'Bible classes'],
} as const;

interface Props {
  category: keyof typeof NAMES;
  /** Otherwise only what has the words that narrow the panels. */
  listsAll: boolean;
}

/** The user's sermons, or classes, from My Study. */
export function StudyItemsPanel({ category, listsAll }: Props) {
  const { matches, isNarrowed } = useStudy();
  const revision = useRevision(subscribeMyStudy);
  // When neither holds, My Study is not even read and the panel draws nothing.
  const isUsed = isNarrowed || listsAll;
  // biome-ignore lint/correctness/useExhaustiveDependencies: My Study has changed.
  const all = useMemo(
    () => (isUsed ? listMyStudy().filter((item) => isOfCategory(item, category)) : []),
    [isUsed, category, revision],
  );
  // The title is tried first, so the text of a body is worked out only where the title does not
  // match.
  const items = all.filter((item) => matches(item.title) || matches(bodyText(item)));
  if (items.length === 0) return null;
  const [one, many] = NAMES[category];
  // Without search words the title says that the list is not about this verse in particular.
  const which = isNarrowed ? 'with these words' : 'in My Study, on any verse';
  return (
    <Panel title={`${items.length} ${items.length === 1 ? one : many} ${which}`}>
      <ul className={styles.list}>
        {items.map(({ id, title }) => (
          <li key={id}>
            <button
              type="button"
              className={styles.title}
              onClick={() => openScreen('MY_STUDY', { openDocId: id, category }, 'otherPane')}
            >
              {title || 'Untitled'}
            </button>
          </li>
        ))}
      </ul>
    </Panel>
  );
}
