/*
 * Draws the heading of the study: the buttons for back and forward, the reference, and a line of
 * counts. Whether a button appears depends on the tab's `back` and `forward` lists, and a book
 * icon stands in when both are empty. The clicks go to the shared actions, which move the tab and
 * take the Bible along.
 */
import { marks } from '@contract/marks';
import { plural } from '@core/text/plural';
import BackIcon from '@mui/icons-material/ArrowBack';
import ForwardIcon from '@mui/icons-material/ArrowForward';
import BookIcon from '@mui/icons-material/MenuBook';
import IconButton from '@mui/material/IconButton';
import Tooltip from '@mui/material/Tooltip';
import { useContentStatus } from '@/kit/ContentGate';
import { CROSS_REFS } from '@/scripture/crossRefs';
import { refHeading } from '@/scripture/verseRef';
import { useSelected } from '@/utils/observable';
import { useStudy } from './studyContext';
import styles from './VerseStudy.module.css';
import type { VerseTab } from './verseTab';

interface Props {
  tab: VerseTab;
  /** Undefined while they load, as are the others; null when there is no index of them, or not yet. */
  commentaries?: number | null;
  crossRefs?: number;
}

/**
 * The line reads "Loading…" until both counts are defined, so 4 commentaries alone are not shown
 * yet. A count of null is left out, and so are the cross-references without `hasCrossRefs`. Zero
 * is shown, because the filter sees the text "0 commentaries" and not the number.
 */
export function StudyHeader({ tab, commentaries, crossRefs }: Props) {
  const { reference, actions } = useStudy();
  // Any status reported for this content takes the cross-references out of the line.
  const hasCrossRefs = !useContentStatus()(CROSS_REFS);
  const canGoBack = useSelected(tab.state, ({ back }) => back.length > 0);
  const canGoForward = useSelected(tab.state, ({ forward }) => forward.length > 0);
  return (
    <header
      className={styles.header}
      {...{ [marks.noAutolink]: '1', [marks.moduleHeader]: '', [marks.headerFixed]: '' }}
    >
      {canGoBack && (
        <Tooltip title="Back to the previous verse">
          <IconButton size="small" onClick={actions.goBack}>
            <BackIcon />
          </IconButton>
        </Tooltip>
      )}
      {canGoForward && (
        <Tooltip title="Forward">
          <IconButton size="small" onClick={actions.goForward}>
            <ForwardIcon />
          </IconButton>
        </Tooltip>
      )}
      {!canGoBack && !canGoForward && <BookIcon />}
      <div>
        <h1>Verse Study — {refHeading(reference)}</h1>
        <p>
          {commentaries === undefined || crossRefs === undefined
            ? 'Loading…'
            : [
                commentaries !== null &&
                  `${commentaries} ${commentaries === 1 ? 'commentary' : 'commentaries'}`,
                hasCrossRefs && plural(crossRefs, 'cross-reference'),
              ]
                .filter(Boolean)
                .join(' · ')}
        </p>
      </div>
    </header>
  );
}
