// biome-ignore-all lint/suspicious/noArrayIndexKey: the pieces of a text have only their order

import type { InsertData } from '@core/bible/text';
import { type MarkupRun, markupTokens, translatorNoteText } from '@core/bible/verseMarkup';
import { Fragment, type ReactNode } from 'react';
import styles from './MarkedText.module.css';

/**
 * Without runs this gives undefined, which React draws as nothing.
 */
export function VerseRuns({ runs }: { runs?: readonly MarkupRun[] }) {
  return runs?.map((run, place) => <Fragment key={place}>{styled(run)}</Fragment>);
}

function styled({ t, i, b }: MarkupRun): ReactNode {
  // A run of white space with a line break in it becomes one break, however many it holds: two
  // newlines give one br element. A newline beside other characters stays part of the text.
  if (t.includes('\n') && t.trim() === '') return <br />;
  const weighted = b ? <b className={styles.bold}>{t}</b> : t;
  // With both styles set, the bold element always stands inside the italic one.
  return i ? <i>{weighted}</i> : weighted;
}

export function MarkedText({ text }: { text?: string | null }) {
  // The pieces reach React as text, never as HTML, so a tag that the tokens leave in the words is
  // shown with its brackets.
  return <VerseRuns runs={markupTokens(text).flatMap(({ runs }) => runs)} />;
}

export function SectionHeadings({ headings }: { headings?: readonly { text: string }[] }) {
  return headings?.map(({ text }, place) => (
    <div key={place} data-qm-section-heading="" className={styles.heading}>
      <MarkedText text={text} />
    </div>
  ));
}

export function TranslatorNotes({ notes }: { notes?: readonly string[] }) {
  // Leaves before the styled box, which would otherwise be drawn empty.
  if (!notes?.length) return null;
  return (
    <div data-qm-translator-notes="" className={styles.notes}>
      {notes.map((note, place) => (
        <div key={place}>
          <b>Note.</b> <MarkedText text={translatorNoteText(note)} />
        </div>
      ))}
    </div>
  );
}

/**
 * Where an insert belongs is the caller's business, hence no `after`. A verse without a number, or
 * with 0, is drawn with no number at all.
 */
export function InsertedPassages({ inserts }: { inserts?: readonly Omit<InsertData, 'after'>[] }) {
  return inserts?.map(({ heading, verses, notes }, place) => (
    <div key={place} data-qm-insert="" className={styles.insert}>
      {heading && (
        <div className={styles.insertHeading}>
          <MarkedText text={heading} />
        </div>
      )}
      {verses?.map((verse, line) => (
        <div key={line}>
          {verse.num ? <sup className={styles.number}>{verse.num}</sup> : null}
          <MarkedText text={verse.text} />
          <TranslatorNotes notes={verse.notes} />
        </div>
      ))}
      <TranslatorNotes notes={notes} />
    </div>
  ));
}
