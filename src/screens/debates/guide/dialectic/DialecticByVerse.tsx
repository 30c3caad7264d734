/*
 * Lets the reader pick a verse and shows what each debater says with it, one column per speaker.
 * The verse list and its counts come from the model and the scripture shard. Typed text only
 * narrows the drop-down, and the chosen key alone decides what the columns hold. Each column lists
 * tagged points first and then citations, both reshaped into the entry form that DialecticEntry
 * draws. A panel for the same verse follows once one is chosen.
 */
import type { ScriptureUsageShard } from '@contract/debates';
import type { DialecticItem, DialecticModel } from '@core/debates/dialecticModel';
import { debateVerseCounts, verseBySpeaker } from '@core/debates/dialecticVerses';
import { findTyped } from '@core/search/findTyped';
import { TextField } from '@mui/material';
import { useMemo, useState } from 'react';
import guide from '../guide.module.css';
import { Choice } from '../guideParts';
import type { GuideProps } from '../guideProps';
import { BookTagsPanel } from './BookTagsPanel';
import { DialecticEntry } from './DialecticEntry';
import styles from './dialectic.module.css';

/**
 * Caps the typed matches put in the drop-down. The chosen verse may come on top, so at most 61
 * verses are offered.
 */
const MOST_OFFERED = 60;

interface Props extends GuideProps {
  model: DialecticModel;
  scriptureShard: ScriptureUsageShard | null | undefined;
}

/** The debaters beside each other on one verse. */
export function DialecticByVerse(props: Props) {
  const { content, model, onJump, scriptureShard, onOpenBook } = props;
  const verses = useMemo(() => debateVerseCounts(model, scriptureShard), [model, scriptureShard]);
  const [query, setQuery] = useState('');
  // The empty string means that nothing is chosen: the prompt shows, there are no columns and the
  // book panel stays out. Typing in the search field leaves this untouched.
  const [verse, setVerse] = useState('');
  // The query is not a dependency, so typing does not gather the speakers' passages again.
  const speakers = useMemo(
    () => (verse ? verseBySpeaker(model, scriptureShard, content, verse).speakers : []),
    [model, scriptureShard, content, verse],
  );
  // The matches are looked up below with includes, which compares objects by identity, so they
  // have to be the very elements of verses and not copies.
  const matches = findTyped(verses, query.trim(), ({ key }) => key).slice(0, MOST_OFFERED);
  // The chosen verse stays on offer while another is looked for.
  const offered = verses.filter((it) => matches.includes(it) || it.key === verse);

  return (
    <div data-testid="dia-verse">
      <div className={styles.filters}>
        <TextField
          variant="standard"
          placeholder="find a verse, e.g. Acts 2"
          value={query}
          slotProps={{ htmlInput: { 'data-testid': 'verse-q', 'aria-label': 'Find a verse' } }}
          onChange={({ target }) => setQuery(target.value)}
        />
        <Choice
          label="Verse"
          testId="verse-pick"
          value={verse}
          options={[
            ['', `Choose a verse (${verses.length} in this debate)`],
            ...offered.map(({ key, n }): [string, string] => [key, `${key} (${n})`]),
          ]}
          onChange={setVerse}
        />
      </div>
      {!verse && (
        <p>
          Pick a verse to see what each debater says with it, side by side: tagged points and the
          words around each verified citation.
        </p>
      )}
      <div className={styles.columns} data-testid="verse-columns">
        {speakers.map(({ skey, name, points, cites }) => (
          <section key={skey} data-testid="verse-col">
            <h3>{name}</h3>
            {points.length + cites.length === 0 && (
              <p className={guide.caption} data-testid="verse-col-empty">
                No tagged point or verified citation of {verse} by this debater in our data.
              </p>
            )}
            {points.map((item) => (
              <DialecticEntry
                key={item.key}
                here
                entry={entryOf(item)}
                content={content}
                onJump={onJump}
              />
            ))}
            {cites.map(({ tab, para, count, ...words }) => (
              <DialecticEntry
                key={`${tab}:${para}`}
                here
                entry={{ k: 'cite', l: 'Cited', ...words, tab, para, c: count }}
                content={content}
                onJump={onJump}
              />
            ))}
          </section>
        ))}
      </div>
      {verse && <BookTagsPanel verse={verse} onOpen={onOpenBook} />}
    </div>
  );
}

/**
 * Turns a model item into an entry. A summary carries its own text; every other kind carries the
 * excerpt and whose words they are.
 */
function entryOf({
  kind,
  label,
  text,
  excerpt,
  wordsBy,
  tab,
  para,
  scripture,
  page,
}: DialecticItem) {
  // Here c is the paragraph's Scripture count, while for the citations above it is how often the
  // verse is cited. DialecticEntry picks its wording by kind to match.
  const place = { l: label, tab, para, c: scripture, pg: page ?? undefined };
  return kind === 'summary'
    ? { ...place, k: kind, t: text }
    : { ...place, k: kind, t: excerpt, by: wordsBy };
}
