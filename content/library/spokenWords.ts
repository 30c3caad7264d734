/** What people say in several paragraphs without marks: a dialogue, or what one tells of himself. */
import { withoutQuotations } from '@core/text/quotations';

/** "Girl. You can tell me about Christ." */
const TURN =
  /^((?:(?:Dr|Mrs?)\. )?(?!(?:Drs?|Mrs?|Messrs|Miss|Prof|Rev|Sir|St|[IVX]+)\b)\p{Lu}[\p{L}’']*)\. ?(?:— ?)?["“]?\p{Lu}/u;
const ANSWER = /^A(?:ns)?\. /;
const OPENS_DIALOGUE = /:—?$|\bfollowing\b[^.?!]*\.$/i;

/** "Soon after I began, said he, to preach" */
const SAYS_WITHIN = /^[^.“]{0,80}, (?:said|says) (?:he|she|Mrs?\. \p{L}+),/u;
/** "She writes: “Alone I take my pen.”": what follows is still hers. */
const WRITES = /\b(?:writes|wrote|continues|adds)\b[^“]{0,80}[:,—] ?“[^”]*”$/;
const TELLS_OF_HIMSELF =
  /^(?:[^.“]|(?<=\bMrs?)\.)*\bI (?:\p{Ll}+ly )?(?:began|came|felt|found|had|left|saw|took|was|went|\p{Ll}{3,}ed)\b/u;

/** The place itself where none begins there. */
export function endOfSpeech(texts: string[], start: number): number {
  const text = texts[start] ?? '';
  const above = texts[start - 1] ?? '';
  if (TELLS_OF_HIMSELF.test(text) && (SAYS_WITHIN.test(text) || WRITES.test(above))) {
    return endOfRun(texts, start, (line) => /\bI\b/.test(withoutQuotations(line)));
  }
  const isDialogue = TURN.test(text) || ANSWER.test(texts[start + 1] ?? '');
  if (!isDialogue || !OPENS_DIALOGUE.test(above)) return start;
  const end = endOfRun(texts, start, (line) => TURN.test(line) || !/\p{L}/u.test(line));
  const speakers = texts.slice(start, end).flatMap((line) => TURN.exec(line)?.[1] ?? []);
  // In a list, such as of books by "C. Hahn", no name comes again and again.
  return new Set(speakers).size * 2 <= end - start ? end : start;
}

function endOfRun(texts: string[], start: number, goesOn: (text: string) => boolean): number {
  const end = texts.findIndex((line, at) => at > start && !goesOn(line));
  return end < 0 ? texts.length : end;
}
