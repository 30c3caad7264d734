import { IRREGULAR_VERBS } from '@core/bible/irregularVerbs';
import { wordKey } from '@core/bible/words';
import { AUXILIARIES, isContentWord, MODALS, PARTICLES, SMALL_WORDS, SUBJECTS } from './smallWords';
import type { TaggedVerse } from './taggedKjv';

const OLD_FORMS = `abode abide, bare bear, begat beget, born bear, brake break, burnt burn,
  clave cleave, drave drive, durst dare, dying die, forgat forget, gat get, girt gird, hewn hew,
  holden hold, holpen help, lay lay, lying lie, saith say, shewn shew, spake speak,
  stricken strike, sware swear, wist know, wot know, wrought work`;

/** Their perfect is made with "be", "he is come", which is no passive. */
const OF_MOTION =
  /^(arise|ascend|become|come|depart|descend|enter|escape|fall|flee|go|grow|pass|return|rise)$/;

const ENDING = /^(.{2,}?)(edst|eth|est|ing|ed|st|s)$/;

/**
 * Turns "he had gone out" into "go out", since word cards conjugate a verb's gloss by its code. For
 * the same reason "was made" is "make" for a passive form, and "be made" for any other.
 */
export function createVerbGloss(kjv: TaggedVerse[]) {
  const irregular = irregularForms();
  const { afterModal, vocabulary } = learnVerbs(kjv);
  const often = (form: string) => afterModal.get(form) ?? 0;

  /** The plain form of a word that is inflected as a verb. */
  function uninflected(word: string): string | undefined {
    const known = irregular.get(word) ?? irregular.get(word.replace(/e?st$/, ''));
    if (known) return known;
    const [, stem, ending = ''] = ENDING.exec(word) ?? [];
    if (!stem || (often(word) > 0 && /^(est|st|s)$/.test(ending))) return undefined;
    const stems = [`${stem}e`, stem, stem.replace(/(.)\1$/, '$1'), stem.replace(/i$/, 'y')];
    const [verb] = stems.filter(often).sort((a, b) => often(b) - often(a));
    if (verb || ending.startsWith('s')) return verb;
    return stems.find((form) => vocabulary.has(form));
  }

  return (phrase: string[], isPassive: boolean): string => {
    const words = phrase.filter((word) => !SMALL_WORDS.has(word) && !MODALS.has(word));
    const main = words.findIndex((word) => !AUXILIARIES.has(word) && !PARTICLES.has(word));
    if (main < 0)
      return AUXILIARIES.get(words.findLast((word) => AUXILIARIES.has(word)) ?? '') ?? '';
    const helper = AUXILIARIES.get(words[main - 1] ?? '') ?? 'do';
    const first = words[main] ?? '';
    const after = (word = '') => completion(phrase.slice(phrase.indexOf(word) + 1));
    const gloss = (...start: string[]) => [...start, ...after(first)].join(' ');

    const verb = uninflected(first);
    if (!verb) {
      if (helper === 'do') return often(first) > 0 ? gloss(first) : '';
      // "be afraid", "be in danger", "have need".
      return /(ed|ing)$/.test(first) ? '' : [helper, ...after(words[main - 1])].join(' ');
    }
    const readsPassive = helper === 'be' && !first.endsWith('ing') && !OF_MOTION.test(verb);
    return readsPassive && !isPassive ? gloss('be', first) : gloss(verb);
  };
}

/** What belongs to a verb of the words after it: "to pass" of "came to pass that they". */
function completion(words: string[]): string[] {
  const kept = words.filter((word) => isContentWord(word) || /^(to|of|in|at|with)$/.test(word));
  return kept.slice(0, kept.findLastIndex(isContentWord) + 1);
}

function irregularForms(): Map<string, string> {
  const modern = [...IRREGULAR_VERBS].flatMap(([verb, forms]) =>
    Object.values(forms).map((form) => [form, verb] as const),
  );
  const old = OLD_FORMS.split(',').map((pair) => pair.trim().split(' ') as [string, string]);
  return new Map([...modern, ...old]);
}

/** Which words are verbs is learned from the text: those that follow "shall" and its like. */
function learnVerbs(kjv: TaggedVerse[]) {
  const afterModal = new Map<string, number>();
  const vocabulary = new Set<string>();
  for (const verse of kjv) {
    let previous = '';
    for (const word of verse.words.map(wordKey)) {
      vocabulary.add(word);
      if (MODALS.has(previous) && !SMALL_WORDS.has(word) && !/[^s]s$/.test(word))
        afterModal.set(word, (afterModal.get(word) ?? 0) + 1);
      if (!SUBJECTS.has(word) && !/^(not|us|him|them)$/.test(word)) previous = word;
    }
  }
  return { afterModal, vocabulary };
}
