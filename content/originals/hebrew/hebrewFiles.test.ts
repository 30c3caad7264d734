/*
 * Checks the built data of the Hebrew Old Testament against itself and against chosen glosses. The
 * tests mostly share what `files()` returns, where a word's index in the flat `words` is also its
 * index in the rows, syntax, domains and forms. The first test proves this alignment, and later
 * ones rely on it when they look up a word by its index. The chapter files of morphemes and
 * sentence trees have no such index, and are matched by verse and by morpheme id.
 */
import type { BreakdownNode, SentenceBreakdown } from '@contract/breakdown';
import type { GreekEditionBook } from '@contract/editions';
import type { HebrewMorphemes } from '@contract/interlinear';
import type {
  HebrewRow,
  MorphDomainTable,
  MorphFormsTable,
  MorphSyntaxTable,
  MorphWordTable,
} from '@contract/morphology';
import { type BookInfo, bookCode } from '@core/bible/books';
import { describeClauseRule, describeRole } from '@core/morphology/corpus/clauseWords';
import { parseHebrewCode } from '@core/morphology/corpus/parsingCodes';
import { oncePer } from '@core/oncePer';
import { pointedHebrew } from '@core/text/pointedHebrew';
import { expect, test } from 'vitest';
import { readBuilt, readOnce } from '../../checks/built';
import { builtHebrew, chaptersOf } from '../../checks/builtOriginals';
import { hasContent } from '../../checks/hasContent';
import { editionPath } from '../../editions/greekText';
import { septuagintPlace } from '../../editions/septuagintNumbers';
import { isHidden } from '../bsb/originals';

const whenBuilt = test.runIf(
  hasContent(
    '/data/morph/hebrew-ot-domains.json',
    '/data/breakdown-hebrew/',
    '/data/macula-hebrew/',
  ),
);

/**
 * `words` is flattened in the order in which the map holds its verses, so that order decides each
 * index.
 */
const files = readOnce(() => {
  const table = readBuilt<MorphWordTable>('/data/morph/hebrew-ot.json');
  const verses = builtHebrew();
  return {
    verses,
    words: [...verses.values()].flat(),
    table,
    rows: table.words as HebrewRow[],
    syntax: readBuilt<MorphSyntaxTable>('/data/morph/hebrew-ot-syntax.json'),
    domains: readBuilt<MorphDomainTable>('/data/morph/hebrew-ot-domains.json'),
    forms: readBuilt<MorphFormsTable>('/data/morph/hebrew-ot-forms.json'),
    chapters: chaptersOf('OT').map(({ book, chapter, name }) => ({
      at: `${book.abbrev} ${chapter}`,
      morphemes: readBuilt<HebrewMorphemes>(`/data/macula-hebrew/${name}.json`).verses,
      breakdown: readBuilt<SentenceBreakdown>(
        `/data/breakdown-hebrew/${bookCode(book)}-${chapter}.json`,
      ),
    })),
  };
});

/**
 * A node with `g` is a group and gives way to the leaves below it, depth first. A sentence without
 * a tree has none.
 */
function leaves(nodes: BreakdownNode[] = []): BreakdownNode[] {
  return nodes.flatMap((node) => (node.g ? leaves(node.g) : [node]));
}

whenBuilt('the tables have the words of the chapters, in their order', () => {
  const { verses, words, table, rows, syntax, domains, forms } = files();
  const listed = table.verses.map(([book, chapter, verse, first, count]) => [
    `${table.books[book]?.name} ${chapter}:${verse}`,
    first,
    count,
  ]);
  // The index at which the next verse has to begin: after a first verse of 7 words, the second
  // starts at 7.
  let next = 0;
  const printed = chaptersOf('OT').flatMap(({ book, chapter }) => {
    const found = [];
    for (let verse = 1; ; verse++) {
      const count = verses.get(`${book.abbrev} ${chapter}:${verse}`)?.length;
      // The first verse number that is not in the map ends the chapter. A gap would thus cut the
      // chapter short, and the comparison with the table would fail.
      if (count === undefined) return found;
      found.push([`${book.name} ${chapter}:${verse}`, next, count]);
      next += count;
    }
  });
  expect(listed).toEqual(printed);

  const differs = ({ t, s, m }: (typeof words)[number], index: number) => {
    // A missing row counts as a difference instead of throwing, as no number stands at -1.
    const [, strongs, feats] = rows[index] ?? [-1, -1, []];
    return (
      table.strongs[strongs] !== s ||
      feats.length !== m.split('/').length ||
      forms.forms[forms.w[index] ?? -1] !== pointedHebrew(t)
    );
  };
  expect(words.filter(differs)).toEqual([]);
  // Hidden words keep their place in `words`, and the table lists their indexes.
  expect(table.ketiv).toEqual(words.flatMap((word, index) => (isHidden(word) ? index : [])));
  const { sent, role, clause } = syntax;
  const columns = [rows, sent, role, clause, domains.ln, forms.w];
  expect(columns.map(({ length }) => length)).toEqual(columns.map(() => words.length));
  expect([syntax.words, domains.words]).toEqual([words.length, words.length]);
});

whenBuilt('a verb has the same features in the corpus and in its card', () => {
  const { words, table, rows } = files();
  // Features are listed by morpheme, so the verb of this code is the second, after "and". If no
  // word has the code, `verb` is undefined and the test fails.
  const [, , feats = []] = rows[words.findIndex(({ m }) => m === 'HC/Vqw3ms')] ?? [];
  const [, verb] = feats.map((index) => table.feats[index]);
  expect(verb).toEqual({ ...parseHebrewCode('HC/Vqw3ms'), language: 'hebrew' });
});

whenBuilt('the morphemes of a word are told alike everywhere', () => {
  const { verses, words, chapters } = files();
  const ids = new Set<string>();
  for (const { at, morphemes, breakdown } of chapters) {
    const shown: string[] = [];
    for (const [verse, found] of Object.entries(morphemes)) {
      const printed = verses.get(`${at}:${verse}`) ?? [];
      // Each word needs one entry for each part between slashes, hidden words included.
      expect(found.map(({ length }) => length)).toEqual(
        printed.map(({ t }) => t.split('/').length),
      );
      for (const [index, word] of printed.entries()) {
        const parts = (found[index] ?? []).map(([id]) => id);
        // Ids are collected before hidden words are passed over, since the count at the end
        // includes those too.
        for (const id of parts) ids.add(id);
        if (!isHidden(word)) {
          // The leaves are compared without the maqaf that joins a word to the next.
          const texts = word.t.replace('־', '').split('/');
          shown.push(...parts.map((id, part) => `${id} ${texts[part]}`));
        }
      }
    }
    const told = breakdown.sentences
      .flatMap(({ tree }) => leaves(tree))
      .map(({ id, t }) => `${id} ${t}`);
    // Sorted, because only the pairs of id and text must agree, not the order of the leaves.
    expect(told.sort()).toEqual(shown.sort());
  }
  // The set drops repeated ids, so an id used twice anywhere in the testament makes it smaller
  // than the sum.
  expect(ids.size).toBe(words.reduce((sum, { t }) => sum + t.split('/').length, 0));
});

test.runIf(hasContent('/data/macula-hebrew/', '/data/greekEditions/LXX/'))(
  'a Greek word is given to no more Hebrew ones than the Septuagint has of it in the verse',
  () => {
    const septuagintOf = oncePer((book: BookInfo) =>
      readBuilt<GreekEditionBook>(editionPath('LXX', book)),
    );
    const tooMany = chaptersOf('OT').flatMap(({ book, chapter, name }) => {
      const septuagint = septuagintOf(book);
      const { verses } = readBuilt<HebrewMorphemes>(`/data/macula-hebrew/${name}.json`);
      return Object.entries(verses).flatMap(([verse, words]) => {
        // The Septuagint numbers some chapters and verses otherwise, so the Hebrew place is
        // converted first. Where it has no such verse, `printed` is empty and any Greek word given
        // there is reported.
        const place = septuagintPlace({ book, chapter, verse: Number(verse) });
        const printed = (septuagint[place.chapter]?.[place.verse] ?? []).map(([, , l]) => l);
        // The third item of a morpheme is the Greek lemma, and an empty one is dropped.
        const given = words.flat().flatMap(([, , greek]) => greek || []);
        const times = (word: string, list: unknown[]) => list.filter((one) => one === word).length;
        // A lemma given twice but printed once is reported, as 2 > 1; given once, it passes.
        return given
          .filter((word) => times(word, given) > times(word, printed))
          .map((word) => `${name}:${verse} ${word}`);
      });
    });
    expect(tooMany).toEqual([]);
  },
);

whenBuilt('every word has its sentence, and a role and rule that can be put into words', () => {
  const { syntax, chapters } = files();
  // Negated, so that a missing value is caught along with a negative one.
  expect(syntax.sent.filter((sentence) => !(sentence >= 0))).toEqual([]);
  expect(syntax.clause.filter((clause) => !syntax.clauses[clause])).toEqual([]);
  // A sentence is a run of words.
  expect(syntax.sent.filter((sentence, index) => sentence < (syntax.sent[index - 1] ?? 0))).toEqual(
    [],
  );
  // A role that comes back unchanged has no description. The empty role is passed over.
  expect(syntax.roles.filter((role) => role && describeRole(role) === role)).toEqual([]);
  expect(syntax.rules.filter((rule) => rule && describeClauseRule(rule) === rule)).toEqual([]);
  // The database does not tell what a pronoun refers to.
  expect(syntax.links).toEqual({});
  expect(chapters[0]?.breakdown.attribution).toContain('CC BY-NC');
});

// Places count from 0 and include hidden words. The gloss must match exactly.
whenBuilt.each([
  ['Ps 22:17', 6, 'like the lion (or: they pierced)'],
  ['Job 3:1', 8, 'his day'],
  ['Deut 25:5', 21, 'to him'],
  ['Prov 24:29', 6, 'make'],
  ['Num 13:19', 15, 'in them'],
  ['1Kgs 1:21', 6, 'and I will be'],
  ['Exod 9:1', 14, 'let go'],
  ['Exod 21:12', 4, 'be put to death'],
  ['Gen 41:23', 5, 'scorched'],
  ['Josh 20:9', 8, 'who dwells'],
  ['Ezek 22:19', 9, 'therefore'],
  ['1Kgs 22:15', 14, 'and replied'],
  ['Ps 1:4', 4, 'only'],
  ['Judg 1:4', 8, 'and they struck them down'],
  ['Ruth 1:8', 5, 'return'],
  ['1Kgs 1:53', 3, 'and brought him down'],
  ['Jer 37:1', 10, 'made king'],
  ['Job 12:19', 1, 'priests'],
  ['Jer 19:8', 5, 'and a scorn'],
])('the word in %s, place %i, is glossed “%s”', (at, place, gloss) => {
  expect(files().verses.get(at)?.[place]?.g).toBe(gloss);
});

whenBuilt('a causative verb has not the English of the simple one', () => {
  // Each pattern is tied to the end of the gloss: "and he came" is caught, "came near" is not.
  const CAUSATIVE: [strongs: string, simple: RegExp][] = [
    ['H935', /\b(came|comes?|coming|went)$/],
    ['H3381', /\b(went|go|going) down$/],
    ['H6965', /\b(arose|arise|arising|rose|stood)$/],
    ['H7126', /\bapproach(ed|ing)?$/],
  ];
  // "Let come" ends like the simple verb but is causative, so glosses with "let" are exempt.
  const wrong = files().words.filter(
    ({ s, m, g }) =>
      /Vh/.test(m) &&
      !/\blet\b/.test(g) &&
      CAUSATIVE.some(([strongs, simple]) => s === strongs && simple.test(g)),
  );
  expect(wrong.map(({ t, g }) => [t, g])).toEqual([]);
});

whenBuilt(
  'no noun or number has only a preposition or an auxiliary, and no “this” only “of”',
  () => {
    const SMALL =
      /^(and )?(the|an?|of|to|in|by|from|up|like|and|is|are|was|were|has|had|have|does|did|there (is|are|was|were))$/i;
    // Only "and" and the article may precede the word, and no suffix may follow: with a prefixed
    // preposition, "in" or "of" could belong to the gloss.
    const wrong = files().words.filter(
      ({ k, m, g }) => !k && /^H(C\/|Td\/)*(Nc|Ac|Pd)\w+$/.test(m) && SMALL.test(g),
    );
    // The half of a name, and a rare "this".
    expect(wrong.map(({ t, g }) => [t, g]).length).toBeLessThan(3);
  },
);

whenBuilt('a word with the number of “they” is a pronoun, also after a preposition', () => {
  const they = files().words.filter(({ s }) => /^H(1992|2004|2007)$/.test(s));
  // Without this, an empty list would let the next check pass.
  expect(they.length).toBeGreaterThan(600);
  expect(they.filter(({ m }) => !/P\w+$/.test(m)).map(({ t, m }) => [t, m])).toEqual([]);
});

whenBuilt('a preposition stands with the word that has it, and a suffix has its own person', () => {
  const { words } = files();
  const isNoun = (code: string) => /^H(Td\/)?[NA]/.test(code);
  // Finds a preposition that slipped to the next noun: "all" at a word with the code "HR/Ncmsc",
  // then "in the form" at a noun without a preposition of its own.
  const slipped = words.filter(({ m, g }, index) => {
    const before = words[index - 1];
    return (
      isNoun(m) &&
      /^(in|to|from) /.test(g) &&
      /^HRd?\/Nc..c$/.test(before?.m ?? '') &&
      !/^(as|at|by|for|from|in|into|like|of|on|than|to|with)\b/.test(before?.g ?? '')
    );
  });
  // A few such cases are tolerated, so this is a ceiling and not a ban.
  expect(slipped.length).toBeLessThan(80);
  const theirs = words.filter(({ m, g }) => /^HNc\w+\/Sp3ms$/.test(m) && /^their /.test(g));
  expect(theirs.map(({ t, g }) => [t, g])).toEqual([]);
});

whenBuilt('a verb has no other person as its subject, and “from him” is not “from us”', () => {
  const { words, verses } = files();
  // The order matters: the position plus one is the grammatical person.
  const subjects = ['I|we', 'you', 'he|she|it|they'].map(
    (it) => new RegExp(`^(?:and )?(?:${it}) `, 'i'),
  );
  const others = words.filter(({ m, g }) => {
    // "Vqw3ms" gives 3, so "and you " is reported and "and he " is not. A verb form without a
    // person gives NaN and is skipped.
    const person = Number(/V.[piqw]([123])/.exec(m)?.[1]);
    return person && subjects.some((subject, at) => at + 1 !== person && subject.test(g));
  });
  expect(others.map(({ m, g }) => `${m} ${g}`)).toEqual([]);
  const fromHim = verses.get('Gen 2:17')?.find(({ s }) => s === 'H4480');
  expect([fromHim?.m, fromHim?.g]).toEqual(['HR/Sp3ms', 'from him, it']);
});

whenBuilt.each([
  ['Gen 1:1', 0, 'beginning', 'adv'],
  ['Gen 1:1', 2, 'God', 's'],
  ['Ps 23:2', 0, 'pasture', 'vc'],
  ['Ruth 1:1', 5, 'famine', 's'],
])('%s, word %i, means %s and is %s', (at, place, gloss, role) => {
  const { verses, words, syntax, domains } = files();
  // Found by identity: the map and `words` hold the same objects, so an equal word in another
  // verse is not mistaken for it.
  const word = words.indexOf((verses.get(at) ?? [])[place] as (typeof words)[number]);
  // A word has one sense, a list of them, or -1 for none; flattening makes a list of each.
  const senses = [domains.ln[word] ?? -1].flat();
  expect(senses.map((sense) => domains.entries[sense]?.[3]).join()).toContain(gloss);
  expect(syntax.roles[syntax.role[word] ?? -1]).toBe(role);
});

whenBuilt('the sense of most words is known, and lies in a domain of the tree', () => {
  const { words, domains } = files();
  // What the dictionary has not yet written is no meaning.
  expect(domains.entries.filter(([, , , gloss]) => /no data/i.test(gloss))).toEqual([]);
  expect(domains.ln.filter((senses) => senses !== -1).length / words.length).toBeGreaterThan(0.7);
  const known = new Set(domains.domains.map(([code]) => code));
  expect(domains.entries.filter(([, , , gloss]) => /&\w+;/.test(gloss))).toEqual([]);
  // An entry may have one domain code or several, and each must exist in the tree.
  const codes = domains.entries.flatMap(([, code]) => code);
  expect(codes.filter((code) => !known.has(code))).toEqual([]);
});
