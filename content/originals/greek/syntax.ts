/*
 * Turns the sentence trees into tables indexed by a word's place in the text. One recursive walk,
 * starting from each sentence, records the role, clause and sentence of the words and collects
 * clauses, participles and prepositional phrases; it hands the current clause and the role down as
 * arguments, while the results gather in one shared table. The links between words come from the
 * tree data of the words themselves, not from the walk.
 */
import type { MorphLinkKind, MorphSyntaxTable } from '@contract/morphology';
import { Indexer } from '../indexer';
import type { PlacedWord } from './places';
import { headsOf, knownRole, ruleOf } from './rules';
import { isClause, isGroup, type SyntaxGroup, type SyntaxPart } from './sentences';
import type { TreeGroup } from './trees';

/** The tables by which a search asks for roles, clauses and the words that belong together. */
export function syntaxTable(words: PlacedWord[], sentences: SyntaxGroup[]): MorphSyntaxTable {
  const [roles, rules] = [new Indexer<string>(), new Indexer<string>()];
  // The first three arrays run parallel to `words`; a word that no sentence contains keeps an
  // empty slot.
  const table = {
    words: words.length,
    sent: new Array<number>(words.length),
    role: new Array<number>(words.length),
    clause: new Array<number>(words.length),
    clauses: [] as MorphSyntaxTable['clauses'],
    ptc: {} as Record<string, string[]>,
    pps: {} as NonNullable<MorphSyntaxTable['pps']>,
  };
  // Entered before the walk, so that the empty role is the first one the indexer sees, whatever
  // the first sentence holds.
  roles.indexOf('');

  /** `role` is that of the phrase in its clause, where this part is the phrase's head. */
  function add(part: SyntaxPart, sentence: number, clause: number, role: string): void {
    if (!isGroup(part)) {
      table.sent[part.word] = sentence;
      // The word's own role wins; the one handed down counts only where its own is not a known
      // one.
      table.role[part.word] = roles.indexOf(knownRole(part.role) || role);
      table.clause[part.word] = clause;
    } else if (isClause(part)) {
      const { isNominalized } = part.source;
      const rule = rules.indexOf(ruleOf(part, words));
      // `push` returns the new length, so one less is the clause's own index. The clause is
      // entered before its parts are walked, because they need that index; an outer clause thus
      // stands before its inner ones, and an outermost one has -1 for its parent.
      const index = table.clauses.push([rule, clause, 0, isNominalized ? 1 : 0]) - 1;
      addParticiples(part);
      // The role starts empty again: what the clause is in its sentence says nothing of its parts.
      for (const inner of part.parts) add(inner, sentence, index, '');
    } else {
      const own = knownRole(part.role) || role;
      const heads = headsOf(part, words);
      const preposition = part.source.kind === 'pp' ? prepositionOf(part) : undefined;
      if (preposition !== undefined) addPhrase(preposition, part, clause);
      for (const inner of part.parts) {
        const isPreposition = !isGroup(inner) && inner.word === preposition;
        const isHead = heads.includes(inner);
        const object = preposition !== undefined && isHead ? 'pp' : own;
        // In a prepositional phrase with the role "adv", the preposition takes "adv", the head
        // beside it "pp", and an article that is no head nothing. In other phrases the heads take
        // the phrase's role. The preposition is tested first, since it may itself be among the
        // heads.
        add(inner, sentence, clause, isPreposition ? own : isHead ? object : '');
      }
    }
  }

  // Looks only at the phrase's direct parts: a preposition deeper down belongs to an inner phrase,
  // which the walk reaches by itself.
  function prepositionOf(phrase: SyntaxGroup): number | undefined {
    const found = phrase.parts.find(
      (part) => !isGroup(part) && words[part.word]?.word.feats.pos === 'prep',
    );
    return found && !isGroup(found) ? found.word : undefined;
  }

  function addPhrase(preposition: number, phrase: SyntaxGroup, clause: number): void {
    const objects = headWords(phrase, words).filter((word) => word !== preposition);
    // Phrases are listed by clause, so one that stands outside any clause has no place here.
    if (clause < 0) return;
    const phrases = table.pps[clause] ?? [];
    phrases.push([preposition, objects]);
    table.pps[clause] = phrases;
  }

  // Only participles that head the clause are entered, and one without a recognized use gets no
  // entry.
  function addParticiples(clause: SyntaxGroup): void {
    for (const word of headWords(clause, words)) {
      if (words[word]?.word.feats.mood !== 'participle') continue;
      const uses = participleUses(clause, word, words);
      if (uses.length > 0) table.ptc[word] = uses;
    }
  }

  for (const [number, sentence] of sentences.entries()) add(sentence, number, -1, '');
  return { ...table, roles: roles.values, rules: rules.values, links: linksOf(words) };
}

/**
 * Follows the heads down to single words. Joined heads give several: each head is followed in
 * turn.
 */
function headWords(part: SyntaxPart, words: PlacedWord[]): number[] {
  if (!isGroup(part)) return [part.word];
  return headsOf(part, words).flatMap((head) => headWords(head, words));
}

/** "having gone" is adverbial, "the one who believes" nominalized, "I see him coming" an argument. */
function participleUses(clause: SyntaxGroup, participle: number, words: PlacedWord[]): string[] {
  const isGenitive = (word: number) => words[word]?.word.feats.case === 'genitive';
  const subjects = clause.parts
    .filter(({ role }) => role === 's')
    .flatMap((part) => headWords(part, words));
  const { role, isNominalized } = wholeOf(clause.source);
  // The genitive absolute: participle and subject both in the genitive. It is decided first and
  // stands alone, even if the clause also has a role.
  if (!isNominalized && isGenitive(participle) && subjects.some(isGenitive)) return ['ga'];
  // Uses can add up: a nominalized clause that is the subject gives "nom" and "arg".
  return [
    ...(isNominalized ? ['nom'] : []),
    ...(role === 'adv' ? ['adv'] : []),
    ...(/^(s|o|o2|io|p)$/.test(role) ? ['arg'] : []),
  ];
}

/** Of clauses joined by "and" only the whole has a role. */
function wholeOf(clause: TreeGroup): TreeGroup {
  let whole = clause;
  // Climbs only through groups of empty kind, which merely join their parts, and stops at the
  // first that has a role or is nominalized. Without a parent the comparison fails, so the climb
  // ends at the root.
  while (!whole.role && !whole.isNominalized && whole.parent?.kind === '') whole = whole.parent;
  return whole;
}

/** What a pronoun refers to, a verb's subject and its other participants. */
function linksOf(words: PlacedWord[]): MorphSyntaxTable['links'] {
  const links: Partial<Record<MorphLinkKind, Record<string, number[]>>> = {};
  const indexes = indexesByTreeId(words);
  for (const [index, { word }] of words.entries()) {
    if (!word.tree) continue;
    const { referents, subjects } = word.tree;
    const participants = participantsOf(word.tree.frame);
    for (const [kind, ids] of [['rf', referents], ['sr', subjects], ...participants] as const) {
      // Ids of words that are not in the text drop out. `??` and not `||`, because 0 is a valid
      // index.
      const found = ids.flatMap((id) => indexes.get(id) ?? []);
      if (found.length === 0) continue;
      const ofKind = links[kind as MorphLinkKind] ?? {};
      links[kind as MorphLinkKind] = ofKind;
      // One list per word and kind: if a frame names the same role twice, the later entry replaces
      // the earlier.
      ofKind[index] = found;
    }
  }
  return links;
}

/**
 * The index is the place in `words`, the same by which the tables are read, so both must come from
 * the same array.
 */
export function indexesByTreeId(words: PlacedWord[]): Map<string, number> {
  return new Map(words.flatMap(({ word }, index) => (word.tree ? [[word.tree.id, index]] : [])));
}

/** "A0:n43003016004 A1:n43003016007;n43003016009" */
export function participantsOf(frame: string): [role: string, ids: string[]][] {
  // The second entry above becomes ["A1", ["n43003016007", "n43003016009"]]. An empty frame gives
  // an empty list, and an entry without a colon a role without ids.
  return frame
    .split(' ')
    .filter(Boolean)
    .map((entry) => {
      const [role = '', ids = ''] = entry.split(':');
      return [role, ids.split(';').filter(Boolean)];
    });
}
