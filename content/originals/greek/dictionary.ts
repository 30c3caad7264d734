import type { Folder } from '../../step';

/** One meaning of a word in the UBS dictionary. */
export interface Meaning {
  lemma: string;
  /** The Strong's numbers of its entry, "G26". */
  strongs: string[];
  /** Its number in Louw and Nida: "25.43". */
  number: string;
  domain: string;
  glosses: string[];
  definition: string;
  /** The phrases in which alone it has this meaning: "ἀπόθεσις τοῦ σκηνώματος". */
  idioms: string[];
}

export function readDictionary(source: Folder): Meaning[] {
  const files = source.list().filter((name) => name.endsWith('.xml'));
  return files.flatMap((name) => readEntry(source.text(name).normalize()));
}

function readEntry(entry: string): Meaning[] {
  const lemma = / Lemma="([^"]*)"/.exec(entry)?.[1] ?? '';
  const strongs = elements(entry, 'Strong').map((number) => number.replace(/^G0*/, 'G'));
  return entry
    .split('<LEXMeaning ')
    .slice(1)
    .map((meaning) => ({
      lemma,
      strongs,
      number: / EntryCode="([^"{]*)/.exec(meaning)?.[1] ?? '',
      domain: elements(meaning, 'LEXSubDomain')[0] ?? elements(meaning, 'LEXDomain')[0] ?? '',
      glosses: elements(meaning, 'Gloss').map(plainGloss).filter(Boolean),
      definition: plainDefinition(elements(meaning, 'DefinitionShort')[0] ?? ''),
      idioms: meaning.includes('an idiom') ? elements(meaning, 'LEXCollocation') : [],
    }));
}

function elements(xml: string, name: string): string[] {
  return [...xml.matchAll(new RegExp(`<${name}>([^<]*)</${name}>`, 'g'))].map(([, text = '']) =>
    text.trim(),
  );
}

/** Without references to other entries, a verse that slipped into one, and what only marks a place. */
function plainGloss(text: string): string {
  return plainDefinition(text)
    .replace(/\s*\((?:compare|see) [^)]*\)/gi, '')
    .replace(/\. (?:See also .*|\p{Script=Greek}.*)$/u, '')
    .replace(/\s*\.$|^\[Glosses.*/, '');
}

/** Without the marks that link to notes, verses and other entries. */
function plainDefinition(text: string): string {
  return text
    .replaceAll('&lt;', '<')
    .replaceAll('&gt;', '>')
    .replaceAll('&amp;', '&')
    .replace(/\{L:([^<}]*)[^}]*\}/g, '$1')
    .replace(/\{D:([^}]*)\}/g, '$1')
    .replace(/\s*\(\{S:[^}]*\}\)|\{[A-Z]:[^}]*\}/g, '')
    .replace(/\s+/g, ' ')
    .trim();
}
