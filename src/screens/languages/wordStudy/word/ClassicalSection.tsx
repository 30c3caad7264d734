/*
 * Shows how the studied word is used in Greek writing outside the Bible. It reads two files: an
 * index shared by the words, with works, periods, label and method, and a shard chosen by the
 * lemma's first letter, with the word's own usage. The outer section settles loading, failure and
 * absence, then passes both on to a summary whose counts can be selected to list the works behind
 * them. Usage names a work by a key into index.works, and the record there is a tuple read by
 * position, so the two files must agree on keys and order.
 */
import type { ClassicalIndex, ClassicalShard, ClassicalUsage } from '@contract/wordStudy';
import { plural } from '@core/text/plural';
import { yearLabel } from '@core/yearLabel';
import { useState } from 'react';
import { SourceTag } from '../sources/SourceTag';
import { PlacesCount, TextsFrame, type TextsListProps, useSelection } from './countedTexts';
import { HomographNote } from './HomographNote';
import { MarkedGreekText, quotationMarks } from './MarkedGreekText';
import { MethodNote } from './MethodNote';
import styles from './sections.module.css';
import { useStudy } from './studyContext';
import { useStudyFile } from './useStudyFile';
import { firstLetter, PERIODS, periodOf } from './years';

/** The word in Greek literature. */
export function ClassicalSection() {
  const { row } = useStudy();
  // Accented Greek can be encoded in composed or decomposed form, which look alike but differ as
  // strings. normalize() gives the composed form (NFC) before the lemma picks the shard, serves as
  // its key and is searched for in the unmatched list, since these steps go by exact characters.
  const lemma = row.lemma.normalize();
  const index = useStudyFile<ClassicalIndex>('/data/wordstudy/usage/index.json');
  const shard = useStudyFile<ClassicalShard>(`/data/wordstudy/usage/${firstLetter(lemma)}.json`);
  // For these files undefined means still loading, and an empty value after that means there is
  // nothing to show. Both hooks stand above the returns because React needs them called in the
  // same order on each render.
  if (index === undefined || shard === undefined)
    return <p>Loading the classical and koine usage…</p>;
  if (!index) return <p>The classical and koine usage did not load here.</p>;

  // A lemma the shard lacks gives undefined here, which leads to the "Not found" sentence and its
  // reason.
  const usage = shard?.[lemma];
  return (
    <div data-testid="ws-glaux" className={styles.part}>
      <h4>
        In Greek writing outside the Bible, from Hesiod to Lucian{' '}
        <span data-testid="ws-glaux-label" className={styles.label}>
          {index.label}
        </span>{' '}
        <SourceTag id="glaux" />
      </h4>
      {usage ? (
        <Usage index={index} usage={usage} lemma={lemma} />
      ) : (
        <p data-testid="ws-glaux-none">
          Not found in the GLAUx texts we use{reasonFor(index, lemma)}.
        </p>
      )}
    </div>
  );
}

/** The list of missing words has "λόγος (reason)". */
function reasonFor({ unmatched }: ClassicalIndex, lemma: string): string {
  // The " (" after the lemma keeps a longer word that merely begins with the same letters from
  // matching.
  const record = unmatched.find((text) => text.startsWith(`${lemma} (`));
  // For "λόγος (reason)" the lemma has 5 characters, so slice(7, -1) skips "λόγος (" and drops the
  // closing bracket, leaving "reason". A lemma without a record adds nothing to the sentence.
  return record ? `: ${record.slice(lemma.length + 2, -1)}` : '';
}

interface UsageProps {
  index: ClassicalIndex;
  usage: ClassicalUsage;
  /**
   * The normalised lemma, which is also the key that usage was found under.
   */
  lemma: string;
}

function Usage({ index, usage, lemma }: UsageProps) {
  const { selected, count, close } = useSelection();
  // toSorted makes a new array, so the works in the loaded file keep their own order. The most
  // used work comes first, and works with equal counts stay in file order.
  const works = usage.works.toSorted(([, a], [, b]) => b - a);
  const periodOfWork = (work: string) => {
    // Positions 3 and 4 of a work's record are its first and last year. A work missing from the
    // index gets 0 for both, so periodOf still receives numbers.
    const [, , , first = 0, last = 0] = index.works[work] ?? [];
    return periodOf(first, last);
  };
  // The count of uses and the count of works share this selection, so both stand for the same list
  // of works.
  const all = { id: 'all', rows: works, title: `Every use of ${lemma}` };

  return (
    <>
      <p data-testid="ws-glaux-summary">
        {count(all, plural(usage.total, 'use'), 'ws-glaux-total', { 'data-n': usage.total })} in{' '}
        {count(all, plural(works.length, 'work'), 'ws-glaux-works-count', {
          'data-n': works.length,
        })}
        :{' '}
        {PERIODS.map((period, at) => {
          const name = `${period} (${index.periods[period]})`;
          // A period in which the word does not occur may be left out of the file, and is shown as
          // 0 so that the summary still names it.
          const uses = usage.periods[period] ?? 0;
          const tokens = index.periodTokens[period];
          // With 30 uses in 1,500,000 words this is 300,000 / 1,500,000, shown as "0.20". The "||
          // 1" keeps a period with no counted words from dividing by zero and printing NaN or
          // Infinity.
          const rate = ((10_000 * uses) / (tokens || 1)).toFixed(2);
          // The number of uses is read from usage.periods, but the works listed for a period are
          // picked by their years in the index. A change to periodOf therefore moves works between
          // lists without changing the counts.
          const rows = works.filter(([work]) => periodOfWork(work) === period);
          // The id is also the React key of the WorksList below, so selecting another period
          // mounts a new list with no work opened in it.
          const selection = { id: period, rows, title: `${lemma}, ${name}` };
          return (
            <span key={period}>
              {at > 0 && '; '}
              {name}{' '}
              {count(selection, uses.toLocaleString(), 'ws-glaux-period', {
                'data-period': period,
                'data-n': uses,
              })}{' '}
              ·{' '}
              {count(selection, `${rate} per 10,000 words`, 'ws-glaux-rate', {
                'data-period': period,
                title: `per 10,000 words of the ${tokens.toLocaleString()} counted in this period`,
              })}
            </span>
          );
        })}
        .
      </p>
      <HomographNote lemma={lemma} />
      {selected && (
        <WorksList key={selected.id} index={index} selection={selected} onClose={close} />
      )}
      <MethodNote method={index.method} testid="ws-glaux">
        Every occurrence of {lemma} in the GLAUx texts kept (those from Perseus and First1KGreek;
        see the source list), by period of writing.{' '}
        <span data-testid="ws-glaux-match">{describeMatch(usage)}</span>
        {usage.minus && usage.minus.length > 0 && (
          <span data-testid="ws-glaux-minus">
            {' '}
            Not counting {usage.minus.join(', ')}, counted separately.
          </span>
        )}
      </MethodNote>
      {usage.samples && usage.samples.length > 0 && <h4>Sentences</h4>}
      {usage.samples?.map(({ w, cite, text, manual }) => {
        const [author, title] = index.works[w] ?? [];
        // One string serves both the line under the sentence and the citation that quotationMarks
        // attaches to it, so the two cannot differ.
        const source = `${author}, ${title} ${cite} (${periodOfWork(w)})`;
        return (
          <div
            key={`${w} ${cite}`}
            data-testid="ws-glaux-sample"
            className={styles.quoted}
            {...quotationMarks(text, source)}
          >
            <MarkedGreekText text={text} testid="ws-glaux-hl" />
            <div className={styles.muted}>
              {source}
              {manual && (
                <span data-testid="ws-glaux-manual" className={styles.label}>
                  hand-checked treebank
                </span>
              )}
            </div>
          </div>
        );
      })}
    </>
  );
}

/**
 * Wording for kinds of match other than 'forms' and 'exact', for which describeMatch has whole
 * sentences. A kind without an entry here is printed under its raw name.
 */
const MATCHES: Record<string, string> = {
  unaccented: 'written there without its accents',
  name: 'the same proper name, accented differently',
  variant: 'an accent variant of the same word, checked by hand against LSJ',
};

function describeMatch({ match, g, forms = [] }: ClassicalUsage): string {
  // This case lists the forms, because the count covers particular forms filed under g and not the
  // lemma as a whole.
  if (match === 'forms') return `GLAUx files these forms under ${g}; counted: ${forms.join(', ')}.`;
  if (match === 'exact')
    return `Counted as the GLAUx lemma ${g}, the same as the New Testament lemma.`;
  return `Counted as the GLAUx lemma ${g} (${MATCHES[match] ?? match}).`;
}

/**
 * Splits off the index, which serves to look up the works, and hands the remaining props on to
 * TextsFrame unchanged.
 */
function WorksList({ index, ...list }: TextsListProps & { index: ClassicalIndex }) {
  // Holds the key of one work, so opening a work closes the one that was open. Null means that
  // none is open.
  const [opened, setOpened] = useState<string | null>(null);
  return (
    <TextsFrame {...list} testid="ws-glaux-works" noun="work">
      {list.selection.rows.map(([work, count, places]) => {
        const [author, name, , first = 0, last = 0, note] = index.works[work] ?? [];
        // The Set merges equal years: 100 and 100 give one label, while 100 and 150 give two
        // joined by a dash.
        const years = [...new Set([first, last])].map(yearLabel).join('–');
        const isOpen = opened === work;
        return (
          <div key={work} data-testid="ws-glaux-work" className={styles.listRow}>
            {author}, {name}{' '}
            <span className={styles.muted}>
              ({years}
              {note && `; ${note}`})
            </span>{' '}
            <PlacesCount
              testid="ws-glaux-work-count"
              count={count}
              label={`${author}, ${name}: ${count} — show where`}
              isOpen={isOpen}
              onToggle={() => setOpened(isOpen ? null : work)}
            />
            {isOpen && <div data-testid="ws-glaux-cites">{listPlaces(places)}</div>}
            {isOpen && count > places.length && (
              <div data-testid="ws-glaux-cites-more" className={styles.muted}>
                showing {places.length} of {count.toLocaleString()} (the count is every occurrence;
                the data keeps the first {places.length} places)
              </div>
            )}
          </div>
        );
      })}
    </TextsFrame>
  );
}

/** A chapter may have the word more than once: "1 (6×) · 2 (3×) · 4". */
function listPlaces(places: string[]): string {
  // A Map keeps the order in which its keys were first added, so places stay in file order even
  // when repeats are not adjacent: 4, 1, 4 becomes "4 (2×) · 1".
  const counts = new Map<string, number>();
  for (const place of places) counts.set(place, (counts.get(place) ?? 0) + 1);
  return [...counts]
    .map(([place, count]) => (count > 1 ? `${place} (${count}×)` : place))
    .join(' · ');
}
