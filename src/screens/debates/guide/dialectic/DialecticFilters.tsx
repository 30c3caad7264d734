/*
 * Edits a filter that the parent owns: three drop-downs and a text field, each reporting a
 * complete new filter through setFilter. Nothing is kept here, and the passages are not filtered
 * here either; the views do that with the same object. The verses and topics on offer are gathered
 * from the model's items, so a choice that no item carries is not listed.
 */
import type { DialecticModel } from '@core/debates/dialecticModel';
import { formatVerseKey } from '@core/debates/references';
import { DEBATE_TOPICS } from '@core/debates/topics';
import { TextField } from '@mui/material';
import { useMemo } from 'react';
import { Choice } from '../guideParts';
import styles from './dialectic.module.css';

/** An empty text leaves a criterion out. */
export interface Filter {
  /**
   * Key of a side, not the debater's name.
   */
  side: string;
  /**
   * In the form that formatVerseKey gives, as that is what the drop-down offers.
   */
  verse: string;
  topic: string;
  text: string;
}

/**
 * Unset must stay the empty string in each field, because DialecticThreads tells an active filter
 * by any truthy value.
 */
export const NO_FILTER: Filter = { side: '', verse: '', topic: '', text: '' };

interface Props {
  model: DialecticModel;
  filter: Filter;
  setFilter(filter: Filter): void;
}

export function DialecticFilters({ model, filter, setFilter }: Props) {
  const { sides, items } = model;
  // The sets remove duplicates. Verses come out in the order in which the items first mention
  // them, while topics keep the order of DEBATE_TOPICS.
  const [verses, topics] = useMemo(() => {
    const used = new Set(items.flatMap((item) => item.topics));
    const keys = new Set(items.flatMap((item) => item.verses.map(formatVerseKey)));
    return [[...keys], DEBATE_TOPICS.filter((topic) => used.has(topic))];
  }, [items]);
  // Replaces only the given part, so choosing a debater leaves verse, topic and words as they
  // were.
  const change = (part: Partial<Filter>) => setFilter({ ...filter, ...part });

  return (
    <div className={styles.filters} data-testid="dia-filters">
      <Choice
        label="Debater"
        testId="dia-f-side"
        value={filter.side}
        options={[['', 'Both'], ...sides.map(({ key, name }) => [key, name] as const)]}
        onChange={(side) => change({ side })}
      />
      <Choice
        label="Verse"
        testId="dia-f-verse"
        value={filter.verse}
        options={[['', `Any (${verses.length})`], ...verses.map(asOption)]}
        onChange={(verse) => change({ verse })}
      />
      <Choice
        label="Topic (words in the passage)"
        testId="dia-f-topic"
        value={filter.topic}
        options={[['', 'Any'], ...topics.map(asOption)]}
        onChange={(topic) => change({ topic })}
      />
      <TextField
        variant="standard"
        label="Words"
        placeholder="search these points"
        value={filter.text}
        slotProps={{ inputLabel: { shrink: true }, htmlInput: { 'data-testid': 'dia-f-text' } }}
        onChange={({ target }) => change({ text: target.value })}
      />
    </div>
  );
}

const asOption = (name: string) => [name, name] as const;
