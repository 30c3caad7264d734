/*
 * Shows one claim in a drawer from the right, with a tab for each kind of material it has. The
 * list of tabs is built anew on each render from the claim, and both the row of tabs and the panel
 * below read from it, so they can't disagree. The drawer keeps only the position of the chosen
 * tab; whether it is there at all is up to the parent.
 */
import type { DebateClaim, DebatedWord } from '@contract/verseStudy';
import CloseIcon from '@mui/icons-material/Close';
import Drawer from '@mui/material/Drawer';
import IconButton from '@mui/material/IconButton';
import Tab from '@mui/material/Tab';
import Tabs from '@mui/material/Tabs';
import { type ReactNode, useId, useState } from 'react';
import { Quotation } from '@/kit/Quotation';
import styles from './Stages.module.css';
import { ConfidenceTag } from './tags';

interface Props {
  claim: DebateClaim;
  /** The label of its view. */
  view: string;
  verseRef: string;
  /**
   * Called by the button and by the drawer's own ways of closing. The drawer is open for as long
   * as it is rendered, so the parent has to take it away.
   */
  onClose(): void;
}

/**
 * In a window 400 pixels wide 96vw wins, with 384 pixels, which leaves a strip of the page to
 * click on.
 */
const PAPER = { sx: { width: 'min(580px, 96vw)', bgcolor: 'white', color: 'text.primary' } };

/** One claim of a debate, with what its holders put forward. */
export function ClaimDrawer({ claim, view, verseRef, onClose }: Props) {
  // A claim may come without evidence or voices; the empty lists let the checks of length below
  // stand without a test for undefined.
  const { headline, confidence, explanation, greek, evidence = [], voices = [] } = claim;
  // A position in `tabs`, with no fixed meaning: 1 is the Greek word if there is one, otherwise
  // the evidence or the voices. It starts at 0, the explanation, which no claim lacks.
  const [shown, setShown] = useState(0);
  // Ties the dialog to its heading, so that a screen reader announces the claim by its headline.
  const titleId = useId();

  const tabs: { label: string; content: ReactNode }[] = [
    { label: 'Explanation', content: <p>{explanation}</p> },
  ];
  // The order of these steps is the order of the tabs.
  if (greek) tabs.push({ label: `Greek: ${greek.word}`, content: <Greek word={greek} /> });
  if (evidence.length > 0)
    tabs.push({
      label: `Evidence (${evidence.length})`,
      content: evidence.map(({ ref, note }) => (
        <article key={ref} className={styles.card}>
          <b>{ref}</b>
          <span>{note}</span>
        </article>
      )),
    });
  // One author may be quoted more than once, so the key also takes in the words of the quotation.
  if (voices.length > 0)
    tabs.push({
      label: `Voices (${voices.length})`,
      content: voices.map(({ author, year, work, snippet }) => (
        <article key={`${author} ${snippet}`} className={styles.card}>
          <header>
            <b>{author}</b>
            <span>{year}</span>
          </header>
          {work && <em>{work}</em>}
          <span>
            <Quotation words={snippet} />
          </span>
        </article>
      )),
    });

  // The tabs have no value of their own, so the library reports their position, which is what
  // `shown` holds.
  return (
    <Drawer
      open
      anchor="right"
      onClose={onClose}
      transitionDuration={250}
      slotProps={{ paper: { ...PAPER, 'aria-labelledby': titleId, role: 'dialog' } }}
    >
      <div className={styles.drawer}>
        <header>
          <div>
            <small>
              Claim · {verseRef}
              {view && ` · ${view}`}
            </small>
            <h2 id={titleId}>{headline}</h2>
            <ConfidenceTag confidence={confidence} />
          </div>
          <IconButton aria-label="Close" onClick={onClose}>
            <CloseIcon />
          </IconButton>
        </header>
        <Tabs value={shown} onChange={(_, tab: number) => setShown(tab)} variant="scrollable">
          {tabs.map(({ label }) => (
            <Tab key={label} label={label} />
          ))}
        </Tabs>
        <div role="tabpanel">{tabs[shown]?.content}</div>
      </div>
    </Drawer>
  );
}

/**
 * The word is marked as ancient Greek, for the choice of font and voice. The Strong's number, the
 * parsing and the note are left out with their separators and labels if they are missing; the
 * transliteration and gloss are expected to be there.
 */
function Greek({ word }: { word: DebatedWord }) {
  const { transliteration, strongs, gloss, parsing, note } = word;
  return (
    <>
      <p lang="grc" className={styles.largeWord}>
        {word.word}
      </p>
      <p>
        <em>{transliteration}</em>
        {strongs && ` · ${strongs}`}
      </p>
      <p>Gloss: {gloss}</p>
      {parsing && (
        <p>
          Parsing: <code>{parsing}</code>
        </p>
      )}
      {note && <p className={styles.striped}>{note}</p>}
    </>
  );
}
