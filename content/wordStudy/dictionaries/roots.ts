import type { HebrewRootFamily, HebrewRootMember, HebrewRootsFile } from '@contract/wordStudy';

const METHOD =
  'The words that Brown–Driver–Briggs (1906) places under one root, by the index of the Open Scriptures Hebrew Bible, which joins them to Strong’s numbers. Roots with fewer than two numbered words are left out.';

interface IndexEntry {
  member: HebrewRootMember;
  lang: string;
  /** Of an entry that heads a family: its root, and the ids of the other members. */
  family?: { root: string; others: string[] };
}

/** `isDenominative` is given the id of a word's entry in the outline of Brown–Driver–Briggs. */
export function readRoots(
  xml: string,
  isDenominative: (outline: string) => boolean,
): HebrewRootsFile {
  const entries = readIndex(xml);
  const isShared = createIsShared([...entries.values()]);
  const families: Record<string, HebrewRootFamily> = {};
  const byStrong: Record<string, string[]> = {};
  for (const [id, { member, lang, family }] of entries) {
    if (!family) continue;
    const others = family.others.flatMap((other) => entries.get(other)?.member ?? []);
    // An entry without a number only names the root.
    const numbered = [member, ...others].filter(({ strong }) => strong);
    const numbers = new Set(numbered.map(({ strong = '' }) => strong));
    if (numbers.size < 2) continue;
    const members = numbered.map((one) => (isShared(one) ? { ...one, shared: true } : one));
    families[id] = { root: family.root, lang, members };
    for (const number of numbers) byStrong[number] = [...(byStrong[number] ?? []), id];
  }
  const denominatives = [...xml.matchAll(/bdb="([^"]*)" strong="(\d+)"/g)].flatMap(
    ([, outline = '', number]) => (isDenominative(outline) ? [`H${number}`] : []),
  );
  return {
    label: 'Roots of Brown–Driver–Briggs',
    method: METHOD,
    byStrong,
    denominatives: [...new Set(denominatives)],
    families,
  };
}

/** Whether several entries of the dictionary have the member's number. */
function createIsShared(entries: IndexEntry[]): (member: HebrewRootMember) => boolean {
  const uses = new Map<string, number>();
  for (const { member } of entries) {
    if (member.strong) uses.set(member.strong, (uses.get(member.strong) ?? 0) + 1);
  }
  return ({ strong = '' }) => (uses.get(strong) ?? 0) > 1;
}

/** The Hebrew words stand in one part of the file, and the Aramaic ones in the other. */
function readIndex(xml: string): Map<string, IndexEntry> {
  const entries = new Map<string, IndexEntry>();
  for (const [, lang = '', part = ''] of xml.matchAll(/<part xml:lang="(\w+)">(.*?)<\/part>/gs)) {
    for (const [, id = '', entry = ''] of part.matchAll(/<entry id="(\w+)">(.*?)<\/entry>/gs))
      entries.set(id, readEntry(id, lang, entry));
  }
  return entries;
}

function readEntry(id: string, lang: string, entry: string): IndexEntry {
  const [, xlit = '', word = ''] = /<w xlit="([^"]*)">([^<]*)/.exec(entry) ?? [];
  const [, gloss = ''] = /<def>([^<]*)/.exec(entry) ?? [];
  const [, number] = /strong="(\d+)"/.exec(entry) ?? [];
  const [, root, others] = /<etym(?: root="([^"]*)")? type="main">([^<]*)/.exec(entry) ?? [];
  const w = word.normalize();
  const def = gloss.replace(/\.? (?:Compare|\(by correction).*$/, '').trim() || undefined;
  return {
    member: { id, strong: number && `H${number}`, w, xlit, def },
    lang,
    family:
      others === undefined
        ? undefined
        : { root: root || w, others: others.split(',').map((other) => other.trim()) },
  };
}
