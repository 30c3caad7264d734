/*
 * Draws one found passage as a card with its terms marked, which can be expanded, copied or opened
 * in its source. The card starts with an excerpt, and a click switches between that and the whole
 * text. The author is not simply taken from the passage: writerOfPart judges who wrote the words
 * in view, and the result feeds both the chips and the citation. Copying judges again, as it takes
 * the whole text.
 */
import { marks } from '@contract/marks';
import CopyIcon from '@mui/icons-material/ContentCopy';
import OpenIcon from '@mui/icons-material/OpenInNew';
import { Chip, IconButton, Tooltip } from '@mui/material';
import { useState } from 'react';
import { SelectableButton } from '@/kit/SelectableButton';
import { useBriefStatus } from '@/kit/useBriefStatus';
import { withSourceList } from '@/shared/assistant/copying/renumber';
import { sourceCitation } from '@/shared/assistant/copying/sourceCitation';
import { citedAs, writerOfPart } from '@/shared/library/citations/citedAs';
import { useScripture } from '@/shared/library/citations/citedWriter';
import type { LibraryPassage } from '@/shared/search/backend/results';
import { COPY_FAILED, copyToClipboard } from '@/utils/clipboard';
import styles from '../LibrarySearchScreen.module.css';
import { MarkedTerms } from './MarkedTerms';
import { cleanPassageText, foundTerms, passageExcerpt } from './passageText';

/**
 * Decides only whether the hint to expand is shown; the excerpt itself is cut by passageExcerpt.
 */
const SHORT_TEXT = 280;

interface Props {
  passage: LibraryPassage;
  /** Its words are marked where the passage names no terms of its own. */
  question: string;
  onOpen(passage: LibraryPassage): void;
}

export function PassageCard({ passage, question, onOpen }: Props) {
  const { title, author, category, chapter, passage: text, matchedTerms } = passage;
  const bookId = passage.bookId ?? undefined;
  const [isExpanded, setIsExpanded] = useState(false);
  const [copied, showCopied] = useBriefStatus();
  // Takes the writer as an argument, because the words in view and the whole passage may need
  // different names.
  const cite = (by: string) =>
    sourceCitation({ title, author: by, sectionTitle: chapter ?? undefined, bookId });
  useScripture();
  // An empty list counts as no terms, so the words of the question are used then too.
  const terms = matchedTerms?.length ? matchedTerms : foundTerms(text, question);
  const whole = cleanPassageText(text);
  const shown = isExpanded ? whole : passageExcerpt(text, terms);

  // The ellipses of an excerpt are not in the whole text, and with them indexOf would find
  // nothing. "… the ship was lost …" becomes "the ship was lost".
  const words = shown.replace(/^… | …$/g, '');
  // Follows what is shown, so the name can change when the card is expanded. An excerpt that lies
  // within a quotation need not be credited to the book's author.
  const writer = writerOfPart(whole, { index: whole.indexOf(words), length: words.length }, author);

  async function copy(): Promise<void> {
    // The copy holds the whole passage even while the card shows an excerpt, so the writer shown
    // on the card may not fit it.
    const writerOfAll = writerOfPart(whole, { index: 0, length: whole.length }, author);
    const isCopied = await copyToClipboard(withSourceList(text, [cite(writerOfAll)]));
    showCopied(isCopied ? 'Copied' : COPY_FAILED);
  }

  // A passage without text keeps its title, chips and open button, but has nothing to copy or
  // expand.
  return (
    <article className={styles.passage} {...citedAs(writer, cite)}>
      <header>
        <h4>{title}</h4>
        {text && (
          <Tooltip title={copied || 'Copy passage'}>
            <IconButton size="small" aria-label="Copy passage" onClick={copy}>
              <CopyIcon fontSize="small" />
            </IconButton>
          </Tooltip>
        )}
        <Tooltip title="Open source at this passage">
          <IconButton
            size="small"
            aria-label="Open source at this passage"
            onClick={() => onOpen(passage)}
          >
            <OpenIcon fontSize="small" />
          </IconButton>
        </Tooltip>
      </header>
      <PassageChips author={writer} category={category} chapter={chapter} />
      {text && (
        <SelectableButton
          className={isExpanded ? styles.wholeText : styles.excerpt}
          aria-expanded={isExpanded}
          onOpen={() => setIsExpanded(!isExpanded)}
        >
          <p>
            <MarkedTerms text={shown} terms={terms} />
          </p>
          {!isExpanded && text.length > SHORT_TEXT && <small>Click to expand...</small>}
        </SelectableButton>
      )}
    </article>
  );
}

/**
 * Also used by the source cards, which spread a whole passage into it. The attribute is spread in
 * because its name comes from a constant. Chips without a value are left out.
 */
export function PassageChips(props: Pick<LibraryPassage, 'author' | 'category' | 'chapter'>) {
  const { author, category, chapter } = props;
  return (
    <div className={styles.chips} {...{ [marks.noAutolink]: '' }}>
      {author && <Chip size="small" variant="outlined" label={author} />}
      {category && <Chip size="small" label={category} />}
      {chapter && <Chip size="small" color="info" label={chapter} />}
    </div>
  );
}
