import type { Folder } from '../step';
import { type Model, readModels } from './inflectionModels';
import { plainLetters } from './spelling';
import { collectWanted } from './wantedWords';

/** What a form can be, as the dictionary inflects its words. */
export interface Analysis {
  /** As the dictionary spells it, without its digit. */
  lemma: string;
  /** A code such as "N-ABL-SG-M", or "PREP". */
  code: string;
  /** The declension or conjugation. */
  group?: string;
  isSuperlative?: boolean;
  /** How often the dictionary's authors met the word. */
  uses: number;
}

/** By what the dictionary says of a word that does not change. */
const UNCHANGING: [grammar: RegExp, code: string][] = [
  [/prép/, 'PREP'],
  [/conj/, 'CONJ'],
  [/interj/, 'INTERJ'],
  [/indecl|npr|\b[mfn]\./, 'N'],
  [/./, 'ADV'],
];

/** The codes of a form, by the dictionary's words for it: "present indicative active 1st singular". */
const CODES = new Map(
  `present PRES, imperfect IMPF, perfect PERF, pluperfect PLUP, future FUT, future_perfect FUTP,
  active ACT, passive PASS, indicative IND, subjunctive SUB, imperative IMP, infinitive INF,
  participle PTCP, gerundive GERV, gerund GER, supine SUP, 1st 1, 2nd 2, 3rd 3, nominative NOM,
  genitive GEN, dative DAT, accusative ACC, ablative ABL, vocative VOC, locative LOC, singular SG,
  plural PL, masculine M, feminine F, neuter N, comparative COMP`
    .split(',')
    .map((entry) => entry.trim().split(' ') as [name: string, code: string]),
);
const ORDER = [...CODES.values()];

/** Forms that the dictionary's tables lack. */
const OTHER_FORMS: [form: string, lemma: string, code: string][] = [
  ['aliud', 'alius', 'P-NOM-SG-N'],
  ['aliud', 'alius', 'P-ACC-SG-N'],
  ['fieri', 'fio', 'V-PRES-PASS-INF'],
  ['nosse', 'nosco', 'V-PERF-ACT-INF'],
  ['nosti', 'nosco', 'V-PERF-ACT-IND-2-SG'],
  ['nostis', 'nosco', 'V-PERF-ACT-IND-2-PL'],
];

/** All that each of these words can be. */
export function readInflections(
  dictionary: Folder,
  tables: Folder,
  words: Iterable<string>,
): Map<string, Analysis[]> {
  const models = readModels(tables.text('modeles.la'));
  const forms = readForms(tables.text('morphos.en'));
  const wanted = collectWanted(words);
  for (const lemmas of [dictionary.text('lemmes.la'), tables.text('lem_ext.la')])
    for (const line of lemmas.split('\n')) {
      const model = models.get(line.split('|')[1] ?? '');
      if (model && !line.startsWith('!')) inflect(line, model, forms, wanted);
    }
  for (const [form, lemma, code] of OTHER_FORMS) wanted.add(form, { lemma, code, uses: 1 });
  return wanted.found();
}

/** A line is "dico2=dīco|dico|dīx|dīct|is, ere, dixi, dictum|18000". */
function inflect(
  line: string,
  model: Model,
  forms: Map<number, string[]>,
  wanted: ReturnType<typeof collectWanted>,
): void {
  const [heads = '', , first = '', second = '', grammar = '', uses] = line.split('|');
  const [head = '', spellings = head] = heads.split('=');
  const lemma = plainLetters(head);
  const gender = /(?:^|[ ,])([mfn])\./.exec(grammar)?.[1]?.toUpperCase();
  const pos =
    model.pos || (UNCHANGING.find(([pattern]) => pattern.test(`${grammar} `))?.[1] ?? 'ADV');

  for (const spelled of plainLetters(spellings).split(',')) {
    const allStems = [...stemsOf(spelled, [first, second], model)];
    const stems = new Map(allStems.map(([stem, texts]) => [stem, texts.filter(wanted.hasStem)]));
    for (const [form, endings] of model.endings) {
      const found = endings.flatMap(({ stem, ending }) =>
        (stems.get(stem) ?? []).map((text) => text + ending + model.suffix),
      );
      if (found.length === 0) continue;
      const names = forms.get(form) ?? [];
      const codes = names.flatMap((name) => CODES.get(name) ?? []);
      if (isPassiveForm(lemma, names)) codes.splice(codes.indexOf('ACT'), 1, 'PASS');
      if (pos === 'N' && gender) codes.push(gender);
      const analysis = {
        lemma,
        code: [pos, ...codes.sort((a, b) => ORDER.indexOf(a) - ORDER.indexOf(b))].join('-'),
        group: model.group,
        ...(names.includes('superlative') && { isSuperlative: true }),
        uses: Number(uses) || 0,
      };
      for (const text of found) wanted.add(text, analysis);
    }
  }
}

/** By their numbers. The dictionary names the first two where the model would make others. */
function stemsOf(spelled: string, named: string[], model: Model): Map<number, string[]> {
  const stems = new Map(
    [...model.stems].map(([number, { cut, added }]) => [
      number,
      [spelled.slice(0, spelled.length - cut) + added],
    ]),
  );
  for (const [at, own] of named.entries()) if (own) stems.set(at + 1, plainLetters(own).split(','));
  return stems;
}

/** Of a deponent such as "loquor", which the dictionary calls active by its meaning. */
function isPassiveForm(lemma: string, names: string[]): boolean {
  const isActiveForm = names.includes('participle') && !names.includes('perfect');
  return lemma.endsWith('or') && names.includes('active') && !isActiveForm;
}

/** A line is "1:nominative singular". */
function readForms(text: string): Map<number, string[]> {
  return new Map(
    [...text.matchAll(/^(\d+):(.+)$/gm)].map(([, number, names = '']) => [
      Number(number),
      names.replace('future perfect', 'future_perfect').trim().split(' '),
    ]),
  );
}
