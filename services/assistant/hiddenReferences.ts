/**
 * While an answer is checked, one character stands for each of its references: it ends no sentence,
 * looks like no name, and a pattern can ask for it.
 */
import { books } from '@core/bible/books';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import type { Citation } from '@core/bible/references/scriptureRef';
import { cutAtSpans, textOf } from '@core/text/spans';
import type { Bible } from '../content/followBible';

const FIRST = 0xe000;
export const REFERENCE = '[\ue000-\uf8ff]';

/** "Verse 16 of John 3", "Romans chapter 6, verse 4" and then "v. 5", "and 8:1" or "- 8:1": forms in which a text has no links. Worship begins at 9:30. */
const SPELLED_OUT =
  /(\b[Vv]erses? \d+(?:[-–]\d+)? (?:of|in) (?:[1-3] |I{1,3} )?\p{Lu}\p{Ll}+ \d+(?!:)|\b(?:[1-3] |I{1,3} )?\p{Lu}\p{Ll}+,? chapter \d+(?:,? (?:and )?verses? \d+(?:[-–]\d+)?)?|\bvv?\.\s?\d+(?:[-–]\d+)?|(?<=\d (?:and|&) |\((?:ch\. )?|(?:^|\n)[^\p{L}\n]*)\d+:(?!(?:00|15|30|45)\b)\d+(?:[-–]\d+)?)/u;

export function createHiddenReferences(bible: Bible, question: string) {
  const bookAsked = books.findLast(({ name }) => question.includes(name))?.name;
  const hidden: { refs: Citation[]; text: string }[] = [];
  const each = new RegExp(REFERENCE, 'g');
  const at = (character: string) => hidden[character.charCodeAt(0) - FIRST];

  function hide(text: string, refs: Citation[]): string {
    if (refs.length === 0) return text;
    hidden.push({ refs, text });
    return String.fromCharCode(FIRST + hidden.length - 1);
  }

  const hideUsual = (text: string) =>
    cutAtSpans(text, findScriptureRefs(text, bible))
      .map((piece) => (typeof piece === 'string' ? piece : hide(textOf(text, piece), [piece])))
      .join('');

  /**
   * After "Compare Philippians 4:19" a "v. 4" may be of that chapter, or of the passage that was named
   * first and that the text is about.
   */
  function placesMeant(): Pick<Citation, 'book' | 'chapter'>[] {
    const refs = hidden.flatMap((it) => it.refs);
    if (refs.length === 0 && bookAsked) return [{ book: bookAsked, chapter: '' }];
    return [...(hidden.at(-1)?.refs ?? []), ...refs.slice(0, 1)];
  }

  function hideSpelledOut(text: string): string {
    const usual = text
      .replace(/^[Vv]erses? (\S+) (?:of|in) (.+)/, '$2:$1')
      .replace(/,? chapter/, '')
      .replace(/\D*\bv(?:v?\.|erses?)\s*/, ':');
    const places = /^(?:vv?\.|\d+:)/.test(text)
      ? placesMeant().map(({ book, chapter }) => `${book} ${text.startsWith('v') ? chapter : ''}`)
      : [''];
    return hide(
      text,
      [...new Set(places)].flatMap((place) => findScriptureRefs(place + usual, bible).slice(0, 1)),
    );
  }

  return {
    hide: (text: string) =>
      text
        .split(SPELLED_OUT)
        .map((part, index) => (index % 2 ? hideSpelledOut(part) : hideUsual(part)))
        .join(''),
    show: (text: string) => text.replace(each, (character) => at(character)?.text ?? ''),
    refsIn: (text: string) =>
      [...text.matchAll(each)].flatMap(([character]) => at(character)?.refs ?? []),
  };
}
