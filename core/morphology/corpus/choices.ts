import type { MorphField } from '@contract/morphology';
import type { MorphCorpus } from './indexCorpus';
import { listAt } from './numberLists';

/** The values that each feature has in this corpus. */
export function featureValues({ feats }: MorphCorpus): Partial<Record<MorphField, string[]>> {
  const found = new Map<string, Set<string>>();
  for (const [field, value] of feats.flatMap((record) => Object.entries(record))) {
    found.set(field, (found.get(field) ?? new Set()).add(value));
  }
  return Object.fromEntries([...found].map(([field, values]) => [field, [...values].sort()]));
}

/** What a word is by itself, whatever prefixes and suffixes a Hebrew one has. */
export function partOfSpeechOf(
  { parsings, parsingOf, feats }: MorphCorpus,
  word: number,
): string | undefined {
  const records = parsings[parsingOf[word] ?? -1]?.map((index) => feats[index]?.pos);
  return records?.findLast((pos) => pos !== 'suffix') ?? records?.at(-1);
}

interface DomainOption {
  kind: 'domain';
  value: string;
  /** The words with a sense in this domain or in one inside it. */
  count: number;
  /** Its path from the top. */
  label: string;
}

export function domainOptions({ dom, hebrew, lemmaOf, isKetiv }: MorphCorpus): DomainOption[] {
  if (!dom) return [];
  const { domains, entries, sensesOf } = dom;
  const indexes = new Map(domains.map(([code], index) => [code, index]));
  const names = new Map(domains);

  const domainsOf = entries.map(([, codes]) => {
    const around = [codes].flat().flatMap(codesAround);
    return [...new Set(around)].flatMap((code) => indexes.get(code) ?? []);
  });
  const counts = new Int32Array(domains.length);
  const count = (domain: number, words = 1) => {
    counts[domain] = (counts[domain] ?? 0) + words;
  };
  // Most words have one sense; only the others can have a domain twice.
  const withSense = new Int32Array(entries.length);
  for (let word = 0; word < lemmaOf.length; word++) {
    const [start = 0, end = 0] = [sensesOf.starts[word], sensesOf.starts[word + 1]];
    if (start === end || isKetiv[word]) continue;
    if (end - start === 1) {
      const sense = sensesOf.items[start] ?? 0;
      withSense[sense] = (withSense[sense] ?? 0) + 1;
    } else {
      const senses = [...listAt(sensesOf, word)];
      for (const domain of new Set(senses.flatMap((sense) => domainsOf[sense] ?? [])))
        count(domain);
    }
  }
  for (const [sense, words] of withSense.entries()) {
    for (const domain of domainsOf[sense] ?? []) count(domain, words);
  }

  const labelOf = (code: string) => {
    const path = codesAround(code).flatMap((outer) => names.get(outer) ?? []);
    const number = hebrew ? '' : `${Number(code.slice(0, 3))} `;
    return number + path.join(' › ');
  };
  return domains.flatMap(([value], index) => {
    const words = counts[index] ?? 0;
    if (words === 0) return [];
    return { kind: 'domain' as const, value, count: words, label: labelOf(value) };
  });
}

/** The code's own beginnings of three, six, nine … characters. */
function codesAround(code: string): string[] {
  const count = Math.floor(code.length / 3);
  return Array.from({ length: count }, (_, step) => code.slice(0, 3 * (step + 1)));
}
