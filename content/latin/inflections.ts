import { addToGroup } from '@core/groupBy';
import type { Folder } from '../step';
import { latinLetters, spellingKey } from './spelling';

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

/** How a word such as this one is inflected. */
interface Model {
  pos: string;
  group?: string;
  /** By its number, how many letters of the lemma a stem loses, and which it gets. */
  stems: Map<number, { cut: number; added: string }>;
  /** By the number of the form. */
  endings: Map<number, { stem: number; ending: string }[]>;
  suffix: string;
}

/** The declension or conjugation of the words that follow a model, or another that is made from it. */
const GROUPS: Record<string, string | undefined> = {
  ...{ uita: '1', lupus: '2', templum: '2', miles: '3', manus: '4', res: '5' },
  ...{ doctus: '1/2', fortis: '3' },
  ...{ amo: '1', moneo: '2', lego: '3', capio: '3-io', audio: '4' },
  ...{ imitor: '1', uereor: '2', sequor: '3', patior: '3-io', potior: '4' },
};
const IRREGULAR = ['sum', 'fero', 'uolo', 'nolo', 'malo', 'eo', 'fio', 'edo', 'aio'];

const PARTS_OF_SPEECH: Record<string, string> = {
  ...{ n: 'N', a: 'A', v: 'V', p: 'P', m: 'NUM', d: 'ADV' },
};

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
  const models = readModels(plain(tables.text('modeles.la')));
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

function collectWanted(words: Iterable<string>) {
  const byKey = new Map<string, Set<string>>();
  const beginnings = new Set<string>();
  const exact = new Map<string, Analysis[]>();
  const alike = new Map<string, Analysis[]>();
  for (const word of words)
    for (const key of new Set([word, withoutQue(word), inFull(word)].map(spellingKey))) {
      byKey.set(key, (byKey.get(key) ?? new Set()).add(word));
      for (let end = 0; end <= key.length; end++) beginnings.add(key.slice(0, end));
    }
  return {
    /** Whether a wanted word may begin so; its last letter may be spelled otherwise before an ending. */
    hasStem: (stem: string) => beginnings.has(spellingKey(`${stem}a`).slice(0, -2)),
    add(form: string, analysis: Analysis): void {
      for (const word of byKey.get(spellingKey(form)) ?? []) {
        const found = latinLetters(form) === latinLetters(word) ? exact : alike;
        addToGroup(found, word, analysis);
      }
    },
    /** Words in another spelling count where the dictionary lacks this one. */
    found(): Map<string, Analysis[]> {
      const isName = ({ lemma }: Analysis) => /^[A-Z]/.test(lemma);
      return new Map(
        [...alike, ...exact].map(([word, analyses]) => {
          const others = analyses.filter((analysis) => !isName(analysis));
          const isSmall = word === word.toLowerCase();
          return [word, isSmall && others.length > 0 ? others : analyses];
        }),
      );
    },
  };
}

/** "dixitque" is "dixit" with an "and". */
const withoutQue = (word: string) => word.replace(/que$/, '');

/** "negasti" is short for "negavisti", and "consummasset" for "consummavisset". */
const inFull = (word: string) => word.replace(/(?<=[ae])(?=ss[ei]|sti)/, 'vi');

/** A line is "dico2=dīco|dico|dīx|dīct|is, ere, dixi, dictum|18000". */
function inflect(
  line: string,
  model: Model,
  forms: Map<number, string[]>,
  wanted: ReturnType<typeof collectWanted>,
): void {
  const [heads = '', , first = '', second = '', grammar = '', uses] = line.split('|');
  const [head = '', spellings = head] = heads.split('=');
  const lemma = plain(head);
  const gender = /(?:^|[ ,])([mfn])\./.exec(grammar)?.[1]?.toUpperCase();
  const pos =
    model.pos || (UNCHANGING.find(([pattern]) => pattern.test(`${grammar} `))?.[1] ?? 'ADV');
  const ownStems = new Map([first, second].map((stems, at) => [at + 1, stems]));

  for (const spelled of plain(spellings).split(',')) {
    const stemsOf = (number: number): string[] => {
      const own = ownStems.get(number);
      if (own) return plain(own).split(',');
      const stem = model.stems.get(number);
      return stem ? [spelled.slice(0, spelled.length - stem.cut) + stem.added] : [];
    };
    const stems = new Map<number, string[]>();
    for (const [form, endings] of model.endings)
      for (const { stem, ending } of endings) {
        const known = stems.get(stem) ?? stemsOf(stem).filter(wanted.hasStem);
        stems.set(stem, known);
        if (known.length === 0) continue;
        const names = forms.get(form) ?? [];
        const codes = names.flatMap((name) => CODES.get(name) ?? []);
        if (isPassiveForm(lemma, names)) codes.splice(codes.indexOf('ACT'), 1, 'PASS');
        if (pos === 'N' && gender) codes.push(gender);
        const code = [pos, ...codes.sort((a, b) => ORDER.indexOf(a) - ORDER.indexOf(b))].join('-');
        const analysis = {
          lemma,
          code,
          group: model.group,
          ...(names.includes('superlative') && { isSuperlative: true }),
          uses: Number(uses) || 0,
        };
        for (const text of known) wanted.add(text + ending + model.suffix, analysis);
      }
  }
}

/** Of a deponent such as "loquor", which the dictionary calls active by its meaning. */
function isPassiveForm(lemma: string, names: string[]): boolean {
  const isActiveForm = names.includes('participle') && !names.includes('perfect');
  return lemma.endsWith('or') && names.includes('active') && !isActiveForm;
}

/** Without the marks of length and the digits of homonyms. A short y is a Cyrillic letter there. */
function plain(text: string): string {
  return text
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(/(?<=[a-z])\d/g, '')
    .replaceAll('у', 'y');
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

/** A model is a run of lines such as "R:1:2,0", after the one that names it. */
function readModels(text: string): Map<string, Model> {
  const constants = new Map<string, string[]>();
  const models = new Map<string, Model>();
  let model = emptyModel();
  for (const line of text.split('\n')) {
    const [, constant, values = ''] = /^\$(\w+)=(.*)$/.exec(line) ?? [];
    if (constant) constants.set(constant, values.split(';'));
    const [key, name = ''] = line.split(':');
    if (key === 'modele') {
      model = { ...emptyModel(), group: IRREGULAR.includes(name) ? '' : GROUPS[name] };
      models.set(name, model);
    } else if (key === 'pere') inherit(model, models.get(name) ?? model);
    else readRule(line, model, constants);
  }
  return models;
}

const emptyModel = (): Model => ({ pos: '', stems: new Map(), endings: new Map(), suffix: '' });

function inherit(model: Model, { pos, suffix, group, stems, endings }: Model): void {
  model.group ??= group;
  Object.assign(model, { pos, suffix, stems: new Map(stems), endings: new Map(endings) });
}

function readRule(line: string, model: Model, constants: Map<string, string[]>): void {
  const [key, first = '', second = '', third = ''] = line.split(':');
  switch (key) {
    case 'pos':
      model.pos = PARTS_OF_SPEECH[first] ?? '';
      break;
    case 'sufd':
      model.suffix = first;
      break;
    case 'abs':
      for (const form of numbersIn(first)) model.endings.delete(form);
      break;
    case 'R': {
      const [cut = '', added = '0'] = second === 'K' ? ['0'] : second.split(',');
      if (second === '-') model.stems.delete(Number(first));
      else model.stems.set(Number(first), { cut: Number(cut), added: added === '0' ? '' : added });
      break;
    }
    case 'des':
    case 'des+': {
      const endings = spellOut(third, constants);
      for (const [at, form] of numbersIn(first).entries()) {
        const own = (endings[at] ?? endings.at(-1) ?? '')
          .split(',')
          .map((ending) => ({ stem: Number(second), ending: ending.replace('-', '') }));
        const known = key === 'des+' ? (model.endings.get(form) ?? []) : [];
        model.endings.set(form, [...known, ...own]);
      }
    }
  }
}

/** "1-3,6" */
function numbersIn(text: string): number[] {
  return text.split(',').flatMap((part) => {
    const [first = 0, last = first] = part.split('-').map(Number);
    return Array.from({ length: last - first + 1 }, (_, index) => first + index);
  });
}

/** "ur$lupus" puts "ur" before each ending of the constant. */
function spellOut(text: string, constants: Map<string, string[]>): string[] {
  return text.split(';').flatMap((part) => {
    const [before = '', constant] = part.split('$');
    if (constant === undefined) return part;
    return (constants.get(constant) ?? []).map((endings) =>
      endings
        .split(',')
        .map((ending) => before + ending)
        .join(','),
    );
  });
}
