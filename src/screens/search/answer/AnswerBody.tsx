/*
 * Draws a written answer with clickable source badges and Bible references, and lists its
 * footnotes below. The footnotes are first taken out of the answer, then the remaining text is cut
 * into segments, which drawSegment turns into plain text, a badge or a Reference. Clicks go back
 * to the parent: a badge reports its number, a footnote's button hands over the passage found for
 * it. The sources are also recast by asAssistantSource, both for CheckedAnswer here and for saving
 * in the research view.
 */
import { pageLabel } from '@core/books/text/printedPages';
import { readPassages } from '@core/search/passages';
import OpenIcon from '@mui/icons-material/OpenInNew';
import { IconButton, Tooltip } from '@mui/material';
import type { ReactNode } from 'react';
import { openBibleRefText } from '@/scripture/navigation';
import { verseExists } from '@/scripture/verseCounts';
import { CheckedAnswer, drawChecked } from '@/shared/assistant/answer/CheckedAnswer';
import type { QmBotSource } from '@/shared/assistant/messages';
import type { LibraryPassage } from '@/shared/search/backend/results';
import { asLink } from '@/utils/asLink';
import {
  type AnswerFootnote,
  type AnswerSegment,
  answerSegments,
  extractFootnotes,
  findSourceForFootnote,
  matchBookReference,
} from '../library/answerText';
import type { Source } from './ResearchAnswerView';
import styles from './ResearchAnswerView.module.css';

interface Props {
  answer: string;
  sources: readonly Source[];
  onShowSource(number: number): void;
  onOpen(passage: LibraryPassage): void;
}

export function AnswerBody({ answer, sources, onShowSource, onOpen }: Props) {
  const { processedText, footnotes } = extractFootnotes(answer);

  function drawSegment(segment: AnswerSegment): ReactNode {
    if (segment.kind !== 'badge') {
      return segment.kind === 'text' ? segment.text : <Reference text={segment.text} />;
    }
    const { number } = segment;
    return (
      <Tooltip title={`Jump to Source ${number}`}>
        <button
          type="button"
          className={styles.badge}
          data-qm-n={number}
          onClick={(event) => {
            // Keeps the click from also reaching handlers on the elements around the badge.
            event.stopPropagation();
            onShowSource(number);
          }}
        >
          {number}
        </button>
      </Tooltip>
    );
  }

  return (
    <>
      <CheckedAnswer sources={sources.map(asAssistantSource)}>
        <p className={styles.answer} data-no-autolink="">
          {drawChecked(answerSegments(processedText), drawSegment)}
        </p>
      </CheckedAnswer>
      {footnotes.length > 0 && (
        <section className={styles.footnotes}>
          <small>FOOTNOTES</small>
          <ol>
            {footnotes.map((footnote) => {
              // The cast lets found be read, which the parent has set on the sources it passes in.
              // Without a matching source or a found passage, the footnote stands without its
              // button.
              const source = findSourceForFootnote(footnote, sources) as Source | undefined;
              const passage = source?.found;
              // The key joins all the values of the footnote, as no id is at hand.
              return (
                <li key={Object.values(footnote).join('|')}>
                  <Footnote {...footnote} />
                  {passage && (
                    <Tooltip title="Open this source">
                      <IconButton
                        size="small"
                        aria-label="Open this source"
                        onClick={() => onOpen(passage)}
                      >
                        <OpenIcon fontSize="inherit" />
                      </IconButton>
                    </Tooltip>
                  )}
                </li>
              );
            })}
          </ol>
        </section>
      )}
    </>
  );
}

function Reference({ text }: { text: string }) {
  const reference = matchBookReference(text) ?? '';
  const place = readPassages(reference)?.[0];
  // What merely looks like a reference, or names a verse that does not exist, stays plain text, so
  // that no link leads nowhere. The check covers the first place that was read from the text.
  if (!place || !verseExists(place.book, place.chapter, place.verse)) return text;
  const open = () => openBibleRefText(reference);
  // A leading space is drawn before the link and not within it: " John 3:16" gives a space, then
  // the link "John 3:16".
  return (
    <>
      {text.startsWith(' ') && ' '}
      <span className={styles.reference} {...asLink(open)}>
        {text.trimStart()}
      </span>
    </>
  );
}

/**
 * The dash needs both an author and a title. Lee, Notes and 1890 give "Lee — Notes (1890)";
 * without the author it is "Notes (1890)".
 */
function Footnote({ author, title, year, page }: AnswerFootnote) {
  return (
    <>
      {author && <b>{author}</b>}
      {author && title && ' — '}
      {title && <i>{title}</i>}
      {year && ` (${year})`}
      {page && `, ${pageLabel(page)}`}
    </>
  );
}

/** The assistant copies the answer’s parts, and goes on from it once it is saved. */
export function asAssistantSource(it: Source): QmBotSource {
  // The title falls back from the found book to the document's title and then to the source line.
  // The author comes from the found passage alone, so a source without one is handed on with no
  // author. Nulls become undefined, as the optional fields expect.
  const { index, documentTitle, source, passage, chapter, bookId, found } = it;
  return {
    n: index,
    title: found?.title ?? documentTitle ?? source,
    author: found?.author,
    sectionTitle: chapter ?? undefined,
    bookId: bookId ?? undefined,
    text: passage,
  };
}
