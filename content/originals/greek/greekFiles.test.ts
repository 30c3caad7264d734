/*
 * Checks the built Greek files against each other: the chapters as they are read, the tables of
 * the words, the senses and the sentence breakdowns. The words of all chapters are strung together
 * in the order of the word table, so that an index into a table finds the same word in the text.
 * Most checks collect what breaks a rule and expect an empty list, so a failure shows the words or
 * entries at fault. The tests are skipped where the files have not been built.
 */
import type { BreakdownLink, BreakdownNode, SentenceBreakdown } from '@contract/breakdown';
import type { GreekChapter, InterlinearWord } from '@contract/interlinear';
import type { GreekSenses } from '@contract/lexicons';
import type {
  GreekRow,
  MorphDomainTable,
  MorphFormsTable,
  MorphSyntaxTable,
  MorphWordTable,
} from '@contract/morphology';
import { describeClauseRule, describeRole } from '@core/morphology/corpus/clauseWords';
import { parseGreekCode } from '@core/morphology/corpus/parsingCodes';
import { expect, test } from 'vitest';
import { readBuilt, readOnce } from '../../checks/built';
import { hasContent } from '../../checks/hasContent';

const whenBuilt = test.runIf(hasContent('/data/morph/greek-nt.json', '/data/greekNT/'));

const files = readOnce(() => {
  const table = readBuilt<MorphWordTable>('/data/morph/greek-nt.json');
  // A set keeps the order in which the chapters first occur, so the words strung together below
  // follow the table. The name of the breakdown must be formed just as breakdown.ts forms it: "1
  // Corinthians" and 13 give "1corinthians-13.json".
  const chapters = table.books.flatMap(({ name, code }, book) =>
    [...new Set(table.verses.filter(([of]) => of === book).map(([, chapter]) => chapter))].map(
      (chapter) => ({
        book: name,
        chapter,
        verses: readBuilt<GreekChapter>(`/data/greekNT/${code}_${chapter}.json`),
        breakdown: readBuilt<SentenceBreakdown>(
          `/data/breakdown/${name.toLowerCase().replace(/\s/g, '')}-${chapter}.json`,
        ),
      }),
    ),
  );
  return {
    table,
    chapters,
    rows: table.words as GreekRow[],
    words: chapters.flatMap(({ verses }) => verses.flatMap((verse) => verse.words)),
    syntax: readBuilt<MorphSyntaxTable>('/data/morph/greek-nt-syntax.json'),
    domains: readBuilt<MorphDomainTable>('/data/morph/greek-nt-domains.json'),
    forms: readBuilt<MorphFormsTable>('/data/morph/greek-nt-forms.json'),
    senses: readBuilt<GreekSenses>('/library-data/senses-greek-nt.json'),
  };
});

/**
 * A node with parts is a group and is replaced by its leaves; one without is a word. They come in
 * the order of the tree, not of the text.
 */
function leaves(nodes: BreakdownNode[] = []): BreakdownNode[] {
  return nodes.flatMap((node) => (node.g ? leaves(node.g) : [node]));
}
/**
 * The counterpart of leaves: it keeps the groups, each before those within it, and drops the
 * words.
 */
function groups(nodes: BreakdownNode[] = []): BreakdownNode[] {
  return nodes.flatMap((node) => (node.g ? [node, ...groups(node.g)] : []));
}
/**
 * The same pattern as in formsTable, since the forms are compared with its result. If one changes,
 * the other must too.
 */
const lettersOf = (text: string) => text.replace(/[^\p{L}\p{M}’]/gu, '');

whenBuilt('the tables have the words of the chapters, in their order', () => {
  const { chapters, domains, forms, rows, syntax, table, words } = files();
  // The New Testament has 260 chapters.
  expect(chapters).toHaveLength(260);
  const verses = chapters.flatMap(({ book, chapter, verses }) =>
    verses.map(({ v, words }) => `${book} ${chapter}:${v} ${words.length}`),
  );
  const listed = table.verses.map(
    ([book, chapter, verse, , count]) => `${table.books[book]?.name} ${chapter}:${verse} ${count}`,
  );
  expect(listed).toEqual(verses);

  // Compares in one direction only: each feature that the code yields must be in the table, but
  // the table may have more, such as the type of a proper name or a degree.
  const differs = ({ t, l, s, m }: InterlinearWord, index: number) => {
    // A missing row gets indexes of -1, which find nothing, so the word is reported as different.
    const [lemma, strongs, feats] = rows[index] ?? [-1, -1, -1];
    return (
      table.lemmas[lemma] !== l ||
      table.strongs[strongs] !== s ||
      forms.forms[forms.w[index] ?? -1] !== lettersOf(t) ||
      Object.entries(parseGreekCode(m) ?? {}).some(
        ([field, value]) => table.feats[feats]?.[field as 'pos'] !== value,
      )
    );
  };
  expect(words.filter(differs)).toEqual([]);
  // All four tables must be as long as the text, or an index would run past the end of one of
  // them.
  expect([syntax.words, domains.words, rows.length, forms.w.length]).toEqual(
    new Array(4).fill(words.length),
  );
});

whenBuilt('every word has its sentence, and a role and rule that can be put into words', () => {
  const { rows, syntax, words } = files();
  expect([syntax.sent, syntax.role, syntax.clause].map(({ length }) => length)).toEqual(
    new Array(3).fill(words.length),
  );
  // The negated comparison also catches undefined, which "sentence < 0" would let through.
  expect(syntax.sent.filter((sentence) => !(sentence >= 0))).toEqual([]);
  // Only an index past the end is wrong here; a negative one passes.
  expect(syntax.clause.filter((clause) => !(clause < syntax.clauses.length))).toEqual([]);
  // A role that comes back unchanged from describeRole counts as one that has no words. An empty
  // role is allowed.
  expect(syntax.roles.filter((role) => role && describeRole(role) === role)).toEqual([]);
  expect(syntax.rules.filter((rule) => describeClauseRule(rule) === rule)).toEqual([]);
  const linked = Object.values(syntax.links).flatMap((links) => Object.values(links).flat());
  expect(linked.filter((word) => !rows[word])).toEqual([]);
});

whenBuilt('the sentences of a chapter hold each of its words once', () => {
  const { chapters, words } = files();
  const ids = new Set<string>();
  const links: BreakdownLink[] = [];
  for (const { book, chapter, verses, breakdown } of chapters) {
    // The leaves come in the order of the tree. Sorting by id brings them into the order of the
    // text, which works only as long as the ids, compared as strings, follow that order.
    const found = breakdown.sentences
      .flatMap(({ tree }) => leaves(tree))
      .sort((a, b) => ((a.id ?? '') < (b.id ?? '') ? -1 : 1));
    for (const { id, rf = [], sr = [], fr = [] } of found) {
      ids.add(id ?? '');
      links.push(...rf, ...sr, ...fr.flatMap(([, participants]) => participants));
    }
    const told = found.map(({ t, lemma, strong, morph, v }) => [t, lemma, strong, morph, v]);
    // Comparing whole lists finds a word that is missing, doubled or in the wrong verse, as well
    // as one with a different lemma, number or parsing.
    expect(told).toEqual(
      verses.flatMap(({ v, words }) =>
        words.map(({ t, l, s, m }) => [t, l, s, m, `${book} ${chapter}:${v}`]),
      ),
    );
  }
  // A set drops repeated ids, so the sizes agree only if no two words share one, in different
  // chapters either.
  expect(ids.size).toBe(words.length);
  // This has to wait until all chapters are read, because a link may lead to a word in another
  // chapter.
  expect(links.filter(([id]) => !ids.has(id))).toEqual([]);
  const rules = chapters.flatMap(({ breakdown }) =>
    breakdown.sentences.flatMap(({ tree }) => groups(tree).map(({ rule }) => rule)),
  );
  expect([...new Set(rules)].filter((rule) => rule && describeClauseRule(rule) === rule)).toEqual(
    [],
  );
});

whenBuilt('a word has the sense of an idiom only in the idiom', () => {
  const senseOf = (chapter: string, verse: number) =>
    readBuilt<GreekChapter>(`/data/greekNT/${chapter}.json`)
      .find(({ v }) => v === verse)
      ?.words.find(({ l }) => l === 'ἀπόθεσις')?.sense;
  // The putting away of dirt, and of the tent, which is dying.
  expect([senseOf('1pet_3', 21), senseOf('2pet_1', 14)]).toEqual([undefined, '23.111']);
});

whenBuilt('the sense of a word is one of those of its number', () => {
  const { senses, words } = files();
  // The senses are filed under numbers of four digits, so "G26" is looked up as "G0026". A word
  // without a number is looked up by its lemma.
  const sensesOf = ({ s, l }: InterlinearWord) =>
    senses.lemmas[s ? `G${s.slice(1).padStart(4, '0')}` : l]?.senses ?? [];
  // The mark must agree in both directions: set where there are senses, and not set where there
  // are none. A word may lack a sense of its own, but one that it has must be in the list.
  const isWrong = (word: InterlinearWord) =>
    Boolean(word.hasSenses) !== sensesOf(word).length > 0 ||
    (word.sense !== undefined && !sensesOf(word).some(({ id }) => id === word.sense));
  expect(words.filter(isWrong)).toEqual([]);
  // Not every word can be given a sense, so a share of more than nine tenths is enough.
  expect(words.filter(({ sense }) => sense).length / words.length).toBeGreaterThan(0.9);
  const ids = Object.values(senses.lemmas).map(({ senses }) => senses.map(({ id }) => id));
  // Ids need to be unique only within one lemma.
  expect(ids.filter((list) => new Set(list).size < list.length)).toEqual([]);
});

whenBuilt('a meaning lies in one domain', () => {
  const { entries } = files().domains;
  const meanings = entries.map(([number, , lemma]) => `${lemma} ${number}`);
  // indexOf finds the first place of a meaning, so a later place means that the same lemma and
  // number were entered twice, as happens if they get two domains.
  expect(meanings.filter((meaning, at) => meanings.indexOf(meaning) < at)).toEqual([]);
  const domains = entries.flatMap(([number, domain, lemma]) =>
    lemma === 'πιστεύω' ? `${number} ${domain}` : [],
  );
  // The order is that of strings, which puts 31.102 before 31.35.
  expect(domains.sort()).toEqual(['31.102 031010', '31.35 031006', '31.85 031009', '35.50 035005']);
});

whenBuilt('each meaning of a word is told in words, without the marks of its source', () => {
  const { domains, senses } = files();
  const labels = Object.values(senses.lemmas).flatMap(({ senses }) =>
    senses.map(({ label }) => label),
  );
  // An empty gloss is replaced by something like "πιστεύω 31.85", which the pattern below rejects
  // because a digit follows the first word. So missing glosses fail in the same check and show
  // which meaning they belong to.
  const glosses = domains.entries.map(([number, , lemma, gloss]) => gloss || `${lemma} ${number}`);
  // Also rejected are brackets, bars and asterisks left from the source, and a full stop at the
  // end.
  expect([...glosses, ...labels].filter((text) => /[{}|[\]*]|^\S* ?\d|\.$/.test(text))).toEqual([]);
  const meaningsOf = (word: string) =>
    domains.entries.flatMap(([, , lemma, gloss]) => (lemma === word ? gloss : []));
  expect(meaningsOf('ἱερόν')).toContain('temple');
  expect(meaningsOf('Δαυίδ')).toEqual(['David']);
});

whenBuilt('verses and sentences stand where English Bibles have them', () => {
  const { chapters } = files();
  // The first two words of a verse are enough to show whether it begins at the right place.
  const opening = (book: string, chapter: number, verse: number) =>
    chapters
      .find((one) => one.book === book && one.chapter === chapter)
      ?.verses.find(({ v }) => v === verse)
      ?.words.slice(0, 2)
      .map(({ t }) => t)
      .join(' ');
  expect(opening('John', 7, 53)).toBe('Καὶ ἐπορεύθη');
  expect(opening('John', 8, 12)).toBe('Πάλιν οὖν');
  expect(opening('Acts', 19, 41)).toBe('καὶ ταῦτα');
  expect(opening('Revelation', 13, 1)).toBe('καὶ ἐστάθη');
  const sentences = (book: string, chapter: number) =>
    chapters
      .find((one) => one.book === book && one.chapter === chapter)
      ?.breakdown.sentences.map(({ ref }) => ref);
  // The reference must match in full, so a first sentence that ran on into verse 2 would fail as
  // "John 8:1–2".
  expect(sentences('John', 8)?.[0]).toBe('John 8:1');
  expect(sentences('Acts', 22)?.[0]).toBe('Acts 22:1');
  expect(sentences('Acts', 19)?.at(-1)).toBe('Acts 19:41');
});
