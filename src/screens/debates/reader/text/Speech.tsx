/*
 * Draws one speech: a head with the speaker, time, pages and heading, then its paragraphs, with
 * numbered runs gathered into lists. Two indexes are in play: the position within the speech, used
 * to find runs and pages, and the item's own idx, used for keys and for matching the place to
 * show. The debate comes from the tab context, so a speech can only be drawn inside a tab.
 */
import type { DebateContentItem } from '@contract/debates';
import { numberedParagraphRuns } from '@core/debates/numberedPoints';
import type { ParagraphGroup } from '@core/debates/paragraphs';
import { memo, type ReactNode } from 'react';
import type { Place } from '../places/places';
import { useTabInView } from './context';
import { InferredNote } from './InferredNote';
import { inferredSpeakerNote } from './inferredFacts';
import { guessedLines, Paragraph } from './Paragraph';
import { sideOf } from './sides';
import styles from './text.module.css';

type SpeechGroup = Extract<ParagraphGroup, { kind: 'speech' }>;

interface Props {
  speech: SpeechGroup;
  /** The place that the user was brought to, if it is in this speech. */
  shown: Place | null;
  isGlowing: boolean;
}

/**
 * Memoised, as a tab may hold many speeches. A speech that doesn't hold the shown place gets null
 * and false, so moving the place leaves its props as they were, provided the group object is the
 * same too.
 */
export const Speech = memo(({ speech, shown, isGlowing }: Props) => {
  const { debate } = useTabInView();
  const { speaker, items } = speech;
  // The sum starts at 1 to leave a line for the head. It gives the browser a height to reckon with
  // while the contents are not laid out; "auto" prefers the size last rendered, once there is one.
  const lines = items.reduce((sum, { item }) => sum + guessedLines(item), 1);
  // These two labels stand where a speaker would but take no side, so sideOf isn't asked about
  // them.
  const isMuted = speaker === 'Moderator' || speaker === 'Note';
  return (
    <section
      className={styles.speech}
      style={{ containIntrinsicBlockSize: `auto ${lines}lh` }}
      data-block-group=""
      data-testid="debate-speech"
      data-speaker={speaker}
      data-side={isMuted ? 'none' : sideOf(speaker, debate)}
    >
      <SpeechHead speech={speech} />
      {inRuns(items, (index) => {
        const { item, idx } = items[index] as SpeechGroup['items'][number];
        return (
          <Paragraph
            key={idx}
            item={item}
            index={idx}
            pageBefore={pageBefore(items, index)}
            shown={shown?.para === idx ? shown : null}
            isGlowing={shown?.para === idx && isGlowing}
          />
        );
      })}
    </section>
  );
});

/** Consecutive paragraphs that are numbered from 1 make one list. */
function inRuns(items: SpeechGroup['items'], draw: (index: number) => ReactNode): ReactNode[] {
  const drawn: ReactNode[] = [];
  const runs = numberedParagraphRuns(items.map(({ item }) => item.text));
  for (let index = 0; index < items.length; index++) {
    // A run is looked up by its first index, so a paragraph that begins none is drawn by itself.
    const run = runs.find(({ from }) => from === index);
    if (!run) {
      drawn.push(draw(index));
      continue;
    }
    // The end of a run is inclusive, hence the 1 added: from 2 to 4 gives three members, 2, 3 and
    // 4.
    const members = Array.from({ length: run.to - run.from + 1 }, (_, at) => run.from + at);
    drawn.push(
      <ol key={`list ${index}`} start={run.start} className={styles.numbered}>
        {members.map((member) => (
          <li key={member}>{draw(member)}</li>
        ))}
      </ol>,
    );
    // Moves to the last member, and the loop's own step then goes past it. Without this the
    // members would be drawn again after their list.
    index = run.to;
  }
  return drawn;
}

/** The page that the reader is on when the paragraph begins. The speech's head names the first. */
function pageBefore(items: SpeechGroup['items'], index: number): DebateContentItem['pageStart'] {
  // Looks only at what comes before the paragraph. With page starts 12, none and 13, the third
  // paragraph gets 12, because 13 begins with it. The first paragraph has nothing earlier and gets
  // the first page known in the speech, also 12.
  const earlier = items.slice(0, index).findLast(({ item }) => item.pageStart);
  return (earlier ?? items.find(({ item }) => item.pageStart))?.item.pageStart;
}

function SpeechHead({ speech: { speaker, items } }: { speech: SpeechGroup }) {
  const { debate } = useTabInView();
  const paragraphs = items.map(({ item }) => item);
  const { speechHeading, speechTime } = paragraphs[0] ?? {};
  const pages = pagesOf(paragraphs);
  // Without any of these facts there is no head, rather than an empty one.
  if (!speaker && !pages && !speechHeading && !speechTime) return null;

  const inferred = inferredSpeakerNote(debate, speaker, paragraphs);
  return (
    <header className={styles.speechHead}>
      {speaker && <b data-testid="debate-speaker">{speaker}</b>}
      {inferred && <InferredNote note={inferred} testId="debate-inferred-speaker" />}
      {speechTime && <span data-testid="debate-speech-time">{speechTime}</span>}
      {pages && <span className={styles.pages}>{pages}</span>}
      {speechHeading && <strong data-testid="debate-speech-heading">{speechHeading}</strong>}
    </header>
  );
}

/** "pp. 12-15" */
function pagesOf(paragraphs: DebateContentItem[]): string {
  const first = paragraphs.find(({ pageStart }) => pageStart)?.pageStart;
  if (!first) return '';
  // A paragraph without an end page counts by its start, and one without a usable number counts as
  // 0, so it can't raise the maximum. Starts of 12 and 13 with an end of 14 on the second give
  // "pp. 12-14". For a first page "xii" the comparison below is with NaN, which is false, so the
  // result is "p. xii".
  const ends = paragraphs.map(({ pageStart, pageEnd }) => Number(pageEnd ?? pageStart) || 0);
  const last = Math.max(...ends);
  return last > Number(first) ? `pp. ${first}-${last}` : `p. ${first}`;
}
