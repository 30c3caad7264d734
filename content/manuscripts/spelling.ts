import type { InterlinearWord } from '@contract/interlinear';
import { dictionaryForm, withoutPunctuation } from '@core/morphology/greekForms';
import { Tally } from '../originals/tally';
import type { WitnessWord } from './readWitness';

/** A word of an edition. */
export interface Form {
  /** Without accents. */
  plain: string;
  /** As printed, without punctuation. */
  shown: string;
  sound: string;
}

const SACRED_LEMMAS =
  'θεός κύριος Ἰησοῦς Χριστός πνεῦμα πνευματικός πνευματικῶς πατήρ υἱός μήτηρ ἄνθρωπος Ἰσραήλ Ἰερουσαλήμ Δαυίδ οὐρανός σωτήρ σταυρός σταυρόω συσταυρόω';

/** Names that are cut short in another way. */
const CUT_NAMES: Record<string, string> = { ιη: 'ιησου.*', ιηλμ: 'ιερουσαλημ' };

/** How the words begin that a numeral can stand for. */
const NUMBERS: Record<string, string> = {
  α: 'εισ|μι|εν|πρωτ',
  β: 'δυο|δυσ|δευτερ',
  γ: 'τρ',
  δ: 'τεσσ[αε]ρ(?!ακ)|τεταρτ',
  ε: 'πε[νμ]',
  ϛ: 'ε[ξκ]',
  ζ: 'επτα|εβδομ',
  η: 'οκτω|ογδο',
  θ: 'εν',
  ι: 'δεκα',
  ια: 'ενδεκα',
  ιβ: 'δωδεκ',
  ιδ: 'δεκατεσσ',
  ιε: 'δεκαπεντε',
  ιη: 'δεκαοκτω',
  κ: 'εικοσι',
  λ: 'τριακοντα',
  μ: 'τεσσερακοντα|τεσσαρακοντα',
  ν: 'πεντηκο',
  ξ: 'εξηκοντα',
  ο: 'εβδομηκοντα',
  π: 'ογδοηκοντα',
  ϟ: 'ενενηκοντα',
  ρ: 'εκατον',
  σ: 'διακοσι',
  τ: 'τριακοσι',
  υ: 'τετρακοσι',
  φ: 'πεντακοσι',
  χ: 'εξακοσι',
};

const FULL_FORMS = new Map(
  Object.entries({
    δ: 'δε',
    αλλ: 'αλλα',
    ουδ: 'ουδε',
    μηδ: 'μηδε',
    ουκ: 'ου',
    ουχ: 'ου',
    εξ: 'εκ',
    απ: 'απο',
    αφ: 'απο',
    επ: 'επι',
    εφ: 'επι',
    υπ: 'υπο',
    υφ: 'υπο',
    δι: 'δια',
    κατ: 'κατα',
    καθ: 'κατα',
    μετ: 'μετα',
    μεθ: 'μετα',
    παρ: 'παρα',
    αντ: 'αντι',
    εμ: 'εν',
    εγ: 'εν',
    συμ: 'συν',
    ουτω: 'ουτωσ',
    αχρι: 'αχρισ',
    μεχρι: 'μεχρισ',
    δαβιδ: 'δαυιδ',
    καγω: 'καιεγω',
    καμοι: 'καιεμοι',
    καμε: 'καιεμε',
  }),
);

/** The letters of a word, each σ alike. It is asked for every word of every witness. */
export const plainForm = remember((word) =>
  word
    .normalize('NFD')
    .toLowerCase()
    .replace(/[^α-ω]/g, '')
    .replaceAll('ς', 'σ'),
);

function remember(work: (word: string) => string): (word: string) => string {
  const results = new Map<string, string>();
  return (word) => {
    const result = results.get(word) ?? work(word);
    results.set(word, result);
    return result;
  };
}

export function readForms(words: string[]): Form[] {
  const forms = new Map<string, Form>();
  for (const word of words) {
    const plain = plainForm(word);
    if (forms.has(plain)) continue;
    const shown = withoutPunctuation(word);
    forms.set(plain, { plain, shown, sound: soundKey(plain) });
  }
  return [...forms.values()];
}

/** Words with the same key are one form, however it is spelled or cut short. */
export function formKey(plain: string): string {
  const full = (FULL_FORMS.get(plain) ?? plain).replace(/^κακει/, 'καιεκει');
  const isNeuter = /^(?:ουδ|μηδ)εν$/.test(full);
  return shortVowels(isNeuter ? full : full.replace(/(?<=..[ει])ν$/, ''));
}

/** Scribes write ει for ι and αι for ε, and the other way round. */
function shortVowels(plain: string): string {
  return plain.replaceAll('ει', 'ι').replaceAll('αι', 'ε');
}

/** Spellings with the same key sounded alike. */
function soundKey(plain: string): string {
  return formKey(plain.replace(/(?<=[ηω])(?<!πρω)ι$/, ''))
    .replace(/ν(?=[κγχξ])/g, 'γ')
    .replace(/ν(?=[πβφμψ])/g, 'μ')
    .replace(/οι|[ηυ]/g, 'ι')
    .replaceAll('ω', 'ο')
    .replace(/(.)\1+/g, '$1');
}

const SHORTEST_GUESS = 5;

/** Writes the words of manuscripts as editions spell them: those of the same verse first. */
export function createSpelling(words: InterlinearWord[]) {
  const [accented, sounds, sacred] = [new Tally(), new Tally(), new Tally()];
  const [analyses, spellings] = [new Tally(), new Tally()];
  for (const { t, l, m } of words) {
    const plain = plainForm(t);
    accented.add(plain, dictionaryForm(t, l));
    sounds.add(soundKey(plain), plain);
    if (SACRED_LEMMAS.split(' ').includes(l)) sacred.add('', plain);
    analyses.add(plain, `${l} ${m}`);
    spellings.add(`${l} ${m}`, plain);
  }
  const sacredForms = sacred.ranked('').map(([plain]) => plain);
  /**
   * The same for all spellings of a form: for εἶπαν and εἶπον, ἑόρακεν and ἑώρακεν, but not for
   * ἔχομεν and ἔχωμεν, nor for μικρός and μικρότερος.
   */
  const keyOf = remember((plain) => {
    const usual = spellings.usual(analyses.usual(plain) ?? '') ?? plain;
    return formKey(Math.abs(usual.length - plain.length) < 2 ? usual : plain);
  });

  /** Several words for a long number. */
  function spell({ text, short }: WitnessWord, verse: Form[]): string {
    if (short === 'name') return fullName(text, verse);
    if (short === 'number') return fullNumber(text, verse);
    const sound = soundKey(text);
    if (accented.total(text) > 0) {
      if (verse.some(({ plain }) => plain === text)) return text;
      const isMeant = ({ plain }: Form) => shortVowels(plain) === shortVowels(text);
      return verse.find((form) => form.sound === sound && isMeant(form))?.plain ?? text;
    }
    const guess = text.length < SHORTEST_GUESS ? undefined : sounds.usual(sound);
    return verse.find((form) => form.sound === sound)?.plain ?? guess ?? text;
  }

  /** A sacred name keeps its first and last letter, and some between them. */
  function fullName(text: string, verse: Form[]): string {
    const pattern = new RegExp(`^${CUT_NAMES[text] ?? [...text].join('.*')}$`);
    const found = verse.find(({ plain }) => sacredForms.includes(plain) && pattern.test(plain));
    return found?.plain ?? sacredForms.find((plain) => pattern.test(plain)) ?? text;
  }

  /** Without accents where they depend on the sense: η is ἡ, ἤ and ᾗ. */
  function show(plain: string, verse: Form[]): string {
    const [[usual = '', count = 0] = []] = accented.ranked(plain);
    const near = verse.find((form) => form.plain === plain)?.shown;
    if (near) return usual === usual.toLowerCase() ? near.toLowerCase() : near;
    const isClear = count > 0.9 * accented.total(plain);
    return isClear ? withinText(usual) : plain.replace(/σ(?= |$)/g, 'ς');
  }

  return { spell, show, keyOf };
}

/** A numeral as the words that the editions have in this verse. */
function fullNumber(text: string, verse: Form[]): string {
  // The sign for six is often written as a sigma.
  const letters = text.replace(/(?<=.)σ$|ς/, 'ϛ');
  const parts = NUMBERS[letters] ? [letters] : [...letters];
  const words = parts.map((part) => {
    const pattern = new RegExp(`^(?:${NUMBERS[part] ?? part})`);
    return verse.find(({ plain }) => pattern.test(plain))?.plain ?? part;
  });
  return words.join(' ');
}

/** With a grave accent on the last syllable, since other words follow. */
function withinText(word: string): string {
  return word
    .normalize('NFD')
    .replace(/\u0301(?=[^αεηιουω]*$)/, '\u0300')
    .normalize();
}
