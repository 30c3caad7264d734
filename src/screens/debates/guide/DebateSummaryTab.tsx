/*
 * Shows a debate in short at three levels: an overview of each sitting, a short form of each
 * speech, or the full outline of points. The tab waits for three guide files, builds one model
 * from them, the text and the tags, and hands it to the first two levels; the third is the outline
 * tab itself. Sentences and excerpts are drawn by one shared component that links them to their
 * paragraphs. Where a speech has no checked sentences, the model supplies a point or an excerpt.
 */
import type { SummarySentence as Sentence } from '@contract/debates';
import { Fragment, type ReactNode, useMemo, useState } from 'react';
import { LongList } from '@/kit/LongList';
import { Quotation } from '@/kit/Quotation';
import { debateTagsRaw } from '@/shared/debates/debateData';
import { speechPlace } from '@/shared/debates/guideRecords';
import { ArgumentOutlineTab } from './ArgumentOutlineTab';
import { AddToStudyMenu, type StudyPassage } from './addTo/AddToStudyMenu';
import { citedWords } from './addTo/citedWords';
import styles from './guide.module.css';
import { useGuideFile } from './guideFiles';
import { Chip, READ_FULL_TEXT, SpeakerFilter, speakerLabel, TabButtons } from './guideParts';
import type { GuideProps } from './guideProps';
import {
  type SummarizedDay,
  type SummarizedSpeech,
  type SummaryModel,
  summaryModel,
} from './summaryModel';

/**
 * `as const` keeps the keys as literal types, from which the type of the chosen level is taken, so
 * a new level needs an entry here and a branch in the tab.
 */
const LEVELS = [
  { key: 'debate', label: 'Debate' },
  { key: 'speech', label: 'Speech' },
  { key: 'points', label: 'Points' },
] as const;

/**
 * Further paragraphs are only counted: a sentence resting on 8 shows 6 chips and "+2".
 */
const MOST_REFS = 6;
/** Of a speech with one sentence. */
const ROW_HEIGHT = 96;

/** The debate in short: each sitting, each speech, or each point. */
export function DebateSummaryTab(props: GuideProps) {
  const { debate, content, onJump, index = debateTagsRaw() } = props;
  const scripture = useGuideFile('scripture-usage', debate.id);
  const audit = useGuideFile('outline-audit', debate.id);
  const summaries = useGuideFile('summaries', debate.id);
  // Stays null until none of the three files is `undefined`. A debate without a summaries file
  // still gets a model, and the note below then says that points and excerpts are shown instead.
  const model = useMemo(() => {
    if (scripture === undefined || audit === undefined || summaries === undefined) return null;
    return summaryModel(debate, content, index, scripture, audit, summaries);
  }, [debate, content, index, scripture, audit, summaries]);
  const [level, setLevel] = useState<(typeof LEVELS)[number]['key']>('debate');

  if (!model) return <p data-testid="summary-loading">Preparing the summary…</p>;
  if (model.speeches.length === 0) {
    return (
      <p data-testid="summary-none">
        No speeches by the debaters were found in this debate's text.
      </p>
    );
  }
  // Without a file or its provenance all four are undefined; the note prints them only when
  // provenance is present.
  const { generator, verifier, run, date } = summaries?.provenance ?? {};
  // One level is mounted at a time, so the speaker filter of a level is lost on leaving it.
  return (
    <div data-testid="debate-summary">
      <Coverage model={model} />
      <p className={styles.caption} data-testid="summary-note">
        {READ_FULL_TEXT}. These summaries describe what each speaker argues. They are not a verdict
        and do not say who answered whom. Each sentence was written by a program from the paragraphs
        it links to and kept only after a second, independent check supported it
        {summaries?.provenance &&
          ` (written by ${generator}, checked by ${verifier}, run ${run}, ${date})`}
        .
        {!summaries &&
          ' No checked summaries exist for this debate yet; checked points and excerpts are shown instead.'}
      </p>
      <TabButtons
        label="Summary level"
        tabs={LEVELS}
        chosen={level}
        onChoose={setLevel}
        testId={(key) => `summary-level-${key}-tab`}
      />
      {level === 'debate' && <SummaryDebateLevel model={model} onJump={onJump} />}
      {level === 'speech' && <SummarySpeechLevel {...props} model={model} />}
      {level === 'points' && <ArgumentOutlineTab {...props} />}
    </div>
  );
}

function Coverage({ model: { speeches, days } }: { model: SummaryModel }) {
  // Each speech has exactly one kind, so the three counts add up to the total: 3 speeches may be 1
  // summary, 0 points and 2 excerpts.
  const count = (kind: SummarizedSpeech['short']['kind']) =>
    speeches.filter(({ short }) => short.kind === kind).length;
  return (
    <p data-testid="summary-coverage">
      <b>{speeches.length}</b> speeches. Checked summaries for <b>{count('summary')}</b>;{' '}
      <b>{count('point')}</b> more show one checked point; <b>{count('excerpt')}</b> show printed
      words as an excerpt. Checked overviews for{' '}
      <b>{days.filter(({ sentences }) => sentences.length > 0).length}</b> of <b>{days.length}</b>{' '}
      sittings.
    </p>
  );
}

type LevelProps = { model: SummaryModel } & Pick<GuideProps, 'onJump'>;

function SummaryDebateLevel({ model, onJump }: LevelProps) {
  return (
    <div data-testid="summary-level-debate">
      {model.days.map((day) => (
        <section key={day.tab} data-testid="summary-day">
          <h3>{day.title}</h3>
          <DayOverview day={day} onJump={onJump} />
        </section>
      ))}
    </div>
  );
}

function DayOverview({ day, onJump }: { day: SummarizedDay } & Pick<GuideProps, 'onJump'>) {
  const { tab, sentences, speeches } = day;
  // A sitting without checked sentences is not left blank: the reader is told how many speeches
  // the next level holds.
  if (sentences.length === 0) {
    return (
      <p data-testid="summary-day-none">
        No checked overview for this sitting. Open the Speech level to see its {speeches.length}{' '}
        {speeches.length === 1 ? 'speech' : 'speeches'}.
      </p>
    );
  }
  // The sentence itself is the React key, so its text must not occur twice in one sitting. Its
  // paragraph numbers belong to this sitting's tab.
  return (
    <>
      <p className={styles.caption}>{READ_FULL_TEXT}</p>
      {sentences.map(({ t, p }) => (
        <WithPlaces key={t} paras={p} tab={tab} onJump={onJump}>
          {t}
        </WithPlaces>
      ))}
    </>
  );
}

function SummarySpeechLevel({ model, ...guide }: { model: SummaryModel } & GuideProps) {
  const [speaker, setSpeaker] = useState('');
  // Filters the list but not the choices: the filter gets all speeches, so the other speakers can
  // still be picked. An empty `speaker` shows everyone.
  const shown = model.speeches.filter(({ speech }) => !speaker || speech.speaker === speaker);
  return (
    <div data-testid="summary-level-speech">
      <SpeakerFilter
        speeches={model.speeches.map(({ speech }) => speech)}
        speaker={speaker}
        onChange={setSpeaker}
        testId="summary-filter"
      />
      <LongList items={shown} rowHeight={ROW_HEIGHT}>
        {({ speech, short }, position) => (
          <Fragment key={speech.id}>
            {speech.tab !== shown[position - 1]?.speech.tab && (
              <h3 data-testid="summary-sitting">{speech.tabTitle}</h3>
            )}
            <section
              className={styles.speech}
              data-testid="summary-speech"
              data-speech={speech.id}
              data-kind={short.kind}
            >
              <b>{speakerLabel(speech)}</b> <small>{speechPlace(speech)}</small>
              <SpeechInShort {...guide} speech={speech} short={short} />
            </section>
          </Fragment>
        )}
      </LongList>
    </div>
  );
}

/**
 * Draws whichever of the three kinds the model chose for the speech. The kind is tested in turn,
 * so after the first two branches only the excerpt is left. Only checked sentences are given a way
 * into the study notes; a point or an excerpt is shown without that menu.
 */
function SpeechInShort(props: SummarizedSpeech & GuideProps) {
  const { speech, short, debate, content, onJump } = props;
  const { id, tab } = speech;

  if (short.kind === 'summary') {
    // Called with a sentence while rendering, this returns the function that the study menu
    // receives. The citation names only the first paragraph the sentence rests on, and paragraph 0
    // if the list is empty.
    const build =
      ({ t, p: [para = 0] }: Sentence, position: number) =>
      () => {
        // The position tells sentences of the same speech apart, so the id changes if the
        // sentences are put in another order.
        const sourceId = `debate-summary:${debate.id}:${id}:${position}`;
        return citedWords({ debate, content, tab, para, speech }, { summary: t }, sourceId);
      };
    return (
      <>
        <p className={styles.caption}>
          {READ_FULL_TEXT}
          {!short.isFull && ' · part of this speech'}
        </p>
        {short.sentences.map((sentence, position) => (
          <WithPlaces
            key={sentence.t}
            paras={sentence.p}
            tab={tab}
            onJump={onJump}
            studyBuild={build(sentence, position)}
          >
            {sentence.t}
          </WithPlaces>
        ))}
      </>
    );
  }
  if (short.kind === 'point') {
    // A point rests on a single paragraph, wrapped in a list to fit the shared component.
    const { label, text, para } = short.point;
    return (
      <>
        <p className={styles.caption}>{label} (summary checked against the text)</p>
        <WithPlaces paras={[para]} tab={tab} onJump={onJump}>
          {text}
        </WithPlaces>
      </>
    );
  }
  // The excerpt can be absent too. Then a plain line stands in its place, with no paragraph to
  // link to.
  const { excerpt } = short;
  return (
    <>
      <p className={styles.caption}>No checked summary · excerpt</p>
      {excerpt ? (
        <WithPlaces paras={[excerpt.para]} tab={tab} onJump={onJump}>
          <Quotation words={excerpt.text} by={excerpt.wordsBy} />
        </WithPlaces>
      ) : (
        <p className={styles.caption}>Read the full text.</p>
      )}
    </>
  );
}

interface WithPlacesProps extends Pick<GuideProps, 'onJump'> {
  /**
   * Counted from 0 within the sitting of `tab`, and without duplicates, as each number is also a
   * React key.
   */
  paras: readonly number[];
  tab: number;
  /**
   * When left out, no study menu is shown.
   */
  studyBuild?(): StudyPassage;
  children: ReactNode;
}

/** A sentence or an excerpt, and the paragraphs that it rests on. */
function WithPlaces({ paras, tab, onJump, studyBuild, children }: WithPlacesProps) {
  // The chips show the number plus one but pass on the number itself: "¶5" jumps to paragraph 4 of
  // the data. Without an `onJump` callback a click does nothing.
  return (
    <p className={styles.words} data-testid="summary-sentence">
      {children}{' '}
      {paras.slice(0, MOST_REFS).map((para) => (
        <Chip
          key={para}
          aria-label={`Read paragraph ${para + 1}`}
          data-testid="summary-ref"
          onClick={() => onJump?.(tab, para)}
        >
          ¶{para + 1}
        </Chip>
      ))}
      {paras.length > MOST_REFS && <small> +{paras.length - MOST_REFS}</small>}
      {studyBuild && <AddToStudyMenu testId="summary-study" build={studyBuild} />}
    </p>
  );
}
