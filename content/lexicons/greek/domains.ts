import type { Folder } from '../../step';

/** What the UBS dictionary says of a lemma beside its senses. */
interface WordRelations {
  /** The one to three domains with the most references, the fullest first. */
  domains: string[];
  /** Lemmas of the same family. */
  related: string[];
}

const MOST_DOMAINS = 3;

/** By lemma and by Strong's number ("G26"). */
export function readWordRelations(source: Folder): Map<string, WordRelations> {
  const relations = new Map<string, WordRelations>();
  for (const path of source.list().filter((name) => /greek\/\d+\.xml$/.test(name))) {
    const xml = source.text(path);
    const [, lemma = ''] = /Lemma="([^"]*)"/.exec(xml) ?? [];
    const found = { domains: domainsOf(xml), related: allTexts(xml, 'Word') };
    const numbers = allTexts(xml, 'Strong').map((number) => number.replace(/^G0*/, 'G'));
    for (const key of [lemma.normalize(), ...numbers]) {
      if (!relations.has(key)) relations.set(key, found);
    }
  }
  return relations;
}

function domainsOf(xml: string): string[] {
  const references = new Map<string, number>();
  for (const [, meaning = ''] of xml.matchAll(/<LEXMeaning (.*?)<\/LEXMeaning>/gs)) {
    const count = meaning.match(/<LEXReference>/g)?.length ?? 0;
    for (const domain of allTexts(meaning, 'LEXDomain')) {
      references.set(domain, (references.get(domain) ?? 0) + count);
    }
  }
  const ranked = [...references].sort(([, a], [, b]) => b - a);
  return ranked.slice(0, MOST_DOMAINS).map(([domain]) => domain);
}

function allTexts(xml: string, element: string): string[] {
  const found = xml.matchAll(new RegExp(`<${element}>([^<]+)</${element}>`, 'g'));
  return [...new Set([...found].map(([, text = '']) => text.replaceAll('&amp;', '&').trim()))];
}
