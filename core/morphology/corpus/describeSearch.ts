/*
 * Puts a guided search into an English phrase. `describeSearch` handles one or two words and adds
 * the distance, the agreement and the scope; `describeWord` can also be called for a single word.
 * Each word passes through `describeForm` and `describeKind`, which hand their optional parts to
 * `join`, so whatever is not asked for leaves no gap in the text.
 */
import type { MorphCorpusId, MorphFeats } from '@contract/morphology';
import type { GuidedSearch, GuidedWord } from '@contract/morphologySearch';
import { capitalize } from '../../text/capitalize';
import { describeRole } from './clauseWords';
import { partOfSpeechName } from './plainTerms';
import { scopeName } from './scopes';

const USES = new Map([
  ['adv', 'used adverbially'],
  ['ga', 'in a genitive absolute'],
  ['nom', 'used as a noun or adjective'],
  ['arg', 'as subject, object or complement'],
]);

/** "Aorist imperatives in Paul’s letters" */
export function describeSearch(
  search: GuidedSearch | null | undefined,
  corpus?: { books: { name: string }[] } | null,
): string {
  // Words after the second are not described, and a search without words gives an empty string.
  const [first, second] = search?.words ?? [];
  if (!search || !first) return '';
  const { lang, scope, gap, agree } = search;
  const place = scope && scope !== 'all' ? ` in ${scopeName(lang, scope, corpus)}` : '';
  if (!second) return capitalize(describeWord(first, lang, true)) + place;

  // The gap counts the words in between, so a gap of 1 reads "within 2 words" and 0 gives
  // "followed right by".
  const distance = gap ? `within ${gap + 1} words` : 'right';
  const agreeing = agree.length > 0 ? `, agreeing in ${joinWithAnd(agree)}` : '';
  const next = withArticle(describeWord(second, lang, false));
  const start = capitalize(describeWord(first, lang, false));
  return `${start} followed ${distance} by ${next}${agreeing}${place}`;
}

export function describeWord(word: GuidedWord, lang: MorphCorpusId, plural: boolean): string {
  const role = describeRole(word.role);
  return join(describeForm(word, lang, plural), role && `as part of the ${role}`);
}

function describeForm(word: GuidedWord, lang: MorphCorpusId, plural: boolean): string {
  const { feats, use } = word;
  // Without a lemma text the value stands in, and of a list of values the first.
  const lemma = word.lemma && (word.lemma.lemma || [word.lemma.value].flat()[0]);
  const hasFeatures = Object.values(feats).some(Boolean);
  if (lemma && !hasFeatures) {
    return join(plural ? 'every form of' : 'a form of', lemma);
  }
  // "genitive nouns (feminine plural)": these follow the kind in brackets, and an article goes
  // without its gender.
  const ending = join(
    feats.person && `${feats.person} person`,
    feats.pos === 'det' ? undefined : feats.gender,
    feats.number,
  );
  return join(
    describeKind(feats, lang, plural),
    ending && `(${ending})`,
    USES.get(use ?? ''),
    lemma && `of ${lemma}`,
  );
}

/** "genitive nouns", "present active indicative verbs" */
function describeKind(feats: MorphFeats, lang: MorphCorpusId, plural: boolean): string {
  const s = plural ? 's' : '';
  if (feats.pos !== 'verb') {
    const kind = partOfSpeechName(feats.pos || 'word');
    return join(feats.case, feats.degree, feats.state, feats.type, kind + s);
  }
  if (lang === 'hebrew-ot')
    return join(feats.state, feats.stem, describeConjugation(feats.conjugation, s));
  const { tense, voice, mood } = feats;
  // These moods are adjectives to "verbs"; another mood, such as "participle", is itself the noun
  // and takes the plural.
  if (!mood || /^(indicative|subjunctive|optative)$/.test(mood)) {
    return join(tense, voice, mood, `verb${s}`);
  }
  return join(feats.case, tense, voice, mood + s);
}

function describeConjugation(conjugation: string | undefined, s: string): string {
  if (!conjugation) return `verb${s}`;
  // "infinitive absolute" becomes "infinitives absolute", but a participle's second word moves in
  // front of it.
  const [kind, which = ''] = conjugation.split(' ');
  if (kind === 'participle') return join(which, kind + s);
  if (kind === 'infinitive') return join(kind + s, which);
  return conjugation.endsWith('s') ? conjugation : conjugation + s;
}

/** "case, number and gender" */
export function joinWithAnd(items: string[]): string {
  if (items.length < 2) return items.join('');
  return `${items.slice(0, -1).join(', ')} and ${items.at(-1)}`;
}

function withArticle(text: string): string {
  // This text already has its article, and another would give "an a form of".
  if (text.startsWith('a form of ')) return text;
  return `${/^[aeiou]/.test(text) ? 'an' : 'a'} ${text}`;
}

const join = (...words: (string | null | undefined)[]) => words.filter(Boolean).join(' ');
