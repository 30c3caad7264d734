/*
 * Shows which words the studied word comes from and which are formed from it. Greek and Hebrew go
 * separate ways, because their dictionaries and kinds of kinship differ, but follow the same
 * course: load the files, compute the family in a memo, show a spinner while it is null, then draw
 * groups of word chips. A group without words draws nothing. The closing sentence about having no
 * relatives depends on the computed groups being empty, so a new group must be added to that test
 * as well.
 */
import type { HebrewRootsFile, StrongsGreekFile, StrongsHebrewFile } from '@contract/wordStudy';
import { indexOfName } from '@core/morphology/corpus/names';
import { listAt } from '@core/morphology/corpus/numberLists';
import { type FamilyWord, greekFamilyOf } from '@core/morphology/families/greekFamily';
import { hebrewFamilyOf } from '@core/morphology/families/hebrewFamily';
import { isProperNoun } from '@core/morphology/statistics/occurrences';
import CircularProgress from '@mui/material/CircularProgress';
import { useMemo } from 'react';
import { GREEK_LEXICON } from '@/data/greekLexicon/files';
import { ContentGate } from '@/kit/ContentGate';
import { useWordNames } from '@/shared/lexicon/wordNames';
import { SourceTag } from '../sources/SourceTag';
import { GreekOrigin, HebrewOrigin } from './OriginSection';
import { RootFamiliesSection } from './RootFamiliesSection';
import styles from './sections.module.css';
import { useStudy } from './studyContext';
import { useStudyFile } from './useStudyFile';
import { WordChip } from './WordChip';

/**
 * GreekFamily loads its file from this same path, so the gate and the hook stay on one file.
 */
const STRONGS = { path: '/data/wordstudy/strongs-greek.json', name: 'Strong’s dictionary' };

export function FamilySection() {
  const { hebrew } = useStudy();
  return (
    <ContentGate needs={STRONGS}>
      {hebrew ? (
        <HebrewFamily />
      ) : (
        <ContentGate needs={GREEK_LEXICON}>
          <GreekFamily />
        </ContentGate>
      )}
    </ContentGate>
  );
}

function GreekFamily() {
  const { row, options } = useStudy();
  const articles = useWordNames('greek');
  const strongs = useStudyFile<StrongsGreekFile>(STRONGS.path);
  // Undefined means that a source is still loading. One that has settled without data no longer
  // holds up the family.
  const isLoading = articles === undefined || strongs === undefined;
  const family = useMemo(() => {
    // The wait is expressed inside the memo, because a return before useMemo would change the
    // order of hooks between renders.
    if (isLoading) return null;
    // A source that did not load is replaced by an empty one, so the family is worked out from the
    // other.
    const lexicons = { articles: articles ?? {}, strongs: strongs?.entries ?? {} };
    return greekFamilyOf(row, options, lexicons);
  }, [row, options, articles, strongs, isLoading]);
  if (!family) return <CircularProgress size={22} />;

  const { from, compound, children, compounds } = family;
  // The three lists are added up, and the compound is tested apart because it can be absent
  // altogether. With lengths 0, 0 and 0 and no compound the word is alone; a single child is
  // enough to make it false.
  const isAlone = from.length + children.length + compounds.length === 0 && !compound;
  return (
    <>
      <GreekOrigin />
      <div data-testid="ws-family-body">
        <Relatives label="A compound of" words={compound ?? []} joint="+" />
        <Relatives label="From" words={from} />
        <Relatives label="Words formed from it" words={children} testid="ws-family-child" />
        <Relatives label="Compounds built on it" words={compounds} testid="ws-family-compound" />
        {isAlone && (
          <p>
            Abbott-Smith and Strong’s link it to no New Testament word it comes from or gives rise
            to.
          </p>
        )}
        <p className={styles.note}>
          One step each way; a compound is shown as one and not followed further. The family follows
          the derivations of Abbott-Smith’s lexicon <SourceTag id="abbott-smith" /> and, where it
          has none, those of Strong’s. <SourceTag id="strongs-greek" />
        </p>
      </div>
    </>
  );
}

function HebrewFamily() {
  const { row, options, table } = useStudy();
  const file = useStudyFile<StrongsHebrewFile>('/lexicon/strongs-hebrew.json');
  const roots = useStudyFile<HebrewRootsFile>('/data/wordstudy/hebrew-roots.json');
  const family = useMemo(() => {
    // Tells whether a Strong's number belongs to a name: it finds the uses of that number in the
    // corpus and needs just one of them to be parsed as a proper noun.
    const isName = (strong: string) =>
      listAt(table.byStrong, indexOfName(table.strongs, strong)).some((word) =>
        isProperNoun(table, table.parsingOf[word] ?? -1),
      );
    if (file === undefined || roots === undefined) return null;
    // Without the dictionary the family is built from an empty lexicon. Missing roots are passed
    // as undefined, so null never reaches hebrewFamilyOf.
    return hebrewFamilyOf(row, options, file?.lexicon ?? {}, isName, roots ?? undefined);
  }, [row, options, table, file, roots]);
  if (!family) return <CircularProgress size={22} />;

  const { root, from, akin, children, names, etymology } = family;
  // The root is not counted here, as it has a sentence of its own and is tested separately below.
  const relatives = from.length + akin.length + children.length + names.length;
  // This is the etymology as the file has it, while the one from the family is what hebrewFamilyOf
  // returned. HebrewOrigin is left out when the file states one but the family returned none. A
  // digit in the stated text, as in "from 1697", points to another word by number, so the sentence
  // saying that Strong's gives none is then withheld even with no relatives found.
  const stated = file?.lexicon[row.num]?.etymology;
  return (
    <>
      {(etymology || !stated) && <HebrewOrigin etymology={etymology} />}
      <div data-testid="ws-family-body">
        {root && from.length === 0 && <p>A root word (Strong’s: “a primitive root”).</p>}
        <Relatives label="From" words={from} />
        <Relatives label="Akin to" words={akin} />
        <Relatives label="Words formed from it" words={children} testid="ws-family-child" />
        <Relatives label="Names formed from it" words={names} />
        {!root && relatives === 0 && !/\d/.test(stated ?? '') && (
          <p>Strong’s gives no other Old Testament word it comes from or gives rise to.</p>
        )}
        {etymology && (
          <p>
            Strong’s etymology: “{etymology}” <SourceTag id="strongs-hebrew" />
          </p>
        )}
        <RootFamiliesSection />
      </div>
    </>
  );
}

interface RelativesProps {
  label: string;
  /**
   * An empty list hides the group with its label, so callers pass their lists without checking
   * them.
   */
  words: FamilyWord[];
  /** Stands between the words. */
  joint?: string;
  /**
   * Goes on each chip, not on the group.
   */
  testid?: string;
}

/**
 * FamilyWord comes in two shapes: one with a bare text, which is then the React key, and one that
 * is keyed by its value. The joint is set before each word but the first, so two words joined by
 * "+" read "a + b".
 */
function Relatives({ label, words, joint, testid }: RelativesProps) {
  if (words.length === 0) return null;
  return (
    <div className={styles.block}>
      <span className={styles.muted}>{label}</span>
      <div className={styles.chips}>
        {words.map((word, at) => (
          <span key={'bare' in word ? word.bare : String(word.value)}>
            {at > 0 && joint} <WordChip word={word} testid={testid} />
          </span>
        ))}
      </div>
    </div>
  );
}
