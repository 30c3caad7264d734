/** Which speech of a passage has quoted words, whatever version they are from. */
import type { SpokenPart } from '@contract/speakers';
import { HAS_SAID } from '@core/text/sayingVerbs';
import { endOf, type Span } from '@core/text/spans';
import type { Bible } from '../../../content/followBible';
import { sharedFamilies } from '../words/likeness';
import { isQuotedFrom, textsAround } from '../words/printedWords';
import { createPartFinder, type FoundPart, SAYS_THERE } from './inOtherVersion';
import { eachVerseOf, nameOf, type Place, spanOf } from './verseLookUp';

/** The speeches of a passage, and what stands within one that others tell: “Yes,” he said, “I will” */
interface Passage {
  text: string;
  parts: SpokenPart[];
  told: Span[];
}

/** “I have loved you,” | says the LORD. */
const SAYS_THE_LORD = /^ (?:declares|says) (?:the LORD|the Lord|your God)\b[^“‘.,;:?!—]*[.,;:?!—]*/;
/**
 * What may stand between two parts of one speech, with the last two letters of the first: nothing; “Yes|,”
 * he said, |“I will”, but not “Yes.” Then he came and said, “I will”; and “I love you,” says the LOR|D. But
 * you ask, “How?” |“Was not Esau …?”
 */
const NOTHING = /^..\P{L}*$/u;
const HE_SAID = new RegExp(
  String.raw`^[^.][”’] (?:(?!(?:And|But|So|Then|and)\b)[^\s“‘.;:?!]+ ){0,5}${HAS_SAID}[^“‘.;:?!]*[.,:] $`,
  'u',
);
const YOU_SAY = /^..[^“‘]*\byou (?:\p{L}+ )?(?:ask|say|said)\b[^“‘]*[“‘]/u;

/** "In that ye say, | The table of the LORD is contemptible", but not "I say unto you," */
const SAYS_ANOTHER =
  /(?<!\bI )\b(?:said|saidst|saith|say|sayest|saying|wrote)(?: (?:unto|to) \p{L}+)?,\s*$|\bsay(?:est)? (?:the \p{L}+|thou)\b[^.;:?!]*$/u;

/** The versions differ on who speaks there, or whether anybody still does. */
const DISPUTED = /^(?:Psalm 27:8|John 3:3[1-6]|Acts 15:18|Revelation 11:1)$/;

const nameIn = ({ by }: SpokenPart) => by.replace(/\/.*/, '');

export function createSpeechFinder(bible: Bible) {
  /**
   * The innermost speech that has all the words, and those that quote it; none where the book itself
   * tells them, or begins to, and undefined where this isn't certain.
   */
  return function speechOf(words: string, place: Place, print = ''): SpokenPart[] | undefined {
    const isKnown = place.verse && !DISPUTED.test(nameOf(place));
    const passage = isKnown ? readPassage(place) : undefined;
    if (!passage) return undefined;
    const { text, parts, told } = passage;
    if (parts.length === 0) return [];
    const version =
      print || bible.readVersions(...spanOf(place)).find((it) => isQuotedFrom(it, words)) || '';
    const findPart = createPartFinder(text, version, told);
    const speeches = parts.map((part) => ({ part, there: findPart(part.from, part.to) }));
    const found = [...textsAround(version, words)]
      .map((it) => ({ index: it.before.length, length: it.words.length }))
      .map((it) => speechesAround(version, speeches, it));
    const [first] = found;
    if (!first || found.some((it) => it?.[0] !== first[0])) return undefined;
    return first[0] && isElsewhere(words, text, first[0]) ? undefined : first;
  };

  function readPassage(place: Place): Passage | undefined {
    const passage: Passage = { text: '', parts: [], told: [] };
    for (const { book, chapter, verse = '' } of eachVerseOf(place)) {
      const spoken = bible.spokenIn(book, chapter, verse ?? '');
      if (!spoken) return undefined;
      const start = passage.text.length;
      passage.text += `${bible.readVerse(book, Number(chapter), Number(verse), 'BSB')} `;
      for (const part of spoken)
        addSpeech(passage, { ...part, from: start + part.from, to: start + part.to });
    }
    return passage;
  }
}

/** Adds a speech, or what is more of an earlier one. */
function addSpeech({ text, parts, told }: Passage, part: SpokenPart): void {
  const isHis = /^(?:the LORD|God)\b/.test(part.by);
  const [tag = ''] = (isHis && SAYS_THE_LORD.exec(text.slice(part.to))) || [];
  const to = part.to + tag.length;
  const between = (it: SpokenPart) => text.slice(it.to - 2, part.from);
  const begun = parts.find(
    (it) =>
      nameIn(it) === nameIn(part) &&
      it.to <= part.from &&
      [NOTHING, HE_SAID, YOU_SAY].some((pattern) => pattern.test(between(it))),
  );
  if (!begun) {
    parts.push({ ...part, to });
    return;
  }
  if (HE_SAID.test(between(begun))) told.push({ index: begun.to, length: part.from - begun.to });
  begun.to = to;
}

/** Whether as many of the words stand only outside of a speech as in it: another version has them in another order. */
function isElsewhere(words: string, text: string, { from, to }: SpokenPart): boolean {
  const inside = sharedFamilies(words, text.slice(from, to));
  const outside = sharedFamilies(words, text) - inside;
  return outside > inside;
}

/**
 * Those that have a place of the version, the innermost first; undefined where one of them may have it or
 * not, and where it has words of another and nothing that says so: "love thy neighbour, | and hate thine enemy"
 */
function speechesAround(
  version: string,
  speeches: readonly { part: SpokenPart; there: FoundPart }[],
  place: Span,
): SpokenPart[] | undefined {
  const end = endOf(place);
  const isWithin = (from: number, to: number) => place.index >= from && end <= to;
  const around = speeches.filter(({ there: { from, to } }) => isWithin(from[0], to[1]));
  const isCertain = around.every(({ there: { from, to } }) => isWithin(from[1], to[0]));
  const own = around.at(-1);
  const isMixed = speeches
    .filter((it) => !around.includes(it) && !(own && nameIn(it.part) === nameIn(own.part)))
    .some(
      ({ there: { from, to } }) =>
        from[0] < end &&
        to[1] > place.index &&
        !SAYS_THERE.test(version.slice(place.index, from[1])),
    );
  const isReported = own && SAYS_ANOTHER.test(version.slice(own.there.from[1], place.index));
  return isCertain && !isMixed && !isReported
    ? around.map(({ part }) => part).toReversed()
    : undefined;
}
