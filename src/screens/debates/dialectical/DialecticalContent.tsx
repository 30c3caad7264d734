/*
 * Decides what fills the main area of the dialectical view: an introduction to a filter, the page
 * of a verse, or a welcome. The verse page brings together three sources: curated debates, corpus
 * tags, and citations that are loaded later. Citations from debates already tagged on the verse
 * are left out, so that these debates are not listed twice. The notice that a verse is in no
 * debate waits until the citations have arrived.
 */
import { marks } from '@contract/marks';
import type { DialecticalAction } from '@contract/screens/debates';
import { propositionName } from '@core/debates/dialecticModel';
import Button from '@mui/material/Button';
import { useMemo } from 'react';
import { Quotation } from '@/kit/Quotation';
import { useSettled } from '@/kit/useSettled';
import { categoryName } from '@/shared/debates/categories';
import { debateCatalog } from '@/shared/debates/debateData';
import { loadDebatesOn } from '@/shared/debates/ofVerse/debateVerseIndex';
import { debateTags } from '@/shared/debates/verifier';
import { debateVerseIndex, tagsOnVerse } from '../corpus';
import { VerseAnalysis } from './analysis/VerseAnalysis';
import { CitingDebates } from './CitingDebates';
import styles from './DialecticalView.module.css';
import { NotesPanel } from './NotesPanel';
import type { DialecticalVerse } from './verse';

interface Props {
  /**
   * A filter takes precedence, so a verse passed along with one is not shown.
   */
  verse?: DialecticalVerse;
  /** A proposition, speaker or category, in place of the verse. */
  filter?: DialecticalAction;
  onOpenCorpus(): void;
}

/** A verse with its analysis, or what stands in its place. */
export function DialecticalContent({ verse, filter, onOpenCorpus }: Props) {
  if (filter) return <FilterIntro filter={filter} onOpenCorpus={onOpenCorpus} />;
  // The key gives every verse a fresh page, so state below it, such as that of the notes panel, is
  // not carried over to the next verse.
  return verse ? <VersePage key={verse.ref} verse={verse} /> : <Welcome />;
}

interface IntroProps extends Pick<Props, 'onOpenCorpus'> {
  filter: DialecticalAction;
}

function FilterIntro({ filter: { type, value }, onOpenCorpus }: IntroProps) {
  const { totalDebates } = debateTags().meta;
  // The map is partial because some filter types, such as 'verse' and 'tag', have no introduction
  // of their own; for these nothing is rendered.
  const intros: Partial<Record<DialecticalAction['type'], [string, string]>> = {
    proposition: [
      propositionName(value, debateCatalog()),
      'Cross-corpus view of every tag using this proposition. Browse the sidebar to drill into specific tags.',
    ],
    speaker: [
      `${value}'s arguments`,
      'Every tag attributed to this speaker, across all debates in the corpus. Browse the sidebar to drill into specific tags.',
    ],
    category: [
      `${categoryName(value)} tags`,
      `Every tag of this dialectical category across all ${totalDebates} debates. Useful for studying argument patterns.`,
    ],
  };
  const intro = intros[type];
  if (!intro) return null;
  return (
    <div className={styles.content}>
      <h2>{intro[0]}</h2>
      <p>{intro[1]}</p>
      <div role="status" className={styles.notice}>
        See the sidebar to the right for the full list of matching tags. Click "Open in debate" on
        any tag to jump to that location in the source.
        <Button size="small" onClick={onOpenCorpus}>
          Show tags
        </Button>
      </div>
    </div>
  );
}

function Welcome() {
  return (
    <div className="qm-notice">
      <h2>Dialectical View</h2>
      <p>
        Browse the dialectical corpus by verse, proposition, speaker, or category using the sidebar.
      </p>
      <p role="status">
        Open this view from a Bible verse with debate references, click a tag highlight in any
        debate, or use the verse browser to start exploring.
      </p>
    </div>
  );
}

function VersePage({ verse: { ref, text } }: { verse: DialecticalVerse }) {
  const index = debateVerseIndex();
  // The own-property check keeps a reference from matching an inherited name, and a verse without
  // curated debates gets an empty list.
  const curated = Object.hasOwn(index, ref) ? (index[ref] ?? []) : [];
  const tags = useMemo(() => tagsOnVerse(debateTags(), ref), [ref]);
  // The promise is memoised by verse: otherwise each render would call loadDebatesOn again and
  // hand useSettled a new promise.
  const citing = useSettled(useMemo(() => loadDebatesOn(ref), [ref]));
  // One tag is enough to mark its debate as covered, however many tags it has on the verse.
  const tagged = new Set(tags.map(({ debateId }) => debateId));
  // Set lookups are strict and citation ids may be numbers, so 7 must become '7' to match the id
  // on a tag. The result stays undefined until the citations are there.
  const untagged = citing?.filter(({ debateId }) => !tagged.has(String(debateId)));
  // Citations not yet loaded count as 0 here, so the notice below also asks for untagged itself.
  // With no curated debate, no tag and one citation the sum is 1, and the verse counts as cited.
  const isCited = curated.length + tags.length + (untagged?.length ?? 0) > 0;
  return (
    <div className={styles.content}>
      <h2 {...{ [marks.noAutolink]: '' }}>{ref}</h2>
      {text && (
        <p>
          <Quotation words={text} />
        </p>
      )}
      <VerseAnalysis tags={tags} curated={curated} untagged={untagged} />
      {untagged && untagged.length > 0 && <CitingDebates citations={untagged} />}
      {untagged && !isCited && (
        <div role="status" className={styles.notice}>
          {ref} doesn't yet appear in our debate corpus.
          <br />
          <small>
            Use the verse browser in the sidebar to find verses with corpus coverage, or open a
            Bible reading to discover related references.
          </small>
        </div>
      )}
      <NotesPanel verseRef={ref} />
    </div>
  );
}
