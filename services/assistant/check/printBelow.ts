/** The print that stands below a paragraph: the verses that it names, and what surrounds its quotations. */
import { lookedUp } from '@contract/assistantService';
import type { Citation } from '@core/bible/references/scriptureRef';
import { VERSION_IDS } from '@core/bible/versions';
import { oneLine } from '@core/text/oneLine';
import { plainWords } from '@core/text/plainWords';
import { sentenceStarts, splitSentences } from '@core/text/sentences';
import { endOf } from '@core/text/spans';
import type { Bible } from '../../content/followBible';
import {
  countWords,
  findQuoted,
  isQuotedFrom,
  piecesOf,
  withoutVerseNumbers,
} from './printedWords';
import { eachVerseOf, inVersion, type Place } from './verseLookUp';

/** A longer passage is there to be read. */
const MOST_VERSES = 3;
/** A verse of which the answer has nearly all need not stand there twice. */
const NEARLY_ALL = 0.75;
const VERSIONS = ['KJV', 'BSB'];
/** So much more of its words the text must have, for another version to take its place. */
const CLEARLY = 0.15;
/** "[A Psalm of David.]" */
const PSALM_TITLE = /^\[[^\]]*\]\s*/;

export function createVersePrinter({ readVerse }: Bible) {
  /** The verses that a text names, but for those that it quotes, or the text above it. */
  return function printVerses(text: string, refs: readonly Citation[], above: string): string[] {
    const quoted = (above + text).match(/“[^“”]*”/g) ?? [];
    const places = refs
      .filter(({ verse }) => verse)
      .map(eachVerseOf)
      .filter((verses) => verses.length <= MOST_VERSES)
      .flat();
    const lines = places.flatMap((place) => {
      const { title, verse } = readLike(text, place);
      const isQuoted = quoted.some((it) => isMostOf(verse, withoutVerseNumbers(it)));
      return verse && !isQuoted ? [lookedUp(`${title}: “${withInnerMarks(verse)}”`)] : [];
    });
    return [...new Set(lines)];
  };

  /** In the version that is quoted, or else the one that is more like the text. */
  function readLike(text: string, place: Place) {
    const own = new Set(plainWords(text).split(' '));
    const likeness = ({ title, verse }: { title: string; verse: string }) => {
      const words = plainWords(verse).trim().split(' ');
      const shared = words.filter((word) => own.has(word)).length / words.length;
      return text.includes(`${title}›`) ? 2 : shared + (title.endsWith('KJV') ? CLEARLY : 0);
    };
    const { book, chapter, verse } = place;
    const quoted = VERSION_IDS.filter((version) => text.includes(`${inVersion(place, version)}›`));
    const [best = { title: '', verse: '' }] = [...new Set([...quoted, ...VERSIONS])]
      .map((version) => ({
        title: inVersion(place, version),
        verse: readVerse(book, Number(chapter), Number(verse), version).replace(PSALM_TITLE, ''),
      }))
      .sort((one, other) => likeness(other) - likeness(one));
    return best;
  }
}

/** Whether words have a verse from its start on, with nothing left out or added. */
function isMostOf(verse: string, quoted: string): boolean {
  const found = findQuoted(verse, quoted);
  const isWhole = piecesOf(quoted).length === 1 && !quoted.includes('[');
  return (
    found !== undefined &&
    isWhole &&
    isQuotedFrom(verse, quoted) &&
    !/\p{L}/u.test(verse.slice(0, found.index)) &&
    countWords(quoted) >= countWords(verse) * NEARLY_ALL
  );
}

/** So many words before a quotation and after it, up to the sentences beside its own. */
const [BEFORE, AFTER] = [40, 30];
/** Of a longer quotation only its start and end stand there again. */
const [LONGEST_REPEATED, OF_LONG] = [25, 6];

/**
 * "He died young. They say that it is a duty. But this is an error …": cut off there, it may say something else.
 * It begins with a sentence that names somebody.
 */
export function printedAround(
  text: string,
  quoted: string,
  namesSomebody: (text: string) => boolean,
): string {
  const found = findQuoted(text, quoted);
  if (!found) return '';
  const [start, end] = [found.index, endOf(found)];
  const starts = sentenceStarts(text);
  const from = starts.filter((it) => it <= start).at(-2) ?? 0;
  const to = starts.filter((it) => it >= end)[1] ?? text.length;
  const before = text.slice(from, start).split(/(?<=\s)/);
  const after = text.slice(end, to).split(/(?<=\s)/);
  const lead = before.slice(-BEFORE).join('');
  const above = namesSomebody(lead) ? [] : splitSentences(text.slice(0, from));
  const earlier = above.findLast(namesSomebody) ?? '';
  const isGap = earlier !== above.at(-1);
  const words = text.slice(start, end).split(/(?<=\s)/);
  const isLong = words.length > LONGEST_REPEATED;
  const shown = [
    earlier ? `${earlier} ` : '',
    (earlier && isGap) || before.length > BEFORE ? '… ' : '',
    lead,
    ...(isLong ? [...words.slice(0, OF_LONG), '… ', ...words.slice(-OF_LONG)] : words),
    ...after.slice(0, AFTER),
    after.length > AFTER ? '…' : '',
  ].join('');
  const isAlone = !/\p{L}/u.test(earlier + lead + after.join(''));
  return isLong && isAlone ? '' : withInnerMarks(shown);
}

export const withInnerMarks = (text: string) =>
  oneLine(
    text
      .replaceAll('“', '‘')
      .replaceAll('”', '’')
      .replace(/(?<=(?:^|\s)‘)\s+/g, ''),
  );
