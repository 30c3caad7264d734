/** Says who speaks words of the Bible, where an answer has it wrong or leaves it open. */
import { lookedUp } from '@contract/assistantService';
import { asSpoken, formatScriptureRef } from '@core/bible/references/scriptureRef';
import type { Bible } from '../../content/followBible';
import type { createKnownNames } from './knownNames';
import type { Name } from './names';
import { isSupposed } from './quotingSentence';
import { sayersIn } from './sayers';
import { FEWEST_QUOTED } from './sourceLookUp';
import { createSpeakers, type Named, type Said } from './speakers';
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
export const LEADS_UP = /(?::|\bwords?,?\s)[^\p{L}“]*“”/u;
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

  /** Who says words in the verse that the answer names, if it isn't whom it names for them. */
  function showSpeaker(quotation: QuotedWords, places: readonly Place[]): string {
    const { words, ownClause, fullClause } = quotation;
    if (countWords(words) < FEWEST_QUOTED || isSupposed(fullClause) || QUOTES.test(ownClause))
      return '';
    const named = personsFor(quotation, sayersBeside(quotation));
    const said = placeSaid(words, places, named);
    // “My God, my God, why hast thou forsaken me?” is David's, and Jesus's.
    const isSaidElsewhere = () =>
      countWords(words) >= FEWEST_TO_SHOW &&
      placesOf(words).some((it) => placeSaid(words, [it], named)?.isRight);
    if (!said?.remark || (named.sayers.length > 0 && isSaidElsewhere())) return '';
    const isOfChapter = !quotation.refs.some(({ verse }) => verse);
    // Whoever only sets out a verse says nothing of it.
    const isSetOut = !/\p{L}/u.test(fullClause) || bible.isWholeVerse(words);
    const isWrong = said.isWrong && (named.sayers.length > 0 || !isSetOut);
    const isPlaceDue = isOfChapter || said.isWrong !== isWrong;
    return isPlaceDue ? showPlace(said, isWrong) : lookedUp(said.remark);
  }

  const showPlace = ({ place, remark }: Said, isWrong = false) =>
    lookedUp(
      [`in ${asSpoken(formatScriptureRef(place))}`, remark]
        .filter(Boolean)
        .join(isWrong ? '; ' : ', '),
    );

  /** "Jesus speaks of a new birth. “How can a man be born when he is old?”" tells nobody. */
  const sayersBeside = ({ ownClause }: QuotedWords) =>
    sayersIn(ownClause.replace(/^[^“]*[.!?]\P{L}*(?=“”)/u, ''), personsIn);

  /** Of those who may speak in the Bible; "he" may be anybody whom the text names. */
  function personsFor(quotation: QuotedWords, sayers: readonly Name[]): Named {
    const { ownClause, fullClause, textNear } = quotation;
    const maySpeak = (name: Name) => maySpeakInBible(name) && !isWriter(name);
    const [before = ''] = ownClause.split('“”');
    const pronoun = /\b(?:he|she|they)\b/i.exec(before)?.[0];
    return {
      sayers: sayers.filter(maySpeak),
      others: presumedSayers(),
      lead: before,
      near: textNear,
    };

    function presumedSayers(): Name[] {
      if (pronoun) {
        // "He comforted Martha with the words “”": it isn't Martha.
        const told = personsIn(before).map(String);
        const others = personsIn(textNear).filter((it) => maySpeak(it) && !told.includes(`${it}`));
        return others.length > 0 ? others : [[pronoun]];
      }
      if (!LEADS_UP.test(fullClause)) return [];
      const beside = quotation.names.filter(maySpeak);
      return (beside.length > 0 ? beside : quotation.namesNear.filter(maySpeak)).slice(0, 1);
    }
  }

  const findSpeaker = (
    quotation: QuotedWords,
    places: readonly Place[],
    sayers: readonly Name[],
  ): Said | undefined => placeSaid(quotation.words, places, personsFor(quotation, sayers));

  return { findSpeaker, sayersBeside, showPlace, showSpeaker, versesWith };
}
