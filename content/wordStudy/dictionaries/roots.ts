import type { HebrewRootFamily, HebrewRootMember, HebrewRootsFile } from '@contract/wordStudy';

const METHOD =
  'The words that Brown–Driver–Briggs (1906) places under one root, by the index of the Open Scriptures Hebrew Bible, which joins them to Strong’s numbers. Roots with fewer than two numbered words are left out.';

interface IndexEntry {
  member: HebrewRootMember;
  lang: string;
  /** Of the entry that heads a family. */
  root?: string;
  others?: string[];
}

export function readRoots(xml: string): HebrewRootsFile {
  const entries = readIndex(xml);
  const uses = new Map<string, number>();
  for (const { member } of entries.values()) {
    if (member.strong) uses.set(member.strong, (uses.get(member.strong) ?? 0) + 1);
  }
  const families: Record<string, HebrewRootFamily> = {};
  const byStrong: Record<string, string[]> = {};
  for (const [id, { member, lang, root = '', others }] of entries) {
    if (!others) continue;
    const members = [member, ...others.flatMap((other) => entries.get(other)?.member ?? [])]
      // An entry without a number only names the root.
      .filter(({ strong }) => strong)
      .map((one) => ((uses.get(one.strong ?? '') ?? 0) > 1 ? { ...one, shared: true } : one));
    const numbers = new Set(members.map(({ strong = '' }) => strong));
    if (numbers.size < 2) continue;
    families[id] = { root, lang, members };
    for (const number of numbers) byStrong[number] = [...(byStrong[number] ?? []), id];
  }
  return { label: 'Roots of Brown–Driver–Briggs', method: METHOD, byStrong, families };
}

/** The Hebrew words stand in one part of the file, and the Aramaic ones in the other. */
function readIndex(xml: string): Map<string, IndexEntry> {
  const entries = new Map<string, IndexEntry>();
  for (const [, lang = '', part = ''] of xml.matchAll(/<part xml:lang="(\w+)">(.*?)<\/part>/gs)) {
    for (const [, id = '', entry = ''] of part.matchAll(/<entry id="(\w+)">(.*?)<\/entry>/gs)) {
      const [, xlit = '', word = ''] = /<w xlit="([^"]*)">([^<]*)/.exec(entry) ?? [];
      const [, gloss = ''] = /<def>([^<]*)/.exec(entry) ?? [];
      const [, number] = /strong="(\d+)"/.exec(entry) ?? [];
      const [, root, others] = /<etym(?: root="([^"]*)")? type="main">([^<]*)/.exec(entry) ?? [];
      entries.set(id, {
        member: {
          id,
          strong: number && `H${number}`,
          w: word.normalize(),
          xlit,
          def: gloss.replace(/\.? (?:Compare|\(by correction).*$/, '').trim() || undefined,
        },
        lang,
        root: root || word.normalize(),
        others: others?.split(',').map((other) => other.trim()),
      });
    }
  }
  return entries;
}
