/*
 * Lists the verses behind a count, with the original text and the KJV of each. An item is first
 * resolved to a target, which names the verse and the words to mark; the two verse lines then draw
 * from that target and the study's tables. The rows read the study context, so the list must stand
 * inside its provider. Folding and the number of rows shown are the list's own state.
 */
import { verseLabel } from '@core/morphology/statistics/occurrences';
import { memo, type Ref, useState } from 'react';
import { LongList } from '@/kit/LongList';
import { useStudy } from '../studyContext';
import styles from './Evidence.module.css';
import {
  type EvidenceItem,
  type EvidenceTarget,
  englishRef,
  evidenceTarget,
  kjvRuns,
  shownReference,
  type TextRun,
} from './evidenceItems';
import { useOpenVerse } from './useOpenVerse';

interface Props {
  items: readonly EvidenceItem[];
  title: string;
  /** How they were counted. */
  how?: string;
  testid?: string;
  headerRef?: Ref<HTMLElement>;
  onClose?(): void;
}

const FIRST_ROWS = 60;
const ROW_PX = 62;

/** The verses behind a number. */
export function EvidenceList(props: Props) {
  const { items, title, how, testid = 'ws-evidence', headerRef, onClose } = props;
  const [isExpanded, setExpanded] = useState(true);
  const [showsAll, setShowsAll] = useState(false);
  const total = items.length.toLocaleString();
  // Of 200 items the first 60 are drawn until the user asks for the rest. Those 60 keep their
  // index and their item when the others follow, so the memoized rows need not be drawn again.
  const shown = showsAll ? items : items.slice(0, FIRST_ROWS);
  return (
    <div data-testid={testid} data-n={items.length} className={styles.list}>
      <header ref={headerRef}>
        <button
          type="button"
          data-testid={`${testid}-toggle`}
          aria-expanded={isExpanded}
          onClick={() => setExpanded(!isExpanded)}
        >
          {isExpanded ? '▾ ' : '▸ '}
          {title} — <span data-testid={`${testid}-count`}>{total}</span>
        </button>
        {onClose && (
          <button type="button" aria-label="Close the verse list" onClick={onClose}>
            ×
          </button>
        )}
      </header>
      {how && (
        <p data-testid={`${testid}-how`}>
          <b>How this was counted:</b> {how}
        </p>
      )}
      {isExpanded && items.length === 0 && <p>None.</p>}
      {isExpanded && (
        <LongList items={shown} rowHeight={ROW_PX} blockSize={12}>
          {(item, index) => <EvidenceRow key={index} item={item} testid={`${testid}-verse`} />}
        </LongList>
      )}
      {isExpanded && shown.length < items.length && (
        <button type="button" data-testid={`${testid}-all`} onClick={() => setShowsAll(true)}>
          Showing {shown.length} of {total} — show all
        </button>
      )}
    </div>
  );
}

interface RowProps {
  item: EvidenceItem;
  testid: string;
}

/** Kept as it is when more rows follow. */
const EvidenceRow = memo(function EvidenceRow({ item, testid }: RowProps) {
  const { table, hebrew } = useStudy();
  const openVerse = useOpenVerse();
  const target = evidenceTarget(table, item);
  const reference = verseLabel(table, target.v);
  return (
    <button
      type="button"
      data-testid={testid}
      data-ref={reference}
      className={styles.row}
      onClick={(event) => openVerse(reference, event)}
    >
      <b>{shownReference(reference, hebrew)}</b>
      <OriginalVerseLine target={target} />
      <KjvVerseLine target={target} />
    </button>
  );
});

/** Words without a mark are one piece of text: thousands of rows may be drawn. */
function OriginalVerseLine({ target: { v, hl, also } }: { target: EvidenceTarget }) {
  const { table, F, hebrew, use } = useStudy();
  // The fourth and fifth entries of a verse are its first word and its number of words. An unknown
  // verse gets a count of zero and draws no words.
  const [, , , first = 0, count = 0] = table.verses[v] ?? [];
  // An item without marks of its own falls back on the places where the studied word stands in
  // this verse.
  const marked = hl.length > 0 ? hl : (use.verseList.find((verse) => verse.v === v)?.hl ?? []);
  // Prefers the form as it stands in the text. Until the forms are there, or if one is missing,
  // the Strong's entry serves for Hebrew and the lemma for Greek; the index -1 finds nothing on
  // purpose.
  const nameOf = (word: number) =>
    F?.forms[F.w[word] ?? -1] ??
    (hebrew ? table.strongs[table.strongOf[word] ?? -1] : table.lemmas[table.lemmaOf[word] ?? -1]);

  const pieces: React.ReactNode[] = [];
  let plain = '';
  for (let word = first; word < first + count; word++) {
    const space = word > first ? ' ' : '';
    const isMarked = marked.includes(word);
    // A word in both lists is drawn as marked, not underlined.
    if (!isMarked && !also.includes(word)) {
      plain += `${space}${nameOf(word)}`;
      continue;
    }
    // Flushes the plain run before the marked word, with the space outside the mark. For words a b
    // c d with c marked, the pieces are "a b " and the mark, and " d" is left in plain to be drawn
    // after the loop.
    pieces.push(`${plain}${space}`);
    plain = '';
    pieces.push(
      isMarked ? (
        <mark key={word} data-hl="1">
          {nameOf(word)}
        </mark>
      ) : (
        <u key={word}>{nameOf(word)}</u>
      ),
    );
  }
  return (
    <span lang={hebrew ? 'he' : 'grc'} dir={hebrew ? 'rtl' : 'ltr'}>
      {pieces}
      {plain}
    </span>
  );
}

function KjvVerseLine({ target: { v, en } }: { target: EvidenceTarget }) {
  const { table } = useStudy();
  const ref = englishRef(table, v);
  // The title case comes first, as such a verse has no numbered KJV text to look up.
  if ('title' in ref && ref.title)
    return (
      <i data-testid="ws-evidence-title">
        The psalm’s title, which the English Bible does not number.
      </i>
    );
  const runs = kjvRuns(ref, en);
  if (!runs) return <i>The KJV of this verse is not in the bundled text.</i>;
  return <span>{runs.map(drawRun)}</span>;
}

function drawRun({ text, isMarked }: TextRun, at: number) {
  // A bare string needs no key or element of its own.
  if (!isMarked) return text;
  return (
    <mark key={at} data-en-hl="1">
      {text}
    </mark>
  );
}
