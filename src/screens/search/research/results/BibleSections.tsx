/*
 * Draws the scripture, original-word and topic results of a research query as three memoized
 * sections. Each takes its search state as a prop, reads the query from the research context, and
 * hands ResearchSection an empty text, a way to count the hits and a function that draws them
 * through the `first` helper. Clicking a topic or domain chip calls `research` with its name, so a
 * result can become the next query. Verse text opens the Bible at its place instead.
 */
import { parseVerseRef } from '@core/bible/verseReferences';
import { plural } from '@core/text/plural';
import { Fragment, memo } from 'react';
import { SelectableButton } from '@/kit/SelectableButton';
import { findMissingPassage } from '@/scripture/missingPassage';
import { openAtVerse } from '@/scripture/navigation';
import { classifyQuery } from '../find/query';
import type { VerseHit } from '../find/scripture';
import type { TopicHit } from '../find/topics';
import { nothingFound, useResearchActions } from './context';
import { OriginalWordCard } from './OriginalWordCard';
import { ResearchChip, TermLink } from './parts';
import { ResearchSection, type SectionProps } from './ResearchSection';
import styles from './results.module.css';

/**
 * `total` can be larger than the list held in `items`, so the two are reported apart. With 50
 * items out of a total of 120, the count is 120, the entries are 50 and `isCut` is true. Verses
 * are keyed by `ref`, which therefore has to be unique within `items`.
 */
export const ScriptureSection = memo(({ state }: SectionProps<'scripture'>) => {
  const { query } = useResearchActions();
  // Used for the empty text alone: a passage that does not exist is named there, and any other
  // query gets the general message.
  const missing = findMissingPassage(query);
  return (
    <ResearchSection
      id="scripture"
      state={state}
      emptyText={missing ? `The Bible has no ${missing}.` : nothingFound(query, 'verses')}
      countOf={({ total }) => total}
      entriesOf={({ items }) => items.length}
      isCut={({ items, total }) => items.length < total}
      firstShown={8}
    >
      {({ items }, first) => first(items).map((verse) => <Verse key={verse.ref} verse={verse} />)}
    </ResearchSection>
  );
});

/**
 * The link researches the wider `passage` when there is one, else the single `ref`. At most three
 * reasons are shown, and each reason is its own React key, so the reasons of a verse must differ.
 */
function Verse({ verse: { ref, passage, why, tsk, text } }: { verse: VerseHit }) {
  // The text is drawn only if `ref` parses, because its button needs a place to open. When a
  // passage is named in the link, the verse number is put before the text to tell which of its
  // verses this is.
  const place = parseVerseRef(ref);
  return (
    <div data-testid="verse" className={styles.verse}>
      <TermLink term={passage ?? ref} />{' '}
      <small>
        {why.slice(0, 3).map((reason, at) => (
          <Fragment key={reason}>
            {at > 0 && ' · '}
            <bdi>{reason}</bdi>
          </Fragment>
        ))}
        {tsk && ` · ${plural(tsk, 'cross reference')}`}
      </small>
      {text && place && (
        <SelectableButton
          className={styles.text}
          title="Open in the Bible"
          onOpen={() => openAtVerse('bible', place)}
        >
          <span>
            {passage && <sup>{place.verse} </sup>}
            {text}
          </span>
        </SelectableButton>
      )}
    </div>
  );
}

export const WordsSection = memo(({ state }: SectionProps<'words'>) => {
  const { query } = useResearchActions();
  // Changes the empty text only; words that were found are drawn for either kind of query.
  const isPassage = classifyQuery(query).kind === 'passages';
  return (
    <ResearchSection
      id="words"
      state={state}
      emptyText={
        isPassage
          ? 'Greek and Hebrew words are looked for by a word, not by a passage.'
          : nothingFound(query, 'Greek or Hebrew words')
      }
      countOf={({ length }) => length}
      firstShown={6}
    >
      {(words, first) => (
        <div className={styles.words}>
          {first(words).map((word) => (
            <OriginalWordCard key={word.strongs} word={word} />
          ))}
        </div>
      )}
    </ResearchSection>
  );
});

/**
 * The count adds both lists, but each is cut on its own: 10 for topics and 6 for domains, which
 * together make the 16 of `firstShown`. Domain keys join `lang` and `code`, so the same code in
 * two languages does not clash.
 */
export const TopicsSection = memo(({ state }: SectionProps<'topics'>) => {
  const { query, research } = useResearchActions();
  return (
    <ResearchSection
      id="topics"
      state={state}
      emptyText={nothingFound(query, 'Nave’s topics or semantic domains')}
      countOf={({ naves, domains }) => naves.length + domains.length}
      firstShown={16}
    >
      {({ naves, domains }, first) => (
        <>
          {naves.length > 0 && (
            <div className={styles.chips}>
              <h3>Nave's Topical Bible</h3>
              {first(naves, 10).map((topic) => (
                <TopicChips key={topic.name} topic={topic} />
              ))}
            </div>
          )}
          {domains.length > 0 && (
            <div className={styles.chips}>
              <h3>Semantic domains (Louw-Nida, SDBH) of the words found</h3>
              {first(domains, 6).map(({ code, label, lang, words }) => (
                <ResearchChip
                  key={lang + code}
                  label={`${label} · ${lang === 'greek' ? 'LN' : 'SDBH'}`}
                  title={`${words} of the words found`}
                  onClick={() => research(label)}
                />
              ))}
            </div>
          )}
        </>
      )}
    </ResearchSection>
  );
});

/**
 * A topic without verses serves as a pointer to others. With 12 verses the chip reads "name (12)"
 * and `related` is ignored; with 0 it shows the bare name, followed by a "see" chip for each
 * related topic, if there are any.
 */
function TopicChips({ topic: { name, verses, related = [] } }: { topic: TopicHit }) {
  const { research } = useResearchActions();
  return (
    <>
      <ResearchChip
        testId="topic-chip"
        label={verses > 0 ? `${name} (${verses})` : name}
        onClick={() => research(name)}
      />
      {verses === 0 &&
        related.map((other) => (
          <ResearchChip key={other} label={`see ${other}`} onClick={() => research(other)} />
        ))}
    </>
  );
}
