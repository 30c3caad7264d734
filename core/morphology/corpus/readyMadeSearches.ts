/*
 * Holds two sets of fixed data: complete searches that can be run as they are, and grammar
 * patterns of one or two words, grouped by corpus. The searches are built once, when the module
 * loads, by small helpers that lay words and features over a new guided search. The patterns are
 * plain descriptions that leave the building of a search to their user. Feature values must be
 * spelt as in the corpus records, because matching compares whole strings.
 */
import type { MorphCorpusId, MorphFeats, MorphField } from '@contract/morphology';
import type { GuidedLemma, GuidedSearch } from '@contract/morphologySearch';
import { guidedWord, newGuidedSearch } from './guidedSearch';

/**
 * The corpus is named here in `lang` and, for most entries, again when `g` is built; the two have
 * to agree when an entry is changed.
 */
interface ReadyMadeSearch {
  id: string;
  lang: MorphCorpusId;
  title: string;
  note: string;
  g: GuidedSearch;
}

/**
 * The lemma serves as the value to look for and as the text to show. The Hebrew entry below writes
 * its own record instead, since it looks for a number but shows a lemma.
 */
const greekLemma = (lemma: string): GuidedLemma => ({
  kind: 'lemma',
  value: lemma,
  lemma,
  label: lemma,
});

/**
 * The spread has to come first, so that `words` replaces the list that a new search brings along.
 */
const forWord = (lemma: GuidedLemma, lang: MorphCorpusId): GuidedSearch => ({
  ...newGuidedSearch('word', lang),
  words: [guidedWord({ lemma })],
});

/**
 * Asks for features without a lemma, and narrows the search to a part of the corpus, such as
 * "paul" or "torah".
 */
const forForm = (feats: MorphFeats, lang: MorphCorpusId, scope: string): GuidedSearch => ({
  ...newGuidedSearch('form', lang),
  words: [guidedWord({ feats })],
  scope,
});

/**
 * A `gap` counts the words that may stand between two others: the gap of 1 in the pattern with εἰς
 * is the "within two words" of its note.
 */
export const readyMadeSearches: ReadyMadeSearch[] = [
  {
    id: 'pisteuo',
    lang: 'greek-nt',
    title: 'Every form of πιστεύω',
    note: 'G4100, every tense, mood and person',
    g: forWord(greekLemma('πιστεύω'), 'greek-nt'),
  },
  {
    id: 'aor-imp-paul',
    lang: 'greek-nt',
    title: 'Aorist imperatives in Paul’s letters',
    note: 'commands, Romans to Philemon',
    g: forForm({ pos: 'verb', tense: 'aorist', mood: 'imperative' }, 'greek-nt', 'paul'),
  },
  {
    id: 'pisteuo-eis',
    lang: 'greek-nt',
    title: 'πιστεύω followed by εἰς',
    note: 'the verb, then the preposition within two words',
    g: {
      ...newGuidedSearch('pattern'),
      pattern: 'own',
      words: [
        guidedWord({ lemma: greekLemma('πιστεύω') }),
        guidedWord({ lemma: greekLemma('εἰς') }),
      ],
      gap: 1,
    },
  },
  {
    id: 'baptizo',
    lang: 'greek-nt',
    title: 'Every form of βαπτίζω',
    note: 'G907, every form in the New Testament',
    g: forWord(greekLemma('βαπτίζω'), 'greek-nt'),
  },
  {
    id: 'chesed',
    lang: 'hebrew-ot',
    title: 'Every form of חֶסֶד',
    note: 'H2617, with its prefixes and suffixes',
    g: forWord({ kind: 'strong', value: 'H2617', lemma: 'חֶסֶד', label: 'חֶסֶד' }, 'hebrew-ot'),
  },
  {
    id: 'wayyiqtol-gen',
    lang: 'hebrew-ot',
    title: 'Narrative verbs in the Law',
    note: '“and he …”: the sequential imperfect, Genesis to Deuteronomy',
    g: forForm({ pos: 'verb', conjugation: 'sequential imperfect' }, 'hebrew-ot', 'torah'),
  },
];

/**
 * With one word, `gap` and `agree` have nothing to act on and stay 0 and empty. `use` narrows a
 * word beyond its features: those alone cannot tell a genitive absolute from another participle in
 * the genitive.
 */
interface GrammarPattern {
  id: string;
  name: string;
  note: string;
  words: { feats: MorphFeats; use?: string }[];
  gap: number;
  agree: MorphField[];
}

/**
 * The Record type demands a list for each corpus id, so a new id does not compile until it has
 * one. Each `agree` names features that must be equal in both words, as for the article and its
 * participle; an empty list asks for no agreement.
 */
export const grammarPatterns: Record<MorphCorpusId, GrammarPattern[]> = {
  'greek-nt': [
    {
      id: 'art-ptc',
      name: 'The one who … (article + participle)',
      note: 'a participle used as a noun: “the one who believes”',
      words: [{ feats: { pos: 'det' } }, { feats: { pos: 'verb', mood: 'participle' } }],
      gap: 0,
      agree: ['case', 'number', 'gender'],
    },
    {
      id: 'prep-inf',
      name: 'Purpose or time with an infinitive (εἰς τό, ἐν τῷ …)',
      note: 'a preposition, then within two words an infinitive',
      words: [{ feats: { pos: 'prep' } }, { feats: { pos: 'verb', mood: 'infinitive' } }],
      gap: 1,
      agree: [],
    },
    {
      id: 'gen-abs',
      name: 'Genitive absolutes',
      note: 'a participle in its own clause, in the genitive',
      words: [{ feats: { pos: 'verb', mood: 'participle', case: 'genitive' }, use: 'ga' }],
      gap: 0,
      agree: [],
    },
    {
      id: 'noun-gen',
      name: 'A noun followed by an “of” noun',
      note: 'the word of God, the love of Christ',
      words: [{ feats: { pos: 'noun' } }, { feats: { pos: 'noun', case: 'genitive' } }],
      gap: 1,
      agree: [],
    },
  ],
  'hebrew-ot': [
    {
      id: 'construct',
      name: 'A construct chain (“the X of Y”)',
      note: 'a noun in the construct, then a noun',
      words: [{ feats: { pos: 'noun', state: 'construct' } }, { feats: { pos: 'noun' } }],
      gap: 0,
      agree: [],
    },
    {
      id: 'wayyiqtol',
      name: 'Narrative verbs (“and he …”)',
      note: 'the sequential imperfect that carries a story',
      words: [{ feats: { pos: 'verb', conjugation: 'sequential imperfect' } }],
      gap: 0,
      agree: [],
    },
    {
      id: 'inf-abs',
      name: 'An infinitive absolute beside a verb (often “surely …”)',
      note: 'an infinitive absolute, then a verb within two words; the verb is not required to be the same one',
      words: [
        { feats: { pos: 'verb', conjugation: 'infinitive absolute' } },
        { feats: { pos: 'verb' } },
      ],
      gap: 1,
      agree: [],
    },
  ],
};
