/** Says who speaks words of the Bible, where an answer has it wrong or leaves it open. */
import { lookedUp } from '@contract/assistantService';
import { asSpoken, formatScriptureRef } from '@core/bible/references/scriptureRef';
import type { Bible } from '../../content/followBible';
import type { createKnownNames } from './knownNames';
import type { Name } from './names';
import { isSupposed } from './quotingSentence';
import { sayersIn } from './sayers';
import { FEWEST_QUOTED } from './sourceLookUp';
import { createSpeakers, type Named, remarkOf, type Said } from './speakers';
import type { QuotedWords } from './surroundings';
import {
  countWords,
  type createVerseLookUp,
  eachVerseOf,
  type Place,
  RUN_OF_VERSE,
} from './verseLookUp';

/** "Jesus read from Isaiah: “”" */
const QUOTES = /\b(?:reads?|quot\w+|cit(?:es|ed|ing))\b/;
/** "Jesus comforted Martha: “”", "He restored him with the words “”" */
const LEADS_UP = /(?::|\bwords?,?\s)[^\p{L}“]*“”/u;
/** Fewer are met in some book by chance. */
export const FEWEST_TO_SHOW = 6;

export function createSpeakerLookUp(
  bible: Bible,
  { maySpeakInBible, isWriter, personsIn }: ReturnType<typeof createKnownNames>,
  { placesOf, standsIn }: ReturnType<typeof createVerseLookUp>,
) {
  const placeSaid = createSpeakers(bible);

  /** The verses that have the words, or else the one in which they begin. */
  const versesWith =
    ({ words, sentence }: QuotedWords) =>
    (ref: Place): Place[] => {
      const having = (part: string) =>
        eachVerseOf(ref).filter((it) => standsIn(it, part, sentence));
      const whole = having(words);
      return whole.length > 0 ? whole : having(words.split(/\s+/, RUN_OF_VERSE).join(' '));
    };

  /** Who says words in the verse that the answer names, unless it tells so itself. */
  function showSpeaker(quotation: QuotedWords, places: readonly Place[]): string {
    const { words, ownClause, fullClause, refs } = quotation;
    if (countWords(words) < FEWEST_QUOTED) return '';
    const named = personsFor(quotation, sayersBeside(quotation));
    const said = placeSaid(words, places, named);
    // “My God, my God, why hast thou forsaken me?” is David's, and Jesus's.
    const isSaidElsewhere = () =>
      countWords(words) >= FEWEST_TO_SHOW &&
      placesOf(words)
        .map((it) => placeSaid(words, [it], named))
        .some((it) => it?.isRight && !it.isPassedOn);
    if (!said || (named.sayers.length > 0 && isSaidElsewhere())) return '';
    // Whoever only sets out a verse says nothing of it, nor does he who quotes or supposes.
    const isSetOut = !/\p{L}/u.test(fullClause) || bible.isWholeVerse(words);
    const isClaimed = !isSupposed(fullClause) && !QUOTES.test(ownClause);
    const isWrong = said.isWrong && isClaimed && (named.sayers.length > 0 || !isSetOut);
    const shown = { ...said, isWrong };
    if (!remarkOf(shown)) return '';
    return refs.some(({ verse }) => verse) ? lookedUp(remarkOf(shown)) : showPlace(shown);
  }

  /** With a semicolon where the answer has it wrong. */
  const showPlace = (said: Said, lead = '') =>
    lookedUp(
      [`${lead}in ${asSpoken(formatScriptureRef(said.place))}`, remarkOf(said)]
        .filter(Boolean)
        .join(said.isWrong ? '; ' : ', '),
    );

  /** "Jesus speaks of a new birth. “How can a man be born when he is old?”" tells nobody. */
  const sayersBeside = ({ ownClause, fullClause, refs }: QuotedWords) =>
    [
      ownClause.replace(/^[^“]*[.!?]\P{L}*(?=“”)/u, ''),
      refs.length === 0 && LEADS_UP.test(fullClause) ? fullClause : '',
    ]
      .map((clause) => sayersIn(clause, personsIn))
      .find((it) => it.length > 0) ?? [];

  function personsFor({ ownClause, textNear }: QuotedWords, sayers: readonly Name[]): Named {
    const [cells = ''] = ownClause.split('“”');
    const lead = cells.split('|').at(-1) ?? '';
    const maySpeak = (name: Name) => maySpeakInBible(name) && !isWriter(name);
    const those = sayers.filter(maySpeak);
    // "The tentmaker of Tarsus": Tarsus is named, but doesn't speak.
    const isOfPlace = those.length > 0 && sayers[0]?.[0] === 'the';
    return { sayers: isOfPlace ? sayers : those, lead, near: textNear };
  }

  const findSpeaker = (
    quotation: QuotedWords,
    places: readonly Place[],
    sayers: readonly Name[],
  ): Said | undefined => placeSaid(quotation.words, places, personsFor(quotation, sayers));

  return { findSpeaker, sayersBeside, showPlace, showSpeaker, versesWith };
}
