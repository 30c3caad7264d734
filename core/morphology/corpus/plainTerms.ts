/*
 * Puts grammar into words for a reader: labels for the features, everyday glosses for their
 * values, and one line that describes a whole parsing. It also decides which features a search
 * offers once a part of speech is chosen. The tables are keyed by the values as the feature
 * records write them, and a value without an entry is shown as it stands. Nothing is kept between
 * calls, so the functions can be called in any order.
 */
import type { MorphFeats, MorphField } from '@contract/morphology';
import { isDeponent, readGreekCode } from '@core/bible/greekCodes';

/** What each feature is called above its choices. */
export const FEATURE_FIELD_LABELS: Record<MorphField, string> = {
  pos: 'kind of word',
  tense: 'tense',
  voice: 'voice',
  mood: 'mood',
  case: 'case',
  person: 'person',
  number: 'number',
  gender: 'gender',
  degree: 'degree',
  type: 'kind',
  stem: 'stem',
  conjugation: 'form',
  state: 'state',
  language: 'language',
};

/**
 * Two keys may share a name, as "det" and "art" do. "noun" and "verb" have no entry, because they
 * are already written in full and come back unchanged.
 */
const PARTS_OF_SPEECH = new Map([
  ['adj', 'adjective'],
  ['det', 'article'],
  ['art', 'article'],
  ['pron', 'pronoun'],
  ['prep', 'preposition'],
  ['conj', 'conjunction'],
  ['adv', 'adverb'],
  ['ptcl', 'particle'],
  ['intj', 'interjection'],
  ['num', 'number'],
  ['suffix', 'pronoun suffix'],
  ['om', 'object marker'],
]);

/** The corpora write some parts of speech in short. */
export const partOfSpeechName = (pos: string) => PARTS_OF_SPEECH.get(pos) ?? pos;

/** Grammar in everyday words. */
const GLOSSES: Partial<Record<MorphField, Map<string, string>>> = {
  pos: new Map([
    ['verb', 'action word'],
    ['noun', 'naming word'],
    ['adj', 'describing word'],
    ['det', 'the'],
    ['pron', 'stand-in word'],
    ['prep', 'position word'],
    ['conj', 'joining word'],
    ['adv', 'manner word'],
    ['ptcl', 'small word'],
    ['intj', 'exclamation'],
    ['num', 'number'],
    ['adjective', 'describing word'],
    ['adverb', 'manner word'],
    ['conjunction', 'joining word'],
    ['particle', 'small word'],
    ['preposition', 'position word'],
    ['pronoun', 'stand-in word'],
    ['suffix', 'attached pronoun'],
  ]),
  tense: new Map([
    ['aorist', 'simple, as an event'],
    ['present', 'ongoing'],
    ['imperfect', 'ongoing in the past'],
    ['perfect', 'done, with lasting result'],
    ['pluperfect', 'done, before a past time'],
  ]),
  voice: new Map([
    ['active', 'subject acts'],
    ['middle', 'subject acts for itself'],
    ['passive', 'subject acted on'],
  ]),
  mood: new Map([
    ['indicative', 'statement'],
    ['imperative', 'command'],
    ['subjunctive', 'may, should, so that'],
    ['optative', 'wish'],
    ['infinitive', 'to …'],
    ['participle', '…ing, …ed'],
  ]),
  case: new Map([
    ['nominative', 'subject'],
    ['genitive', 'of'],
    ['dative', 'to, for, with'],
    ['accusative', 'object'],
    ['vocative', 'addressed'],
  ]),
  person: new Map([
    ['first', 'I, we'],
    ['second', 'you'],
    ['third', 'he, she, it, they'],
  ]),
  number: new Map([
    ['singular', 'one'],
    ['plural', 'more than one'],
    ['dual', 'two'],
  ]),
  gender: new Map([
    ['common', 'either'],
    ['both', 'either'],
  ]),
  degree: new Map([
    ['comparative', 'more, …er'],
    ['superlative', 'most, …est'],
  ]),
  stem: new Map([
    ['qal', 'simple'],
    ['niphal', 'simple passive'],
    ['piel', 'intensive'],
    ['pual', 'intensive passive'],
    ['hiphil', 'causative'],
    ['hophal', 'causative passive'],
    ['hithpael', 'reflexive'],
    ['peal', 'simple (Aramaic)'],
    ['pael', 'intensive (Aramaic)'],
    ['aphel', 'causative (Aramaic)'],
    ['haphel', 'causative (Aramaic)'],
    ['peil', 'simple passive (Aramaic)'],
  ]),
  conjugation: new Map([
    ['perfect', 'completed'],
    ['imperfect', 'not completed'],
    ['sequential imperfect', 'and then … (narrative)'],
    ['sequential perfect', 'and … (following on)'],
    ['imperative', 'command'],
    ['jussive', 'let him …'],
    ['cohortative', 'let me, let us …'],
    ['infinitive construct', 'to …'],
    ['infinitive absolute', 'emphatic, surely'],
    ['participle active', '…ing'],
    ['participle passive', '…ed'],
  ]),
  state: new Map([
    ['absolute', 'standing alone'],
    ['construct', '… of'],
    ['determined', 'the (Aramaic)'],
  ]),
  language: new Map([
    ['hebrew', 'Hebrew'],
    ['aramaic', 'Aramaic'],
  ]),
};

/** `term` is empty when the value is plain enough by itself. */
export function plainTerm(field: MorphField, value: string): { plain: string; term: string } {
  // For the mood "imperative" this gives plain "command" and term "imperative". The gender
  // "masculine" has no gloss, so it becomes the plain text itself with an empty term. A field
  // without a table, such as type, goes the same way.
  const gloss = GLOSSES[field]?.get(value);
  return gloss ? { plain: gloss, term: value } : { plain: value, term: '' };
}

/** The features that a search offers for a part of speech, given what is chosen already. */
export function guidedFields(
  corpusId: string,
  pos: string | undefined,
  { mood, conjugation = '' }: MorphFeats,
): MorphField[] {
  // Any id other than "greek-nt" gets the Hebrew choices, so a further corpus needs its own branch
  // here. The conjugation defaults to an empty string because hebrewFields calls startsWith on it;
  // the mood is only compared and may stay undefined.
  return corpusId === 'greek-nt' ? greekFields(pos, mood) : hebrewFields(pos, conjugation);
}

function greekFields(pos: string | undefined, mood: string | undefined): MorphField[] {
  // The cases must be spelt as the Greek records spell them: "det" and "adj" here, where the
  // Hebrew function has "adjective" and "pronoun" in full.
  switch (pos) {
    case 'verb':
      // The mood stands first in each of the three verb lists, so it can still be changed after
      // the other choices have narrowed to suit it.
      if (mood === 'infinitive') return ['mood', 'tense', 'voice'];
      if (mood === 'participle') return ['mood', 'tense', 'voice', 'case', 'number', 'gender'];
      // A verb whose mood is not chosen yet also ends here, and is offered person and number like
      // a finite verb.
      return ['mood', 'tense', 'voice', 'person', 'number'];
    case 'noun':
    case 'det':
      return ['case', 'number', 'gender'];
    case 'adj':
      return ['case', 'number', 'gender', 'degree'];
    case 'pron':
      return ['type', 'case', 'number', 'gender', 'person'];
    default:
      // With no part of speech, or one without a case above, no features are offered.
      return [];
  }
}

function hebrewFields(pos: string | undefined, conjugation: string): MorphField[] {
  switch (pos) {
    case 'verb':
      // The prefix covers both "infinitive construct" and "infinitive absolute"; neither is
      // offered person, gender or number. The next test likewise covers active and passive
      // participles.
      if (conjugation.startsWith('infinitive')) return ['stem', 'conjugation'];
      if (conjugation.startsWith('participle')) {
        return ['stem', 'conjugation', 'gender', 'number', 'state'];
      }
      // An empty conjugation starts with neither prefix, so a verb without a chosen form gets the
      // list of the finite forms.
      return ['stem', 'conjugation', 'person', 'gender', 'number'];
    case 'noun':
    case 'adjective':
      return ['gender', 'number', 'state'];
    case 'pronoun':
      return ['type', 'person', 'gender', 'number'];
    case 'suffix':
      return ['person', 'gender', 'number'];
    default:
      return [];
  }
}

/** "aorist active indicative, third person singular". Only a Greek word's code tells a deponent. */
export function parsingWords(feats: MorphFeats, hebrew: boolean, code = ''): string {
  const { pos, person } = feats;
  // Stays undefined without a person, so that the word "person" does not stand alone in the
  // result.
  const personWords = person && `${person} person`;
  // Drops what is missing before joining, so a gap in the record leaves no double space.
  const join = (...words: (string | undefined)[]) => words.filter(Boolean).join(' ');

  if (pos === 'verb') {
    // The deponent mark comes from the code and not from the features, so a caller who leaves the
    // code out gets the same words without it.
    const deponent = !hebrew && isDeponent(readGreekCode(code)) ? 'deponent' : '';
    // The head names the form and the ending says who or what it fits. In Greek a case marks a
    // participle, which is told by case, number and gender; other verbs by person and number. A
    // Hebrew verb may give "qal sequential imperfect, third person masculine singular".
    const [head, ending] = hebrew
      ? [join(feats.stem, feats.conjugation), join(personWords, feats.gender, feats.number)]
      : [
          join(feats.tense, feats.voice, deponent, feats.mood),
          feats.case
            ? join(feats.case, feats.number, feats.gender)
            : join(personWords, feats.number),
        ];
    // An infinitive has an empty ending; the filter then keeps a comma from trailing, as in
    // "aorist active infinitive".
    return [head, ending].filter(Boolean).join(', ');
  }
  if (hebrew) {
    // An adjective is mostly of the type "adjective".
    const type = feats.type === pos ? '' : feats.type;
    return join(pos, type, feats.gender, feats.number, feats.state);
  }
  const form = join(feats.case, feats.number, feats.gender, feats.degree);
  // A Greek word with a form is told by the form alone, as "genitive singular masculine". Only one
  // without it, such as a preposition, is named by its part of speech; an empty record gives an
  // empty string.
  return form || partOfSpeechName(pos ?? '');
}
