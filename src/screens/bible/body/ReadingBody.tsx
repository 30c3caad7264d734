/*
 * Chooses how the chapter is laid out and draws it: one page, two pages, two versions side by
 * side, or several columns. All of them stand inside one body that sets the text size and the
 * margin width and passes verse events on. Where two texts are shown, lines above them name what
 * is hidden in that view. Text, layers and marks all come from the reader context.
 */
import { marks } from '@contract/marks';
import { getVersionInfo } from '@core/bible/versions';
import type { CSSProperties } from 'react';
import { onDemand } from '@/kit/onDemand';
import { canOpenScreen } from '@/kit/openable';
import { scaledTextSize } from '@/kit/scaledTextSize';
import { refHeading } from '@/scripture/verseRef';
import { isPhoneApp } from '@/store/platform';
import { WordMarksOverlay } from '../marks/WordMarksOverlay';
import { LAYER_NAMES, type Layer } from '../model/useLayers';
import { showsTwoTexts, useReader } from '../reader';
import { VerseEvents } from '../verses/VerseEvents';
import { Verses } from '../verses/Verses';
import { NotesList, useNotesBeside } from './NotesList';
import { Notice } from './Notice';
import styles from './ReadingBody.module.css';
import { SideBySide } from './SideBySide';

const VersionColumns = onDemand(() => import('../columns/VersionColumns'));

const NO_CROSS_REFS = {
  status: 'not-available',
  notice: 'The list of cross references could not be read.',
} as const;

/** The chapter in the chosen view. */
export function ReadingBody() {
  const { scope, version, text, view, columns, textSize, marginNotes } = useReader();

  // The order matters. A missing chapter comes before every view, and extra columns win over the
  // stored view. The keys build a view anew when the scope changes; two pages are also rebuilt for
  // another version. The single page has no key here, so its notes list can keep its folded state
  // while the page inside it is replaced.
  function body() {
    if (text.status === 'not-found') return <Notice text={text} />;
    if (columns.length > 1) return <VersionColumns key={scope} />;
    if (view === 'parallel') return <SideBySide key={scope} />;
    return view === 'twopage' ? <TwoPages key={scope + version} /> : <SinglePage />;
  }

  return (
    <VerseEvents>
      <div
        className={styles.body}
        style={
          {
            fontSize: scaledTextSize(textSize),
            '--margin-width': `${marginNotes.width}px`,
          } as CSSProperties
        }
        data-margin-width=""
        {...{ [marks.scriptureLinked]: '' }}
      >
        {showsTwoTexts({ columns, view }) && (
          <>
            <HiddenMarks />
            <HiddenLayers />
          </>
        )}
        {body()}
      </div>
    </VerseEvents>
  );
}

/**
 * Counts what the user has put on this chapter. Points offer just a yes or no, so they are asked
 * apart from the sum; a single point is enough to bring up the line.
 */
function HiddenMarks() {
  const { highlights, wordMarks, marginNotes, verseNotes, points } = useReader();
  const marks = highlights.length + wordMarks.length + marginNotes.byVerse.size;
  if (marks + verseNotes.citations.length === 0 && !points.hasAny) return null;
  return (
    <p className={styles.hidden}>
      Your highlights, marks and notes on this chapter are hidden beside another text. They are
      kept, and show when this text stands alone.
    </p>
  );
}

/**
 * The layers that are not drawn beside another text. The order here is the order in which their
 * names are listed.
 */
const LAYERS_OF_ONE_TEXT: Layer[] = ['xrefs', 'ceni', 'debates', 'otInNt', 'manuscripts'];

function HiddenLayers() {
  const { layers } = useReader();
  // A layer that is switched off is not missed by the user, so it is not named.
  const hidden = LAYERS_OF_ONE_TEXT.filter((layer) => layers[layer]);
  if (hidden.length === 0) return null;
  const names = hidden.map((layer) => LAYER_NAMES[layer]).join(', ');
  return <p className={styles.hidden}>Shown when a text stands alone: {names}.</p>;
}

function SinglePage() {
  const { scope, version, text, layers, wordMarks, crossRefs } = useReader();
  // On a phone the notes have a place of their own, outside the page. Elsewhere the list needs a
  // Notes screen that can be opened, since its entries lead there.
  const hasNotes = layers.notes && !isPhoneApp() && canOpenScreen('NOTES');
  // Decides between two places for one list: above the article in a narrow pane, after it in a
  // wide one. It is a hook, so it is called even when there are no notes to show.
  const isBeside = useNotesBeside();
  return (
    <div className={styles.single} data-testid="bible-single-row">
      {hasNotes && !isBeside && <NotesList isBeside={false} />}
      <article
        className={styles.card}
        data-margins={crossRefs ? '' : undefined}
        data-note-margin={layers.margins ? '' : undefined}
      >
        <div key={scope + version} className={styles.page}>
          <Notice text={text} />
          {crossRefs === null && <Notice text={NO_CROSS_REFS} />}
          <Verses verses={text.verses} />
          {layers.marks && wordMarks.length > 0 && <WordMarksOverlay />}
        </div>
      </article>
      {hasNotes && isBeside && <NotesList isBeside />}
    </div>
  );
}

/**
 * Splits one version over two pages. The message about missing verses stands on the first page
 * alone, so that it is not said twice.
 */
function TwoPages() {
  const { reference, version, text } = useReader();
  const { book, chapter } = reference;
  const { label, name } = getVersionInfo(version);
  // Rounded up, so an odd verse goes to the first page: five verses part as 3 and 2. With no
  // verses both halves are empty.
  const half = Math.ceil(text.verses.length / 2);
  return (
    <article className={`${styles.twoPages} qm-twopage`}>
      <section className={styles.page}>
        <header className={styles.pageHead} data-heads="">
          {refHeading({ book, chapter })}
          <span className={styles.stackedOnly}> · {label}</span>
        </header>
        <Notice text={text} />
        <Verses verses={text.verses.slice(0, half)} />
      </section>
      <section className={styles.page}>
        <header className={styles.pageHead} title={name}>
          {label}
        </header>
        <Verses verses={text.verses.slice(half)} />
      </section>
    </article>
  );
}
