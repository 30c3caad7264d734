import type { BaseGreekEntry, ChapterCount, GreekLexiconEntry } from '@contract/lexicons';
import { books, greekCode } from '@core/bible/books';
import { normalizeGreekStrongs } from '@core/text/wordLanguage';
import { fromFiles, type LemmaIndexRow } from './files';
import { getLemmaRow, getShardEntry } from './lemmaIndex';

type SourceEntry = LemmaIndexRow | BaseGreekEntry;

/** What an inflected form is. */
interface GreekForm {
  lemma: string;
  strongs: string;
  parse: string;
  gloss: string;
}

const BOOK_NAMES = new Map(books.map((book) => [greekCode(book), book.name]));

const baseByLemma = fromFiles(({ base }) => new Map(base.map((entry) => [entry.lemma, entry])));

/** The most frequent lemma of each number. */
const byStrongs = fromFiles(({ lemmas, base }) => {
  const found = new Map<string | null, SourceEntry>();
  for (const entry of [...lemmas, ...base]) {
    const number = normalizeGreekStrongs(entry.strongs);
    if (!found.has(number)) found.set(number, entry);
  }
  found.delete(null);
  return found;
});

const richByLemma = fromFiles(({ rich }) => new Map(Object.entries(rich)));

const formIndex = fromFiles(({ rich }) => {
  const forms = Object.values(rich).flatMap((entry) =>
    Object.entries(entry.forms ?? {}).map(([form, parse]) => {
      const { lemma, strongs, glossShort: gloss } = entry;
      return [form, { lemma, strongs, parse, gloss }] as const;
    }),
  );
  return new Map<string, GreekForm>(forms);
});

/**
 * The entry of a lemma, or else of a Strong's number. Its definition is the gloss until the full
 * entry has been loaded: call `useLemmaShard` with the lemma first.
 */
export function lookupLemma(
  lemma?: string | null,
  strongs?: string | null,
): GreekLexiconEntry | null {
  const source =
    (lemma && (getLemmaRow(lemma) ?? baseByLemma().get(lemma))) ||
    byStrongs().get(normalizeGreekStrongs(strongs));
  if (!source) return (lemma && richByLemma().get(lemma)) || null;
  const entry = toEntry(source);
  return { ...entry, definition: getShardEntry(source.lemma)?.d || entry.definition };
}

/** What an inflected form is, as one of the commonest words has it. */
export function findGreekForm(form?: string | null): GreekForm | null {
  if (!form) return null;
  return formIndex().get(form) ?? formIndex().get(form.normalize('NFC')) ?? null;
}

/** The entry with its full definition, its forms and its distribution, if they have been loaded. */
export function enrichGreekEntry(entry: GreekLexiconEntry): GreekLexiconEntry {
  const full = getShardEntry(entry.lemma);
  if (!full) return entry;
  return {
    ...entry,
    definition: full.d || entry.definition,
    distribution: toDistribution(full.b),
    forms: toForms(full.f),
  };
}

/** Every lemma in the order of the Greek alphabet. The same list each time: never change it. */
export const allGreekEntries = fromFiles(({ lemmas, base }): readonly GreekLexiconEntry[] => {
  const { compare } = new Intl.Collator('el');
  return [...lemmas, ...base].map(toEntry).sort((a, b) => compare(a.lemma, b.lemma));
});

/** The entry of exactly this lemma, or else of this number, for a view that shows one word. */
export function findGreekEntry(word: {
  lemma?: string | null;
  strongs?: string | null;
}): GreekLexiconEntry | null {
  const lemma = word.lemma?.normalize('NFC') ?? '';
  const source =
    baseByLemma().get(lemma) ??
    getLemmaRow(lemma) ??
    byStrongs().get(normalizeGreekStrongs(word.strongs));
  return source ? toEntry(source) : null;
}

function toEntry(source: SourceEntry): GreekLexiconEntry {
  const own = 'definition' in source ? source : null;
  const { keyVerses, relatedWords, principalParts, semanticDomain } =
    richByLemma().get(source.lemma) ?? {};
  return {
    lemma: source.lemma,
    strongs: normalizeGreekStrongs(source.strongs) ?? source.strongs,
    transliteration: source.translit,
    glossShort: source.gloss,
    definition: own?.definition || source.gloss,
    pos: normalizePos(source.pos),
    occurrences: source.count,
    distribution: toDistribution(own?.books),
    forms: toForms(own?.forms),
    keyVerses,
    relatedWords,
    principalParts,
    semanticDomain,
  };
}

function normalizePos(pos: string): string | null {
  const name = pos.trim();
  return name === '' || name.toLowerCase() === 'unknown' ? null : name;
}

/** Adds up the chapters of each book. */
function toDistribution(chapters: ChapterCount[] = []): Record<string, number> {
  const counts: Record<string, number> = {};
  for (const [chapter, count] of chapters) {
    const [code = ''] = chapter.split('_');
    const book = BOOK_NAMES.get(code) ?? code;
    counts[book] = (counts[book] ?? 0) + count;
  }
  return counts;
}

function toForms(forms: { form: string; parse: string }[] = []): Record<string, string> {
  const known = forms.filter(({ form, parse }) => form && parse);
  return Object.fromEntries(known.map(({ form, parse }) => [form, parse]));
}
