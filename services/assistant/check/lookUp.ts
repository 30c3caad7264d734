/**
 * Finds where words stand in print that an answer quotes. Nobody asks whether the answer has it right: the note
 * tells who says them and where, and the print around them stands below the paragraph.
 */
import { type AssistantSource, hasDoubt, lookedUp } from '@contract/assistantService';
import { namesOtherVersion, versionNamedIn } from '@core/search/namedVersion';
import { WAS_SAID } from '@core/text/sayingVerbs';
import { createBibleLookUp } from './bible/bibleLookUp';
import { nameOf, spanOf } from './bible/verseLookUp';
import { createBookLookUp } from './books/bookLookUp';
import { createGlossLookUp } from './books/glosses';
import { createKnownNames } from './books/knownNames';
import { type AddSource, looksLikeTitle } from './books/sourceNames';
import {
  FEWEST_OF_NOBODY,
  FEWEST_OF_SENTENCE,
  FEWEST_OF_STORY,
  FEWEST_QUOTED,
  type Finding,
  NOWHERE,
  OWN_WORDS,
} from './finding';
import type { PrintedTexts } from './printedTexts';
import { heSays, OWNER } from './reading/menAround';
import { type Name, namesOf, withoutMentioned } from './reading/names';
import {
  asksForMeanings,
  callsTexts,
  isGloss,
  isNobodys,
  isQuiz,
  nameExplained,
  namesBible,
  namesLexicon,
  needsNoPrint,
  quotesLexicon,
  saysIt,
  saysNo,
  saysVerseHas,
  tellsOfSongs,
  theManSaid,
} from './reading/quotingSentence';
import type { QuotedWords } from './reading/surroundings';
import { hangsOn, isClaim, isCutBeforeNot, isTornFromNot, LONGEST_COMMAND } from './words/cutOff';
import { changedGaps } from './words/gaps';
import {
  ADDRESS,
  beginsThere,
  countWords,
  hasNot,
  isQuotedFrom,
  isSentence,
  textsAround,
  withTurningWords,
} from './words/printedWords';

/** What the Vulgate or Luther's Bible hasn't: nobody looks into these. */
const HAS_ENGLISH =
  /\b(?:an?|all|and|are|be|but|for|has|have|he|his|I|is|it|my|not|of|our|shall|that|the|they|thy|to|we|were|who|will|with|you)\b/i;

const asPhrase = (words: string) => words.charAt(0).toLowerCase() + words.slice(1);

/** More words of Scripture are Scripture's, whoever quotes them. */
const LONGEST_PHRASE = 8;

/** "Thy word *(open your hands)* is a lamp" */
const IN_BRACKETS = /\s*[*_]*\((?=[^()]*\p{L})[^()\d]*\)[*_]*/gu;

const IS_SHORT_SENTENCE = /^\P{L}*\p{Lu}\p{L}*\s\p{Ll}+[.!]$/u;

const NO_VERSES = { verse: null, commaVerse: null, rangeEnd: null };
const WAS = new RegExp(WAS_SAID, 'iu');

export function createLookUp(
  given: readonly AssistantSource[],
  texts: PrintedTexts,
  addSource?: AddSource,
) {
  const { bible } = texts;
  const names = createKnownNames(texts);
  const {
    inNamedVerse,
    inBible,
    nearby,
    wordedOtherwise,
    nearlyInBible,
    retoldInBible,
    otherwiseInOriginal,
    isSaidByNamed,
    isVerse,
  } = createBibleLookUp(bible, given);
  const { inCited, inHisBooks, inNamedBooks, inLibrary, nearlyInBook, isTitle } = createBookLookUp(
    given,
    texts,
    names,
    addSource,
  );
  const glosses = createGlossLookUp(texts, addSource);

  return {
    ...names,
    find: (quoted: QuotedWords) => find(quoted, look),
    /** Any sentence of an answer may be a verse's, or nearly so. */
    findVerse: (quoted: QuotedWords) =>
      find(quoted, (it) => nearby(it) ?? inBible(it) ?? nearlyInBible(it) ?? OWN_WORDS),
    /** What an answer sets below the name of a passage is in that, or its own. */
    findInPassage: (quoted: QuotedWords) =>
      find(quoted, (it) => {
        // A reading of "Psalm 136:1-9" may end with verse 26.
        const chapters = it.refs.map(({ book, chapter }) => ({ ...NO_VERSES, book, chapter }));
        return (
          inNamedVerse(it) ??
          inNamedVerse({ ...it, refs: chapters }) ??
          wordedOtherwise(it) ??
          OWN_WORDS
        );
      }),
  };

  type LookFor = (quoted: QuotedWords) => Finding;

  function find(quoted: QuotedWords, lookFor: LookFor): Finding {
    const words = withTurningWords(quoted.words);
    const found = findBehindAddress({ ...quoted, words }, lookFor);
    // The Vulgate may have it.
    if (!found.isPrinted && countWords(words) > 1 && isForeign(words))
      return otherwiseInOriginal(quoted) ?? OWN_WORDS;
    // What seems to be a verse's, or nobody's, a writer may have so.
    const isDoubted = !found.isPrinted && countWords(words) >= FEWEST_OF_SENTENCE && found.note;
    const quotation = { ...quoted, words, refsBeside: [] };
    const printed =
      (isDoubted ? inNamedBooks(quotation) : undefined) ??
      (found.note === NOWHERE.note ? inLibrary(quotation) : undefined);
    if (printed) return printed;
    const withoutBrackets = words.replace(IN_BRACKETS, '');
    if (!found.isPrinted && found.note && withoutBrackets !== words) {
      const rest = find({ ...quoted, words: withoutBrackets }, lookFor);
      const note = rest.note?.replace(/›$/, ', without what is in brackets›') ?? '';
      if (rest.isPrinted && note) return { ...rest, note };
    }
    const isRight = found.isPrinted && !hasDoubt(found.note ?? '');
    return isRight || !quoted.isOnlyAsked ? found : OWN_WORDS;
  }

  /** Whom an answer calls before true words need not be called there. */
  function findBehindAddress(quoted: QuotedWords, lookFor: LookFor): Finding {
    const found = findIfClaimed(quoted, lookFor);
    // "He saith, And to seeds", where he saith not so
    const mayBeCalled = !found.isTurned && (found.isNearly || found.isAlike);
    const [address] = mayBeCalled ? (ADDRESS.exec(quoted.words) ?? []) : [];
    if (!address) return found;
    const words = quoted.words.slice(address.length);
    const rest = findIfClaimed({ ...quoted, words }, lookFor);
    return rest.isPrinted && rest.note && beginsThere(rest.print ?? '', words)
      ? { ...rest, address }
      : found;
  }

  function findIfClaimed(quoted: QuotedWords, lookFor: LookFor): Finding {
    const { words, ownClause } = quoted;
    const isDenied = saysNo(ownClause, words);
    // "Salvation is not “Of works”": so it is in print.
    const found = lookFor(isDenied ? { ...quoted, words: asPhrase(words) } : quoted);
    const { print = '', prints = [print], where = '', note } = found;
    if (!found.isPrinted || !note) return found;
    const count = countWords(words);
    const isSaid =
      saysIt(ownClause) || ((isSentence(words) || isClaim(words)) && count >= FEWEST_QUOTED);
    const isTorn = prints.length > 0 && prints.every((it) => isTornFromNot(it, words));
    if (!isDenied && isSaid && isTorn)
      return { ...found, isPrinted: false, isTurned: true, note: lookedUp(`not so in ${where}`) };
    const places = [...textsAround(print, words)];
    const around = places.find((it) => !isCutBeforeNot(it, words)) ?? places[0];
    if (!around) return found;
    if (isCutBeforeNot(around, words))
      return count > LONGEST_COMMAND
        ? { ...found, isPrinted: false, isTurned: true, note: lookedUp(`not so in ${where}`) }
        : { ...OWN_WORDS, note: lookedUp(`with a ‘not’ in ${where}`) };
    const gaps = changedGaps(around, words);
    const more = [hangsOn(quoted, around, isDenied), ...gaps.map((it) => it.note)].filter(Boolean);
    const isOther = gaps.some((it) => it.isOther);
    const told = isOther ? lookedUp(`worded otherwise in ${where}`) : note;
    return {
      ...found,
      isPrinted: !isOther,
      note: told.replace(/›$/, `${more.map((it) => `, ${it}`).join('')}›`),
    };
  }

  function look(quoted: QuotedWords): Finding {
    if (countWords(quoted.words) < FEWEST_QUOTED && callsTexts(quoted.ownClause)) return OWN_WORDS;
    const isOfWriter = quoted.names.some(names.isWriter) || namesBook(quoted.ownClause);
    // On a verse a man may quote another one, and say what he likes.
    const quotation = isOfWriter ? { ...quoted, refsBeside: [] } : quoted;
    // The place would give the answer of a quiz.
    const [lead = '', rest = ''] = quoted.ownClause.split('“”');
    // "Who said “…”? a) Eli b) Samuel"
    const asked = /\b[a-d]\)\s/.test(rest) ? lead : quoted.ownClause;
    const namesSomebody = names.personsIn(withoutMentioned(asked)).length > 0;
    if (!quoted.isAnswered && isQuiz(quoted, namesSomebody)) {
      const found = inNamedVerse(quotation) ?? inBible(quotation) ?? inLibrary(quotation);
      if (found?.note) return { isPrinted: true, answer: found.note };
    }
    const isOfLexicon =
      (namesLexicon(quoted.fullClause) || asksForMeanings(quoted.context)) &&
      quoted.refsBeside.length === 0;
    const gloss = isOfLexicon ? findGloss(quoted) : undefined;
    // On a word a verse may be quoted, too.
    if (gloss?.isPrinted || (gloss && !isVerse(quoted.words))) return gloss;
    const verse = inNamedVerse(quotation);
    // “The second,” stands somewhere in the chapter of the two sons, though nobody answers so.
    const isMet =
      countWords(quoted.words) < FEWEST_QUOTED &&
      quoted.words.trim().endsWith(',') &&
      !quoted.refsBeside.some((it) => it.verse && !it.rangeEnd);
    if (verse) return isMet ? OWN_WORDS : verse;
    // David, as “he inquired of the LORD” (2 Samuel 5:23)
    const withoutHe = quoted.words.replace(/^(?:he|she|they) /, '');
    if (withoutHe !== quoted.words && inNamedVerse({ ...quotation, words: withoutHe }))
      return OWN_WORDS;
    const count = countWords(quoted.words);
    if (count < FEWEST_OF_NOBODY && nameExplained(quoted)) return OWN_WORDS;
    const isTitled =
      FEWEST_QUOTED <= count && count < FEWEST_OF_NOBODY && !saysIt(quoted.ownClause);
    // "Toplady’s “Rock of Ages”" is no verse, though one has the words.
    if (isTitled && isOfWriter && looksLikeTitle(quoted.words))
      return inHisBooks(quotation) ?? OWN_WORDS;
    // "“The Lord’s my shepherd” (Psalm 23)", in a list of hymns
    const isOfVerse = quoted.refsBeside.some(({ verse }) => verse);
    if (isTitled && !isOfVerse && tellsOfSongs(quoted.context))
      return nearby(quotation) ?? inBible(quotation) ?? inLibrary(quotation) ?? OWN_WORDS;
    // A word's meaning need not stand in the verse that has the word.
    if (isGloss(quoted.ownClause) && !isSentence(quoted.words.replace(/^I\b/, 'i')))
      return findGloss(quoted) ?? OWN_WORDS;
    // "The RSV has “a young woman shall conceive” in Isaiah 7:14"
    const hasOwnPlace = quoted.refsBeside.length > 0 || /\p{L}/u.test(quoted.ownClause);
    const ownText = hasOwnPlace ? `${quoted.column} ${quoted.ownClause}` : quoted.fullClause;
    // "Two favourites from the NIV:", or the question was for them
    const above = quoted.sentencesAbove.join(' ');
    const isOfOther =
      quoted.refsNear.length > 0 &&
      [ownText, versionNamedIn(ownText + above) ? '' : above].some(namesOtherVersion);
    const slip = isOfWriter
      ? undefined
      : wordedOtherwise(isOfOther ? { ...quotation, refs: quoted.refsNear } : quotation);
    // "The NIV has “gardener”": so has the KJV, elsewhere.
    const isAnywhere = count < FEWEST_QUOTED || bible.booksWith(quoted.words).length > 0;
    const named = quoted.refsNear.find(({ verse }) => verse);
    if (isOfOther) {
      const found = nearby(quotation);
      if (found || isAnywhere) return found ?? OWN_WORDS;
      const compared = lookedUp(`compare ${named ? nameOf(named) : ''}`);
      return named ? { isPrinted: false, note: compared } : (retoldInBible(quotation) ?? NOWHERE);
    }
    // "It is a sin to “quench the Spirit”": the verse forbids it, too.
    const isAllusion =
      !isSentence(quoted.words) &&
      !isClaim(quoted.words) &&
      !hasNot(quoted.words) &&
      !saysIt(quoted.ownClause);
    if (slip?.isTurned && isAllusion)
      return { ...OWN_WORDS, note: slip.note?.replace('not so', 'with a ‘not’') ?? '' };
    // Jesus quotes "thou shalt love the Lord thy God" with a word more.
    const exact = slip && !slip.isTurned ? inBible(quotation) : undefined;
    const isLike = slip?.isNearly || slip?.isAlike || slip?.isShortened;
    if (slip && exact?.isPrinted) return exact.isAside && isLike && !slip.isChanged ? slip : exact;
    return slip?.isNearly || slip?.isShortened || slip?.isTurned
      ? slip
      : lookElsewhere(quotation, isOfWriter);
  }

  /** The first place that has the words tells of them. */
  function lookElsewhere(quotation: QuotedWords, isOfWriter: boolean): Finding {
    const { words, sentence, fullClause, numbers } = quotation;
    const count = countWords(words);
    const isWholeVerse = bible.isWholeVerse(words);
    const isShort = count < FEWEST_OF_SENTENCE && !isWholeVerse;
    if (count < FEWEST_OF_SENTENCE && namesLexicon(`${sentence} ${fullClause}`))
      return findGloss(quotation) ?? OWN_WORDS;
    // “Under the sun” is the Preacher's, whoever repeats it; but Luther's “faith alone” is his.
    const isCited = isOfWriter && numbers.length > 0 && count < LONGEST_PHRASE;
    const isHis = isCited || (isShort && (isOfWriter || numbers.length > 0));
    const isTerm = count < FEWEST_QUOTED && !(count > 1 && isSentence(words));
    // "Your coach says, “Follow me!”", but not "Some asked, “What meaneth this?”"
    const isSaidToday = isShort && quotation.isUnnamed && !WAS.test(quotation.ownClause);
    const near = isTerm || isHis || isSaidToday ? undefined : nearby(quotation);
    if (near) return near;
    const isOwn = needsNoPrint(quotation, isTitle(words), names.isWriter);
    const isAnybodys = isNobodys(quotation, names.isWriter);
    const isOfStory = isOwn && quotation.isMadeUp && !quotation.speakers.some(names.isOfBible);
    const isFew = count < (isOfStory ? FEWEST_OF_STORY : FEWEST_OF_NOBODY);
    if ((isOwn || isAnybodys) && isFew) return ofNobody(quotation, isOwn);
    if (isShort && count < FEWEST_QUOTED)
      return isGivenToBible(quotation) && isSentence(words) && count > 1
        ? (nearlyInBible(quotation) ?? ofTerm(quotation))
        : ofTerm(quotation);
    const places = isHis
      ? [inCited, inHisBooks, nearby, inBible, inLibrary]
      : [inBible, inCited, ...(isOfWriter ? [] : [wordedOtherwise]), inLibrary];
    for (const lookIn of places) {
      const found = lookIn(quotation);
      const isOfBook = found?.isPrinted && ![inBible, nearby].includes(lookIn);
      if (isOfBook && isGivenToBible(quotation, found.where))
        // “It is my fault,” said Jonah, and no other book need have that.
        return isShort && (quotation.isMadeUp || !isSentence(words))
          ? OWN_WORDS
          : (nearlyInBible(quotation) ??
              // “Be afraid of them” is in the Bible after many a "not".
              (bible.booksWith(words).length > 0 ? OWN_WORDS : ofNoBible(found, quotation)));
      if (found) return found;
    }
    const gloss = findGloss(quotation);
    // Augustus Strong wrote no lexicon.
    const isOfLexicon = namesLexicon(fullClause.replace(/\bStrong\b(?![’'])/g, ''));
    if (gloss?.isPrinted || isOfLexicon) return gloss ?? OWN_WORDS;
    if (isOwn || isAnybodys || isForeign(words)) return ofNobody(quotation, isOwn);
    return (
      // A commentator's words may begin with those of his verse.
      (isOfWriter ? nearlyInBook(quotation, false) : undefined) ??
      otherwiseInVerse(quotation, isOfWriter) ??
      nearlyVerse(quotation, isOfWriter || isOfStranger(quotation)) ??
      (isGivenToBible(quotation) ? undefined : nearlyInBook(quotation)) ??
      (isOfWriter ? undefined : retoldInBible(quotation)) ??
      NOWHERE
    );
  }

  /** "Paul says, “Let us continue in sin”", where Calvin tells of some who do */
  function ofNoBible(found: Finding, { speakers, namesNear }: QuotedWords): Finding {
    const isOfBible = speakers.some(names.isOfBible) && !namesNear.some(names.isWriter);
    return isOfBible
      ? { ...found, note: found.note?.replace(/^‹(?!not in )/, '‹in no Bible here, but ') ?? '' }
      : found;
  }

  /** "Barnes says on Matthew 5:3" what need have little of that. */
  function otherwiseInVerse(quotation: QuotedWords, isOfWriter: boolean): Finding | undefined {
    const found = wordedOtherwise(quotation);
    return found?.isNearly || !isOfWriter ? found : undefined;
  }

  /** "Kierkegaard", of whom there is no book here */
  function isOfStranger({ names: named, refs }: QuotedWords): boolean {
    const isKnown = (name: Name) => names.isInBible(name.at(-1) ?? '');
    return named.length > 0 && refs.length === 0 && !named.some(isKnown);
  }

  /** On a verse a writer may say what he likes: "Let us fix our eyes on the blood of Christ" is Clement's. */
  function nearlyVerse(quotation: QuotedWords, isOfWriter: boolean): Finding | undefined {
    if (!isOfWriter) return nearlyInBible(quotation);
    const found = nearlyInBible({ ...quotation, refs: [], refsNear: [] });
    return found?.isNearly ? found : undefined;
  }

  /** Against an answer that only gives a word's number nothing is said. */
  function findGloss(quoted: QuotedWords): Finding | undefined {
    const gloss = glosses.findGloss(quoted);
    const isClaimed = quotesLexicon(quoted.fullClause) || asksForMeanings(quoted.context);
    return !gloss || gloss.isPrinted || isClaimed ? gloss : OWN_WORDS;
  }

  /** "The *Concise Commentary* says" */
  function namesBook(clause: string): boolean {
    return [...clause.matchAll(/(?<!\*)\*([^*]+)\*(?!\*)/g)].some(
      ([, title = '']) => isTitle(title) && !names.personsIn(title).some(names.isOfBible),
    );
  }

  /** What is said in a story, or given to nobody, need be in no print, though a verse may have it. */
  function ofNobody(quotation: QuotedWords, isOwn: boolean): Finding {
    const { words, isMadeUp } = quotation;
    const count = countWords(words);
    // "My grandmother had two verses in her kitchen."
    const told = `${quotation.sentencesAbove.at(-1) ?? ''} ${quotation.fullClause}`;
    const isOfVerse = /\b(?:psalm|verse)s?\b/i.test(told) && count >= FEWEST_OF_SENTENCE;
    // “It is finished.” in a list of verses, but not "The girl said, “I will go with you”"
    const isScripture =
      !isOwn || count >= FEWEST_OF_STORY || (isMadeUp && count > 1 && isSaidByNamed(quotation));
    const isSaying = !isOwn && count >= FEWEST_OF_SENTENCE;
    const isQuoted = isOfVerse || (isScripture && isSentence(words));
    const found = isQuoted ? inBible(quotation) : undefined;
    const printed = found ?? (isSaying ? inLibrary(quotation) : undefined);
    if (printed) return printed;
    // A story of the Bible may be told in other words, but not with "the bad wine until now".
    const isTold = ((isMadeUp || !isOwn) && saysIt(quotation.fullClause)) || isOfVerse;
    const fewest = isTold ? FEWEST_OF_SENTENCE : FEWEST_OF_STORY;
    const changed = count >= fewest && !isVerse(words) ? nearlyInBible(quotation) : undefined;
    const isMeant = changed?.isNearly || changed?.lacksOne || changed?.isAlike;
    if (changed && isMeant) return changed;
    const ofBook = isOwn || count < FEWEST_OF_STORY ? undefined : nearlyInBook(quotation);
    return ofBook?.isChanged ? ofBook : OWN_WORDS;
  }

  /** "Jesus said, “Charity begins at home”", but not "Butler said", where it is found in Joseph Butler */
  function isGivenToBible(
    { ownClause, fullClause, context, numbers, refsBeside, speakers }: QuotedWords,
    book = '',
  ): boolean {
    const author = book.replace(/\*[^*]*\*/g, '');
    // But not "(Commentary on the Whole Bible)"
    const [lead = '', rest = ''] = fullClause.replace(/\([^()]*\)/g, '').split('“”');
    // “…”, Jehovah’s servant
    const clause = `${lead}“”${rest.replace(OWNER, '')}`;
    const named = namesOf(withoutMentioned(clause));
    // "Henry thinks of the Gospel: “…”", "In *Purpose in Prayer* he adds"
    const isHis = names
      .personsIn(context)
      .some((it) => names.isWriter(it) && names.isNamedIn(author, it));
    return (
      !isHis &&
      numbers.length === 0 &&
      !saysNo(clause) &&
      !tellsOfSongs(context) &&
      !named.some((it) => names.isWriter(it) || names.isNamedIn(author, it)) &&
      // "He calls repentance “…”, and quotes Paul"
      (heSays(clause.split('“')[0] ?? '')
        ? speakers.some((it) => names.isOfBible(it) && !names.isWriter(it))
        : refsBeside.length > 0 ||
          speakers.some((it) => !names.isWriter(it) && bible.isSpeaker(it.at(-1) ?? '')) ||
          namesBible(clause) ||
          named.some(names.isOfBible) ||
          // "The centurion said", but not "The sermon cannot rise above the preacher:"
          (theManSaid(ownClause) && speakers.length > 0))
    );
  }

  /** A word or two stand in many a book, but not in each verse that is said to have them. */
  function ofTerm(quotation: QuotedWords): Finding {
    const { words, fullClause, refs, refsNear, refsBeside } = quotation;
    // "John 11:35: “Jesus laughed.”"
    const [beside] = IS_SHORT_SENTENCE.test(words) ? refsBeside : [];
    if (beside?.verse)
      return { isPrinted: false, note: lookedUp(`worded otherwise in ${nameOf(beside)}`) };
    const isThere = [...refs, ...refsNear].some((it) =>
      bible.readVersions(...spanOf(it)).some((verse) => isQuotedFrom(verse, words)),
    );
    const isAsked = saysVerseHas(fullClause) && !isForeign(words) && !isThere;
    const [ref] = isAsked ? [...refs, ...refsNear] : [];
    return (
      inCited(quotation) ??
      (ref ? { isPrinted: false, note: lookedUp(`not so in ${nameOf(ref)}`) } : OWN_WORDS)
    );
  }

  function isForeign(text: string): boolean {
    const words = text.match(/\p{L}+/gu) ?? [];
    const isKnown = (word: string) => bible.booksWith(word).length > 0;
    return !HAS_ENGLISH.test(text) && words.filter(isKnown).length < words.length / 2;
  }
}
