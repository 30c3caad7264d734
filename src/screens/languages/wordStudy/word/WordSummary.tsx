/*
 * Draws the header of a word's study: the title with its count, the lines on parsing, frequency
 * and meanings, and the buttons below them. Its parts take the word and its uses from the study
 * context, so they must be drawn inside that provider; the props bring what the context lacks. The
 * counts sit within one EvidenceListHost and hand their lists to it instead of opening their own.
 * The parsing and meanings lines leave themselves out when they have nothing to tell.
 */
import { parseStoredCode } from '@core/morphology/corpus/parsingCodes';
import { parsingWords, partOfSpeechName, plainTerm } from '@core/morphology/corpus/plainTerms';
import { mainPos } from '@core/morphology/statistics/forms';
import { meaningsOf } from '@core/morphology/statistics/meanings';
import { statusOf, type WordStatus } from '@core/morphology/statistics/status';
import { useMemo } from 'react';
import { setOpenSections, useOpenSections } from '../sections/openSections';
import { SourceTag } from '../sources/SourceTag';
import { dataNames } from './dataNames';
import { EvidenceCount } from './evidence/EvidenceCount';
import { EvidenceListHost } from './evidence/EvidenceListHost';
import { useStudy } from './studyContext';
import styles from './WordSummary.module.css';

interface Props {
  /** The parsing code of the form that the user came from. */
  formCode: string | undefined;
  /** Of every question that is shown. */
  sectionIds: string[];
  onAnotherWord(): void;
  onSearch(): void;
}

/** The word at a glance. */
export function WordSummary({ formCode, sectionIds, onAnotherWord, onSearch }: Props) {
  const { row, hebrew, use, basis } = useStudy();
  return (
    <header data-testid="ws-summary" className={styles.summary}>
      <EvidenceListHost>
        <div className={styles.title}>
          <h2 data-testid="ws-title">
            <span {...dataNames(hebrew).script}>{row.lemma}</span>
            {row.gloss && ` — ${row.gloss}`}
            <small>
              {' '}
              {row.num && `— ${row.num} `}·{' '}
              <EvidenceCount
                items={use.occ}
                idKey="title"
                title="Every use"
                how={`${basis}.`}
                suffix="×"
                testid="ws-title-count"
              />
            </small>
          </h2>
          <button
            type="button"
            className="qm-button"
            data-testid="ws-another"
            onClick={onAnotherWord}
          >
            Another word
          </button>
        </div>
        <ParsingLine code={formCode} />
        <FrequencyLine />
        <MeaningsLine />
      </EvidenceListHost>
      <div className={styles.actions}>
        <button type="button" className="qm-button" data-testid="ws-open-morph" onClick={onSearch}>
          Every form, in Search
        </button>
        <OpenEverySection ids={sectionIds} />
      </div>
    </header>
  );
}

function ParsingLine({ code }: { code: string | undefined }) {
  const { table, hebrew, use } = useStudy();
  // Without a code there is nothing to parse, and the line falls back to the word's main part of
  // speech.
  const feats = code ? parseStoredCode(hebrew ? 'hebrew' : 'greek', code) : null;
  const parsing = feats && parsingWords(feats, hebrew, code);
  const pos = mainPos(table, use.occ);
  // One of the two is enough: a word picked by hand has no form code, yet its main part of speech
  // can still be told.
  if (!parsing && !pos) return null;

  const name = partOfSpeechName(pos);
  // The plain term is added just when it says something new, that is, when it differs from both
  // the code and the name already shown in bold.
  const { plain } = plainTerm('pos', pos);
  return (
    <p data-testid="ws-summary-parsing">
      {parsing ? (
        <>
          <b>{parsing}</b> (the form in the verse you came from)
        </>
      ) : (
        <>
          <b>{name}</b>
          {plain !== pos && plain !== name && ` · ${plain}`}
        </>
      )}{' '}
      <SourceTag id={dataNames(hebrew).textSource} />
    </p>
  );
}

/**
 * The title's count lists the same uses under the key "title", and this one under "total", so the
 * two buttons do not appear pressed together.
 */
function FrequencyLine() {
  const { table, row, hebrew, use, basis } = useStudy();
  const { testament } = dataNames(hebrew);
  // The row and the uses both feed the status, so a change of either works it out again; a mere
  // redraw does not.
  const status = useMemo(() => statusOf(table, row, use.occ), [table, row, use]);
  return (
    <p data-testid="ws-summary-frequency">
      Used{' '}
      <EvidenceCount
        items={use.occ}
        idKey="total"
        title="Every use"
        how={`${basis}.`}
        suffix={use.total === 1 ? ' time' : ' times'}
        testid="ws-summary-total"
      />{' '}
      in{' '}
      <EvidenceCount
        items={use.verseList}
        title="The verses it stands in"
        how={`${basis}; one row per verse.`}
        suffix={use.verses === 1 ? ' verse' : ' verses'}
        testid="ws-summary-verses"
      />{' '}
      of the {testament}. {describeStatus(status, hebrew)}
    </p>
  );
}

/**
 * The order of the tests decides: a name is called a name even if it occurs once, and a word used
 * once is not also said to be limited to one place. With none of the three the text is empty and
 * the sentence before it stands alone.
 */
function describeStatus({ name, hapax, only }: WordStatus, hebrew: boolean): string {
  if (name) return 'A name.';
  if (hapax) return `Used once in the ${dataNames(hebrew).testament}.`;
  // Hebrew reads "Used only in …" and Greek "Used only by …", with the same field filling the gap.
  return only ? `Used only ${hebrew ? 'in' : 'by'} ${only}.` : '';
}

/**
 * With five senses, three are drawn and the line ends in "and 2 more below"; with three or fewer
 * the remainder is zero or negative and that ending is left out.
 */
const FIRST_SENSES = 3;

function MeaningsLine() {
  const { table, row, hebrew, use, basis } = useStudy();
  const meanings = useMemo(() => meaningsOf(table, row, use.occ), [table, row, use]);
  const { dictionary, dictionarySource } = dataNames(hebrew);
  // No result and a result without senses are treated alike: the whole line goes.
  const senses = meanings?.senses ?? [];
  if (senses.length === 0) return null;
  const more = senses.length - FIRST_SENSES;
  return (
    <p data-testid="ws-summary-meanings">
      <span className={styles.label}>Meanings</span>{' '}
      {senses.slice(0, FIRST_SENSES).map(({ id, gloss, occ }, at) => (
        <span key={id}>
          {at > 0 && ' · '}
          <b>{gloss || id}</b>{' '}
          <EvidenceCount
            items={occ}
            idKey={`sense-${id}`}
            title={`Uses with the meaning “${gloss || id}”`}
            how={`${dictionary}: the uses it cites under this meaning. ${basis}.`}
            testid="ws-summary-sense"
          />
        </span>
      ))}
      {more > 0 && ` · and ${more} more below`} <SourceTag id={dictionarySource} />
    </p>
  );
}

function OpenEverySection({ ids }: { ids: string[] }) {
  const open = useOpenSections();
  // Sections that are open but not among these ids do not matter here. One closed section is
  // enough to make the button offer to open them all.
  const areAllOpen = ids.every((id) => open.includes(id));
  return (
    <button
      type="button"
      className="qm-button"
      data-testid="ws-depth-all"
      onClick={() => setOpenSections(areAllOpen ? [] : ids)}
    >
      {areAllOpen ? 'Close every section' : 'Open every section'}
    </button>
  );
}
