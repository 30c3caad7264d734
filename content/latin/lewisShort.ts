import type { LewisShortEntry } from '@contract/latinAndGerman';
import { addToGroup } from '@core/groupBy';
import type { Folder } from '../step';
import { spellingKey } from './spelling';

type Senses = (string | Senses)[];

interface SourceEntry {
  /** Homonyms have digits, "liber4". */
  key: string;
  main_notes: string;
  part_of_speech: string | null;
  title_orthography?: string | null;
  title_genitive?: string | null;
  gender?: string | null;
  senses?: Senses;
}

/** A sense goes on with quotations for pages. */
const LONGEST_SENSE = 420;
const MOST_SENSES = 24;

/** Homonyms of which the Vulgate does not mean the one with the longest article. */
const MEANT = new Set(['liber4', 'mundus2', 'servus2', 'praedico1', 'vado1', 'os1', 'populus1']);

/** The articles of the given lemmas, under these. */
export function readLewisShort(
  source: Folder,
  lemmas: Iterable<string>,
): Record<string, LewisShortEntry> {
  const found = new Map<string, SourceEntry[]>();
  for (const path of source.list().filter((name) => name.endsWith('.json'))) {
    const entries: SourceEntry[] = JSON.parse(source.text(path));
    for (const entry of entries) {
      if (!entry.senses?.length) continue;
      const key = spellingKey(entry.key);
      addToGroup(found, key, entry);
    }
  }
  const entries: Record<string, LewisShortEntry> = {};
  for (const lemma of lemmas) {
    const article = choose(lemma, found.get(spellingKey(lemma)) ?? []);
    if (article) entries[lemma] = readEntry(article);
  }
  return entries;
}

function choose(lemma: string, entries: SourceEntry[]): SourceEntry | undefined {
  const isName = (word: string) => /^[A-Z]/.test(word);
  const length = (entry: SourceEntry) => JSON.stringify(entry.senses).length;
  const plain = (entry: SourceEntry) => entry.key.replace(/\d+$/, '').toLowerCase();
  const rank = (entry: SourceEntry) => [
    Number(plain(entry) === lemma.toLowerCase()),
    Number(isName(entry.key) === isName(lemma)),
    Number(MEANT.has(entry.key)),
    length(entry),
  ];
  return entries.toSorted((a, b) => {
    const [ours, theirs] = [rank(a), rank(b)];
    const at = ours.findIndex((value, index) => value !== theirs[index]);
    return (theirs[at] ?? 0) - (ours[at] ?? 0);
  })[0];
}

function readEntry(entry: SourceEntry): LewisShortEntry {
  const { title_orthography: o, title_genitive: i, gender, main_notes } = entry;
  const senses = flatten(entry.senses ?? [], 1);
  const notes = tidy(main_notes);
  // Many notes are torn from the first sense in the middle of a bracket.
  const isTorn = notes.split('(').length > notes.split(')').length;
  const [first] = senses;
  if (isTorn && first) first.t = `${notes}${notes.endsWith('(') ? '' : ' '}${first.t}`;
  const kind = gender ? `${gender.slice(0, 1).toLowerCase()}.` : undefined;
  return {
    o: o ?? undefined,
    i: i ?? undefined,
    p: kind === 'c.' ? 'comm.' : kind,
    e: isTorn ? undefined : notes || undefined,
    s: senses.slice(0, MOST_SENSES).map((sense) => ({ ...sense, t: shorten(sense.t) })),
  };
}

/** The labels of the printed senses are not in the source, only how deep each one lies. */
function flatten(senses: Senses, level: number): { l: number; n: string; t: string }[] {
  return senses.flatMap((sense) =>
    typeof sense === 'string' ? { l: level, n: '', t: tidy(sense) } : flatten(sense, level + 1),
  );
}

function tidy(text: string): string {
  return text
    .replace(/(?:\s*,)+(?=\s*,)/g, '')
    .replace(/\s+/g, ' ')
    .trim();
}

/** Ends at the end of a quotation, which a colon or a semicolon follows. */
function shorten(text: string): string {
  if (text.length <= LONGEST_SENSE) return text;
  const start = text.slice(0, LONGEST_SENSE);
  const end = Math.max(start.lastIndexOf('; '), start.lastIndexOf(': '), start.lastIndexOf('. '));
  return `${start.slice(0, end > LONGEST_SENSE / 2 ? end : start.lastIndexOf(' '))} …`;
}
