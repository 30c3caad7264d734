import type { MorphSyntaxTable } from '@contract/morphology';
import { isHidden } from '../bsb/originals';
import { Indexer } from '../indexer';
import type { Clause, Phrase } from './clauses';
import { isNominalized, roleOf, ruleOf } from './roles';
import type { HebrewWord } from './words';

/** The numbers under which searches ask for the prepositions that are written with their word. */
const PREFIXED: Record<string, string> = { b: 'H9003', k: 'H9004', l: 'H9005', m: 'H4480' };

/** What a search can ask of clauses. The database does not tell what a pronoun refers to. */
export function syntaxTable(words: HebrewWord[], clauses: Clause[]): MorphSyntaxTable {
  const [roles, rules] = [new Indexer<string>(), new Indexer<string>()];
  roles.indexOf('');
  const empty = () => new Array<number>(words.length).fill(-1);
  const [sent, role, clause] = [empty(), empty(), empty()];
  const ptc: Record<string, string[]> = {};
  const pps: NonNullable<MorphSyntaxTable['pps']> = {};

  for (const [index, { sentence, phrases, tags }] of clauses.entries()) {
    for (const phrase of phrases) {
      for (const { word, morpheme } of phrase.parts) {
        if (morpheme !== words[word]?.stem) continue;
        sent[word] = sentence;
        clause[word] = index;
        role[word] = roles.indexOf(roleOf(phrase));
        const uses = participleUses(words[word] as HebrewWord, phrase, tags.clauseRelation);
        if (uses.length > 0) ptc[word] = uses;
      }
      const found = phrase.tags.phraseType === 'PP' ? prepositions(words, phrase) : [];
      if (found.length > 0) pps[index] = [...(pps[index] ?? []), ...found];
    }
  }
  // A written form that is not read stands where its reading does.
  for (let index = words.length - 1; index >= 0; index--) {
    if (!isHidden((words[index] as HebrewWord).word)) continue;
    for (const column of [sent, role, clause]) column[index] = column[index + 1] ?? -1;
  }
  return {
    words: words.length,
    sent,
    role,
    roles: roles.values,
    clause,
    clauses: clauses.map((one) => [rules.indexOf(ruleOf(one)), -1, 0, isNominalized(one) ? 1 : 0]),
    rules: rules.values,
    links: {},
    ptc,
    pps,
  };
}

function participleUses(word: HebrewWord, phrase: Phrase, relation: string): string[] {
  if (!/^V.[rs]/.test(word.morphemes[word.stem]?.code ?? '')) return [];
  // Outside a verb phrase it is a noun: "the one who keeps".
  if (phrase.tags.phraseType !== 'VP')
    return /^(s|o|vc)$/.test(roleOf(phrase)) ? ['nom', 'arg'] : ['nom'];
  if (relation === 'Attr') return ['nom'];
  return relation === 'Adju' ? ['adv'] : [];
}

/** Each preposition of a phrase with the word that follows it. */
function prepositions(words: HebrewWord[], { parts }: Phrase) {
  const found: [number, number[], string][] = [];
  let open: [number, number[], string] | undefined;
  for (const { word, morpheme } of parts) {
    const { word: printed, morphemes, stem, letters } = words[word] as HebrewWord;
    const code = morphemes[morpheme]?.code ?? '';
    if (code.startsWith('R')) {
      const number = morpheme === stem && printed.s ? printed.s : PREFIXED[letters[morpheme] ?? ''];
      open = number ? [word, [], number] : undefined;
      if (open) found.push(open);
    } else if (open && /^([NAPVD]|Sp)/.test(code)) {
      open[1].push(word);
      open = undefined;
    }
  }
  return found;
}
