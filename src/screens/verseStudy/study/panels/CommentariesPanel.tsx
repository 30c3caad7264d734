/*
 * Lists the commentaries that cover the studied verse, with at most one of them unfolded to its
 * paragraphs. The groups arrive as a prop, while the position of the unfolded one is kept in the
 * study's shared choices. Where there are no groups, one line of text stands in for the whole
 * panel. Where the library screen can be opened, each entry also has a button for its book, which
 * goes to the other pane.
 */
import { ownValue } from '@core/ownValue';
import { plural } from '@core/text/plural';
import Button from '@mui/material/Button';
import { useContentStatus } from '@/kit/ContentGate';
import { canOpenScreen } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { ScriptureText } from '@/scripture/links/ScriptureText';
import {
  COMMENTARIES,
  type CommentaryGroup,
  citedComment,
  commentaryTarget,
} from '@/shared/library/commentaries/commentaryIndex';
import { useStudy } from '../studyContext';
import { Panel } from './Panel';
import styles from './Panels.module.css';

interface Props {
  /** Null when they could not be had. */
  groups: readonly CommentaryGroup[] | null;
  /**
   * Looked up by commentary and verse together, in the form that `cited` takes below.
   */
  debatesByBook: Record<string, string[]>;
}

const OWN_FONT = { fontFamily: 'inherit' };

export function CommentariesPanel({ groups, debatesByBook }: Props) {
  const { reference, choices, choose } = useStudy();
  const missing = useContentStatus()(COMMENTARIES);
  // Null and an empty list both end here, but with different words: an empty list means that
  // nothing covers the verse, null that loading failed.
  if (!groups?.length) {
    const none = groups
      ? `No commentaries in the library cover ${reference} yet.`
      : `The commentaries on ${reference} could not be loaded.`;
    // A message from the content status goes before both of the others.
    return <p className={styles.none}>{missing ?? none}</p>;
  }
  return (
    <Panel title="Commentaries">
      <ul className={styles.list}>
        {groups.map((group, position) => {
          const { bookId, title, author, paras } = group;
          // The keys have underscores where book ids have hyphens: `a-b` at John 3:16 is looked up
          // as `a_b John 3:16`.
          const cited = `${bookId.replaceAll('-', '_')} ${reference}`;
          const debates = ownValue(debatesByBook, cited)?.length ?? 0;
          // The choice holds a position in `groups`, not a book id, so it depends on their order.
          // Folding stores -1, which no position equals.
          const isOpen = position === choices.openCommentary;
          return (
            <li key={bookId}>
              <div className={styles.commentary}>
                <button
                  type="button"
                  aria-expanded={isOpen}
                  onClick={() => choose({ openCommentary: isOpen ? -1 : position })}
                >
                  <b>{title}</b>
                  {author && <span>{author}</span>}
                  {debates > 0 && <small>⚖ invoked in {plural(debates, 'debate')}</small>}
                </button>
                {canOpenScreen('LIBRARY') && (
                  <Button
                    size="small"
                    onClick={() =>
                      openScreen('LIBRARY', commentaryTarget(group, reference), 'otherPane')
                    }
                  >
                    Open book
                  </Button>
                )}
              </div>
              {isOpen &&
                paras.map((text, at) => (
                  // biome-ignore lint/suspicious/noArrayIndexKey: the paragraphs never change places.
                  <p key={at} className={styles.comment} {...citedComment(group, at)}>
                    <ScriptureText text={text} style={OWN_FONT} />
                  </p>
                ))}
            </li>
          );
        })}
      </ul>
    </Panel>
  );
}
