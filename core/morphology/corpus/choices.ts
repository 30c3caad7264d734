import type { MorphField } from '@contract/morphology';
import type { MorphCorpus } from './indexCorpus';

/** The values that each feature has in this corpus. */
export function featureValues({ feats }: MorphCorpus): Partial<Record<MorphField, string[]>> {
  const found = new Map<string, Set<string>>();
  for (const [field, value] of feats.flatMap((record) => Object.entries(record))) {
    found.set(field, (found.get(field) ?? new Set()).add(value));
  }
  return Object.fromEntries([...found].map(([field, values]) => [field, [...values].sort()]));
}

export interface DomainOption {
  kind: 'domain';
  value: string;
  /** The words with a sense in this domain or in one inside it. */
  count: number;
  /** Its path from the top. */
  label: string;
}

export function domainOptions({ dom, hebrew, lemmaOf, ketivSet }: MorphCorpus): DomainOption[] {
  if (!dom) return [];
  const { domains, entries, sensesOf } = dom;
  const indexes = new Map(domains.map(([code], index) => [code, index]));
  const names = new Map(domains);

  const domainsOf = entries.map(([, codes]) => {
    const around = [codes].flat().flatMap(codesAround);
    return [...new Set(around)].flatMap((code) => indexes.get(code) ?? []);
  });
  const counts = new Int32Array(domains.length);
  const lastCounted = new Int32Array(domains.length).fill(-1);
  for (let word = 0; word < lemmaOf.length; word++) {
    if (ketivSet.has(word)) continue;
    const end = sensesOf.starts[word + 1] ?? 0;
    for (let at = sensesOf.starts[word] ?? 0; at < end; at++) {
      for (const domain of domainsOf[sensesOf.items[at] ?? -1] ?? []) {
        if (lastCounted[domain] === word) continue;
        lastCounted[domain] = word;
        counts[domain] = (counts[domain] ?? 0) + 1;
      }
    }
  }

  const labelOf = (code: string) => {
    const path = codesAround(code).flatMap((outer) => names.get(outer) ?? []);
    const number = hebrew ? '' : `${Number(code.slice(0, 3))} `;
    return number + path.join(' › ');
  };
  return domains.flatMap(([value], index) => {
    const count = counts[index] ?? 0;
    return count > 0 ? { kind: 'domain' as const, value, count, label: labelOf(value) } : [];
  });
}

/** The code's own beginnings of three, six, nine … characters. */
function codesAround(code: string): string[] {
  const count = Math.floor(code.length / 3);
  return Array.from({ length: count }, (_, step) => code.slice(0, 3 * (step + 1)));
}
