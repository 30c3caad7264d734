import { escapeRegExp } from '@core/text/escapeRegExp';
import { oneLine } from '@core/text/oneLine';
import { Button, CircularProgress } from '@mui/material';
import { memo, type ReactNode, useState } from 'react';
import { openScreen } from '@/kit/openScreen';
import { useBriefStatus } from '@/kit/useBriefStatus';
import { formatCitation } from '@/shared/library/citations/formatCitation';
import { copyToClipboard } from '@/utils/clipboard';
import { inOrder } from '@/utils/inOrder';
import { decadeOf } from './engine/catalogView';
import type { ThreadsPassage } from './engine/passage';
import type { LayerKey } from './layers';
import styles from './Threads.module.css';

export const MOST_PASSAGES = 60;
const SHORT_LENGTH = 320;
const COPIED_MS = 1600;

/** While a decade is open, only its own. */
export function passagesOf(passages: ThreadsPassage[], active: LayerKey | null) {
  if (typeof active !== 'number') return passages;
  return passages.filter(({ year }) => year !== null && decadeOf(year) === active);
}

interface ListProps {
  passages: ThreadsPassage[];
  /** Separated by a line feed, so that the cards stay as they are while others come. */
  marked?: string;
}

export function PassageList({ passages, marked }: ListProps) {
  return passages
    .slice(0, MOST_PASSAGES)
    .map((passage) => <PassageCard key={keyOf(passage)} passage={passage} marked={marked} />);
}

function keyOf({ bookId, paraIdx, sectionIdx, paraInSection }: ThreadsPassage): string {
  return `${bookId} ${paraIdx ?? `${sectionIdx}:${paraInSection}`}`;
}

interface CardProps {
  passage: ThreadsPassage;
  marked?: string;
}

export const PassageCard = memo(function PassageCard({ passage, marked = '' }: CardProps) {
  const [isWhole, setWhole] = useState(false);
  const [copied, showCopied] = useBriefStatus(COPIED_MS);
  const { title, author, year, text } = passage;
  const words = marked.split('\n').filter((word) => word.trim());
  const isLong = text.length > SHORT_LENGTH;
  const citation = () => formatCitation({ ...passage, id: passage.bookId }, 'sbl');

  async function copy(button: string, copiedText: string) {
    if (await copyToClipboard(copiedText)) showCopied(button);
  }

  return (
    <article className={styles.card} data-testid="threads-passage">
      <header>
        <b>{title}</b> {author}
        {year !== null && ` · ${year}`}
      </header>
      <p>{markWords(isLong && !isWhole ? `${text.slice(0, SHORT_LENGTH)}…` : text, words)}</p>
      {isWhole && (
        <p className={styles.citation}>
          <i>{citation()}</i>
        </p>
      )}
      <footer>
        {isLong && (
          <Button size="small" aria-expanded={isWhole} onClick={() => setWhole(!isWhole)}>
            {isWhole ? 'Less' : 'Full passage'}
          </Button>
        )}
        <Button size="small" onClick={() => copy('cited', `“${text}”\n\n${citation()}`)}>
          {copied === 'cited' ? 'Copied' : 'Copy with citation'}
        </Button>
        <Button size="small" onClick={() => copy('plain', text)}>
          {copied === 'plain' ? 'Copied' : 'Text only'}
        </Button>
        <Button size="small" onClick={() => openScreen('LIBRARY', placeOf(passage, words[0]))}>
          Open in library
        </Button>
      </footer>
    </article>
  );
});

function placeOf(passage: ThreadsPassage, searchTerm?: string) {
  const { bookId, paraIdx: pn, sectionIdx, paraInSection: paraIdx, text } = passage;
  const book = { openBookId: bookId, bookId, searchTerm, _ts: Date.now() };
  if (sectionIdx === undefined) return { ...book, pn };
  return { ...book, sectionIdx, paraIdx, snippet: oneLine(text) };
}

function markWords(text: string, words: string[]): ReactNode {
  if (words.length === 0) return text;
  const pattern = words.map((word) => escapeRegExp(word.trim())).join('|');
  const pieces = text.split(new RegExp(`(${pattern})`, 'gi'));
  // biome-ignore lint/suspicious/noArrayIndexKey: the pieces have no other key.
  return inOrder(pieces.map((piece, at) => (at % 2 === 1 ? <mark key={at}>{piece}</mark> : piece)));
}

export function Reading({ children }: { children: string }) {
  return (
    <p className={styles.reading} role="status">
      <CircularProgress size={14} /> {children}
    </p>
  );
}
