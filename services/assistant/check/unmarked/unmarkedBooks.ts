/** Finds what a paragraph has from books without quotation marks, though nothing may lead up to it. */
import { textOf } from '@core/text/spans';
import { looksLikeTitle } from '../books/sourceNames';
import { FEWEST_OF_STORY, type Finding, OWN_WORDS } from '../finding';
import type { createLookUp } from '../lookUp';
import type { PrintedTexts } from '../printedTexts';
import type { createHiddenReferences } from '../reading/hiddenReferences';
import { namesLexicon } from '../reading/quotingSentence';
import type { readSurroundings } from '../reading/surroundings';
import { countWords } from '../words/printedWords';
import type { PassageWords } from './passageLines';
import { findPrintedRuns } from './printedRuns';

interface Tools
  extends Pick<PrintedTexts, 'bible' | 'library'>,
    Pick<ReturnType<typeof createLookUp>, 'find' | 'isWriter' | 'isNamedIn'>,
    Pick<ReturnType<typeof createHiddenReferences>, 'show'> {
  around(before: string, words: string, after: string): ReturnType<typeof readSurroundings>;
  findQuotation(before: string, words: string, after: string, numbers: number[]): Finding;
  mark(text: string, words: PassageWords): string;
}

/** What is marked already, or is a quotation in another paragraph, too */
const MARKED =
  /"(?:[^"\s]+\s+){3,}[^"]*"(?:\s*‹[^‹›]*›)?|"[^"]*"\s*‹[^‹›]*›|“[^“”]*(?:”|$)|^[^“”]*”|‹[^‹›]*›|^\s*>.*/gm;

const FEWEST_KNOWN = 7;

export function createBookMarker({
  bible,
  library,
  find,
  isWriter,
  isNamedIn,
  show,
  around,
  findQuotation,
  mark,
}: Tools) {
  const isOfBible = (words: string) => bible.booksWith(show(words)).length > 0;
  const isInBooks = (words: string) => !isOfBible(words) && library.isPrinted(show(words));

  return {
    /** Whether so many words stand somewhere, whoever has them */
    isKnown: (text: string): boolean =>
      findPrintedRuns(text, (words) => isOfBible(words) || isInBooks(words))
        .map((it) => textOf(text, it))
        .some((words) => isOfBible(words) || countWords(words) >= FEWEST_KNOWN),

    hasPrint: (text: string): boolean =>
      /["“]/.test(text) || findPrintedRuns(text, isInBooks).length > 0,

    markBooks(text: string): string {
      const gloss = glossIn(text);
      if (gloss) return mark(text, gloss);
      const rest = text.replace(MARKED, (it) => '|'.repeat(it.length));
      return findPrintedRuns(rest, isInBooks).reduceRight((checked, { index, length }) => {
        // “our word ‘advocate’ or ‘attorney.’”
        const words = text.slice(index, index + length);
        const isOpen = words.split('"').length % 2 === 0;
        const [end = ''] = (isOpen && /^[.,!?]*"/.exec(text.slice(index + length))) || [];
        const to = index + length + end.length;
        const found = findMeant(text.slice(0, index), text.slice(index, to), text.slice(to));
        return found ? mark(checked, { from: index, to, found }) : checked;
      }, text);
    },
  };

  /** Few words are only their writer's, if the answer names him; a title, or what it says of a verse, is nobody's. */
  function findMeant(before: string, words: string, after: string): Finding | undefined {
    const named = around(before, words, after);
    const found = find({ ...named, numbers: [], words: show(words) });
    const isHis = named.namesNear.some((it) => isWriter(it) && isNamedIn(found.where ?? '', it));
    const isLabel = looksLikeTitle(words) || named.refsBeside.length > 0;
    const isMeant = countWords(words) >= FEWEST_OF_STORY || (isHis && !isLabel);
    return found.isPrinted && isMeant ? found : undefined;
  }

  /** "**Strong’s definition:** graciousness" */
  function glossIn(text: string): PassageWords | undefined {
    const [lead = ''] = (namesLexicon(text) && /^[^:]*:[\s*_]*/.exec(text)) || [];
    const to = text.trimEnd().length;
    const found = lead ? findQuotation(lead, text.slice(lead.length, to), '', []) : OWN_WORDS;
    return found.note ? { from: lead.length, to, found } : undefined;
  }
}
