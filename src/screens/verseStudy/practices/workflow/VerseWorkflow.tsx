/*
 * Runs the study of one verse: it loads the verse's data, shows why there is none if that fails,
 * and otherwise offers the stages by a bar and a picker. The loaded data is merged with the
 * reference and text from the props into one object that every stage reads. The chosen stage, the
 * notes and whether the notes panel is open live in the top component, while each stage keeps just
 * its own passing state. The hooks all run before the early returns, as React needs the same hooks
 * on every render.
 */
import { marks } from '@contract/marks';
import type { Printed } from '@contract/printed';
import { ASSERTIONS } from '@core/claims/assertions';
import { plural } from '@core/text/plural';
import BackIcon from '@mui/icons-material/ArrowBack';
import Button from '@mui/material/Button';
import { useMemo, useState } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { ModuleShell } from '@/kit/ModuleShell';
import { openScreen } from '@/kit/openScreen';
import { Quotation } from '@/kit/Quotation';
import { useSettled } from '@/kit/useSettled';
import { contentRevision } from '@/store/contentStatus';
import { DisagreeStage } from './DisagreeStage';
import { LineageStage } from './LineageStage';
import { DEBATES, loadVerse, type StudiedVerse, TOPICS } from './loadVerse';
import { NotesPanel } from './NotesPanel';
import { OutputStage } from './OutputStage';
import { SummaryStage } from './SummaryStage';
import { STAGES, type Stage } from './stages';
import { useStageNotes } from './useStageNotes';
import styles from './VerseWorkflow.module.css';
import { WordStage } from './WordStage';

interface Props {
  verseRef: string;
  /**
   * Used in the header when the curated topic has no text of its own.
   */
  verseText: Printed;
}

/** One verse in five stages, each with a note of the user's own. */
export function VerseWorkflow({ verseRef, verseText }: Props) {
  const whyMissing = useContentStatus();
  // Part of the memo's dependencies though loadVerse doesn't take it: a new revision starts a new
  // load, so content that has arrived since is picked up without leaving the verse. Without the
  // memo, each render would start another load.
  const revision = contentRevision();
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was missing may be there now.
  const loaded = useSettled(useMemo(() => loadVerse(verseRef), [verseRef, revision]));
  // Undefined stands for the picker, which is where "Back to stages" leads. Since the verse isn't
  // part of this state, the chosen stage stays when the verse changes.
  const [stage, setStage] = useState<Stage>();
  // Kept here and not in the panel, because the section below is mounted afresh for each stage.
  // The panel thus stays open or closed as the user moves between stages.
  const [hasOpenNotes, setOpenNotes] = useState(false);
  // The hook has to run even while no stage is chosen, so the picker passes 1. The notes of all
  // stages are read through noteOf, whichever number is given here.
  const notes = useStageNotes(verseRef, stage?.number ?? 1);

  // Missing content is reported before the state of the load, so its explanation wins over
  // "Loading" and over a load error. If both tables are missing, the message for topics is shown.
  const missing = whyMissing(TOPICS) ?? whyMissing(DEBATES);
  if (missing) return <ModuleShell>{missing}</ModuleShell>;
  if (!loaded) return <ModuleShell>Loading {verseRef}…</ModuleShell>;
  // The two outcomes of the load are told apart by this key, and past this point the type holds
  // the data alone.
  if ('error' in loaded)
    return (
      <ModuleShell>
        <div role="alert" className={styles.error}>
          <h1>Couldn't load this verse</h1>
          <p>{loaded.error}</p>
        </div>
      </ModuleShell>
    );

  const verse: StudiedVerse = { verseRef, verseText, ...loaded };
  // The stage section below is keyed by verse and stage number. A change of either mounts it anew,
  // so an open claim drawer or an outline built for one verse can't linger on the next. The mark
  // on a bar button ignores notes made of blanks.
  return (
    <ModuleShell contentSx={{ p: 0 }}>
      <div className={styles.workflow}>
        <VerseHeader verse={verse} />
        <nav className={styles.bar} {...{ [marks.sidewaysScroll]: '' }}>
          {STAGES.map((it) => (
            <button
              key={it.number}
              type="button"
              ref={it === stage ? bringIntoView : undefined}
              aria-current={it === stage ? 'step' : undefined}
              onClick={() => setStage(it)}
            >
              <i>{it.number}</i>
              <b>{it.label}</b>
              <small>{it.line}</small>
              {notes.noteOf(it.number).trim() && (
                <em
                  role="img"
                  title="You have a note saved for this stage"
                  aria-label="You have a note saved for this stage"
                />
              )}
            </button>
          ))}
        </nav>
        {stage ? (
          <section className={styles.stage} key={`${verseRef} ${stage.number}`}>
            <header>
              <Button size="small" startIcon={<BackIcon />} onClick={() => setStage(undefined)}>
                Back to stages
              </Button>
              {stage.icon}
              <h2>
                Stage {stage.number}: {stage.label}
              </h2>
            </header>
            <StageBody stage={stage} verse={verse} />
            <NotesPanel
              stage={stage}
              verseRef={verseRef}
              notes={notes}
              isOpen={hasOpenNotes}
              onToggle={() => setOpenNotes(!hasOpenNotes)}
            />
          </section>
        ) : (
          <StagePicker verse={verse} noteOf={notes.noteOf} onPick={setStage} />
        )}
      </div>
    </ModuleShell>
  );
}

/** In a narrow pane the bar is longer than the pane. */
function bringIntoView(button: HTMLElement | null): void {
  // React calls a ref with null when the button loses it, hence the question mark. As the function
  // is the same on each render, it runs when a button becomes current and not on every keystroke
  // in the notes. With "nearest", a button already in full view doesn't move.
  button?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
}

/** A verse that only claims cite has no curated topic. */
function VerseHeader({ verse }: { verse: StudiedVerse }) {
  const { verseRef, verseText, topic, claims } = verse;
  // An empty curated text also falls through to the one from the props. If both are empty, the
  // header tells the user to open the verse in the Bible.
  const text = topic?.verseText || verseText;
  return (
    <header
      className={`${styles.verse} qm-noinvert`}
      {...{ [marks.noAutolink]: '1', [marks.onDark]: '' }}
    >
      <button type="button" onClick={() => openScreen('CHAPTER_AND_VERSE', { verseRef: '' })}>
        All {ASSERTIONS.length} claims ›
      </button>
      <small>Darezov &amp; Uvure · Verse Topic{!topic && ' · Minimal Mode'}</small>
      <h1>{verseRef}</h1>
      <p>{text ? <Quotation words={text} /> : '(open the verse in the Bible to see its text)'}</p>
      <span>{topic?.topic ?? `${plural(claims.length, 'claim')} reference this verse`}</span>
    </header>
  );
}

/**
 * Joins the stage numbers to their components. The numbers must agree with those in STAGES, which
 * also label the notes, so renumbering a stage has to be done in both places.
 */
function StageBody({ stage, verse }: { stage: Stage; verse: StudiedVerse }) {
  switch (stage.number) {
    case 1:
      return <SummaryStage verse={verse} />;
    case 2:
      return <DisagreeStage verse={verse} />;
    case 3:
      return <WordStage verse={verse} />;
    case 4:
      return <LineageStage verse={verse} />;
    case 5:
      return <OutputStage verse={verse} />;
  }
}

interface PickerProps {
  verse: StudiedVerse;
  /**
   * Takes a stage number, while onPick takes the whole stage.
   */
  noteOf(stage: number): string;
  onPick(stage: Stage): void;
}

function StagePicker({ verse, noteOf, onPick }: PickerProps) {
  return (
    <section className={styles.picker} {...{ [marks.noAutolink]: '1' }}>
      <h2>Pick a stage to begin</h2>
      <p>
        Five layered ways to study <b>{verse.verseRef}</b>. Each opens in its own window. Notes are
        saved per stage.
      </p>
      {!verse.topic && (
        <p>
          <em>Minimal mode: Stage 2 has assertion data; other stages have empty placeholders.</em>
        </p>
      )}
      <div>
        {STAGES.map((stage) => {
          // Trimmed before it is counted, so a note of "  ab " shows 2 characters and a note of
          // blanks shows no count.
          const note = noteOf(stage.number).trim();
          return (
            <button key={stage.number} type="button" onClick={() => onPick(stage)}>
              <i>{stage.number}</i>
              <b>{stage.label}</b>
              {stage.icon}
              <span>{stage.line}</span>
              {note && <small>● {note.length} chars in your notes</small>}
            </button>
          );
        })}
      </div>
    </section>
  );
}
