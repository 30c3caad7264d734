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

const VERSES = String.raw`\d+(?:[-–]\d+)?(?:(?:,? and|,| &) \d+(?:[-–]\d+)?(?![\d:]))*`;
/**
 * "Verse 16 of John 3", "Romans chapter 6, verse 4" and then "chapter 8", "v. 5", "verses 5 and 7", "and 8:1"
 * or "- 8:1": forms in which a text has no links. Worship begins at 9:30.
 */
const SPELLED_OUT = new RegExp(
  `(${[
    String.raw`\b[Vv]erses? \d+(?:[-–]\d+)? (?:of|in) (?:[1-3] |I{1,3} )?\p{Lu}\p{Ll}+ \d+(?!:)`,
    String.raw`(?:\b(?:[1-3] |I{1,3} )?\p{Lu}\p{Ll}+,? chapter|\b[Cc]hapter) \d+(?:,? (?:and )?verses? ${VERSES}|(?! of))\b`,
    String.raw`\bvv?\.\s?\d+(?:[-–]\d+)?`,
    // What a man writes on a verse isn't the verse, and a song has its own.
    String.raw`(?<!\b(?:[Oo]n|[Ss]ing) )\b[Vv]erses? ${VERSES}`,
    String.raw`(?<=\d (?:and|&) |\((?:ch\. )?|(?:^|\n)[^\p{L}\n]*)\d+:(?!(?:00|15|30|45)\b)\d+(?:[-–]\d+)?`,
  ].join('|')})`,
  'u',
);
/** "To the Corinthians" may be either letter. */
const withoutNumber = (book: string) => book.replace(/^\d /, '');
const BOOK = new RegExp(
  String.raw`\b(?:${books.map(({ name }) => withoutNumber(name)).join('|')})\b`,
  'g',
);
/** Their verses are none of the Bible. */
const SONG = /\b(?:song|hymn|carol|poem|lyrics)\b/i;

export function createHiddenReferences(bible: Bible, question: string) {
  const isSong = SONG.test(question);
  /** "In Philippians Paul writes" */
  const booksNamed = new Set<string>();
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

  /** After "Compare Philippians 4:19" a "v. 4" may be of any chapter that was named. */
  const chaptersMeant = () =>
    hidden.flatMap(({ refs }) => refs).map((it) => `${it.book} ${it.chapter}`);
  const booksMeant = () => [
    ...books
      .filter(({ name }) => booksNamed.has(withoutNumber(name)))
      .map(({ name }) => `${name} `),
    ...hidden.flatMap(({ refs }) => refs).map(({ book }) => `${book} `),
  ];

  function hideSpelledOut(text: string): string {
    if (isSong && /^verse/i.test(text)) return text;
    const usual = text
      .replace(/^[Vv]erses? (\S+) (?:of|in) (.+)/, '$2:$1')
      .replace(/,? ?\b[Cc]hapter /, ' ')
      .replace(/\D*\b[Vv](?:v?\.|erses?)\s*/, ':')
      .replace(/,? and|&/g, ',')
      .trim();
    const hasBook = /\p{L}/u.test(usual);
    const places = hasBook ? [''] : usual.startsWith(':') ? chaptersMeant() : booksMeant();
    return hide(
      text,
      [...new Set(places)].flatMap((place) => findScriptureRefs(place + usual, bible)),
    );
  }

  function hidePlain(text: string): string {
    for (const [name] of text.matchAll(BOOK)) booksNamed.add(name);
    return hideUsual(text);
  }

  return {
    hide: (text: string) =>
      text
        .split(SPELLED_OUT)
        .map((part, index) => (index % 2 ? hideSpelledOut(part) : hidePlain(part)))
        .join(''),
    show: (text: string) => text.replace(each, (character) => at(character)?.text ?? ''),
    refsIn: (text: string) =>
      [...text.matchAll(each)].flatMap(([character]) => at(character)?.refs ?? []),
  };
}
