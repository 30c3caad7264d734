/** Checks one paragraph of an answer: `checkAnswer.ts` tells how. */
import {
  type AssistantSource,
  hasDoubt,
  isPrintBelow,
  lookedUp,
  noteAfter,
} from '@contract/assistantService';
import { NUMBERED_BOOK } from '@core/bible/references/bookNames';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { escapeRegExp } from '@core/text/escapeRegExp';
import { createRetoldVerses } from './bible/retoldVerses';
import { openingOf } from './bible/speechOpening';
import type { AddSource } from './books/sourceNames';
import { FEWEST_OF_NOBODY, FEWEST_OF_STORY, type Finding, NOT_LOOKED_UP, NOWHERE } from './finding';
import { createLookUp } from './lookUp';
import { type Checked, createPrintBelow, isFile } from './printBelow';
import type { PrintedTexts } from './printedTexts';
import { isHeading } from './reading/answerSentences';
import {
  asProse,
  asQuotation,
  isBlockQuotation,
  isStanza,
  readBlockQuotation,
} from './reading/blockQuotations';
import { withoutClaims } from './reading/claimedChecks';
import { createHiddenReferences, hasText, REFERENCES, VERSION } from './reading/hiddenReferences';
import { answersTo, fillGap, hasGap, withoutHints } from './reading/quizzes';
import {
  IS_OPEN,
  inOwnMarks,
  inPrintMarks,
  QUOTATIONS,
  withUsualMarks,
} from './reading/quotationMarks';
import {
  insertNote,
  marksOfOpen,
  nameSources,
  numbersIn,
  readMarks,
  withoutMarks,
} from './reading/sourceMarks';
import { readSurroundings } from './reading/surroundings';
import { checkReferences } from './reading/writtenReferences';
import type { PassageWords } from './unmarked/passageLines';
import { createBookMarker } from './unmarked/unmarkedBooks';
import { createUnmarkedChecker } from './unmarked/unmarkedVerses';
import { createUnquotedMen } from './unmarked/unquotedMen';
import { quotePrint } from './words/printedAround';
import { countWords } from './words/printedWords';

const NAMES_VERSE = /\d:\d/;
const LONG_SPEECH = /["“]((?=[^"“”]{100})[^"“”]*)["”]/g;
/** "He promised, 'I will never leave thee'", but not "God's people's" */
const QUOTED_INSIDE = /(?<=[\s(])['‘](\p{L}(?:[^'‘’]|['’](?=\p{L})){12,})['’](?!\p{L})/gu;
const FENCE = /^\s*```.*\n?/gm;
const MARKS_BESIDE = /^(?:\s*\[\d+\])+/;
export function createParagraphChecker(
  sources: readonly AssistantSource[],
  texts: PrintedTexts,
  question: string,
  addSource?: AddSource,
) {
  const lookUp = createLookUp(sources, texts, addSource);
  const references = createHiddenReferences(texts.bible, question);
  const { hide, show, refsIn, likelyRefsIn } = references;
  // "(v. 16)" may be of the chapter that was asked about, though the answer never names it.
  hide(sources.flatMap(({ kind, title }) => (kind === 'verse' ? title : [])).join('; '));
  const asked = hide(question);
  const { retoldVerse } = createRetoldVerses(texts.bible);
  const isRetold = (text: string) =>
    refsIn(text).length > 0 || retoldVerse(show(text)) !== undefined;
  const withPrintBelow = createPrintBelow(texts.bible, references, asked);
  let [previous, next, heading] = ['', '', ''];
  /** What the paragraph quotes */
  let quotations: Checked[] = [];
  /** Each quotation with the marks that it is to have. */
  const marksOf = new Map<string, string>();

  const readAround = (before: string, words: string, after: string, above = previous) =>
    readSurroundings(
      { before, words, after, previous: above, next, heading, asked },
      { refsIn, likelyRefsIn, ...lookUp },
    );

  const { checkUnmarked: checkVerses } = createUnmarkedChecker({
    ...lookUp,
    ...references,
    bible: texts.bible,
    around: readAround,
    findQuotation,
    isInMarks,
    mark,
    withVerseBelow,
  });
  const checkUnmarked = (text: string) => checkVerses({ text, previous, next, heading });
  const { markBooks, hasPrint, isKnown } = createBookMarker({
    ...texts,
    ...lookUp,
    show,
    around: readAround,
    findQuotation,
    mark,
  });

  const withUnquotedMen = createUnquotedMen(
    { ...texts.library, ...lookUp, isRetold, isKnown },
    asked,
  );

  return function check(paragraph: string, following: string): string {
    if (isFile(paragraph)) {
      [previous, next] = [hide(paragraph), ''];
      const file = withPrintBelow(previous, [], !following).replace(FENCE, '');
      return file.replace(/\s*$/, `\n${NOT_LOOKED_UP}$&`);
    }
    const text = next || prepare(paragraph, previous);
    next = prepare(following, text);
    quotations = [];
    marksOf.clear();
    const isSetApart = isBlockQuotation(text, namesOrigin) || isStanza(text, previous, asked);
    const checked = isSetApart
      ? checkBlockQuotation(text)
      : checkUnmarked(QUOTATIONS.reduce(checkQuotationsIn, text));
    const told = withUnquotedMen(withOwnMarks(markBooks(checked)), hasPrint(next));
    previous = text;
    heading = text.split('\n').findLast(isHeading) ?? heading;
    return withPrintBelow(
      told,
      quotations.map((it) => ({ ...it, shown: withOwnMarks(it.shown) })),
      !following,
    );
  };

  /** Only what is in print stands in double marks. */
  function withOwnMarks(text: string): string {
    return [...marksOf].reduce(
      // The same word may have a note in one place, and none in another.
      (rest, [it, own]) => rest.replace(new RegExp(`${escapeRegExp(it)}(?! ‹)`, 'g'), () => own),
      text,
    );
  }

  /** Whether a line that is only a name has a verse's or a writer's. */
  function namesOrigin(line: string): boolean {
    return refsIn(line).length > 0 || lookUp.personsIn(line).some(lookUp.isWriter);
  }

  function prepare(paragraph: string, above: string): string {
    const usual = withInnerMarks(withUsualMarks(withoutClaims(withoutPrintBelow(paragraph))));
    const text = nameSources(IS_OPEN.test(above) ? usual : withoutLoneEnds(usual), sources);
    const verses = inVerses(text.replace(DOTTED_VERSE, ':'));
    return hide(checkReferences(verses, texts.bible)).replace(IN_SQUARE_BRACKETS, '($1)');
  }

  /** “Friends, Paul says, ‘Rejoice’ …”: in a speech that the answer drafts, only what that quotes is looked up. */
  function withInnerMarks(text: string): string {
    if (NAMES_VERSE.test(text)) return text;
    return text.replace(LONG_SPEECH, (all, words: string) => {
      const start = words.split(/\s+/).slice(0, FEWEST_OF_STORY).join(' ');
      const isPrint = texts.library.isPrinted(start) || texts.bible.booksWith(start).length > 0;
      const inner = words.replace(QUOTED_INSIDE, '“$1”');
      return isPrint || inner === words ? all : `‘${inner}’`;
    });
  }

  function checkBlockQuotation(text: string): string {
    const plain = asProse(text);
    // A passage may quote others, as sermons do.
    const own = plain.replace(/["“][^"“”]*["”]|\n\s*[—–(].*/g, '');
    const isOfOne =
      plain !== text &&
      countWords(own) >= FEWEST_OF_STORY &&
      !own.includes(':') &&
      refsIn(previous + text).length === 0;
    if (/["“‘]/.test(plain) && !isOfOne) {
      const checked = QUOTATIONS.reduce(checkQuotationsIn, plain);
      // In a reading, what nobody says is the verse's, too.
      const whole = checkUnmarked(checked);
      if (hasDoubt(whole) || whole.includes(`${NOWHERE.note}`)) return whole;
      return plain === text ? checked : asQuotation(checked);
    }
    const { lead, words, origin } = readBlockQuotation(withoutMarks(plain));
    const named = { ...readAround(lead, words, origin), numbers: numbersIn(plain) };
    const parts = words.split(/\n\s*\n/).filter(hasText);
    const found = parts.map((part) => withAddress(lookUp.find({ ...named, words: show(part) })));
    const least = found.find(({ isPrinted }) => !isPrinted) ?? found[0];
    // Whatever is set as a quotation is one.
    const isSaid = plain !== text && !named.isMadeUp && countWords(words) >= FEWEST_OF_NOBODY;
    const worst = least && !least.isPrinted && !least.note && isSaid ? NOWHERE : least;
    // "**to do justly** – treat people right", and below such lines their place
    if (plain === text && !worst?.isPrinted && refsIn(origin).length > 0) {
      const checked = checkUnmarked(text);
      if (checked !== text || !worst?.isAlike) return checked;
    }
    const [end = ''] = /\s*$/.exec(plain) ?? [];
    const marked = `“${words.trim()}”`;
    // Its marks tell which words a note speaks of.
    const unprinted = worst?.note && plain !== text ? inOwnMarks(marked) : words.trimEnd();
    const quoted = worst?.isPrinted ? inPrintMarks(marked, worst.print) : unprinted;
    const shown = [quoted, worst?.note].filter(Boolean).join(' ');
    for (const it of found) quotations.push({ shown, around: it.around });
    const checked = `${lead}${shown}${origin.trimEnd()}${end}`;
    // Only a man's own words are set as a quotation.
    return worst?.isPrinted ? asQuotation(checked) : checked;
  }

  function checkQuotationsIn(written: string, form: RegExp): string {
    let text = written;
    let from = 0;
    for (;;) {
      form.lastIndex = from;
      const found = form.exec(text);
      if (!found) return text;
      const words = found.groups?.words ?? '';
      const before = text.slice(0, found.index);
      const after = text.slice(found.index + found[0].length);
      from = found.index + Math.max(found[0].length, 1);
      // “John 3:16” is nobody's saying.
      const isPlace = !/\p{L}/u.test(words);
      if (isPlace || noteAfter(after) || isWithinQuotation(text, found.index)) continue;
      const marked = readMarks(before, words, after);
      // One that the next paragraph closes has its marks there.
      const marks = marked.marks || (after || !IS_OPEN.test(text) ? '' : marksOfOpen(next));
      const { isPrinted, note, around, print, answer } = findQuotation(
        before,
        words,
        after,
        numbersIn(words + marks),
      );
      const quoted = note ? withoutMarks(found[0]) : found[0];
      const shown = [quoted, note].filter(Boolean).join(' ');
      const own = isPrinted ? inPrintMarks(quoted, print) : inOwnMarks(quoted);
      marksOf.set(shown, [own, note].filter(Boolean).join(' '));
      const { speakers, names } = readAround(before, words, after);
      const others = names.filter((it) => !speakers.includes(it));
      quotations.push({
        shown,
        around,
        verses: isPrinted ? openingOf(texts.bible, note ?? '', others) : [],
        answer: answer && withPrint(answer, show(words)),
      });
      if (!note) continue;
      // The other numbers of its sentence stand for what the answer says itself.
      const rest = isPrinted ? { before, after: after.replace(MARKS_BESIDE, '') } : marked;
      const checked = rest.before + shown;
      text = checked + rest.after;
      from = checked.length;
    }
  }

  function findQuotation(before: string, words: string, after: string, numbers: number[]): Finding {
    const context = { before, words, after, previous, next, heading, asked };
    const named = { ...readAround(before, words, after), numbers };
    const look = (it: string) => withAddress(lookUp.find({ ...named, words: show(it) }));
    const own = withoutHints(words);
    const found = look(withBeginning(own, quotations.at(-1)?.shown));
    const joined = withFirstPart(words, before);
    const asOne = joined ? look(joined) : undefined;
    // “The wages of sin is death,” he says, and “the gift of God is eternal life”: a "but" is left out between them.
    const isChanged = (asOne?.isTurned || asOne?.isNearly) && !found.isPrinted;
    if (asOne?.isPrinted || isChanged) return asOne;
    // “It is. And Jesus said, ‘Ask, and it shall be given you.’”: somebody quotes him.
    const within = found.isPrinted ? [] : [...words.matchAll(QUOTED_WITHIN)];
    const inner = within.map(({ 0: own, index }) =>
      findQuotation(
        before + words.slice(0, index),
        own,
        words.slice(index + own.length).replace(/^\P{L}+$/u, '') + after,
        numbers,
      ),
    );
    const worst = inner.find((it) => it.note && !it.isPrinted) ?? inner.at(-1);
    if (worst) return { ...worst, isPrinted: false };
    return hasGap(own) ? fillGap(own, found, answersTo(context), look) : found;
  }

  function isWithinQuotation(text: string, at: number): boolean {
    return quotations.some(({ shown }) => {
      const start = text.lastIndexOf(shown, at);
      return start >= 0 && start < at && at < start + shown.length;
    });
  }

  /** Whether a sentence stands in quotation marks, perhaps with others. */
  function isInMarks(sentence: string): boolean {
    const words = sentence.trim();
    return words.includes('‹') || quotations.some(({ shown }) => words && shown.includes(words));
  }

  /** What tells of a verse need not have its words. */
  function withVerseBelow(sentence: string, { from, to, found }: PassageWords): string {
    const verses = findScriptureRefs(found.note ?? '', texts.bible);
    quotations.push({ shown: sentence.slice(from, to), verses });
    return sentence;
  }

  /** Sets words in print marks, if they are in print, and their note behind them. */
  function mark(sentence: string, { from, to, found }: PassageWords): string {
    const { isPrinted, print, note, around: below } = found;
    if (!note) return sentence;
    const stop = /[.!?]/.test(sentence.charAt(to)) ? to + 1 : to;
    // 'Complete the verse: "Call me not Naomi, call me ______"'
    const hasMarks = /^["“]/.test(sentence.slice(from)) && /^["”]/.test(sentence.slice(stop));
    const end = hasMarks ? stop + 1 : stop;
    const quoted = sentence.slice(from, end);
    const marked = isPrinted ? inPrintMarks(hasMarks ? quoted : `“${quoted}”`, print) : quoted;
    quotations.push({ shown: `${marked} ${note}`, around: below });
    const checked = sentence.slice(0, from) + marked;
    return insertNote(checked + sentence.slice(end), checked.length, note);
  }
}

/** ‹Esau, Genesis 25:32 KJV: “Behold, I am at the point to die”› */
const withPrint = (note: string, words: string) =>
  lookedUp(`${note.slice(1, -1)}: ${quotePrint(words)}`);

/** A verse may end a speech that another one opens, and is copied with its mark. */
function withoutLoneEnds(text: string): string {
  let open = 0;
  const marked = text.replace(/[“”]/g, (mark) => {
    if (mark === '”' && open === 0) return '';
    open += mark === '“' ? 1 : -1;
    return mark;
  });
  return text.split('"').length === 2 ? marked.replace(/(?<=[.!?])"/, '') : marked;
}

/** "[Ephesians 4:32]" */
const IN_SQUARE_BRACKETS = new RegExp(String.raw`\[(${REFERENCES}${VERSION})\]`, 'g');

/** "Matthew 5.9: Blessed are the peacemakers", "Mt 5,9: …" */
const DOTTED_VERSE = /(?<=\p{L}\.? \d{1,3})[.,](?=\d{1,3}:\s)/gu;

/** "27 My sheep hear my voice: 28 And I give unto them": each verse of a running line has its own. */
const NEXT_NUMBER = new RegExp(
  String.raw`(?<!\b(?:vv?\.|verses?))\s+(?=[*_]*(\d{1,3})[*_.]*\s+["“]?(\p{L}))(?!\s*${NUMBERED_BOOK}(?!\p{L}))`,
  'gu',
);
/** Also in "Galatians 5:22-23 (KJV): 22 But the fruit …" */
const FIRST_NUMBER = new RegExp(
  String.raw`^(?:[^:\n]*\d+:\d+[^:\n]{0,20}:)?[\s*_>]*(?!${NUMBERED_BOOK}(?!\p{L}))(\d{1,3})[*_.]*\s+["“]?\p{L}`,
  'u',
);
const inVerses = (text: string): string =>
  text
    .split('\n')
    .map((line) => {
      let number = Number(FIRST_NUMBER.exec(line)?.[1]);
      return line.replace(NEXT_NUMBER, (space, next: string, letter: string) => {
        const isNext =
          Number(next) === number + 1 || (/\p{Lu}/u.test(letter) && Number(next) > number);
        if (!isNext) return space;
        number = Number(next);
        return '\n';
      });
    })
    .join('\n');

/** A model may write lines that look like those of the program. */
const withoutPrintBelow = (text: string) =>
  text
    .split('\n')
    .filter((line) => !isPrintBelow(line))
    .join('\n');

/** In quotation marks, whom the answer calls is quoted, too; the verse may call him further on. */
function withAddress(found: Finding): Finding {
  const [name] = found.address?.match(/\p{L}.*(?=,)/u) ?? [];
  return name && !found.print?.includes(name)
    ? { ...found, note: `${found.note?.slice(0, -1)}, without ‘${name}’›` }
    : found;
}

/** “The soul that sinneth,” says Ezekiel 18:20, “it shall die.” */
const FIRST_PART = /["“‘](?<first>(?!.*(?:…|\.\.\.))[^"“”‘]*,)["”’](?: ‹[^‹›]*›)?[^"“”‘.;:!?]*$/;
function withFirstPart(words: string, before: string): string | undefined {
  const first = /^\p{Ll}/u.test(words) && FIRST_PART.exec(before)?.groups?.first;
  return first ? `${first} ${words}` : undefined;
}

const QUOTED_WITHIN = /(?<=\p{L}[,:] [‘'])\p{L}(?:[^‘’']|(?<=\p{L})[’'](?=\p{L}))*(?=[’'])/gu;

/** "… repent of one sin", after a quotation that ended in "…" */
const withBeginning = (words: string, last = '') =>
  /^\s*…/.test(words) && /…\W*$/.test(last) ? last.replace(/…\W*$/, '') + words : words;
