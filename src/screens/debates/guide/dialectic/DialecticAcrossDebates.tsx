/*
 * Lets the reader pick one verse or topic and follows it through the debates. The index supplies
 * the rows on offer, the chosen row with the mode decides which entries are loaded, and those
 * entries are grouped by debate and joined with the index's debate records. Each group is drawn
 * under a decade heading where the decade changes, with one column per speaker. In verse mode the
 * claims from books appear above the groups.
 */
import type { EvolutionEntry, EvolutionRow } from '@contract/debates';
import {
  type EvolutionDebateGroup,
  findEvolutionVerses,
  groupEvolutionEntries,
} from '@core/debates/evolution';
import { plural } from '@core/text/plural';
import { TextField, ToggleButton, ToggleButtonGroup } from '@mui/material';
import { Fragment, useMemo, useState } from 'react';
import { useSettled } from '@/kit/useSettled';
import {
  evolutionTopicEntries,
  evolutionVerseEntries,
  loadEvolutionIndex,
} from '@/shared/debates/evolutionData';
import guide from '../guide.module.css';
import { Choice } from '../guideParts';
import type { GuideProps } from '../guideProps';
import { BookTagsPanel } from './BookTagsPanel';
import { DialecticEntry } from './DialecticEntry';
import styles from './dialectic.module.css';

/**
 * Caps the verses asked for, so the count of matches shown in the picker is capped with them.
 */
const MOST_VERSES = 30;
const MOST_ENTRIES = 4;
/**
 * One shared array keeps its identity between renders, so the grouping is not redone while no row
 * is chosen.
 */
const NO_ENTRIES: EvolutionEntry[] = [];

/** One verse or topic through all debates, oldest first. */
export function DialecticAcrossDebates(props: GuideProps) {
  // Loads once per mount, since a new call on every render would give useSettled a new value each
  // time.
  const index = useSettled(useMemo(loadEvolutionIndex, []));
  const [mode, setMode] = useState<'verse' | 'topic'>('verse');
  const [query, setQuery] = useState('');
  const [row, setRow] = useState<EvolutionRow | null>(null);
  const entries = useSettled(
    useMemo(() => {
      // Mode and row must belong together, because the mode alone decides which loader reads the
      // row.
      if (!row) return NO_ENTRIES;
      return mode === 'verse' ? evolutionVerseEntries(row) : evolutionTopicEntries(row);
    }, [mode, row]),
  );
  const groups = useMemo(() => {
    // Until the index has loaded, the Map is built from undefined, which gives an empty one.
    const debates = new Map(index?.debates.map((debate) => [debate.id, debate]));
    return groupEvolutionEntries(entries ?? [], debates);
  }, [index, entries]);

  // Undefined means still loading; any other empty value means the load gave no data. The hooks
  // stand above both returns because React needs them in the same order on every render.
  if (index === undefined) return <p>Loading the cross-debate data…</p>;
  if (!index) return <p data-testid="across-none">The cross-debate data is not available.</p>;

  const isVerse = mode === 'verse';
  // The query narrows verses only; topics are offered in full.
  const rows = isVerse ? findEvolutionVerses(index, query, MOST_VERSES) : index.topics;
  const typed = query.trim() ? `${rows.length} matching verses` : 'Type to find a verse';
  // The chosen row stays on offer while another is looked for.
  const offered = row && !rows.includes(row) ? [row, ...rows] : rows;

  return (
    <div data-testid="dia-across">
      <p className={guide.caption}>
        One verse, or one topic (words printed in the passage), across the debates, oldest first.
        Years come from the debate's own date line; debates whose source states no date follow the
        dated ones. Entries are checked summaries or printed words; each opens its paragraph.
        Nothing here says who prevailed.
      </p>
      <div className={styles.filters}>
        <ToggleButtonGroup
          exclusive
          size="small"
          aria-label="Pick by"
          value={mode}
          onChange={(_, chosen) => {
            // An exclusive group passes null when the pressed button is clicked again, and the
            // mode then stays. Row and query are cleared in either case: a verse row left in topic
            // mode would go to the wrong loader.
            setMode(chosen ?? mode);
            setRow(null);
            setQuery('');
          }}
        >
          <ToggleButton value="verse" data-testid="across-mode-verse">
            Verse
          </ToggleButton>
          <ToggleButton value="topic" data-testid="across-mode-topic">
            Topic
          </ToggleButton>
        </ToggleButtonGroup>
        {isVerse && (
          <TextField
            variant="standard"
            placeholder="find a verse, e.g. Acts 2:38"
            value={query}
            slotProps={{ htmlInput: { 'data-testid': 'across-q', 'aria-label': 'Find a verse' } }}
            onChange={({ target }) => setQuery(target.value)}
          />
        )}
        <Choice
          label={isVerse ? 'Verse' : 'Topic'}
          testId="across-pick"
          value={row?.[0] ?? ''}
          options={[['', isVerse ? typed : 'Choose a topic'], ...offered.map(rowOption)]}
          onChange={(key) => setRow(offered.find(([name]) => name === key) ?? null)}
        />
      </div>
      {row && entries?.length === 0 && <p>Nothing found.</p>}
      {row && isVerse && <BookTagsPanel verse={row[0]} onOpen={props.onOpenBook} />}
      {groups.map((group, position) => (
        <Fragment key={group.debateId}>
          <Decade group={group} before={groups[position - 1]} />
          <AcrossDebate {...props} group={group} />
        </Fragment>
      ))}
    </div>
  );
}

/**
 * A row is a key, a count of debates and a count of passages. The key is also the option's value,
 * by which the picker finds the row again.
 */
function rowOption([key, debates, passages]: EvolutionRow): [string, string] {
  return [key, `${key} (${plural(debates, 'debate')}, ${plural(passages, 'passage')})`];
}

interface DecadeProps {
  group: EvolutionDebateGroup;
  before?: EvolutionDebateGroup;
}

function Decade({ group: { decade }, before }: DecadeProps) {
  // For groups in the 1820s, the 1820s and then without a decade, the first gets a heading, the
  // second none and the third the note on missing dates. If the very first group has no decade, no
  // heading appears at all.
  if (before ? before.decade === decade : !decade) return null;
  return <h3 data-testid="across-decade">{decade ?? 'Date not stated in the source'}</h3>;
}

function AcrossDebate({ group, ...props }: GuideProps & { group: EvolutionDebateGroup }) {
  const { debateId, title, year, speakers } = group;
  // Marks the debate the reader already has open, both in the title line and for each entry.
  const here = debateId === props.debate.id;
  return (
    <section className={guide.speech} data-testid="across-debate">
      <p>
        <b>{title}</b>
        {year !== null && ` (${year})`}
        {here && ' · this debate'}
      </p>
      <div className={styles.columns}>
        {speakers.map(({ name, entries }) => (
          <div key={name}>
            <p className={guide.caption}>{name}</p>
            {entries.slice(0, MOST_ENTRIES).map((entry) => (
              <DialecticEntry
                key={`${entry.k}:${entry.tab}:${entry.para}:${entry.t}`}
                entry={entry}
                here={here}
                content={props.content}
                onJump={props.onJump}
                onOpenDebate={props.onOpenDebate}
              />
            ))}
            {entries.length > MOST_ENTRIES && (
              <p className={guide.caption}>
                +{entries.length - MOST_ENTRIES} more in this debate; open the debate's By verse
                view.
              </p>
            )}
          </div>
        ))}
      </div>
    </section>
  );
}
