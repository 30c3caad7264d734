/** Who speaks in a verse, read from a version that has quotation marks. */
import { FUZZY_STOP_WORDS } from '@core/text/fuzzy/tokens';
import { SAYS } from '@core/text/sayingVerbs';
import { isNamed, speakerAfter, speakersBefore } from './speakers';

/** A speech goes on over many paragraphs, each of which opens it anew. */
const SPEECH = /“[^”]*(?:”|$)/gu;
/** "Moses went to Pharaoh and said", "Jesus told Peter" */
const LEADS_TO_OBJECT = new RegExp(
  String.raw`(?:\b(?:to|of|by|with|from|for|at|in|on|against|toward|saw|and to)|${SAYS})\s+(?:the\s+)?$`,
  'u',
);
const SENTENCE = /[^.!?]*$/u;

/** What tells who speaks the speeches that reach into the text after `before`. */
export function reportsOf(before: string, verse: string): string[] {
  const text = `${before} ${verse}`;
  return [...text.matchAll(SPEECH)]
    .filter(({ index, 0: speech }) => index + speech.length > before.length + 1)
    .map(({ index, 0: speech }) => {
      const [above = ''] = SENTENCE.exec(text.slice(0, index).split('”').at(-1) ?? '') ?? [];
      const [below = ''] = /^[^.!?“]*/u.exec(text.slice(index + speech.length)) ?? [];
      return `${above}“”${below}`;
    });
}

/** Whether a report names the man as the speaker; undefined where it names nobody. */
export function isSpeakerIn(name: string, report: string): boolean | undefined {
  const [above = '', below = ''] = report.split('“”');
  const places = [...above.matchAll(/\p{Lu}[\p{L}-]*/gu)].filter(([word]) => isNamed(name, word));
  // "Job’s wife said"
  const isSubject = ({ index, 0: word }: RegExpExecArray) =>
    !LEADS_TO_OBJECT.test(above.slice(0, index)) && !/^[’']/.test(above.slice(index + word.length));
  if (places.some(isSubject)) return true;
  const named = [...speakersBefore(above), ...speakerAfter(below).names].filter(
    (other) => !other.every((word) => FUZZY_STOP_WORDS.has(word)),
  );
  if (named.some((other) => other.includes(name))) return true;
  return places.length > 0 || named.length > 0 ? false : undefined;
}
