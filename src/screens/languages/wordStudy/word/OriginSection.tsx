/*
 * Shows where a word comes from in the lexicons' own wording, with one exported component for
 * Hebrew and one for Greek. Each turns its source text into a single origin value, which a shared
 * renderer prints as loanwords, as a derivation or not at all. The Greek side prefers the
 * Abbott-Smith entry it loads and falls back to the article in the word names. It then adds
 * Strong's and LSJ, which load on their own and appear when they have something to show.
 */
import type { LsjFile, StrongsGreekFile, StrongsPart } from '@contract/wordStudy';
import { readStrongsDerivation } from '@core/morphology/families/greekFamily';
import { greekOrigin, hebrewOrigin, type WordOrigin } from '@core/morphology/families/wordOrigin';
import { withFourDigits } from '@core/text/wordLanguage';
import { useContentStatus } from '@/kit/ContentGate';
import { LEXICON_INDEXES } from '@/shared/lexicon/lexiconBooks';
import { useWordNames } from '@/shared/lexicon/wordNames';
import { useWordStudyOpener } from '@/shared/words/openWordStudy';
import { SourceTag } from '../sources/SourceTag';
import type { SourceId } from '../sources/sources';
import { LSJ_FILE, loadLexiconEntries } from './loadLexiconEntries';
import { OpenInLibrary } from './OpenInLibrary';
import styles from './sections.module.css';
import { useStudy } from './studyContext';
import { useLoaded, useStudyFile } from './useStudyFile';

/**
 * The fallback sentence tests the raw string, so both undefined and an empty string bring it up.
 */
export function HebrewOrigin({ etymology }: { etymology: string | undefined }) {
  return (
    <div data-testid="ws-origin" className={styles.block}>
      <Origin origin={hebrewOrigin(etymology)} name="Strong’s" source="strongs-hebrew" />
      {!etymology && <p>Strong’s gives no etymology for it.</p>}
      <InferredNote />
    </div>
  );
}

export function GreekOrigin() {
  const { row } = useStudy();
  const articles = useWordNames('greek');
  const missing = useContentStatus()(LEXICON_INDEXES);
  // The result has three states: undefined while there is nothing yet, null when the lookup found
  // no entry, and otherwise the first entry found. Turning a missing entry into null matters,
  // because undefined would keep the section blank.
  const printed = useLoaded(missing ? null : row.num, async () => {
    const [entry] = await loadLexiconEntries('abbott-smith', row, false);
    return entry ?? null;
  });
  // Only undefined stops here. A null entry goes on, so that the article can still supply the
  // origin.
  if (printed === undefined) return missing ? <p>{missing}</p> : null;

  const article = articles?.[withFourDigits(row.num)]?.article ?? '';
  // The loaded snippet wins over the article; only a null or undefined snippet gives way to it.
  const origin = greekOrigin(printed?.snippet ?? article);
  // Chooses between the link to the printed page and the "no derivation" sentence. An origin read
  // from the article alone gets neither, since there is no printed entry to lead to.
  const isStated = !!origin.text || origin.loan.length > 0;
  return (
    <div data-testid="ws-origin" className={styles.block}>
      <Origin origin={origin} name="Abbott-Smith" source="abbott-smith" />
      {isStated && printed && (
        <p data-testid="ws-origin-printed" className={styles.muted}>
          Abbott-Smith, as printed{printed.page && `, p. ${printed.page}`} ·{' '}
          <OpenInLibrary entry={printed} testid="ws-origin" />
        </p>
      )}
      {!isStated && <p>Abbott-Smith gives no derivation for it.</p>}
      <InferredNote />
      <OtherEtymologies />
    </div>
  );
}

function InferredNote() {
  return (
    <p className={styles.note}>
      Nothing is inferred: an origin is shown only as the lexicon states it.
    </p>
  );
}

interface OriginProps {
  origin: WordOrigin;
  /** Of the lexicon. */
  name: string;
  source: SourceId;
}

/**
 * A loan takes precedence: once one is listed, the derivation text is not shown, and each loan
 * gets its own paragraph with its quotation. With neither, nothing is drawn and the caller's
 * fallback sentence stands instead.
 */
function Origin({ origin: { text, loan }, name, source }: OriginProps) {
  if (loan.length > 0)
    return loan.map(({ language, quote }) => (
      <p key={language} data-testid="ws-loanword" data-language={language}>
        <b>A loanword</b> — from {language}, as the lexicon says: <q>{quote}</q>{' '}
        <SourceTag id={source} />
      </p>
    ));
  if (!text) return null;
  return (
    <p data-testid="ws-derivation">
      {name}: <q>{text}</q> <SourceTag id={source} />
    </p>
  );
}

function OtherEtymologies() {
  const { row } = useStudy();
  const strongs = useStudyFile<StrongsGreekFile>('/data/wordstudy/strongs-greek.json');
  const lsj = useStudyFile<LsjFile>(LSJ_FILE);
  const number = withFourDigits(row.num);
  const entry = strongs?.entries[number];
  // The reading serves only as a gate. If it is truthy, what gets shown is the entry's own parts,
  // not the reading.
  const derivation = readStrongsDerivation(number, entry) && entry?.d;
  // LSJ is looked up by lemma, while Strong's is looked up by number. The empty object lets the
  // destructuring work while the file is loading, after it has failed, or when the lemma has no
  // entry.
  const { head, etym, url } = lsj?.entries[row.lemma] ?? {};
  if (!derivation && !etym) return null;
  return (
    <div data-testid="ws-other-etym">
      {derivation && (
        <div data-testid="ws-etym-strongs" className={styles.quoted}>
          <h4>
            Strong’s <SourceTag id="strongs-greek" />
          </h4>
          <StrongsText parts={derivation} />{' '}
          <span className={styles.muted}>
            <StrongsText parts={entry?.def ?? []} />
          </span>
        </div>
      )}
      {etym && (
        <div data-testid="ws-etym-lsj" className={styles.quoted}>
          <h4>
            Liddell–Scott–Jones <SourceTag id="lsj" />
          </h4>
          <div>{head}</div>
          <span className={styles.muted}>
            LSJ marks as its source: <span lang="grc">{etym.join(', ')}</span>
            {url && (
              <>
                {' · '}
                <a data-testid="ws-lsj-link" href={url} target="_blank" rel="noopener noreferrer">
                  LSJ at Perseus ↗
                </a>
              </>
            )}
          </span>
        </div>
      )}
    </div>
  );
}

/**
 * Plain strings pass through, Hebrew references become text, and Greek references become buttons
 * that open the study of that word.
 */
function StrongsText({ parts }: { parts: StrongsPart[] }) {
  const studyWord = useWordStudyOpener();
  return parts.map((part, at) => {
    if (typeof part === 'string') return part;
    const key = `${at}`;
    const before = parts[at - 1];
    // Avoids printing "Hebrew" twice. After a part that ends in "of Hebrew " the reference stands
    // alone; after any other part, or as the first part, it gets the word put before it.
    const isNamed = typeof before === 'string' && /Hebrew\s*$/.test(before);
    if ('h' in part) return <span key={key}>{isNamed ? part.h : `Hebrew ${part.h}`}</span>;
    // Drops the zeros that pad the number, so G0026 becomes G26, while the zeros inside G2600
    // stay.
    const strong = part.g.replace(/^G0+/, 'G');
    return (
      <button
        key={key}
        type="button"
        data-testid="ws-strongs-ref"
        className={styles.link}
        onClick={() => studyWord({ strong, lemma: part.w, lang: 'greek' })}
      >
        {part.w ?? part.g}
      </button>
    );
  });
}
