/*
 * Renders a debate paragraph as runs of text and lays anchors over the stretches that tags cover.
 * The text is cut at tag edges into segments, each segment is split again into bold, italic and
 * plain runs, and those runs go through ScriptureText. A segment with tags is wrapped in an
 * Anchor, whose click or Enter key puts its element and tags into the card state; that state opens
 * the popover with the tag card. Choices on the card leave through dispatchAction.
 */
import type { DebateContentItem } from '@contract/debates';
import type { RefScheme } from '@core/bible/references/lexicons/schemes';
import { type EmphasisMarker, emphasisRuns, findEmphasis } from '@core/debates/emphasis';
import { tagsForParagraph } from '@core/debates/tagPlaces';
import { Popover } from '@mui/material';
import {
  type CSSProperties,
  Fragment,
  type KeyboardEvent,
  type ReactNode,
  type SyntheticEvent,
  use,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { ScriptureText } from '@/scripture/links/ScriptureText';
import { DIALECTICAL_CATEGORIES } from '@/shared/debates/categories';
import { debateTags } from '@/shared/debates/verifier';
import { addAnchorStyles, FOCUSED } from './anchorStyles';
import { TagsAreShown } from './DialecticalSwitch';
import { DialecticalTagCard } from './DialecticalTagCard';
import { dispatchAction, type OnDialecticalAction } from './dispatchAction';
import { type AnchorSegment, cutAtTags, describeTags, leadTag } from './segments';

interface Props {
  /** The whole paragraph, as the reader's tab list has it. */
  text: string;
  /** Shows only this stretch of it. */
  range?: readonly [start: number, end: number];
  /**
   * Words falls back to 'old-print' when this is left out.
   */
  refScheme?: RefScheme;
  placesMeant?: DebateContentItem['placesMeant'];
  debateId: string;
  sessionIndex: number;
  paragraphIndex: number;
  /** The tag to bring into view. */
  focusTagId?: string;
  /**
   * Without it, dispatchAction emits a 'dialectical-action' event instead.
   */
  onDialecticalAction?: OnDialecticalAction;
}

/**
 * The element places the popover and the tags fill it, so both are set together from the same
 * segment.
 */
interface OpenCard {
  anchor: Element;
  tags: AnchorSegment['tags'];
}

const AS_AROUND: CSSProperties = { fontFamily: 'inherit' };

/**
 * A paragraph of a debate with its tagged words as anchors. They look like any others until a
 * `DialecticalSwitch` around them is on; the tag in focus always shows.
 */
export function DialecticalAnchoredText(props: Props) {
  const {
    text,
    range,
    refScheme,
    placesMeant,
    debateId,
    sessionIndex,
    paragraphIndex,
    focusTagId,
  } = props;
  // Taken apart into two numbers because they serve as memo dependencies: a caller may pass a new
  // array on each render, and comparing that array would cut the text again every time. Without a
  // range both are undefined and cutAtTags falls back to the whole text.
  const [start, end] = range ?? [];
  const [card, setCard] = useState<OpenCard | null>(null);
  const paragraph = useRef<HTMLSpanElement>(null);

  const tags = useMemo(
    () => tagsForParagraph(debateTags(), debateId, sessionIndex, paragraphIndex),
    [debateId, sessionIndex, paragraphIndex],
  );
  // Offsets count from the start of the whole text, even with a range. With a range of 10 to 25
  // and a tag on 5 to 20, the segments are 10-20 with the tag and 20-25 without.
  const segments = useMemo(
    () => cutAtTags(text.length, tags, start, end),
    [text, tags, start, end],
  );
  // Looked for in the whole text and not in the range, so emphasis that begins before a cut still
  // applies after it.
  const emphasis = useMemo(() => findEmphasis(text), [text]);
  // False when the tag lies outside the shown range, so the paragraph then does not scroll.
  const isFocused = !!focusTagId && segments.some((it) => holds(it, focusTagId));

  useEffect(() => {
    if (tags.length > 0) addAnchorStyles();
  }, [tags]);
  useEffect(() => {
    if (!isFocused) return;
    // Overlapping tags can split the tag in focus over several anchors, all with the same
    // data-dlx-focus. The last of them is scrolled to the centre.
    const anchors = paragraph.current?.querySelectorAll(`[data-dlx-focus="${focusTagId}"]`);
    [...(anchors ?? [])].at(-1)?.scrollIntoView({ behavior: 'smooth', block: 'center' });
  }, [isFocused, focusTagId]);

  return (
    <span ref={paragraph}>
      {segments.map((segment) => {
        // Segments do not overlap and none is empty, so the start offset is a unique key.
        const { start, tags: covering } = segment;
        const words = (
          <Words
            key={start}
            text={text}
            refScheme={refScheme}
            placesMeant={placesMeant}
            segment={segment}
            emphasis={emphasis}
          />
        );
        // Plain stretches get no wrapper, and so no handlers or tab stop.
        if (covering.length === 0) return words;
        return (
          <Anchor
            key={start}
            tags={covering}
            focusTagId={focusTagId && holds(segment, focusTagId) ? focusTagId : undefined}
            onOpen={(anchor) => setCard({ anchor, tags: covering })}
          >
            {words}
          </Anchor>
        );
      })}
      {card && (
        <Popover
          open
          anchorEl={card.anchor}
          anchorOrigin={{ vertical: 'bottom', horizontal: 'left' }}
          slotProps={{ paper: { elevation: 8, sx: { maxHeight: '70vh' } } }}
          onClose={() => setCard(null)}
          // The paragraph around it has clicks of its own.
          onClick={(event) => event.stopPropagation()}
        >
          <DialecticalTagCard
            tags={card.tags}
            onAction={(action) => dispatchAction(action, props.onDialecticalAction)}
            onClose={() => setCard(null)}
          />
        </Popover>
      )}
    </span>
  );
}

function holds({ tags }: AnchorSegment, tagId: string): boolean {
  return tags.some(({ id }) => id === tagId);
}

/**
 * Takes the whole text along with the segment, because the offsets of segments and emphasis
 * markers refer to it.
 */
interface WordsProps extends Pick<Props, 'text' | 'refScheme' | 'placesMeant'> {
  segment: AnchorSegment;
  emphasis: readonly EmphasisMarker[];
}

function Words({ text, refScheme = 'old-print', placesMeant, segment, emphasis }: WordsProps) {
  return emphasisRuns(text, segment.start, segment.end, emphasis).map(
    ({ start, end, italic, bold }) => {
      const run = text.slice(start, end);
      const words = (
        <ScriptureText text={run} style={AS_AROUND} scheme={refScheme} placesMeant={placesMeant} />
      );
      // Bold is tested first, so a run that is both bold and italic comes out as bold only.
      if (bold) {
        return (
          <b key={start} data-testid="debate-bold">
            {words}
          </b>
        );
      }
      if (italic) {
        return (
          <i key={start} data-testid="debate-italic">
            {words}
          </i>
        );
      }
      return <Fragment key={start}>{words}</Fragment>;
    },
  );
}

interface AnchorProps {
  tags: AnchorSegment['tags'];
  focusTagId?: string;
  onOpen(anchor: Element): void;
  children: ReactNode;
}

function Anchor({ tags, focusTagId, onOpen, children }: AnchorProps) {
  // The anchor in focus can be opened even where the switch around it is off.
  const isLive = use(TagsAreShown) || !!focusTagId;
  const category = leadTag(tags)?.category;
  // Undefined for a category missing from the table; the greys below then stand in.
  const colors = category && DIALECTICAL_CATEGORIES[category];
  const summary = describeTags(tags);

  // The click stops here so that handlers around the paragraph do not also react. currentTarget is
  // the anchor itself, even if a word inside it was clicked, which gives the popover a steady
  // place.
  function open(event: SyntheticEvent): void {
    event.stopPropagation();
    onOpen(event.currentTarget);
  }
  function openByKey(event: KeyboardEvent): void {
    // A reference inside it has keys of its own.
    if (event.key === 'Enter' && event.target === event.currentTarget) open(event);
  }

  // The two variables show only through the qm-dlx-on rule in anchorStyles. FOCUSED sets its
  // background inline and therefore wins over that rule.
  const style = {
    '--dlx-bg': colors?.fill ?? 'rgba(0,0,0,0.05)',
    '--dlx-line': colors?.line ?? '#888',
    ...(focusTagId && FOCUSED),
  } as CSSProperties;
  return (
    <span
      className="qm-dlx-anchor"
      data-dlx-category={category}
      data-dlx-tags={summary}
      data-dlx-focus={focusTagId}
      style={style}
      {...(isLive && {
        title: summary,
        tabIndex: 0,
        'aria-haspopup': 'dialog',
        onClick: open,
        onKeyDown: openByKey,
      })}
    >
      {children}
    </span>
  );
}
