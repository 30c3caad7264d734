/*
 * Turns the Markdown of an answer into elements in two stages: `answerBlocks` divides it into
 * blocks, and `answerPieces` divides the text of a block into pieces such as bold text, links and
 * source marks. Paragraphs, headings, list items and table cells all go through `drawText`, so
 * `drawChecked` gets the pieces of each. A mark finds its source by number and opens it at the
 * last quotation before the mark.
 */
import { marks } from '@contract/marks';
import type { ReactNode } from 'react';
import { inOrder } from '@/utils/inOrder';
import type { QmBotSource } from '../messages';
import styles from './AnswerView.module.css';
import {
  type AnswerBlock,
  type AnswerPiece,
  answerBlocks,
  answerPieces,
  lastQuotation,
} from './answerBlocks';
import { CheckedAnswer, drawChecked } from './CheckedAnswer';
import { openSource } from './openSource';

interface AnswerViewProps {
  /** The answer's Markdown. */
  content: string;
  sources?: readonly QmBotSource[];
}

/**
 * One array for all answers without sources: a `[]` as the default would be a new value at each
 * draw and look like a change.
 */
const NO_SOURCES: readonly QmBotSource[] = [];

/** An answer with its numbered marks, each of which opens its source. */
export function AnswerView({ content, sources = NO_SOURCES }: AnswerViewProps) {
  function drawPiece(piece: AnswerPiece): ReactNode {
    switch (piece.kind) {
      case 'bold':
        return <b>{withBreaks(piece.text)}</b>;
      case 'italic':
        return <i>{withBreaks(piece.text)}</i>;
      case 'link':
        return (
          <a href={piece.address} target="_blank" rel="noopener noreferrer">
            {piece.text}
          </a>
        );
      case 'mark':
        return <SourceMark {...piece} source={sources.find(({ n }) => n === piece.n)} />;
      default:
        return withBreaks(piece.text);
    }
  }
  const drawText = (text: string) => drawChecked(answerPieces(text), drawPiece);

  function drawItem(text: string, marker = ''): ReactNode {
    // The list is a `ul` in any case, so a numbered item brings its own number: "3." becomes the
    // list style, while "-" has no word character and keeps the usual bullet. Two blanks in front
    // mark an item within another.
    const number = marker.trim();
    const isNumbered = /\w/.test(number);
    return (
      <li
        className={/^\s{2}/.test(marker) ? styles.within : undefined}
        style={isNumbered ? { listStyleType: `"${number} "` } : undefined}
      >
        {drawText(text)}
      </li>
    );
  }
  const drawCell = (text: string) => <td>{drawText(text)}</td>;
  const drawRow = (cells: string[]) => <tr>{inOrder(cells.map(drawCell))}</tr>;
  function drawBlock({ kind, texts, markers, rows }: AnswerBlock): ReactNode {
    if (rows) {
      return (
        <table>
          <tbody>{inOrder(rows.map(drawRow))}</tbody>
        </table>
      );
    }
    if (kind === 'list')
      return <ul>{inOrder(texts.map((text, i) => drawItem(text, markers?.[i])))}</ul>;
    // Outside lists and tables the texts of a block run on as one, joined by blanks.
    const text = drawText(texts.join(' '));
    if (kind === 'heading') return <h3>{text}</h3>;
    // A kind that is not named here finds undefined and becomes a paragraph without a class.
    const className = { quotation: styles.quotation, print: styles.print }[kind as string];
    return (
      <p className={className} data-qm-print={kind === 'print' ? '1' : undefined}>
        {text}
      </p>
    );
  }

  return (
    <CheckedAnswer className={styles.answer} sources={sources}>
      {inOrder(answerBlocks(content).map(drawBlock))}
    </CheckedAnswer>
  );
}

/**
 * The break goes before every line but the first, so "a\nb" has one break and a single line none.
 */
const drawLine = (line: string, at: number) =>
  at === 0 ? (
    line
  ) : (
    <>
      <br />
      {line}
    </>
  );
const withBreaks = (text: string) => inOrder(text.split('\n').map(drawLine));

interface MarkProps {
  n: number;
  /** The text in front of it. */
  before: string;
  source?: QmBotSource;
}

function SourceMark({ n, before, source }: MarkProps) {
  const mark = { 'data-qm-n': n, [marks.tap]: '1' };
  // A number that no source bears is still shown, but not as a button, as there is nothing to
  // open.
  if (!source) {
    return (
      <span {...mark} className={styles.mark}>
        {n}
      </span>
    );
  }
  return (
    <button
      type="button"
      {...mark}
      className={styles.mark}
      title={source.title || source.ref}
      aria-label={`Source ${n}`}
      onClick={() => openSource(source, lastQuotation(before))}
    >
      {n}
    </button>
  );
}
