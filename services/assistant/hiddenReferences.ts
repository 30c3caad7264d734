/**
 * While an answer is checked, one character stands for each of its references: it ends no sentence,
 * looks like no name, and a pattern can ask for it.
 */
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import type { Citation } from '@core/bible/references/scriptureRef';
import { cutAtSpans, textOf } from '@core/text/spans';
import type { Bible } from '../content/followBible';

const FIRST = 0xe000;
export const REFERENCE = '[\ue000-\uf8ff]';

/** "Romans chapter 6, verse 4" and then "v. 5" or "and 8:1": forms in which a text has no links. */
const SPELLED_OUT =
  /(\b(?:[1-3] |I{1,3} )?\p{Lu}\p{Ll}+,? chapter \d+(?:,? (?:and )?verses? \d+(?:[-–]\d+)?)?|\bvv?\.\s?\d+(?:[-–]\d+)?|(?<=\d (?:and|&) |\((?:ch\. )?)\d+:\d+(?:[-–]\d+)?)/u;

export function createHiddenReferences(bible: Bible) {
  const hidden: { ref: Citation; text: string }[] = [];
  const each = new RegExp(REFERENCE, 'g');
  const at = (character: string) => hidden[character.charCodeAt(0) - FIRST];

  function hide(text: string, ref: Citation | undefined): string {
    if (!ref) return text;
    hidden.push({ ref, text });
    return String.fromCharCode(FIRST + hidden.length - 1);
  }

  const hideUsual = (text: string) =>
    cutAtSpans(text, findScriptureRefs(text, bible))
      .map((piece) => (typeof piece === 'string' ? piece : hide(textOf(text, piece), piece)))
      .join('');

  function hideSpelledOut(text: string): string {
    const last = hidden.at(-1)?.ref;
    const chapter = text.startsWith('v') ? last?.chapter : '';
    const place = /^[v\d]/.test(text) && last ? `${last.book} ${chapter}` : '';
    const usual = text.replace(/,? chapter/, '').replace(/\D*\bv(?:v?\.|erses?)\s*/, ':');
    return hide(text, findScriptureRefs(place + usual, bible)[0]);
  }

  return {
    hide: (text: string) =>
      text
        .split(SPELLED_OUT)
        .map((part, index) => (index % 2 ? hideSpelledOut(part) : hideUsual(part)))
        .join(''),
    show: (text: string) => text.replace(each, (character) => at(character)?.text ?? ''),
    refsIn: (text: string) =>
      [...text.matchAll(each)].flatMap(([character]) => at(character)?.ref ?? []),
  };
}
