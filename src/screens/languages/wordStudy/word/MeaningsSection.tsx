/*
 * Shows the meanings that a dictionary assigns to the studied word, with the uses cited under each
 * and other words of the same domain. meaningsOf joins the dictionary to the corpus and returns
 * the senses, the uses of the word and those without a meaning. The section chooses between a
 * failed table, a Hebrew word the dictionary lacks, and the list of senses. Each sense draws its
 * counts, verses and neighbours, and a neighbour can be opened as the next word to study.
 */
import { meaningsOf, type WordSense } from '@core/morphology/statistics/meanings';
import { foldForSearch } from '@core/text/foldForSearch';
import { Fragment, useMemo } from 'react';
import { useHebrewEntry } from '@/shared/words/hebrew/useHebrewEntry';
import { SourceTag } from '../sources/SourceTag';
import { dataNames } from './dataNames';
import evidence from './evidence/Evidence.module.css';
import { EvidenceCount, RateBar } from './evidence/EvidenceCount';
import { EvidenceListHost } from './evidence/EvidenceListHost';
import { VerseLinks } from './evidence/VerseLinks';
import styles from './sections.module.css';
import { useStudy } from './studyContext';

export function MeaningsSection() {
  const { table, row, hebrew, basis } = useStudy();
  const meanings = useMemo(() => meaningsOf(table, row), [table, row]);
  // No result at all means that the table is missing. A word that the dictionary gives no meaning
  // has a result with an empty list of senses.
  if (!meanings) return <p>The meanings table did not load here.</p>;

  // The first sense's count is the maximum for the bars below, so senses must arrive with the most
  // used first: with counts of 40 and 10 the second bar is drawn as 10 of 40.
  const { senses, occ, unassignedOcc } = meanings;
  const { dictionary } = dataNames(hebrew);
  // A Hebrew word without senses is sent to other lexicons. A Greek one stays here, where a
  // sentence says so and its unassigned uses are still counted.
  if (hebrew && senses.length === 0) return <MeaningElsewhere strongs={row.num} />;
  return (
    <EvidenceListHost>
      {senses.length === 0 && <p>The dictionary assigns no meaning to any of its uses.</p>}
      {senses.map((sense) => (
        <Sense key={sense.id} sense={sense} occ={occ} max={senses[0]?.count ?? 1} />
      ))}
      {unassignedOcc.length > 0 && (
        <p>
          <EvidenceCount
            items={unassignedOcc}
            idKey="unassigned"
            title="Uses with no meaning assigned"
            how={`${dictionary}: the uses it cites under no meaning. ${basis}.`}
          />{' '}
          of its uses {unassignedOcc.length === 1 ? 'has' : 'have'} no meaning assigned in the
          dictionary.
        </p>
      )}
      <p className={styles.note}>
        {hebrew
          ? 'The dictionary’s semantic domains.'
          : 'Louw-Nida domains; the entry number beside each.'}{' '}
        Counts are the uses the dictionary cites under each meaning.
      </p>
    </EvidenceListHost>
  );
}

/** The open dictionary is still being written, and lacks some of the commonest words. */
function MeaningElsewhere({ strongs }: { strongs: string }) {
  // Until an entry is there, and also if none is found, the reader sees just the first sentence.
  const entry = useHebrewEntry(strongs);
  return (
    <div data-testid="ws-other-meaning" className={styles.block}>
      <p>The {dataNames(true).dictionary} has no entry for this word yet.</p>
      {entry && (
        <p>
          Other lexicons: <b>{entry.gloss}</b> <SourceTag id="step-hebrew" />
          {entry.definition && (
            <>
              {' · '}
              {entry.definition} <SourceTag id="strongs-hebrew" />
            </>
          )}
        </p>
      )}
    </div>
  );
}

/**
 * Here occ holds the uses of the whole word, while sense.occ holds those under this meaning. The
 * number and the bar share items, idKey and title, so they stand for the same list.
 */
function Sense({ sense, occ, max }: { sense: WordSense; occ: number[]; max: number }) {
  const { hebrew, basis } = useStudy();
  const { id, gloss, domain, count } = sense;
  const { dictionary, dictionarySource } = dataNames(hebrew);
  // A sense may have an empty gloss, and its id then stands in for it in the title.
  const title = `Uses with the meaning “${gloss || id}”`;
  // The number is given for Greek, where the reader also sees it beside the domain. For Hebrew the
  // id is not shown.
  const entry = hebrew ? 'this meaning' : `entry ${id}`;
  return (
    <div data-testid="ws-sense" className={styles.block}>
      <b>{gloss || '(no gloss)'}</b>{' '}
      <span className={styles.muted}>
        <EvidenceCount
          items={sense.occ}
          idKey={`sense-${id}`}
          title={title}
          how={`${dictionary} joined to the words of the text: the uses it cites under ${entry}. ${basis}.`}
          testid="ws-sense-count"
        />{' '}
        of <EvidenceCount items={occ} idKey="total" title="Every use" how={`${basis}.`} /> ·{' '}
        {domain}
        {!hebrew && ` · ${id}`}
      </span>{' '}
      <SourceTag id={dictionarySource} />
      <div className={styles.senseBar}>
        <EvidenceCount
          items={sense.occ}
          idKey={`sense-${id}`}
          title={title}
          how={`${dictionary}: the uses it cites under this meaning. ${basis}.`}
          testid="ws-sense-bar"
          label={`${gloss}: ${count} uses — show them`}
        >
          <RateBar value={count} max={max} />
        </EvidenceCount>
      </div>
      <VerseLinks {...sense} />
      <Neighbours sense={sense} />
    </div>
  );
}

function Neighbours({ sense }: { sense: WordSense }) {
  const { hebrew, options, openWord } = useStudy();
  const { id, domain } = sense;
  // sense.neighbours is a function, so the work is done when a sense is drawn and not for the
  // table as a whole. The memo holds as long as the sense is the same object, which the memo in
  // MeaningsSection provides for.
  const neighbours = useMemo(() => sense.neighbours(), [sense]);
  if (neighbours.length === 0) return null;

  function openLemma(lemma: string) {
    const folded = foldForSearch(lemma);
    // The exact search runs through all the options before the folded one begins. In a single
    // pass, a different word that merely folds to the same text could come earlier in the list and
    // be opened instead.
    const word =
      options.find((option) => option.lemma === lemma || option.value === lemma) ??
      options.find((option) => foldForSearch(option.lemma) === folded);
    // A neighbour that matches no option cannot be opened, and the click does nothing.
    if (word) openWord(word);
  }

  return (
    <div className={styles.muted}>
      Also in “{domain}”:{' '}
      {neighbours.map(({ lemma, gloss, occ }, at) => (
        <Fragment key={lemma}>
          <button
            type="button"
            title={gloss}
            className={styles.word}
            {...dataNames(hebrew).script}
            onClick={() => openLemma(lemma)}
          >
            {lemma}
          </button>{' '}
          <span className={evidence.together}>
            (
            <EvidenceCount
              items={occ}
              idKey={`nb-${id}-${lemma}`}
              title={`Uses of ${lemma} cited under “${domain}”`}
              how={`${dataNames(hebrew).dictionary}: every word the dictionary cites under ${lemma}’s entries in this domain (a word cited under two of them counts twice).`}
            />
            ){at < neighbours.length - 1 && ','}
          </span>{' '}
        </Fragment>
      ))}
    </div>
  );
}
