/*
 * Shows how the studied word is matched between Hebrew and Greek in the Septuagint alignment. Both
 * directions are brought into one Rendering shape, Greek words for a Hebrew number and Hebrew
 * words for a Greek one, so the same markup draws either. Each count button hands its Selection up
 * to the section, which holds the single chosen one and draws one verse list for it below the
 * counts. The uses stay plain indexes into the file's verses until a row of that list is drawn.
 */
import type { SeptuagintFile, StrongsGreekFile, StrongsHebrewFile } from '@contract/wordStudy';
import { bothNumbers, hebrewToEnglishRef } from '@core/bible/versification';
import { plural } from '@core/text/plural';
import { type Language, withFourDigits } from '@core/text/wordLanguage';
import { useState } from 'react';
import { LongList } from '@/kit/LongList';
import { openAtVerse } from '@/scripture/navigation';
import { useWordStudyOpener } from '@/shared/words/openWordStudy';
import { SourceTag } from '../sources/SourceTag';
import listStyles from './evidence/Evidence.module.css';
import { EvidenceCount } from './evidence/EvidenceCount';
import { kjvRuns } from './evidence/evidenceItems';
import styles from './sections.module.css';
import { useStudy } from './studyContext';
import { useStudyFile } from './useStudyFile';

/** The uses behind one of the counts, as indexes of the file's verses. */
interface Selection {
  /**
   * Tells the counts of the section apart: "all", "places" or a rendering's code. It decides which
   * button is pressed and keys the open list, so two counts must not share one.
   */
  id: string;
  /**
   * The length is the number the button shows, so an index that stands here twice counts twice and
   * gets two rows.
   */
  occ: number[];
  title: string;
  how: string;
}

/**
 * Its id is set to the code, which makes each rendering a selection of its own beside "all" and
 * "places".
 */
interface Rendering extends Selection {
  /** "G26", "H157", or "form:" and a Greek word without a number. */
  code: string;
}

/** How the Septuagint renders a Hebrew word, or what a Greek one renders there. */
export function SeptuagintSection() {
  const { row, hebrew } = useStudy();
  const file = useStudyFile<SeptuagintFile>('/data/wordstudy/lxx-bridge.json');
  const nameOf = useWordNamesByCode();
  const [selected, setSelected] = useState<Selection | null>(null);
  // Undefined means still loading and any other empty value a failed load. The order of the two
  // tests matters, since undefined would pass the second one too. The hooks stand above both
  // returns so that every render calls them in the same order.
  if (file === undefined) return <p>Loading the Septuagint alignment…</p>;
  if (!file) return <p>The Septuagint alignment did not load here.</p>;

  const { num } = row;
  const renderings = hebrew ? greekFor(file, num, nameOf) : hebrewFor(file, num, nameOf);
  // For a Hebrew word the left side is false, so the defaults 0 and [] apply and the remarks on
  // where the Septuagint has the word are left out. A Greek number absent from the file ends the
  // same way.
  const { verses = 0, places = [] } = (!hebrew && file.grk[num]) || {};
  const heading = hebrew ? 'the Greek it is rendered with' : 'the Hebrew it renders';
  // Joined without removing repeats: a use listed under two renderings is in here twice.
  // AlignedUses relies on that to notice such uses.
  const all = renderings.flatMap(({ occ }) => occ);
  // Works as a toggle by id, because the selection objects are built anew in each render and could
  // not be compared themselves. With "G26" open, another click on it sets null, while a click on
  // "all" replaces it.
  const choose = (selection: Selection) =>
    setSelected(selected?.id === selection.id ? null : selection);
  return (
    <div data-testid="ws-lxx" className={styles.part}>
      <h4>
        In the Septuagint{renderings.length > 0 && `: ${heading}`}{' '}
        <span data-testid="ws-lxx-label" className={styles.label}>
          {file.label}
        </span>{' '}
        <SourceTag id="macula-hebrew" />
      </h4>
      {renderings.length === 0 && (
        <p data-testid="ws-lxx-none">
          This program paired it with no {hebrew ? 'Greek' : 'Hebrew'} word.{' '}
          {places.length > 0 && (
            <>
              The Septuagint has it in{' '}
              <LxxCount
                id="places"
                occ={places}
                title={`Verses where the Septuagint has ${num}`}
                how={`Every verse whose Greek has ${num}.`}
                suffix={places.length === 1 ? ' verse' : ' verses'}
                selected={selected}
                onChoose={choose}
              />
              .
            </>
          )}
        </p>
      )}
      {renderings.length > 0 && (
        <p data-testid="ws-lxx-aligned">
          {hebrew ? (
            <AlignedUses file={file} all={all} selected={selected} onChoose={choose} />
          ) : (
            <>
              <LxxCount
                id="all"
                occ={all}
                title={`Hebrew words rendered by ${num}`}
                how={`Every Hebrew word aligned to ${num}.`}
                suffix={all.length === 1 ? ' time' : ' times'}
                selected={selected}
                onChoose={choose}
              />{' '}
              in the Old Testament, for:
            </>
          )}
        </p>
      )}
      {renderings.map(({ code, ...rendering }) => (
        <div key={code} data-testid="ws-lxx-eq">
          <CodedWord code={code} text={nameOf(code)} lang={hebrew ? 'greek' : 'hebrew'} />{' '}
          <LxxCount {...rendering} suffix="×" selected={selected} onChoose={choose} />
        </div>
      ))}
      {verses > 0 && (
        <p className={styles.note}>
          The Septuagint has it in {plural(verses, 'verse')}. Where it was paired with no Hebrew
          word, it isn’t counted here.
        </p>
      )}
      {selected && (
        <LxxVerseList
          key={selected.id}
          file={file}
          selection={selected}
          onClose={() => setSelected(null)}
        />
      )}
      {hebrew && renderings.length > 0 && (
        <p className={styles.note}>
          A Greek word without a number does not occur in the New Testament; it is given as the form
          printed.
        </p>
      )}
    </div>
  );
}

type NameOf = (code: string) => string;

/**
 * Loads both lexicons whichever Testament is studied. Until one has loaded, or where it lacks the
 * code, the code itself is returned, so the rows can be drawn at once and gain their words in a
 * later render.
 */
function useWordNamesByCode(): NameOf {
  const greek = useStudyFile<StrongsGreekFile>('/data/wordstudy/strongs-greek.json');
  const hebrew = useStudyFile<StrongsHebrewFile>('/lexicon/strongs-hebrew.json');
  return (code) => {
    // Such a code carries its own text: the part after the colon is the Greek word, and no lexicon
    // is asked.
    if (code.startsWith('form:')) return code.slice('form:'.length);
    if (code.startsWith('H')) return hebrew?.lexicon[code]?.word ?? code;
    // The Greek entries are looked up by the result of withFourDigits, the Hebrew ones above by
    // the code as it stands.
    return greek?.entries[withFourDigits(code)]?.w ?? code;
  };
}

/**
 * A number the file lacks gives an empty list, which the section shows as "paired with no Greek
 * word". For H157 and the code G26 the title reads "H157 rendered G26" until the Greek lexicon
 * supplies the word.
 */
function greekFor({ heb }: SeptuagintFile, num: string, nameOf: NameOf): Rendering[] {
  return (heb[num]?.eq ?? []).map(({ g, occ }) => {
    const target = g.startsWith('form:') ? `the form ${nameOf(g)}` : g;
    const how = `The uses of ${num} aligned to ${target}.`;
    return { id: g, code: g, occ, title: `${num} rendered ${nameOf(g)}`, how };
  });
}

/**
 * The mirror of greekFor, but the sentences still run from Hebrew to Greek: for the studied G26
 * and the code H157 the note says "The uses of H157 aligned to G26."
 */
function hebrewFor({ grk }: SeptuagintFile, num: string, nameOf: NameOf): Rendering[] {
  return (grk[num]?.from ?? []).map(({ h, occ }) => {
    const how = `The uses of ${h} aligned to ${num}.`;
    return { id: h, code: h, occ, title: `${nameOf(h)} rendered by ${num}`, how };
  });
}

/**
 * Passed down unchanged from the section to its count buttons, which keep no state of their own.
 */
interface Choosing {
  selected: Selection | null;
  onChoose(selection: Selection): void;
}

/**
 * Says how many of the Hebrew word's uses are aligned. Either number is a button only if the list
 * behind it has that same length; otherwise it is plain text, so a count never opens a list of
 * another size.
 */
function AlignedUses({
  file,
  all,
  ...choosing
}: { file: SeptuagintFile; all: number[] } & Choosing) {
  const { row, use, basis } = useStudy();
  const { aligned = 0, words = 0 } = file.heb[row.num] ?? {};
  // Compares the joined lists with the file's own total. With 10 aligned uses, one of them
  // rendered by two Greek words, the lists hold 11, so 10 is printed as text and the remark about
  // two words appears.
  const isEachOnce = all.length === aligned;
  return (
    <>
      Aligned in{' '}
      {isEachOnce ? (
        <LxxCount
          id="all"
          occ={all}
          title={`Aligned uses of ${row.num}`}
          how={`Every aligned use of ${row.num}.`}
          {...choosing}
        />
      ) : (
        aligned.toLocaleString()
      )}{' '}
      of its{' '}
      {use.total === words ? (
        <EvidenceCount
          items={use.occ}
          idKey="lxx-words"
          title="Every use"
          how={`${basis}.`}
          testid="ws-lxx-words"
        />
      ) : (
        words.toLocaleString()
      )}{' '}
      uses
      {!isEachOnce && (
        <span className={styles.muted}>
          {' '}
          (a use rendered by two Greek words is listed under each)
        </span>
      )}
      .
    </>
  );
}

/**
 * The language is that of the word shown, so the opposite of the studied one. A printed form has
 * no number to open a study by, hence bold text in place of a button.
 */
function CodedWord({ code, text, lang }: { code: string; text: string; lang: Language }) {
  const studyWord = useWordStudyOpener();
  if (code.startsWith('form:'))
    return (
      <b data-testid="ws-lxx-word" data-code={code} className={styles.original}>
        {text}
      </b>
    );
  return (
    <button
      type="button"
      data-testid="ws-lxx-word"
      data-code={code}
      title={`Study ${text} (${code})`}
      className={styles.word}
      onClick={() => studyWord({ strong: code, lemma: text, lang })}
    >
      {text} <small>{code}</small>
    </button>
  );
}

type LxxCountProps = Selection & Choosing & { suffix?: string };

/**
 * Once the suffix and the choosing props are taken out, the rest is exactly a Selection and goes
 * to onChoose as it is. A new prop must be taken out here as well, or it would end up in the
 * section's state.
 */
function LxxCount({ suffix = '', selected, onChoose, ...selection }: LxxCountProps) {
  const { id, occ, title } = selection;
  return (
    <button
      type="button"
      data-testid="ws-lxx-count"
      data-n={occ.length}
      aria-pressed={selected?.id === id}
      aria-label={`${title}: ${occ.length}${suffix} — show them`}
      className={listStyles.count}
      onClick={() => onChoose(selection)}
    >
      {occ.length.toLocaleString()}
      {suffix}
    </button>
  );
}

const FIRST_ROWS = 60;
const ROW_PX = 40;

interface ListProps {
  file: SeptuagintFile;
  selection: Selection;
  onClose(): void;
}

function LxxVerseList({ file, selection: { occ, title, how }, onClose }: ListProps) {
  // The section keys this list by the selection's id, so choosing another count mounts a new list
  // and this starts at false again.
  const [showsAll, setShowsAll] = useState(false);
  const total = occ.length.toLocaleString();
  // With 60 uses the slice is the whole list and no button follows; with 61 the button reads
  // "Showing 60 of 61".
  const shown = showsAll ? occ : occ.slice(0, FIRST_ROWS);
  return (
    <div data-testid="ws-lxx-list" data-n={occ.length} className={listStyles.list}>
      <header>
        <b data-testid="ws-lxx-list-count">
          {title} — {total}
        </b>
        <button type="button" aria-label="Close the verse list" onClick={onClose}>
          ×
        </button>
      </header>
      <p data-testid="ws-lxx-how">
        <b>How this was counted:</b> {file.method} {how} <i>{file.label}.</i>
      </p>
      <LongList items={shown} rowHeight={ROW_PX} blockSize={12}>
        {(verse, at) => <LxxVerse key={at} place={file.verses[verse]} />}
      </LongList>
      {shown.length < occ.length && (
        <button type="button" onClick={() => setShowsAll(true)}>
          Showing {shown.length} of {total} — show all
        </button>
      )}
    </div>
  );
}

/**
 * Draws nothing for an index the file has no verse for, instead of failing on the missing place.
 */
function LxxVerse({ place }: { place: SeptuagintFile['verses'][number] | undefined }) {
  const { hebrew } = useStudy();
  if (!place) return null;
  const reference = `${place[0]} ${place[1]}:${place[2]}`;
  // From here on ref holds the English numbers, while reference keeps the Hebrew ones for
  // data-ref. Hebrew Psalm 51:3, for example, is 51:1 in English. A psalm's title has no English
  // verse, so title is tested before the verse number is used.
  const { title, ...ref } = hebrewToEnglishRef(...place);
  const runs = title ? null : kjvRuns(ref);

  // A title opens the Hebrew at the chapter alone, having no verse number to give. Other verses
  // open in the Hebrew for a Hebrew word and in the Bible for a Greek one, both times by the
  // English numbers.
  function open() {
    const { book, chapter, verse } = ref;
    if (title) openAtVerse('hebrew', { book, chapter });
    else openAtVerse(hebrew ? 'hebrew' : 'bible', { book, chapter, verse });
  }

  return (
    <button
      type="button"
      data-testid="ws-lxx-verse"
      data-ref={reference}
      data-en-ref={title ? '' : `${ref.book} ${ref.chapter}:${ref.verse}`}
      className={listStyles.row}
      data-columns="2"
      onClick={open}
    >
      <b>{bothNumbers({ title, ...ref })}</b>
      {runs ? (
        <span>{runs.map(({ text }) => text)}</span>
      ) : (
        <i>
          {title
            ? 'The psalm’s title, which the English Bible does not number (opens the Hebrew at the psalm).'
            : 'The KJV of this verse is not in the bundled text.'}
        </i>
      )}
    </button>
  );
}
