import type { Folder } from '../../step';
import { CORRECTED_GLOSSES } from './correctedGlosses';

/** A word of the syntax trees, whose text is Nestle's of 1904. */
export interface TreeWord {
  /** "n43003016005" for the fifth word of John 3:16. */
  id: string;
  text: string;
  lemma: string;
  /** "G26" */
  strongs: string;
  code: string;
  gloss: string;
  /** Its role among the parts of its group, such as "s" for the subject. */
  role: string;
  isNumeral: boolean;
  /** The numbers of its meanings in Louw and Nida, "33.38", and the code of the domain of each. */
  meanings: string[];
  domains: string[];
  /** The ids of the words to which a pronoun refers, and of a verb's subject that stands elsewhere. */
  referents: string[];
  subjects: string[];
  /** The participants of a verb: "A0:n43003016004 A1:n43003016007". */
  frame: string;
  group?: TreeGroup;
}

export interface TreeGroup {
  /** "cl" for a clause, "np", "pp" and others for phrases, nothing for what only joins its parts. */
  kind: string;
  role: string;
  rule: string;
  /** The whole clause serves as a noun or an adjective. */
  isNominalized: boolean;
  parent?: TreeGroup;
}

const FOLDER = 'tf/1.0.0/';
const WORDS = { first: 1, last: 137_779 };
const GROUPS = { first: 390_658, last: 497_525 };

export function readTrees(source: Folder): TreeWord[] {
  const read = (name: string) => readFeature(source.text(`${FOLDER}${name}.tf`));
  const [roles, rules, kinds, nominalized] = [
    read('role'),
    read('rule'),
    read('cls'),
    read('clausetype'),
  ];
  // The trees tell a copula, "vc", from other verbs.
  const roleOf = (node: number) => roles[node]?.replace('vc', 'v') ?? '';
  const parents = read('parent');
  const groups = new Map<number, TreeGroup>();
  const parentOf = (node: number) =>
    parents[node]
      ?.split(',')
      .map(Number)
      .find((parent) => parent >= GROUPS.first && parent <= GROUPS.last) ?? 0;

  for (let node = GROUPS.first; node <= GROUPS.last; node++) {
    groups.set(node, {
      kind: kinds[node] ?? '',
      role: roleOf(node),
      rule: rules[node] ?? '',
      isNominalized: nominalized[node] === 'nominalized',
    });
  }
  for (const [node, group] of groups) group.parent = groups.get(parentOf(node));

  const [ids, texts, after, lemmas] = [read('id'), read('text'), read('after'), read('lemma')];
  const [strongs, codes, glosses, meanings, domains] = [
    read('strong'),
    read('morph'),
    read('trans'),
    read('ln'),
    read('domain'),
  ];
  const [referents, subjects, frames] = [read('referent'), read('subjrefspec'), read('framespec')];
  const list = (text = '') => text.split(' ').filter(Boolean);
  return Array.from({ length: WORDS.last }, (_, index) => {
    const node = index + WORDS.first;
    const id = ids[node] ?? '';
    return {
      id,
      text: `${texts[node]}${after[node]?.trim() ?? ''}`.normalize(),
      lemma: lemmas[node]?.normalize() ?? '',
      strongs: strongs[node] ? `G${strongs[node]}` : '',
      code: codes[node] ?? '',
      gloss: CORRECTED_GLOSSES.get(id) ?? glosses[node] ?? '',
      role: roleOf(node),
      isNumeral: kinds[node] === 'num',
      meanings: list(meanings[node]).map(withoutNote),
      domains: list(domains[node]),
      referents: list(referents[node]),
      subjects: list(subjects[node]),
      frame: frames[node] ?? '',
      group: groups.get(parentOf(node)),
    };
  });
}

/** "12.9{N:001}" */
function withoutNote(number: string): string {
  return number.replace(/\{.*/, '');
}

/**
 * The values of a feature by the number of their node. A line is a value, for the node after the
 * last one, or "12-14,20", a tab and the value.
 */
function readFeature(file: string): (string | undefined)[] {
  // Of full length from the start: an array that grows in leaps is slow.
  const values = new Array<string | undefined>(GROUPS.last + 1);
  let last = 0;
  for (const line of file.slice(file.indexOf('\n\n') + 2, -1).split('\n')) {
    const tab = line.indexOf('\t');
    if (tab < 0) values[++last] = line;
    for (const range of tab < 0 ? [] : line.slice(0, tab).split(',')) {
      const [from = 0, to = from] = range.split('-').map(Number);
      for (last = from; last <= to; last++) values[last] = line.slice(tab + 1);
      last = to;
    }
  }
  return values;
}
