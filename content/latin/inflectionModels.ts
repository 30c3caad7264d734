import { plainLetters } from './spelling';

/** How a word such as this one is inflected. */
export interface Model {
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

/** A model is a run of lines such as "R:1:2,0", after the one that names it. */
export function readModels(text: string): Map<string, Model> {
  const constants = new Map<string, string[]>();
  const models = new Map<string, Model>();
  let model = emptyModel();
  for (const line of plainLetters(text).split('\n')) {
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
