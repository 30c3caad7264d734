/*
 * Explains in words why the page has no figures to show, or fewer than there are. A failed load is
 * reported before anything else, Bible mode then has one notice of its own, and only after that is
 * the kind of result examined, from a topic without verses down to a plain zero. The buttons
 * inside a notice offer a way on: they trace a suggested topic or the word the engine proposes for
 * a misspelling, or switch the search to English.
 */
import { Button } from '@mui/material';
import { type ReactNode, useEffect, useState } from 'react';
import { failedTo } from '@/utils/errorReports';
import { isCounted } from './query';
import styles from './Threads.module.css';
import { threadsEngine } from './threadsEngine';
import { useThreads, useThreadsState } from './useThreads';

/**
 * Caps the related topics offered as buttons; whatever follows the sixth is left out without a
 * remark.
 */
const MOST_RELATED = 6;

/** Why nothing was counted. */
export function Notices() {
  const mode = useThreadsState((state) => state.mode);
  const findings = useThreadsState((state) => state.findings);
  const hasFailed = useThreadsState((state) => state.hasFailed);
  const isBusy = useThreadsState((state) => state.isBusy);
  const { result, bible, query } = findings ?? {};
  const { threads } = useThreads();

  // This must come before the mode and the total are looked at, because a failed load can leave a
  // partial result, or none, that would otherwise pass for a true zero. A counted result means
  // that some figures did arrive, hence the milder wording.
  if (hasFailed) {
    return (
      <p className={styles.notice} role="alert">
        {isCounted(result)
          ? 'Some of the data could not be loaded, so this is less than there is.'
          : 'The data could not be loaded, so nothing was counted. Try again in a moment.'}
      </p>
    );
  }
  // Bible mode returns here in either case, so the word and topic notices below cannot appear in
  // it. The notice waits until the search is no longer busy, since a missing bible finding means
  // nothing before then.
  if (mode === 'bible')
    return query && query.lang !== 'E' && !bible && !isBusy ? (
      <Notice>
        No Greek or Hebrew word carries that gloss. The match is against the lexicon’s own one-word
        meaning — try the singular, or the word a translator would have used.{' '}
        <MeantWords typed={query.term} />
        <Button size="small" onClick={() => threads.setLanguage('E')}>
          Count it in English
        </Button>
      </Notice>
    ) : null;
  // From here on the search has ended with a total of zero, and the branches below only tell apart
  // why.
  if (!result || result.total > 0) return null;
  if ('noVerses' in result)
    return (
      <Notice>
        <b>{result.topic.name}</b> carries no verse list, so there is nothing to chart. Most entries
        of this kind are encyclopedia headwords rather than topical verse collections.
        {result.related.length > 0 && (
          <>
            {' '}
            Try: <TopicButtons names={result.related.slice(0, MOST_RELATED)} />
          </>
        )}
      </Notice>
    );
  if ('notFound' in result)
    return (
      <Notice>
        No topic by that name. Topics are keyed by the headword their editor chose, which is not
        always the form you would type. <TopicButtons names={result.suggestions} />
      </Notice>
    );
  if (result.tooShort)
    return (
      <Notice>
        The library index drops terms under four letters. Short words like <b>sin</b>, <b>law</b>{' '}
        and <b>God</b> need the tagged Greek and Hebrew instead.
      </Notice>
    );
  // The mode is taken from the query kept with the findings, not from the selected mode, so the
  // text fits the search that was actually run.
  return (
    <Notice>
      {query?.mode === 'topic'
        ? 'No book in scope cites this topic’s verses. A book may still discuss it without quoting them.'
        : 'No occurrences in scope. The index matches English text, so a word rendered differently by the translator will not appear.'}{' '}
      <MeantWords typed={result.word} />
    </Notice>
  );
}

function Notice({ children }: { children: ReactNode }) {
  return (
    <p className={styles.notice} role="status">
      {children}
    </p>
  );
}

/** Offers the word that was mistyped. */
function MeantWords({ typed }: { typed: string }) {
  const { threads } = useThreads();
  // The answer is stored together with the word it was asked for, so that an answer to an earlier
  // word can be recognised.
  const [found, setFound] = useState<{ typed: string; meant: string | null }>();

  // A reply that arrives after the word has changed, or after the notice is gone, is dropped by
  // the flag that the cleanup clears.
  useEffect(() => {
    let isActive = true;
    threadsEngine
      .meantWords(typed)
      .then(
        (meant) => isActive && setFound({ typed, meant }),
        failedTo('look for the word that was meant'),
      );
    return () => {
      isActive = false;
    };
  }, [typed]);

  // If the prop changes from one word to another, the stored pair still names the first, the
  // comparison fails and no button shows until the second answer is in. Without it the old
  // proposal would stand beside the new word for a while.
  const meant = found?.typed === typed && found.meant;
  if (!meant) return null;
  return (
    <Button size="small" onClick={() => threads.trace(meant)}>
      Trace “{meant}”
    </Button>
  );
}

/**
 * The name serves as the React key, so the names in one list have to be distinct.
 */
function TopicButtons({ names }: { names: string[] }) {
  const { threads } = useThreads();
  return names.map((name) => (
    <Button key={name} size="small" onClick={() => threads.trace(name)}>
      {name}
    </Button>
  ));
}
