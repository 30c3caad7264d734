/*
 * Draws the stored transcript as a header and a section for each segment, or a notice if there is
 * none. Segment cuts its text at the footnote marks and puts a marker with a tooltip in place of
 * each. The side goes into a data attribute, which leaves the placing to the stylesheet.
 */
import type { TranscriptSegment } from '@contract/transcript';
import { plural } from '@core/text/plural';
import { Tooltip } from '@mui/material';
import { useStored } from '@/store/storedValue';
import { inOrder } from '@/utils/inOrder';
import { lastTranscript } from './lastTranscript';
import { UNKNOWN } from './parseTranscript';
import styles from './TranscriptViewer.module.css';

/**
 * The group around the digits matters: split then keeps the number between the texts, so
 * "a||FN:3||b" gives "a", "3", "b".
 */
const FOOTNOTE = /\|\|FN:(\d+)\|\|/;

/** The transcript that was read in last: one debater on the left, the other on the right. */
export default function TranscriptViewer() {
  const transcript = useStored(lastTranscript);
  if (!transcript) {
    return (
      <p className="qm-notice">
        <b>No debate transcript loaded.</b> Choose “Read in a debate transcript” on the home screen,
        and it opens here.
      </p>
    );
  }
  const { title, ingestedAt, content, footnotes } = transcript;
  // Without a stored time the Date would be invalid, so a fixed text stands in.
  const date = ingestedAt ? new Date(ingestedAt).toLocaleDateString() : 'Unknown Date';
  return (
    <article className={styles.transcript}>
      <header>
        <h1>{title || 'Untitled Debate'}</h1>
        <p>
          Ingested on {date} • {plural(content.length, 'Segment')}
        </p>
      </header>
      {content.map((segment) => (
        <Segment key={segment.id} segment={segment} footnotes={footnotes} />
      ))}
    </article>
  );
}

interface SegmentProps {
  segment: TranscriptSegment;
  /**
   * Keyed by the number as it stands in the mark, a string.
   */
  footnotes: Record<string, string>;
}

function Segment({ segment, footnotes }: SegmentProps) {
  const { speaker, text, side } = segment;
  // Every other piece is the number of a footnote.
  const marker = (number: string) => (
    <TranscriptFootnoteMarker number={number} noteContent={footnotes[number]} />
  );
  // A text that begins with a mark still yields an empty first piece, so the numbers stay at the
  // odd places.
  const pieces = text.split(FOOTNOTE).map((piece, index) => (index % 2 ? marker(piece) : piece));
  return (
    <section className={styles.segment} data-side={side}>
      {speaker !== UNKNOWN && <b>{speaker}</b>}
      <p>{inOrder(pieces)}</p>
    </section>
  );
}

interface MarkerProps {
  number: string;
  /**
   * Undefined when the transcript has no note of that number. The marker is drawn all the same,
   * and its tooltip says so.
   */
  noteContent?: string;
}

export function TranscriptFootnoteMarker({ number, noteContent }: MarkerProps) {
  return (
    <Tooltip arrow placement="top" title={noteContent || 'Note content not found'}>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard reaches the note too. */}
      <sup className={styles.marker} tabIndex={0}>
        [{number}]
      </sup>
    </Tooltip>
  );
}
