/*
 * Shows the figures of the corpus above either the verse browser or the tags that a filter finds.
 * The filter held here decides between them: a choice on a tag card replaces it, and clearing it
 * brings the browser back.
 */
import type { DebateTag } from '@contract/debates';
import { useState } from 'react';
import { debateTags } from '@/shared/debates/verifier';
import { FilteredTagList } from './FilteredTagList';
import type { CorpusFilter } from './filteredTags';
import styles from './Sidebar.module.css';
import { VerseBrowser } from './VerseBrowser';

interface Props {
  /**
   * Read at mount alone, as the first value of the state; a later change of this prop does not
   * move the filter.
   */
  initialFilter?: CorpusFilter;
  debateId?: string;
  onOpenTag(tag: DebateTag): void;
  onPickVerse(ref: string): void;
}

/** The corpus by its verses, or the tags of one verse, proposition, speaker or category. */
export function DialecticalSidebar({ initialFilter, debateId, onOpenTag, onPickVerse }: Props) {
  // The key built from type and value mounts a new list for each filter, so its groups start
  // unfolded.
  const [filter, setFilter] = useState(initialFilter);
  // Held here because the browser is unmounted while a filter is on; the search is still there
  // when the filter is cleared.
  const [search, setSearch] = useState('');
  return (
    <div className={styles.sidebar}>
      <CorpusStatsStrip />
      {filter ? (
        <FilteredTagList
          key={`${filter.type} ${filter.value}`}
          filter={filter}
          debateId={debateId}
          onFilter={setFilter}
          onOpenTag={onOpenTag}
        />
      ) : (
        <VerseBrowser search={search} onSearch={setSearch} onPick={onPickVerse} />
      )}
    </div>
  );
}

function CorpusStatsStrip() {
  const { meta, byVerseRef, byProposition, bySpeaker } = debateTags();
  const figures: [string, number][] = [
    ['tags', meta.totalTags],
    ['debates', meta.totalDebates],
    ['verses', Object.keys(byVerseRef).length],
    ['propositions', Object.keys(byProposition).length],
    ['speakers', Object.keys(bySpeaker).length],
  ];
  return (
    <header className={styles.stats}>
      <h2>DIALECTICAL CORPUS</h2>
      <dl>
        {figures.map(([label, count]) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>{count.toLocaleString()}</dd>
          </div>
        ))}
      </dl>
    </header>
  );
}
