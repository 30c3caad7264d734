import { BIBLE_VERSIONS } from '../bible/versions';
import { escapeRegExp } from '../text/escapeRegExp';

/** "KJV", "Living Oracles", "King James Version" and "King James" */
const ids = new Map([
  ...Object.values(BIBLE_VERSIONS).flatMap(({ id, label, name }) =>
    [label, name, name.replace(/ Version$/, '')].map((each) => [each.toLowerCase(), id] as const),
  ),
  ['authorized version', 'KJV'] as const,
  ['authorised version', 'KJV'] as const,
  ['berean bible', 'BSB'] as const,
]);
/** Versions that aren't here. */
const OTHERS = 'AMP CSB ESV GNT MSG NASB NET NIV NKJV NLT NRSV RSV WEB'.split(' ');
/** They also stand at the end of what is searched for: "spider’s web". */
const ALSO_WORDS = new Set(['AMP', 'NET', 'WEB']);

const OTHER_NAMES = [...OTHERS, 'New International', 'New King James', 'English Standard'];

const names = [...ids.keys(), ...OTHER_NAMES]
  .sort((a, b) => b.length - a.length)
  .map(escapeRegExp)
  .join('|');
const VERSION = String.raw`\b(?<name>${names})(?:\s+(?:version|bible|translation))?\b`;
const AT_END = new RegExp(String.raw`[\s,-]*(?:\bin\s+(?:the\s+)?)?\(?${VERSION}\)?$`, 'i');
const AT_START = new RegExp(String.raw`^(?:the\s+)?${VERSION}[\s:,]+`, 'i');

/** "John 3:16 (NIV)" as "John 3:16" and "NIV"; the version is empty where none is named. */
export function splitVersion(typed: string): [rest: string, version: string] {
  const text = typed.trim();
  const found = AT_END.exec(text) ?? AT_START.exec(text);
  const rest = found ? text.replace(found[0], '').trim() : text;
  const name = found?.groups?.name ?? '';
  return rest ? [rest, ids.get(name.toLowerCase()) ?? name.toUpperCase()] : [text, ''];
}

const HERE = new RegExp(
  String.raw`\b(?:${[...ids.keys()]
    .sort((a, b) => b.length - a.length)
    .map(escapeRegExp)
    .join('|')})\b`,
  'gi',
);

/** The one version here that a text names, if it names no other. */
export function versionNamedIn(text: string): string | undefined {
  const [version, ...others] = new Set(
    text.match(HERE)?.map((name) => ids.get(name.toLowerCase())),
  );
  return others.length === 0 && !namesOtherVersion(text) ? version : undefined;
}

/** In a search, "good news" is none. */
const ONLY_NAMED = [
  "(?:Bishops’|Bishops'|Geneva|Good News|Great|Jerusalem|Living|New English|Revised English) Bible",
  "(?:Coverdale|Goodspeed|Knox|Moffatt|Phillips|Tyndale|Weymouth|Wycliffe)(?:[’']s)?(?: Bible| New Testament| translat\\w+| version|(?=[:*])| (?:gave|gives|had|has|put|puts|reads|renders?|rendered)\\b)",
  'Amplified|CEV|CJB|Contemporary English|Douay|Good News Translation|Greek Old Testament|HCSB|Holman Christian|LXX|NAB|NCV|NEB|NJB|New American|New Century|New Living|New World Translation|Peshitta|REB|Revised Standard|Septuagint|Talmud|Targum|TEV|The Message|Today’s English|Vulgate',
].join('|');
const OTHER = new RegExp(String.raw`\b(?:${OTHER_NAMES.join('|')}|${ONLY_NAMED})\b`);

/** Whether a sentence names a version that isn't here. */
export const namesOtherVersion = (sentence: string): boolean => OTHER.test(sentence);

/** What is searched for, without the version in which one remembers it. */
export function withoutVersion(words: string): string {
  const [rest, version] = splitVersion(words);
  return ALSO_WORDS.has(version) ? words : rest;
}
