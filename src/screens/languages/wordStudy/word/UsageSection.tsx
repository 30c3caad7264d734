/*
 * Lists the constructions the word is used in, as counted from the syntax trees: its part in the
 * clause, its objects, its prepositions and its phrases. The counting is a generator run in
 * slices, and the result arrives through useLoaded. Each kind of finding is then turned into the
 * common Entry shape and grouped under a heading, and Block draws the groups that have entries.
 */
import { partOfSpeechName } from '@core/morphology/corpus/plainTerms';
import { mainPos } from '@core/morphology/statistics/forms';
import type { OccurrenceRef } from '@core/morphology/statistics/occurrences';
import { usageOf } from '@core/morphology/statistics/usage';
import { findOptionByNumber } from '@core/morphology/words/findWords';
import type { ReactNode } from 'react';
import { runGeneratorSliced } from '@/utils/slices';
import { SourceTag } from '../sources/SourceTag';
import { dataNames } from './dataNames';
import { EvidenceCount } from './evidence/EvidenceCount';
import { EvidenceListHost } from './evidence/EvidenceListHost';
import { VerseLink } from './evidence/VerseLinks';
import styles from './sections.module.css';
import { useStudy } from './studyContext';
import { useLoaded } from './useStudyFile';

/**
 * Looked up by the role's name as displayed; a role without an entry here is shown with no
 * explanation.
 */
const ROLE_GLOSSES: Record<string, string> = {
  subject: 'the one doing or being',
  object: 'what is acted on',
  adverbial: 'when, where, how, why',
  predicate: 'what the subject is',
  'indirect object': 'to or for whom',
};

/** The prepositions that are written together with the next word are no words of the corpus. */
const PREFIXES: Record<string, { lemma: string; gloss: string } | undefined> = {
  H9003: { lemma: 'בְּ', gloss: 'in, with' },
  H9004: { lemma: 'כְּ', gloss: 'like, as' },
  H9005: { lemma: 'לְ', gloss: 'to, for' },
};

/**
 * The common shape of a role, a case, a preposition and a phrase, which lets Block draw them
 * without knowing the kind.
 */
interface Entry {
  /** As the counting note has it. */
  name: string;
  /**
   * What the reader sees, which may be markup. The name beside it has to be plain text, as it goes
   * into the list's title and the counting note and is the React key within the block.
   */
  label: ReactNode;
  count: number;
  example: string;
  occ: OccurrenceRef[];
}

export function UsageSection() {
  const { table, row, F, hebrew, use, options } = useStudy();
  // Phrases are written in the printed forms, if those can be had.
  const key = F === undefined ? null : `${row.label} ${F ? 'printed' : ''}`;
  // The key names what the result depends on, the word and whether its printed forms are at hand.
  // It is null while those forms are undefined, that is, not settled yet; once they are known to
  // be missing, the count runs with null in their place. Below, undefined means still counting and
  // any other empty result a failure.
  const usage = useLoaded(key, () => runGeneratorSliced(usageOf(table, row, F ?? null)));
  if (usage === undefined) return <p>Counting…</p>;
  if (!usage) return <p>The syntax trees did not load here.</p>;

  const { roles, objectCases, prepositions, governedBy, phrases } = usage;
  // A word whose one role is the verb itself would get a block that says no more than that it is a
  // verb, so the roles are dropped. With a second role beside it, both are listed.
  const isOnlyVerb = roles.length === 1 && roles[0]?.role === 'v';
  // In Hebrew a preposition arrives as a number, sought first among the prefixes and then among
  // the corpus words: H9005 becomes its lemma followed by "(H9005)". A number found in neither
  // stays as it is, and so does a Greek preposition, which is already a lemma.
  const describePreposition = ({ prep, ...uses }: (typeof prepositions)[number]): Entry => {
    const word = hebrew ? (PREFIXES[prep] ?? findOptionByNumber(options, prep)) : null;
    return {
      ...uses,
      name: word ? `${word.lemma} (${prep})` : prep,
      label: <PrepositionName name={prep} word={word} />,
    };
  };
  // The keys serve as test ids and as the start of each count's idKey. Their order here is the
  // order on the screen, since Object.entries keeps it for such string keys.
  const blocks = {
    'ws-roles': {
      heading: 'The part of the clause it fills',
      entries: (isOnlyVerb ? [] : roles).map(
        (role): Entry => ({
          ...role,
          label: (
            <>
              <b>{role.name}</b>
              {ROLE_GLOSSES[role.name] && ` (${ROLE_GLOSSES[role.name]})`}
            </>
          ),
        }),
      ),
    },
    'ws-objects': {
      heading: hebrew
        ? 'What it is done to: the kind of word'
        : 'Its objects (active forms): their case',
      entries: objectCases.map(
        (kind): Entry => ({
          ...kind,
          name: kind.case,
          label: <b>{kind.case}</b>,
        }),
      ),
    },
    'ws-preps': {
      heading: 'Prepositions in its clauses',
      entries: prepositions.map(describePreposition),
    },
    'ws-governed': {
      heading: 'Prepositions that govern it',
      entries: governedBy.map(describePreposition),
    },
    'ws-phrases': {
      heading: 'Phrases it stands in (three uses or more)',
      entries: phrases.map(
        (phrase): Entry => ({
          ...phrase,
          name: phrase.text,
          label: (
            <b className={styles.original} {...dataNames(hebrew).script}>
              {phrase.text}
            </b>
          ),
        }),
      ),
    },
  };
  // Dropping the empty blocks here keeps headings from standing over nothing and lets the length
  // tell whether the fallback sentence is needed.
  const shown = Object.entries(blocks).filter(([, { entries }]) => entries.length > 0);
  const pos = mainPos(table, use.occ);
  return (
    <div data-testid="ws-usage">
      <EvidenceListHost>
        {shown.map(([id, block]) => (
          <Block key={id} id={id} {...block} />
        ))}
        {shown.length === 0 && (
          <p>
            The trees show no construction it is used in often enough to list
            {pos && ` (${partOfSpeechName(pos)})`}.
          </p>
        )}
        <p className={styles.note}>
          A phrase is counted by its words’ lemmas and shown as most often printed; phrases of the
          article or “and” alone are left out.
        </p>
      </EvidenceListHost>
    </div>
  );
}

/**
 * The position in the list completes the idKey, as in "ws-preps-0", so that every count under the
 * shared host has its own. The same heading and name make up both the list's title and the note on
 * how it was counted.
 */
function Block({ id, heading, entries }: { id: string; heading: string; entries: Entry[] }) {
  const { hebrew, basis } = useStudy();
  const { syntax, syntaxSource } = dataNames(hebrew);
  return (
    <div data-testid={id} className={styles.block}>
      <h4>
        {heading} <SourceTag id={syntaxSource} />
      </h4>
      {entries.map(({ name, label, example, occ }, at) => (
        <div key={name}>
          {label}
          <span className={styles.muted}>
            {' · '}
            <EvidenceCount
              items={occ}
              idKey={`${id}-${at}`}
              title={`${heading}: ${name}`}
              how={`${syntax}: ${heading.toLowerCase()} — ${name}. ${basis}.`}
              suffix="×"
              testid="ws-usage-count"
            />
            {' · e.g. '}
            <VerseLink reference={example} />
          </span>
        </div>
      ))}
    </div>
  );
}

interface PrepositionProps {
  /** Its Strong's number in Hebrew, its lemma in Greek. */
  name: string;
  /**
   * Null for Greek, where the name is already readable, and for a Hebrew number without an entry.
   */
  word: { lemma: string; gloss: string } | null;
}

/**
 * The Hebrew language and right-to-left direction can be fixed here because only a Hebrew
 * preposition comes with a word; anything else is printed as its bare name.
 */
function PrepositionName({ name, word }: PrepositionProps) {
  if (!word) return <b>{name}</b>;
  return (
    <span data-testid="ws-prep-name" data-strong={name}>
      <b className={styles.original} lang="he" dir="rtl">
        {word.lemma}
      </b>
      {word.gloss && <span className={styles.muted}> ({word.gloss})</span>}
    </span>
  );
}
