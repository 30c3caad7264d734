/*
 * Renders a debate as an outline in which each speech opens to its points, its opening line and
 * the scriptures it cites. The tab waits for two guide files, derives the outline from them and
 * the tags, and keeps the speaker filter and the set of open speeches as its own state. Each
 * speech receives just its own open flag and a shared toggle. Jumps to a paragraph or a verse
 * leave through the optional `onJump` and `onBible` callbacks. Paragraphs count from 0 in the data
 * and from 1 on the screen.
 */
import type { SpeechPoint } from '@core/debates/outline';
import { debateOutline, POINT_FIELDS, type OutlineSpeech as Speech } from '@core/debates/outline';
import { plural } from '@core/text/plural';
import { Fragment, memo, useCallback, useMemo, useState } from 'react';
import { LongList } from '@/kit/LongList';
import { Quotation } from '@/kit/Quotation';
import { debateTagsRaw } from '@/shared/debates/debateData';
import { speechPlace } from '@/shared/debates/guideRecords';
import { AddToStudyMenu } from './addTo/AddToStudyMenu';
import { citedWords } from './addTo/citedWords';
import styles from './guide.module.css';
import { useGuideFile } from './guideFiles';
import { Chip, LinkButton, PointWords, SpeakerFilter, speakerLabel, Toggle } from './guideParts';
import type { GuideProps } from './guideProps';

const ROW_HEIGHT = 45;

/** The debate speech by speech, with the points that its tags mark. */
export function ArgumentOutlineTab(props: GuideProps) {
  const { debate, content, index = debateTagsRaw() } = props;
  const scripture = useGuideFile('scripture-usage', debate.id);
  const audit = useGuideFile('outline-audit', debate.id);
  // Only `undefined` counts as loading. A file that turns out not to exist has to arrive as some
  // other value, or the tab would stay on its loading line.
  const isLoading = scripture === undefined || audit === undefined;
  // The outline is rebuilt when one of these inputs changes identity, not when a speech is opened
  // or the filter changes.
  const outline = useMemo(
    () => (isLoading ? null : debateOutline(debate, content, index, scripture, audit)),
    [isLoading, debate, content, index, scripture, audit],
  );
  const [speaker, setSpeaker] = useState('');
  // Kept here by speech id, so a speech that the filter hides is still open when it is shown
  // again.
  const [openIds, setOpenIds] = useState<ReadonlySet<string>>(new Set());
  const toggle = useCallback((id: string) => {
    // `delete` returns false when the id was not in the set, and only then is it added: a closed
    // speech opens, an open one closes. The copy gives React a new reference to notice, and the
    // updater form lets `toggle` keep one identity without depending on `openIds`.
    setOpenIds((ids) => {
      const next = new Set(ids);
      if (!next.delete(id)) next.add(id);
      return next;
    });
  }, []);

  // The early returns stand below all the hooks, because React needs the same hooks to run on
  // every render.
  if (!outline) return <p data-testid="outline-loading">Preparing the outline…</p>;
  const { speeches, coverage } = outline;
  if (speeches.length === 0) {
    return (
      <p data-testid="outline-none">
        No speeches by the debaters were found in this debate's text.
      </p>
    );
  }

  // An empty `speaker` means everyone. The headings below compare each speech with the one before
  // it in this list, so when the filter drops the first speech of a sitting, the heading moves to
  // the next one left.
  const shown = speeches.filter((speech) => !speaker || speech.speaker === speaker);
  // The figures in the summary cover the whole debate, whatever the filter shows. Speeches with a
  // checked summary are subtracted from those with any point: with 10 and 4, "6 more" show
  // excerpts.
  return (
    <div data-testid="argument-outline">
      <p data-testid="outline-summary">
        <b>{coverage.speeches}</b> speeches. Summaries checked against the text for{' '}
        <b>{coverage.withVerified}</b>; <b>{coverage.withAnyPoint - coverage.withVerified}</b> more
        show the marked words as excerpts; <b>{coverage.openingOnly}</b> show their opening line
        only.
      </p>
      <p className={styles.caption}>
        Points were extracted by a program and checked by a second step. A summary appears only
        where that check supported it; otherwise the printed words are shown as an excerpt. A speech
        without a point here may still make arguments: read it in full. Notes, moderators and
        editors are left out; an interjection is listed under its own speaker.
      </p>
      <SpeakerFilter
        speeches={speeches}
        speaker={speaker}
        onChange={setSpeaker}
        testId="outline-filter"
      />
      <LongList items={shown} rowHeight={ROW_HEIGHT}>
        {(speech, position) => (
          <Fragment key={speech.id}>
            {speech.tab !== shown[position - 1]?.tab && (
              <h3 data-testid="outline-sitting">{speech.tabTitle}</h3>
            )}
            <OutlineSpeech
              {...props}
              speech={speech}
              open={openIds.has(speech.id)}
              toggle={toggle}
            />
          </Fragment>
        )}
      </LongList>
    </div>
  );
}

interface SpeechProps extends GuideProps {
  speech: Speech;
  open: boolean;
  toggle(id: string): void;
}

/**
 * `memo` compares props one by one, so opening one speech leaves the others undrawn as long as the
 * guide's props keep their identity. That is why a speech gets a boolean and the stable `toggle`,
 * not the whole set.
 */
const OutlineSpeech = memo(({ speech, open, toggle, ...guide }: SpeechProps) => {
  const { id, tab, points, scriptures, opening } = speech;
  // Without scriptures the second entry is the number 0, which `filter(Boolean)` drops below, so
  // no separator is left hanging after the points.
  const contents = [
    points.length ? plural(points.length, 'point') : 'opening line',
    scriptures.length && plural(scriptures.length, 'passage'),
  ];
  return (
    <section className={styles.speech} data-testid="outline-speech" data-speech={id}>
      <Toggle open={open} data-testid="outline-speech-toggle" onClick={() => toggle(id)}>
        <b>{speakerLabel(speech)}</b>
        <small>{speechPlace(speech)}</small>
        <small>{contents.filter(Boolean).join(' · ')}</small>
      </Toggle>
      {open && (
        <div className={styles.inside}>
          {points.map((point) => (
            <OutlinePoint key={point.id} {...guide} speech={speech} point={point} />
          ))}
          {opening && (
            <div data-testid="outline-opening">
              <p className={styles.caption}>Opening line · excerpt</p>
              <p className={styles.words}>
                <Quotation words={opening.text} by={opening.wordsBy} />
              </p>
              <LinkButton
                data-testid="outline-point-jump"
                onClick={() => guide.onJump?.(tab, opening.para)}
              >
                Read ¶{opening.para + 1}
              </LinkButton>
            </div>
          )}
          {scriptures.length > 0 && <SpeechScriptures {...guide} speech={speech} />}
        </div>
      )}
    </section>
  );
});

interface PointProps extends GuideProps {
  speech: Speech;
  point: SpeechPoint;
}

function OutlinePoint({ speech, point, debate, content, onJump }: PointProps) {
  const { id, tab, para, kind, label, text, excerpt, wordsBy } = point;
  const isSummary = kind === 'summary';

  function build() {
    // The name of a counter-move says too little of what he said.
    const isTold = isSummary && label !== POINT_FIELDS['counter-move']?.label;
    // A checked summary is passed on with its label in front, as in "Conclusion: …". Excerpts, and
    // summaries of a counter-move, are passed on as the printed words together with whose words
    // they are.
    const words = isTold ? { summary: `${label}: ${text}` } : { printed: excerpt, wordsBy };
    const place = { debate, content, tab, para, speech };
    // Debate id and point id together name the source, so the same point yields the same source id
    // each time it is added.
    return citedWords(place, words, `debate-point:${debate.id}:${id}`);
  }
  return (
    <div data-testid="outline-point" data-kind={kind}>
      <p className={styles.caption}>
        {label} {isSummary ? '(summary checked against the text)' : '· excerpt'}
      </p>
      <p className={styles.words}>
        <PointWords point={point} />
      </p>
      <LinkButton data-testid="outline-point-jump" onClick={() => onJump?.(tab, para)}>
        Read ¶{para + 1}
      </LinkButton>{' '}
      <AddToStudyMenu testId="outline-study" build={build} />
    </div>
  );
}

/**
 * Each reference is a pair of chips: the first opens the verse in the Bible, the second the
 * paragraph of this speech. A count appears from two citations on, as "×2". `ref` is the React
 * key, so it must occur once per speech.
 */
function SpeechScriptures({ speech, onJump, onBible }: GuideProps & { speech: Speech }) {
  return (
    <div data-testid="outline-scriptures">
      <p className={styles.caption}>Scriptures cited in this speech</p>
      <div className={styles.chips}>
        {speech.scriptures.map(({ ref, book, chapter, verse, para, count }) => (
          <span key={ref} className={styles.pair}>
            <Chip
              title="Open in the Bible"
              data-testid="outline-verse"
              onClick={() => onBible?.(book, chapter, verse)}
            >
              {ref}
              {count > 1 && ` ×${count}`}
            </Chip>
            <Chip
              className={styles.dashed}
              aria-label={`${ref}: read paragraph ${para + 1}`}
              data-testid="outline-verse-jump"
              onClick={() => onJump?.(speech.tab, para)}
            >
              ¶{para + 1}
            </Chip>
          </span>
        ))}
      </div>
    </div>
  );
}
