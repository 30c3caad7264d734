import type { IngestedTranscript, TranscriptSegment } from '@contract/transcript';
import { plural } from '@core/text/plural';
import { Tooltip } from '@mui/material';
import type { ScreenProps } from '@/kit/screenProps';
import { inOrder } from '@/utils/inOrder';
import styles from './TranscriptViewer.module.css';

const FOOTNOTE = /\|\|FN:(\d+)\|\|/;

/** The transcript that was read in last: one side on the left, the other on the right. */
export default function TranscriptViewer({ navigationData }: ScreenProps<'TRANSCRIPT_VIEWER'>) {
  const transcript = navigationData?.transcript as IngestedTranscript | undefined;
  if (!transcript?.content) return <p className="qm-notice">No debate transcript loaded.</p>;
  const { title, ingestedAt, content, footnotes } = transcript;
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
        <Segment key={segment.id} segment={segment} footnotes={footnotes ?? {}} />
      ))}
    </article>
  );
}

interface SegmentProps {
  segment: TranscriptSegment;
  footnotes: Record<string, string>;
}

function Segment({ segment: { text = '', affirmative }, footnotes }: SegmentProps) {
  // Every other piece is the number of a footnote.
  const marker = (number: string) => (
    <TranscriptFootnoteMarker number={number} noteContent={footnotes[number]} />
  );
  const pieces = text.split(FOOTNOTE).map((piece, index) => (index % 2 ? marker(piece) : piece));
  return (
    <section className={styles.segment} data-affirmative={affirmative === true}>
      <b>{affirmative === true ? 'Affirmative' : 'Negative'}</b>
      <p>{inOrder(pieces)}</p>
    </section>
  );
}

interface MarkerProps {
  number: string;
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
