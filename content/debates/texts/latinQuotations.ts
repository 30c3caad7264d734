/**
 * In an English speech, Latin is read from others, and so is the English behind it that says the same.
 * The prints set neither apart.
 */
import type { DebateContentItem } from '@contract/debates';
import { sentenceStarts } from '@core/text/sentences';
import { endOf, type Span, textOf } from '@core/text/spans';

const LATIN = new Set(
  [
    'ab ac ad atque aut autem cum de dei deus dicit eius ejus enim ergo esse est et etiam ex haec hoc',
    'id ille ipse ita meum nec nisi non omnes omnia per pro quae quam qui quia quid quidem quo quod',
    'quoniam quum se secundum sed si sic sicut sine sit sunt tamen ut vel vero vt',
  ].flatMap((line) => line.split(' ')),
);
const ENGLISH = new Set(
  [
    'and are as be but by for from hath haue have he her it my not of or our saith sayd sayeth sayth',
    'said shall should so that the their they this thus to vnto unto was we were which with writeth you your',
  ].flatMap((line) => line.split(' ')),
);
/** With fewer, it is a saying or a term of logic. */
const FEWEST_WORDS = 8;
const FEWEST_LATIN = 2;
/** Who says "Here you see" speaks for himself again. */
const HIS_OWN =
  /^(?:And |But )?(?:Here|Hence|How|So|These|This|Thus|What|Where\w*|Which|You|Your|Nowe?|Did|Could|I|(?:From|In|[UV]pon) (?:which|these))\b/;
/** Of Greek the transcript has nothing but a gap. */
const READS_GREEK = /^\[…\]\. |\breade [^.]{0,20}\bin Englishe?\b[^.]*\. /;
/** For each word of Latin. */
const ENGLISH_WORDS = 1.2;

/** Marks what a speaker has from others in Latin; where he translates it all, his English too. */
export function markLatin(items: DebateContentItem[], isTranslated = false): void {
  for (const item of items) {
    const { speaker, type, quoted, text = '', others = [] } = item;
    if (!speaker || type || quoted !== undefined) continue;
    const latin = latinIn(text);
    const spans = isTranslated
      ? [...latin.map((span) => withTranslation(text, span)), ...translatedGreek(text)]
      : latin.filter((span) => !wordsOf(textOf(text, span)).some(isEnglish));
    if (spans.length > 0) item.others = [...others, ...spans];
  }
}

const wordsOf = (text: string) => [...text.matchAll(/\p{L}+/gu)];
const isLatin = ({ 0: word }: RegExpExecArray) => LATIN.has(word.toLowerCase());
const isEnglish = ({ 0: word }: RegExpExecArray) => ENGLISH.has(word.toLowerCase());

/** The sentences that stand between two English words, without those that lead up to them. */
function latinIn(text: string): Span[] {
  const runs: RegExpExecArray[][] = [[]];
  for (const word of wordsOf(text)) {
    if (isEnglish(word)) runs.push([]);
    else runs.at(-1)?.push(word);
  }
  return runs.flatMap((run) => {
    const [first, last] = [run.find(isLatin), run.findLast(isLatin)];
    if (!first || !last || run.length < FEWEST_WORDS) return [];
    if (run.filter(isLatin).length < FEWEST_LATIN) return [];
    const start = run[0]?.index ?? 0;
    const before = text.slice(start, first.index + 1);
    const index = start + (/^.*[.:;,] (?=\p{Lu})/su.exec(before)?.[0].length ?? 0);
    const [end = ''] = /^.*?[.?!](?=\s|$)|^.*$/s.exec(text.slice(last.index)) ?? [];
    return [{ index, length: last.index + end.length - index }];
  });
}

function withTranslation(text: string, latin: Span): Span {
  const start = endOf(latin) + 1;
  if (HIS_OWN.test(text.slice(start))) return latin;
  const most = ENGLISH_WORDS * wordsOf(textOf(text, latin)).length;
  const end = sentenceStarts(text).find(
    (it) =>
      it > start && (HIS_OWN.test(text.slice(it)) || wordsOf(text.slice(start, it)).length >= most),
  );
  return { index: latin.index, length: (end ?? text.length) - latin.index };
}

function translatedGreek(text: string): Span[] {
  const greek = READS_GREEK.exec(text);
  if (!greek) return [];
  const index = greek.index + greek[0].length;
  const end = sentenceStarts(text).find((it) => it > index && HIS_OWN.test(text.slice(it)));
  return [{ index, length: (end ?? text.length) - index }];
}
