/*
 * Decides which panels the study of a verse shows, and in which order. Three things are weighed
 * for a panel: whether its part of the data has arrived, whether the filters ask for it, and, for
 * tags and people, whether the user's writing is to be read. The parts arrive independently, so
 * panels appear one by one. Panels over the user's own notes and documents take no data from here
 * and read their stores themselves.
 */
import type { CommentaryGroup } from '@/shared/library/commentaries/commentaryIndex';
import type { StudyFilter } from '../filters';
import type { VerseStudyData } from '../loadVerseStudy';
import { CommentariesPanel } from './CommentariesPanel';
import { CrossRefPanels } from './CrossRefPanels';
import { DebatePanel } from './DebatePanel';
import { LibraryPanel } from './LibraryPanel';
import { LinkedNotesPanel } from './LinkedNotesPanel';
import { MarginNotesPanel } from './MarginNotesPanel';
import { PeoplePanel, TagsPanel } from './MentionPanels';
import { Panel } from './Panel';
import styles from './Panels.module.css';
import { StudyItemsPanel } from './StudyItemsPanel';
import { VersePanel } from './VersePanel';
import { WordsPanel } from './WordsPanel';

interface Props {
  /** As far as it has arrived. */
  data: Partial<VerseStudyData>;
  /** Undefined while they load, null when they could not be had. */
  commentaries?: CommentaryGroup[] | null;
  /**
   * Several may be on at once; `all` is one of them and stands for most of the others.
   */
  filters: readonly StudyFilter[];
  /** The panels over all of the user's writing are shown, too. */
  readsWriting: boolean;
}

/** Each panel draws nothing where it has nothing to show. */
export function Panels({ data, commentaries, filters, readsWriting }: Props) {
  // The people panel and the `isAskedFor` and `listsAll` props test `filters` directly instead,
  // because `all` is not enough for them: they need their own filter. The verse and its
  // cross-references are shown under any filter.
  const isShown = (filter: StudyFilter) => filters.includes(filter) || filters.includes('all');
  // Any part may still be undefined and then draws nothing. The debates by book default to an
  // empty record, so the commentaries need not wait for them and merely lack their debate counts.
  const { text, books, crossRefs, words, topic, debate, debatesByBook = {} } = data;
  return (
    <>
      {text?.text && <VersePanel text={text} />}
      {isShown('margins') && <MarginNotesPanel />}
      {isShown('notes') && <LinkedNotesPanel isAskedFor={filters.includes('notes')} />}
      {readsWriting && isShown('tags') && <TagsPanel />}
      {readsWriting && filters.includes('people') && <PeoplePanel />}
      {books && isShown('library') && <LibraryPanel books={books} />}
      {crossRefs && <CrossRefPanels refs={crossRefs} />}
      {words && isShown('words') && <WordsPanel {...words} />}
      {topic && isShown('themes') && (
        <Panel title="Topics">
          <span className={styles.topic}>{topic}</span>
        </Panel>
      )}
      {debate?.topic && isShown('debate') && <DebatePanel debate={debate} />}
      {commentaries !== undefined && isShown('commentaries') && (
        <CommentariesPanel groups={commentaries} debatesByBook={debatesByBook} />
      )}
      {isShown('sermons') && (
        <StudyItemsPanel category="sermon" listsAll={filters.includes('sermons')} />
      )}
      {isShown('classes') && (
        <StudyItemsPanel category="bibleclass" listsAll={filters.includes('classes')} />
      )}
    </>
  );
}
