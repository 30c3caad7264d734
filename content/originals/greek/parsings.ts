import { type GreekParsing, readGreekCode, writeGreekCode } from '@core/bible/greekCodes';
import { Tally } from '../tally';
import { featuresOf } from './features';
import type { GreekWord } from './sblText';

/**
 * The text and the trees each parse every word. The text's parsing holds, but for the words listed
 * here, and for deponent verbs, which only the trees tell from others.
 */

/** What these are wherever they stand; the text has some of their uses under another name. */
const ALWAYS: Record<string, string> = {
  ADV: 'κἀκεῖ κἀκεῖθεν πῶς',
  CONJ: 'ὅτι ἵνα ὅταν εἰ κἄν',
  INJ: 'ὦ ἔα οὐά οὐαί',
  P: 'αὐτός',
  PREP: 'ἀνά',
  PRT: 'μέν ἆρα ἰδού',
};
const PARTS_OF_SPEECH = new Map(
  Object.entries(ALWAYS).flatMap(([pos, lemmas]) => lemmas.split(' ').map((lemma) => [lemma, pos])),
);

/** The text calls these adjectives everywhere; they are what the trees call them: "first", "temple". */
const OFTEN_ADVERBS = wordSet(`εὐθύς μόνος πρῶτος ὕστερος ὕστερον ὀλίγος πρότερος μακρός ταχύς ταχύ
  τάχιον δεύτερος τρίτος ἀκριβέστερον ἥδιστα ἔννυχα ἐκτενέστερον παραπλήσιον κομψότερον βέλτιον`);
const OFTEN_NOUNS = wordSet(`ἱερός χήρα πετεινόν Γαλιλαῖος μοιχαλίς πλατεῖα πλατύς στεῖρα Ἑβραΐς
  φίλος μισθωτός λεπτόν ἱλαστήριον πρόγονος πλανήτης βοηθός συνεργός`);

/** Words that the text counts under the lemma of another: that lemma and the trees', and their own. */
const OWN_LEMMAS = new Map([
  ['ὁράω οἶδα', 'οἶδα'],
  ['δέω δέομαι', 'δέομαι'],
  ['ἄρχω ἔρχομαι', 'ἔρχομαι'],
  ['ἵστημι στήκω', 'στήκω'],
  ['δουλεύω δουλόω', 'δουλόω'],
  ['πάρειμι παρίημι', 'παρίημι'],
  ['μεθύω μεθύσκω', 'μεθύσκομαι'],
  ['ἀνάθεμα ἀνάθημα', 'ἀνάθημα'],
  ['ἀποσπάω ἀπασπάζομαι', 'ἀπασπάζομαι'],
  ['ἱερός N', 'ἱερόν'],
  ['πλατύς N', 'πλατεῖα'],
  ['μακρός ADV', 'μακράν'],
]);

/** Deponents of which the trees call some uses passive. */
const DEPONENTS = wordSet(`ἀποχωρίζομαι γίνομαι δέομαι διαχωρίζομαι δωρέομαι ἐκλύομαι ἐκτρέπομαι
  εἰμί ἐνυπνιάζομαι ἐξαπορέομαι ἐπαναπαύομαι ἐπιμελέομαι εὐοδόομαι ἱλάσκομαι καταποντίζομαι κοιμάομαι
  κολλάομαι μαραίνομαι μεθύσκομαι μεταμέλομαι μιμνῄσκομαι ὀδυνάομαι ὀργίζομαι περίκειμαι
  πολιτεύομαι προσκληρόομαι προσκολλάομαι προσορμίζομαι συναυξάνομαι συνυποκρίνομαι ὑπεραίρομαι
  ὑστερέω ψεύδομαι ψύχομαι`);

const FEATURES = ['tense', 'mood', 'person', 'case', 'number', 'gender'] as const;

/** Their letters for a middle and for a passive form. */
const DEPONENT_VOICES: Record<string, string> = { M: 'D', P: 'O' };

function wordSet(lemmas: string): ReadonlySet<string> {
  return new Set(lemmas.split(/\s+/));
}

export function settleParsings(words: GreekWord[]): void {
  for (const word of words) {
    const parsing = readGreekCode(word.m);
    const { lemma, code = '' } = word.tree ?? {};
    word.l = OWN_LEMMAS.get(`${word.l} ${lemma}`) ?? word.l;
    const pos = partOfSpeech(word.l, parsing, readGreekCode(code).pos);
    word.l = OWN_LEMMAS.get(`${word.l} ${pos}`) ?? word.l;
    if (pos === parsing.pos) continue;
    setParsing(word, ['N', 'P'].includes(pos) ? { ...parsing, pos } : { pos });
  }
  markDeponents(words);
}

function partOfSpeech(lemma: string, parsing: GreekParsing, theirs: string): string {
  const { pos, gender } = parsing;
  if (pos === 'A' && theirs === 'N' && OFTEN_NOUNS.has(lemma)) return 'N';
  // "He alone", "the first fish": a masculine goes with its noun.
  const isAdverb = theirs === 'ADV' && (gender !== 'M' || lemma === 'εὐθύς');
  if (pos === 'A' && isAdverb && OFTEN_ADVERBS.has(lemma)) return 'ADV';
  // "About the sixth hour."
  if (lemma === 'ὡς' && pos === 'PREP') return 'ADV';
  return PARTS_OF_SPEECH.get(lemma) ?? pos;
}

/** "He answered" is passive in form only. The trees say so of most uses of a verb, and it holds for all. */
function markDeponents(words: GreekWord[]): void {
  const votes = new Tally();
  const verbs = words.flatMap((word) => {
    const parsing = readGreekCode(word.m);
    const { tense, voice = '' } = parsing;
    if (!DEPONENT_VOICES[voice]) return [];
    const key = `${word.l} ${tense}${voice}`;
    const theirs = readGreekCode(word.tree?.code ?? '').voice ?? '';
    if (theirs) votes.add(key, `${(voice === 'M' ? 'DNO' : 'DO').includes(theirs)}`);
    return { word, parsing, voice, key };
  });
  for (const { word, parsing, voice, key } of verbs) {
    if (DEPONENTS.has(word.l) || votes.count(key, 'true') > votes.count(key, 'false'))
      setParsing(word, { ...parsing, voice: DEPONENT_VOICES[voice] });
  }
}

function setParsing(word: GreekWord, parsing: GreekParsing): void {
  word.m = writeGreekCode(parsing);
  word.feats = {
    ...featuresOf(word.m, word.l),
    ...(word.feats.degree && { degree: word.feats.degree }),
  };
}

/** The share of the words to which the trees give another case, gender, tense or the like. */
export function disputedParsings(words: GreekWord[]): number {
  const isDisputed = ({ m, tree }: GreekWord) => {
    const [ours, theirs] = [readGreekCode(m), readGreekCode(plainCode(tree?.code ?? ''))];
    return (
      ours.pos === theirs.pos &&
      FEATURES.some((feature) => theirs[feature] && ours[feature] !== theirs[feature])
    );
  };
  return words.filter(isDisputed).length / words.length;
}

/** The trees tell kinds of pronouns and of deponent verbs apart, the text does not. */
export function plainCode(code: string): string {
  const pronoun = code.replace(/^[CDFIX]-/, 'P-').replace(/^K-/, 'R-');
  const parsing = readGreekCode(pronoun);
  const voice = { D: 'M', N: 'M', O: 'P' }[parsing.voice ?? ''] ?? parsing.voice;
  return writeGreekCode({ ...parsing, voice });
}
