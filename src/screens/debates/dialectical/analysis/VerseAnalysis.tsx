/*
 * Lays out what the debates did with one verse: counts in the header, the verse itself, the
 * proposition, then two columns of panels. The tags are grouped by category once and the panels
 * draw on those groups, while the verse reference comes from the analysis context. The pivot that
 * findPivot picks serves twice: its sense is marked in the verse card and it has a panel of its
 * own. The first render is a short one, and a deferred second render lifts the limits and adds the
 * long lists.
 */
import type { DebateTag, DebateVerseCitation, TagCategory } from '@contract/debates';
import { apocryphaNote } from '@core/debates/tagPlaces';
import { groupBy } from '@core/groupBy';
import { plural } from '@core/text/plural';
import DebateIcon from '@mui/icons-material/Forum';
import { useDeferredValue, useMemo } from 'react';
import { Quotation } from '@/kit/Quotation';
import { displaySpeaker } from '@/shared/debates/speakerNames';
import { debateTags } from '@/shared/debates/verifier';
import cards from '../../cards.module.css';
import { toneStyle } from '../../tones';
import styles from './Analysis.module.css';
import { useAnalysis } from './analysisContext';
import { CorpusTags, withoutRepeats } from './CorpusTags';
import { CounterMoves } from './CounterMoves';
import { CrossExaminations } from './CrossExaminations';
import { CuratedDebates } from './CuratedDebates';
import { Genealogy } from './Genealogy';
import { findPivot, LexicalPivotPanel } from './LexicalPivotPanel';
import { StancePanel } from './StancePanel';
import { VerseCard } from './VerseCard';

/**
 * The limit handed to the cross-examinations and counter-moves in the first render; the second
 * hands them undefined instead.
 */
const CARDS_ON_VIEW = 3;

interface Props {
  tags: DebateTag[];
  curated: readonly DebateVerseCitation[];
  /** Of the debates that cite the verse without a tag on it; absent until they are loaded. */
  untagged?: readonly DebateVerseCitation[];
}

/** All that the debates did with a verse, as a map of the argument. */
export function VerseAnalysis({ tags, curated, untagged }: Props) {
  const { verseRef } = useAnalysis();
  const categories = useMemo(() => groupBy(tags, ({ category }) => category), [tags]);
  // Used for the chip and the list of corpus tags. The cites and debates below count from the full
  // `tags`, repeats included.
  const distinct = useMemo(() => withoutRepeats(tags), [tags]);
  // A category without tags gives an empty array, so the destructuring of the proposition and the
  // panels need no check of their own.
  const under = (category: TagCategory) => categories.get(category) ?? [];
  const [proposition] = under('proposition');
  const stances = under('hermeneutical-stance');
  const pivot = findPivot(under('lexical-pivot'));
  // What lies below the first screen follows its picture.
  const isWhole = useDeferredValue(true, false);
  // useDeferredValue returns its initial value, false, on the first render and then renders again
  // with true, so this goes from 3 to undefined.
  const most = isWhole ? undefined : CARDS_ON_VIEW;
  // Each tag is one cite, and each untagged debate adds one for every entry in its sides: 4 tags
  // and two untagged debates with 2 sides and 1 side make 7. Before `untagged` is loaded the sum
  // would be just 4, so the box with these figures stays hidden until then.
  const cites = tags.length + (untagged ?? []).flatMap(({ sides }) => sides).length;
  // Tags of the same debate count once, by their debateId. The untagged ones are added without
  // comparison, which relies on their being debates that have no tag here: 4 tags from 3 debates
  // and 2 untagged debates make 5.
  const debates = new Set(tags.map(({ debateId }) => debateId)).size + (untagged?.length ?? 0);

  return (
    <div className={styles.analysis}>
      <header className={styles.line} style={toneStyle('blue')}>
        {proposition && <span className={cards.badge}>Primary text</span>}
        {curated.length > 0 && (
          <span className={styles.chip}>
            <DebateIcon fontSize="inherit" />
            {plural(curated.length, 'curated debate')}
          </span>
        )}
        {tags.length > 0 && (
          <span className={styles.chip}>{plural(distinct.length, 'corpus tag')}</span>
        )}
        {untagged && <span className={cards.muted}>{plural(debates, 'linked debate')}</span>}
      </header>
      <VerseCard
        verseRef={verseRef}
        sense={pivot?.assertedSense}
        note={apocryphaNote(verseRef, debateTags().meta)}
      />
      <section className={styles.proposition} style={toneStyle('blue')}>
        <h3 className={cards.capitals}>Proposition under debate</h3>
        {proposition?.verbatimText ? (
          <p>
            <Quotation
              words={proposition.verbatimText}
              by={proposition.wordsBy ?? displaySpeaker(proposition)}
            />
          </p>
        ) : (
          <p className={cards.none}>No formal proposition on record for this passage.</p>
        )}
      </section>
      <div className={styles.columns}>
        <div className={styles.column}>
          {pivot && <LexicalPivotPanel pivot={pivot} tags={tags} />}
          <CrossExaminations tags={under('cross-exam')} most={most} />
          <Genealogy tags={under('proposition-genealogy')} />
          {isWhole && (
            <>
              <CuratedDebates curated={curated} />
              <CorpusTags tags={distinct} />
            </>
          )}
        </div>
        <div className={styles.column}>
          {/* It has its room from the start, or what is below would move away from a click. */}
          <section className={styles.box} style={{ visibility: untagged ? 'visible' : 'hidden' }}>
            <h3 className={cards.capitals}>Position corpus</h3>
            <b>{cites}</b> cite{cites !== 1 && 's'} · <b>{debates}</b> debate
            {debates !== 1 && 's'}
          </section>
          {stances.length > 0 && <StancePanel stances={stances} />}
          <CounterMoves tags={under('counter-move')} most={most} />
        </div>
      </div>
    </div>
  );
}
