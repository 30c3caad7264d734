/*
 * Turns the text of a reference into a call of the pop-up, with the studied word marked.
 * `openLexiconRef` reads the text into a citation, moves Hebrew verse numbers to English ones
 * where asked, checks the end of the range and adds the highlight. The context hands an entry's
 * word down to the references rendered inside it, while the hook binds the pop-up and a word for
 * callers with a text of their own. The boolean tells the caller whether the pop-up was called, so
 * that it can do something else instead.
 */
import type { WordHighlight } from '@contract/navigation';
import { findBook, findBookByShortName } from '@core/bible/books';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { candidateOf } from '@core/bible/references/forms';
import { findAbbreviatedRefs, verseBeside } from '@core/bible/references/lexicons/hebrewLexicons';
import type { Citation } from '@core/bible/references/scriptureRef';
import { hebrewToEnglishRef } from '@core/bible/versification';
import { strongsKey } from '@core/text/wordLanguage';
import { createContext, useContext } from 'react';
import { type PopupTrigger, useVersePopup, type VersePopupControls } from '../popup/useVersePopup';
import { verseExists } from '../verseCounts';

/**
 * The number may come under either name: `strong` is taken first, and `strongs` when that is
 * empty.
 */
export interface StudiedWord {
  strong?: string | null;
  strongs?: string | null;
  lemma?: string | null;
  lang?: WordHighlight['lang'] | null;
}

interface LexiconRefOptions {
  /** The Hebrew lexicon's abbreviations are tried first. */
  bdb?: boolean;
  /**
   * The verses are counted as in the Hebrew Bible; this has an effect on Old Testament books only.
   */
  hebrewNumbering?: boolean;
}

/** The word that an entry is about, for the references inside it. */
export const LexiconRefContext = createContext<WordHighlight | null>(null);

export function useLexiconRefContext(): WordHighlight | null {
  return useContext(LexiconRefContext);
}

export function useLexiconRefOpener(word: StudiedWord | null | undefined) {
  const popup = useVersePopup();
  return (
    refText: string,
    event?: (PopupTrigger & { stopPropagation?(): void }) | null,
    options?: LexiconRefOptions,
  ): boolean => {
    // Comes before the text is read, so the event is stopped even when the answer is false.
    event?.stopPropagation?.();
    return openLexiconRef(popup, refText, event, word, options);
  };
}

/** Opens the pop-up with the word marked. False when the text cites no verse. */
export function openLexiconRef(
  popup: VersePopupControls | null,
  refText: string,
  event: PopupTrigger | null | undefined,
  word: StudiedWord | null | undefined,
  { bdb = false, hebrewNumbering = false }: LexiconRefOptions = {},
): boolean {
  const cited = readReference(refText.trim(), bdb);
  if (!cited || !popup) return false;

  const isHebrew = hebrewNumbering && findBook(cited.book)?.testament === 'OT';
  const english = isHebrew ? hebrewToEnglishRef(cited.book, cited.chapter, cited.verse) : null;
  const { chapter, verse } = english ?? cited;
  // The end must follow the start into English numbers: Malachi 3:19-21 becomes 4:1 with 3 as its
  // end. A missing end gives 0 or NaN, neither of which is greater than the verse, so the range is
  // dropped below, as it is for "John 3:16-12".
  const last = Number(english ? verseBeside(english, cited.rangeEnd) : cited.rangeEnd);
  const rangeEnd = last > Number(verse) ? last : null;
  const marks = { highlight: toWordHighlight(word), heb: english?.heb ?? null };
  popup.showPopup(cited.book, Number(chapter), Number(verse), event, rangeEnd, null, marks);
  return true;
}

export function toWordHighlight(word: StudiedWord | null | undefined): WordHighlight | null {
  const strong = strongsKey(word?.strong || word?.strongs);
  if (!word || !strong) return null;
  // Without a language the key's letter decides: "H430" is Hebrew, any other Greek.
  const lang = word.lang ?? (strong.startsWith('H') ? 'hebrew' : 'greek');
  return { strong, lemma: word.lemma ?? null, lang };
}

/**
 * Fits only a text that is one reference from end to end. "1 John 3:16–18" gives the name "1
 * John", then 3, 16 and 18.
 */
const IN_FULL = /^(?<name>.+) (?<chapter>\d+):(?<verse>\d+)(?:\s?[-–](?<rangeEnd>\d+))?$/;

/**
 * A book's short name with chapter and verse wins, whatever `bdb` says. Else both searches run,
 * and `bdb` only settles whose result is preferred. The abbreviated one must cover the whole text,
 * and a result without a verse is passed over.
 */
function readReference(text: string, bdb: boolean): Citation | undefined {
  const inFull = IN_FULL.exec(text);
  const book = findBookByShortName(inFull?.groups?.name);
  if (inFull && book) return candidateOf(inFull, book.name);

  const abbreviated = findAbbreviatedRefs(text).find(({ raw }) => raw === text);
  const [inProse] = findScriptureRefs(text, { verseExists });
  return (bdb ? [abbreviated, inProse] : [inProse, abbreviated]).find((ref) => ref?.verse);
}
