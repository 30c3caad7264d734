/*
 * Shows a sermon's transcript as it grows, with the references in it marked and listed as chips
 * below. The transcript becomes rows plus one joined text; references are found in that text, and
 * each row's offset maps them back to its own words. New text scrolls the rows to the end unless
 * the user has scrolled up, while the chips move to their end each time.
 */
import { cutAtSpans } from '@core/text/spans';
import { memo, type UIEvent, useLayoutEffect, useMemo, useRef, useState } from 'react';
import type { SermonTranscript } from '../plugins';
import { type DetectedRef, osisLabel } from '../review/detectedRefs';
import { type LiveRefs, liveText, timeAtOffset, updateLiveRefs } from './liveText';
import styles from './sermon.module.css';
import { formatClock } from './transcript';

const FOLLOW_WITHIN_PX = 80;

/** Drawn for new words only, not for every move of the microphone's level. */
export const LiveTranscript = memo(({ transcript }: { transcript: SermonTranscript }) => {
  const { rows, text } = useMemo(() => liveText(transcript), [transcript]);
  const [known, setKnown] = useState<LiveRefs>();
  // Builds on the previous result, which is kept in state for the next text.
  const live = updateLiveRefs(known, text);
  // Setting state during render makes React render again at once. The test ends that, provided the
  // result carries the text it was made from; without it the render would loop.
  if (known?.text !== text) setKnown(live);
  const { refs } = live;

  const area = useRef<HTMLDivElement>(null);
  const chips = useRef<HTMLDivElement>(null);
  // A ref, because scrolling should not cause a render.
  const isFollowing = useRef(true);

  // Runs before the browser paints, so new words do not appear first at the old scroll position.
  useLayoutEffect(() => {
    if (!text || !area.current || !chips.current) return;
    if (isFollowing.current) area.current.scrollTop = area.current.scrollHeight;
    chips.current.scrollLeft = chips.current.scrollWidth;
  }, [text]);

  function onScroll({ currentTarget: { scrollHeight, scrollTop, clientHeight } }: UIEvent) {
    // With a height of 1000 and a view of 400, a scrollTop of 530 leaves 70 and keeps following;
    // 500 leaves 100 and stops it until the user scrolls back down.
    isFollowing.current = scrollHeight - scrollTop - clientHeight < FOLLOW_WITHIN_PX;
  }

  // Each row is drawn as a settled part and a volatile tail. Without volatileAt the whole row is
  // settled and the tail is empty. The tail's offset must include volatileAt, or its marks would
  // land on the wrong words.
  return (
    <>
      <div ref={area} aria-live="polite" className={styles.transcript} onScroll={onScroll}>
        {rows.length === 0 && <p className={styles.volatile}>Listening…</p>}
        {rows.map(({ text, start, offset, volatileAt = text.length }) => (
          <p key={offset} className={styles.row}>
            <time>{formatClock(start)}</time>
            <span>
              {highlightRefs(text.slice(0, volatileAt), offset, refs)}
              <span className={styles.volatile}>
                {highlightRefs(text.slice(volatileAt), offset + volatileAt, refs)}
              </span>
            </span>
          </p>
        ))}
      </div>
      <footer className={styles.heard}>
        {refs.length > 0
          ? `References heard (${refs.length})`
          : 'References will appear here as they are read.'}
        <div ref={chips}>
          {refs.map(({ index, osis, text }) => (
            <span key={index}>
              {osisLabel(osis) ?? text} · {formatClock(timeAtOffset(rows, index))}
            </span>
          ))}
        </div>
      </footer>
    </>
  );
});

/** `offset` is the piece's place in the text that the references were found in. */
function highlightRefs(piece: string, offset: number, refs: readonly DetectedRef[]) {
  // At offset 100, a reference at 112 is at 12 in the piece. One that starts in an earlier piece
  // is left out, so a reference that runs over a border is marked only where it begins.
  const spans = refs
    .map(({ index, length }) => ({ index: index - offset, length }))
    .filter(({ index }) => index >= 0 && index < piece.length);
  return cutAtSpans(piece, spans).map((part) =>
    typeof part === 'string' ? (
      part
    ) : (
      <mark key={part.index}>{piece.slice(part.index, part.index + part.length)}</mark>
    ),
  );
}
