/*
 * Shows how often a word occurs in the documentary papyri, in total and by century, with the texts
 * behind the counts and some sample lines. The section loads a general index and the shard for the
 * lemma's first letter, then hands the word's usage down. The total and century counts share one
 * selection, and the selected one opens a list of its texts below the table. Names, places, dates
 * and links come from the index, looked up by each text's id.
 */
import type { PapyriIndex, PapyriShard, PapyriUsage } from '@contract/wordStudy';
import { plural } from '@core/text/plural';
import { useState } from 'react';
import { SourceTag } from '../sources/SourceTag';
import { PlacesCount, TextsFrame, type TextsListProps, useSelection } from './countedTexts';
import { HomographNote } from './HomographNote';
import { MarkedGreekText, quotationMarks } from './MarkedGreekText';
import { MethodNote } from './MethodNote';
import styles from './sections.module.css';
import { useStudy } from './studyContext';
import { useStudyFile } from './useStudyFile';
import { centuryKey, centuryLabel, firstLetter, sortCenturies } from './years';

/** The word in the letters and records of Egypt. */
export function PapyriSection() {
  const { row } = useStudy();
  // Composes the letters (NFC), so that a lemma written with separate combining accents picks the
  // same shard and matches the same key as one with precomposed letters.
  const lemma = row.lemma.normalize();
  const index = useStudyFile<PapyriIndex>('/data/wordstudy/papyri/index.json');
  const shard = useStudyFile<PapyriShard>(`/data/wordstudy/papyri/${firstLetter(lemma)}.json`);
  // Both files must settle first, since undefined means still loading. Without this wait the word
  // could be reported as not found before its shard had arrived.
  if (index === undefined || shard === undefined) return <p>Loading the papyri…</p>;
  if (!index) return <p>The papyri did not load here.</p>;

  const usage = shard?.[lemma];
  return (
    <div data-testid="ws-pap" className={styles.part}>
      <h4>
        In the documentary papyri: letters, contracts, petitions, receipts{' '}
        <span data-testid="ws-pap-label" className={styles.label}>
          {index.label}
        </span>{' '}
        <SourceTag id="papyri" />
      </h4>
      {usage ? (
        <Usage index={index} usage={usage} lemma={lemma} />
      ) : (
        <p data-testid="ws-pap-none">Not found in the papyri counted.</p>
      )}
    </div>
  );
}

interface UsageProps {
  index: PapyriIndex;
  usage: PapyriUsage;
  lemma: string;
}

function Usage({ index, usage, lemma }: UsageProps) {
  const { selected, count, close } = useSelection();
  // Most uses first. toSorted returns a new array, so the loaded data keeps its own order.
  const texts = usage.docs.toSorted(([, a], [, b]) => b - a);
  const all = { id: 'all', rows: texts, title: `Every use of ${lemma} in the papyri` };
  // Centuries with a count of zero get no row.
  const centuries = sortCenturies(
    Object.keys(usage.centuries).filter((key) => usage.centuries[key]),
  );

  // The count and the rate in a row are given the same selection, so either one opens the same
  // list of texts.
  function drawCentury(key: string) {
    const uses = usage.centuries[key] ?? 0;
    // The total of words counted in the century, which the rate needs as its divisor. For example,
    // 3 uses among 60,000 words give 10,000 × 3 / 60,000, shown as 0.50. A century missing from
    // the index shows its count without a rate.
    const tokens = index.centuryTokens[key];
    const label = centuryLabel(key);
    // A text belongs to the century that its date field, at position 4 of its index record, maps
    // to. Filtering the sorted list keeps the texts with most uses first.
    const rows = texts.filter(([id]) => centuryKey(index.docs[id]?.[4]) === key);
    const selection = { id: key, rows, title: `${lemma}, ${label}` };
    return (
      <tr key={key}>
        <th>{label}</th>
        <td>
          {count(selection, uses.toLocaleString(), 'ws-pap-century', {
            'data-century': key,
            'data-n': uses,
          })}
        </td>
        <td className={styles.muted}>
          {tokens &&
            count(
              selection,
              `${((10_000 * uses) / tokens).toFixed(2)} per 10,000 words`,
              'ws-pap-rate',
              {
                'data-century': key,
                title: `per 10,000 words of the ${tokens.toLocaleString()} counted in this century`,
              },
            )}
        </td>
      </tr>
    );
  }

  return (
    <>
      <p data-testid="ws-pap-summary">
        {count(all, plural(usage.n, 'use'), 'ws-pap-total', { 'data-n': usage.n })} in{' '}
        {count(all, plural(texts.length, 'text'), 'ws-pap-texts-count', {
          'data-n': texts.length,
        })}
        , by century:
      </p>
      <HomographNote lemma={lemma} />
      <table className={styles.rows}>
        <tbody>{centuries.map(drawCentury)}</tbody>
      </table>
      {selected && (
        <TextsList key={selected.id} index={index} selection={selected} onClose={close} />
      )}
      {usage.shared && usage.shared.n > 0 && (
        <p data-testid="ws-pap-shared" className={styles.muted}>
          Not counted above: {usage.shared.n.toLocaleString()} more of its forms that are also
          another New Testament word’s (
          {Object.entries(usage.shared.forms)
            .map(([form, uses]) => `${form} ${uses}`)
            .join(', ')}
          ).
        </p>
      )}
      <MethodNote method={index.method} testid="ws-pap">
        Every occurrence of {lemma} in the PapyGreek texts, by the editors’ regularised spelling, a
        word counted only when at least half its letters stand on the papyrus; by century of the
        text’s date.
      </MethodNote>
      {usage.samples && usage.samples.length > 0 && <h4>Lines</h4>}
      {usage.samples?.map(({ d, line, text }) => {
        // Index records are read by position: 0 is the name, 2 the kind, 3 the place and 5 the
        // link. For a text without a record the id stands in as the name and the other fields are
        // undefined.
        const [name = d, , kind, place, , link] = index.docs[d] ?? [];
        // Absent or empty parts are filtered out, so no stray comma is left.
        const about = [kind, place].filter(Boolean).join(', ');
        const cite = [name, about, `line ${line}`].filter(Boolean).join(', ');
        return (
          <div
            key={`${d} ${line}`}
            data-testid="ws-pap-sample"
            className={styles.quoted}
            {...quotationMarks(text, cite)}
          >
            <MarkedGreekText text={text} testid="ws-pap-hl" />
            <div className={styles.muted}>
              <TextLink link={link}>{name}</TextLink>
              {cite.slice(name.length)}
            </div>
          </div>
        );
      })}
    </>
  );
}

/**
 * Without a link the text is returned bare, so callers can wrap a name or line number without
 * checking first.
 */
function TextLink({ link, children }: { link: string | undefined; children: string }) {
  if (!link) return children;
  return (
    <a
      data-testid="ws-pap-line"
      href={link}
      target="_blank"
      rel="noopener noreferrer"
      title="Open the text at Trismegistos"
    >
      {children}
    </a>
  );
}

/**
 * How many rows are drawn at first, which keeps a very common word from filling the page; the
 * button under the list draws the rest.
 */
const FIRST_TEXTS = 200;

function TextsList({ index, ...list }: TextsListProps & { index: PapyriIndex }) {
  const { rows } = list.selection;
  // Holds one id, so opening a text closes the one before it. The parent keys this list by
  // selection id, so choosing another count starts again with nothing open and the short list.
  const [opened, setOpened] = useState<string | null>(null);
  const [showsAll, setShowsAll] = useState(false);
  const shown = showsAll ? rows : rows.slice(0, FIRST_TEXTS);

  // The count may exceed the lines kept in the data. With 12 occurrences and 5 lines, the five are
  // listed, followed by "showing 5 of 12"; when the two agree, the remark is left out.
  function drawLines(count: number, lines: string[], link: string | undefined) {
    return (
      <div data-testid="ws-pap-lines">
        {lines.map((line, at) => (
          <span key={line}>
            {at > 0 && ' · '}
            <TextLink link={link}>{`line ${line}`}</TextLink>
          </span>
        ))}
        {count > lines.length && (
          <div data-testid="ws-pap-lines-more" className={styles.muted}>
            showing {lines.length} of {count.toLocaleString()} (the count is every occurrence; the
            data keeps the first {lines.length} lines)
          </div>
        )}
      </div>
    );
  }

  return (
    <TextsFrame {...list} testid="ws-pap-texts" noun="text">
      {shown.map(([id, count, lines]) => {
        const [name = id, , kind, place, , link] = index.docs[id] ?? [];
        const about = [kind, place].filter(Boolean).join(', ');
        const isOpen = opened === id;
        return (
          <div key={id} data-testid="ws-pap-text" className={styles.listRow}>
            {name} {about && <span className={styles.muted}>({about})</span>}{' '}
            <PlacesCount
              testid="ws-pap-text-count"
              count={count}
              label={`${name}: ${count} — show the lines`}
              isOpen={isOpen}
              onToggle={() => setOpened(isOpen ? null : id)}
            />
            {isOpen && drawLines(count, lines, link)}
          </div>
        );
      })}
      {shown.length < rows.length && (
        <button type="button" data-testid="ws-pap-texts-all" onClick={() => setShowsAll(true)}>
          Showing {shown.length} of {rows.length.toLocaleString()} texts — show all
        </button>
      )}
    </TextsFrame>
  );
}
