/*
 * Lists the tags that a filter finds, in foldable groups by category. The tags are looked up,
 * grouped, and drawn in the order of LISTED_CATEGORIES. The parent's two actions travel down
 * through the groups to the cards, where a click on a category or speaker sets a new filter and
 * the footer button opens the tag. A new filter goes up to the parent, which then renders this
 * list with it.
 */
import type { DebateTag, TagCategory } from '@contract/debates';
import { marks } from '@contract/marks';
import { propositionName } from '@core/debates/dialecticModel';
import { groupBy } from '@core/groupBy';
import { plural } from '@core/text/plural';
import FoldIcon from '@mui/icons-material/ExpandLess';
import UnfoldIcon from '@mui/icons-material/ExpandMore';
import OpenIcon from '@mui/icons-material/OpenInNew';
import { Button, Collapse } from '@mui/material';
import { useMemo, useState } from 'react';
import { categoryName } from '@/shared/debates/categories';
import { debateCatalog } from '@/shared/debates/debateData';
import { VerifierNote } from '@/shared/debates/marks/VerifierNote';
import { displaySpeaker } from '@/shared/debates/speakerNames';
import { TagWords } from '../../TagWords';
import { type CorpusFilter, filteredTags } from './filteredTags';
import { categoryStyle, LISTED_CATEGORIES, tagSummary } from './listedCategories';
import styles from './Sidebar.module.css';

const LONGEST_WORDS = 220;

interface Actions {
  /**
   * Called without a filter, it clears the present one.
   */
  onFilter(filter?: CorpusFilter): void;
  onOpenTag(tag: DebateTag): void;
}

interface Props extends Actions {
  filter: CorpusFilter;
  debateId?: string;
}

/**
 * The rest of the props is passed on whole through CategoryGroup, so a further action has to be
 * declared in Actions and used in the card, with nothing to change between.
 */
export function FilteredTagList({ filter, debateId, ...actions }: Props) {
  // Depends on the identity of the filter object: a parent that built a new one on every render
  // would repeat the lookup and the grouping each time.
  const tags = useMemo(() => filteredTags(filter, debateId), [filter, debateId]);
  const groups = useMemo(() => groupBy(tags, ({ category }) => category), [tags]);
  return (
    <div className={styles.scroller}>
      <header className={styles.filter}>
        <small>{filter.type.toUpperCase()}</small>
        <h3 {...{ [marks.noAutolink]: '' }}>{filterName(filter)}</h3>
        {plural(tags.length, 'tag')} matching
        <Button size="small" variant="text" onClick={() => actions.onFilter()}>
          ← Clear
        </Button>
      </header>
      {tags.length === 0 && <p>No tags{debateId && ' for this debate'}.</p>}
      {LISTED_CATEGORIES.map((category) => {
        // Undefined for a category without matches, which React renders as nothing, so no empty
        // heading appears.
        const group = groups.get(category);
        return group && <CategoryGroup key={category} {...{ category, tags: group, ...actions }} />;
      })}
    </div>
  );
}

/**
 * The value of a proposition or category is a key that needs a lookup to be readable; that of a
 * verse, speaker or stance is shown as it is.
 */
function filterName({ type, value }: CorpusFilter): string {
  if (type === 'proposition') return propositionName(value, debateCatalog());
  return type === 'category' ? categoryName(value) : value;
}

interface GroupProps extends Actions {
  category: TagCategory;
  tags: readonly DebateTag[];
}

/**
 * Each group keeps its own fold state and starts open. Collapse hides the cards without unmounting
 * them, so folding saves height, not rendering.
 */
function CategoryGroup({ category, tags, ...actions }: GroupProps) {
  const [isOpen, setOpen] = useState(true);
  const Chevron = isOpen ? FoldIcon : UnfoldIcon;
  return (
    <section style={categoryStyle(category)}>
      <button
        type="button"
        className={styles.bar}
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      >
        {categoryName(category)} ({tags.length})
        <Chevron fontSize="small" />
      </button>
      <Collapse in={isOpen}>
        {tags.map((tag) => (
          <SidebarTagCard key={tag.id} tag={tag} {...actions} />
        ))}
      </Collapse>
    </section>
  );
}

/**
 * The name is a button just where the tag has a `speaker`, because the filter looks tags up by
 * that raw value. The displayed `who` would not do as a filter, since it can be reworded and have
 * the denomination added.
 */
function SidebarTagCard({ tag, onFilter, onOpenTag }: Actions & { tag: DebateTag }) {
  const { category, speaker, denomination, debateTitle, debateId } = tag;
  // Empty parts are dropped before joining, so the dot appears only between two parts: without a
  // denomination the name stands alone.
  const who = [displaySpeaker(tag), denomination].filter(Boolean).join(' · ');
  return (
    <article className={styles.tag}>
      <button
        type="button"
        className={styles.category}
        onClick={() => onFilter({ type: 'category', value: category })}
      >
        {categoryName(category)}
      </button>
      {tag.reviewStatus === 'approved' && <small> ✓ approved</small>}
      {speaker ? (
        <button
          type="button"
          className={styles.speaker}
          onClick={() => onFilter({ type: 'speaker', value: speaker })}
        >
          {who}
        </button>
      ) : (
        <small>{who}</small>
      )}
      <p>
        <TagWords tag={tag} summary={tagSummary(tag)} max={LONGEST_WORDS} />
      </p>
      <VerifierNote tag={tag} />
      <footer>
        <small>{debateTitle || debateId}</small>
        <button type="button" className={styles.open} onClick={() => onOpenTag(tag)}>
          Open in debate <OpenIcon fontSize="inherit" />
        </button>
      </footer>
    </article>
  );
}
