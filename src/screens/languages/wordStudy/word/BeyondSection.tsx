import type { LsjFile, LsjSense } from '@contract/wordStudy';
import { openScreen } from '@/kit/openScreen';
import {
  type FoundLexiconEntry,
  lexiconBookEntries,
  loadLexiconBookIndex,
} from '@/shared/lexicon/lexiconBooks';
import { loadLibraryCatalog } from '@/shared/library/catalog';
import { SourceTag } from '../sources/SourceTag';
import { ClassicalSection } from './ClassicalSection';
import { PapyriSection } from './PapyriSection';
import { SeptuagintSection } from './SeptuagintSection';
import styles from './sections.module.css';
import { useStudy } from './studyContext';
import { useLoaded, useStudyFile } from './useStudyFile';

/** What is known of the word outside its own Testament. */
export function BeyondSection() {
  const { hebrew } = useStudy();
  return (
    <div data-testid="ws-beyond">
      {!hebrew && <ClassicalSenses />}
      <SeptuagintSection />
      {!hebrew && <ClassicalSection />}
      {!hebrew && <PapyriSection />}
    </div>
  );
}

/** The word in Liddell, Scott and Jones. */
function ClassicalSenses() {
  const { row } = useStudy();
  const file = useStudyFile<LsjFile>('/data/wordstudy/lsj-nt.json');
  const printed = useLoaded(row.lemma, async () => {
    const [index] = await Promise.all([
      loadLexiconBookIndex('lsj', row.lemma),
      loadLibraryCatalog(),
    ]);
    return lexiconBookEntries(index, 'lsj', { num: row.num, lemma: row.lemma })[0] ?? null;
  });
  if (file === undefined) return <p>Loading Liddell-Scott-Jones…</p>;

  const entry = file?.entries[row.lemma];
  if (!entry?.senses.length)
    return <p>Liddell-Scott-Jones has no entry for this word in the app’s data.</p>;
  const { headword, match, senses, total, url } = entry;
  return (
    <div>
      <h4>
        Its senses in Greek writing, with the passages the lexicon cites <SourceTag id="lsj" />
      </h4>
      {senses.map((sense) => (
        <Sense key={`${sense.n} ${sense.tr} ${sense.cites}`} sense={sense} />
      ))}
      <p className={styles.muted}>
        {match !== 'exact' && `Entry found as ${headword} (${match}). `}
        {printed && <PrintedEntry entry={printed} />}
        {printed && url && ' · '}
        {url && (
          <a data-testid="ws-lsj-entry" href={url} target="_blank" rel="noopener noreferrer">
            The whole entry at Perseus ↗
          </a>
        )}
        {total > senses.length &&
          ' · Not every sense is shown here: those citing the New Testament first; the whole entry has the rest.'}
      </p>
    </div>
  );
}

function Sense({ sense: { n, level, tr, cites, nt, lxx } }: { sense: LsjSense }) {
  const cited = [nt && 'NT', lxx && 'LXX'].filter(Boolean).join(' and ');
  return (
    <div data-testid="ws-lsj-sense" style={{ marginInlineStart: `${Math.max(0, level - 1)}em` }}>
      {n && <b>{n}. </b>}
      {tr.join(', ')}
      {cites.length > 0 && <span className={styles.muted}> — {cites.join('; ')}</span>}
      {cited && <small className={styles.accent}> (cites the {cited})</small>}{' '}
      <SourceTag id="lsj" />
    </div>
  );
}

function PrintedEntry({ entry: { nav } }: { entry: FoundLexiconEntry }) {
  if (!nav)
    return (
      <span data-testid="ws-lsj-pending">LSJ comes to the Library with the next book release</span>
    );
  return (
    <button
      type="button"
      data-testid="ws-lsj-library"
      className={styles.link}
      onClick={() => openScreen('LIBRARY', nav, 'newTab')}
    >
      The whole entry in the Library
    </button>
  );
}
