/*
 * Draws the verses of a chapter, with a span for each English word that can be linked and for each
 * original word shown. A span carries a key of verse, side and index, which wordPlaceAt reads back
 * from an event's target, so listeners on an ancestor can tell the words apart. Marks are passed
 * only to the verse they belong to.
 */
import type { Language } from '@core/text/wordLanguage';
import { memo } from 'react';
import { KetivMark, visibleHebrewWords } from '@/shared/words/hebrew/ketiv';
import { keyOf, wordAround, wordProps } from '@/shared/words/wordElements';
import { useVersesInStages } from '../interlinear/useVersesInStages';
import type { SideBySideRow } from './loadChapter';
import styles from './VerseRows.module.css';
import type { EnglishToken, MarkedWords, Side, WordPlace } from './words';

interface Props {
  rows: SideBySideRow[];
  lang: Language;
  /** The verse that was asked for. */
  verse: number | null;
  marked?: MarkedWords & { verse: number };
}

/** Each verse in English beside its Greek or Hebrew. Their screen has the listeners. */
export function VerseRows({ rows, lang, verse, marked }: Props) {
  // A count of rows, not an index: a verse found at index 15 gives 16, enough to include it. A
  // null or unknown verse gives -1 + 1 = 0.
  const wanted = rows.findIndex(({ num }) => num === verse) + 1;
  const drawn = useVersesInStages(rows.length, wanted);
  return rows
    .slice(0, drawn)
    .map((row) => (
      <Verse
        key={row.num}
        row={row}
        lang={lang}
        isWanted={row.num === verse}
        marked={marked?.verse === row.num ? marked : undefined}
      />
    ));
}

interface VerseProps {
  row: SideBySideRow;
  lang: Language;
  isWanted: boolean;
  marked?: MarkedWords;
}

/**
 * The memo pays off because marked is undefined for all verses but one: moving to a word in
 * another verse redraws the verse left and the verse entered, not the whole chapter.
 */
const Verse = memo(function Verse({ row, lang, isWanted, marked }: VerseProps) {
  // A token whose w is null is drawn as bare text, so it has no key and cannot be pointed at. For
  // the others w is the index in the key, not the place in the verse.
  const { num, tokens, orig } = row;
  const isHebrew = lang === 'hebrew';

  // The key '16 en 3' is verse 16, English side, index 3. It is split at the spaces in
  // wordPlaceAt, so the two must change together.
  function propsOf(side: Side, index: number) {
    return {
      ...wordProps(`${num} ${side} ${index}`),
      'data-testid': `sbs-${side}`,
      'data-on': marked?.[side].has(index) ? '1' : undefined,
    };
  }

  return (
    <section
      id={`sbs-verse-${num}`}
      data-testid="sbs-verse"
      className={styles.verse}
      aria-current={isWanted || undefined}
    >
      <p data-translation="en">
        <sup>{num}</sup>
        {tokens.map((token, place) =>
          token.w === null ? (
            token.token
          ) : (
            // biome-ignore lint/suspicious/noArrayIndexKey: the tokens of a verse never move.
            <span key={place} {...propsOf('en', token.w)}>
              <EnglishWord token={token} />
            </span>
          ),
        )}
      </p>
      <p data-translation="or" lang={isHebrew ? 'he' : 'grc'} dir={isHebrew ? 'rtl' : undefined}>
        {visibleHebrewWords(orig).map(({ w: word, i: index }) => [
          <span key={index} {...propsOf('or', index)}>
            {word.t.replaceAll('/', '')}
          </span>,
          isHebrew && <KetivMark key={`${index} note`} word={word} />,
          // A maqaf joins the next word.
          word.t.endsWith('־') ? '' : ' ',
        ])}
      </p>
    </section>
  );
});

/**
 * Only the supplied runs become elements and need a React key; the others are plain strings.
 */
function EnglishWord({ token: { runs } }: { token: EnglishToken }) {
  return runs.map(({ t, i: isSupplied }) =>
    isSupplied ? (
      <i key={t} data-supplied="1">
        {t}
      </i>
    ) : (
      t
    ),
  );
}

/** The word that an event is on. */
export function wordPlaceAt(
  target: EventTarget | null,
): (WordPlace & { element: HTMLElement }) | null {
  const element = wordAround(target);
  // Gaps, verse numbers and bare tokens belong to no word and end here.
  if (!element) return null;
  const [verse, side, index] = keyOf(element).split(' ');
  return { verse: Number(verse), side: side as Side, index: Number(index), element };
}
