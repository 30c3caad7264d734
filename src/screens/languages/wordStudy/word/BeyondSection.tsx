/*
 * Shows what sources outside the word's own Testament say of it, as a list of parts that each
 * stand behind a gate for their own data. The gate gets the path and name from the list, and the
 * path also serves as the React key, so no two parts may share one. The lexicon part is written
 * out here: it takes the studied word from the context, finds its entry by lemma and hands each
 * sense on to be drawn. The other parts are imported.
 */
import type { LsjFile, LsjSense } from '@contract/wordStudy';
import type { ComponentType } from 'react';
import { ContentGate } from '@/kit/ContentGate';
import type { Content } from '@/store/contentStatus';
import { SourceTag } from '../sources/SourceTag';
import { ClassicalSection } from './ClassicalSection';
import { LSJ_FILE } from './loadLexiconEntries';
import { OpenInLibrary } from './OpenInLibrary';
import { PapyriSection } from './PapyriSection';
import { SeptuagintSection } from './SeptuagintSection';
import styles from './sections.module.css';
import { useStudy } from './studyContext';
import { useStudyFile } from './useStudyFile';

/** Each comes when its own file is built. */
const PARTS: (Content & { Part: ComponentType; isGreek?: true })[] = [
  {
    path: LSJ_FILE,
    name: 'The index of Liddell-Scott-Jones',
    Part: ClassicalSenses,
    isGreek: true,
  },
  {
    path: '/data/wordstudy/lxx-bridge.json',
    name: 'The Septuagint alignment',
    Part: SeptuagintSection,
  },
  {
    path: '/data/wordstudy/usage/',
    name: 'The table of classical and koine usage',
    Part: ClassicalSection,
    isGreek: true,
  },
  {
    path: '/data/wordstudy/papyri/',
    name: 'The index of the papyri',
    Part: PapyriSection,
    isGreek: true,
  },
];

/** What is known of the word outside its own Testament. */
export function BeyondSection() {
  // Three of the four parts are marked as Greek, so a Hebrew word keeps only the Septuagint
  // alignment.
  const { hebrew } = useStudy();
  return (
    <div data-testid="ws-beyond">
      {PARTS.filter(({ isGreek }) => !(isGreek && hebrew)).map(({ Part, ...needs }) => (
        <ContentGate key={needs.path} needs={needs}>
          <Part />
        </ContentGate>
      ))}
    </div>
  );
}

/** The word in Liddell, Scott and Jones. */
function ClassicalSenses() {
  const { row } = useStudy();
  const file = useStudyFile<LsjFile>(LSJ_FILE);
  // Only `undefined` means that the file is still loading; the lookup must wait for it, or the
  // text for a missing entry would show too early.
  if (file === undefined) return <p>Loading Liddell-Scott-Jones…</p>;

  // The key is the lemma exactly as the row spells it.
  const entry = file?.entries[row.lemma];
  if (!entry) return <p>Liddell-Scott-Jones has no entry for this word in the app’s data.</p>;
  // An entry may come without senses, and `printed` and `url` are independent: the dot between the
  // two links appears only when both are there. With a `total` of 12 and 5 senses, the closing
  // note says that some are left out.
  const { headword, match, senses, total, url, printed } = entry;
  return (
    <div>
      {senses.length > 0 ? (
        <h4>
          Its senses in Greek writing, with the passages the lexicon cites <SourceTag id="lsj" />
        </h4>
      ) : (
        <p>
          Liddell-Scott-Jones has an entry on this word, without separate senses in the app’s data.{' '}
          <SourceTag id="lsj" />
        </p>
      )}
      {senses.map((sense) => (
        <Sense key={`${sense.n} ${sense.tr} ${sense.cites}`} sense={sense} />
      ))}
      <p className={styles.muted}>
        {match !== 'exact' && `Entry found as ${headword} (${match}). `}
        {printed && (
          <OpenInLibrary entry={{ ...printed, source: 'lsj' }} testid="ws-lsj">
            The whole entry in the Library
          </OpenInLibrary>
        )}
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

/**
 * Level 1 starts at the margin and level 3 is indented by 2em; the lower bound keeps a level of 0
 * from giving a negative margin.
 */
function Sense({ sense: { n, level, tr, cites, nt, lxx } }: { sense: LsjSense }) {
  // Both flags give 'NT and LXX', one gives its own name, and neither gives an empty string, which
  // leaves the remark out.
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
