export const SPEAKERS_FILE = '/data/speeches.json';

/** A part of a verse that somebody says. */
export interface SpokenPart {
  /** Where it begins and ends in the verse's plain text, in the version that has quotation marks. */
  from: number;
  to: number;
  /** "the serpent/Satan": whose words they are, and by what other names he is known there */
  by: string;
  /** Whether they mislead whoever takes them for the Bible's own: lies, folly, and what is quoted to be rejected. */
  misleads?: boolean;
}

/**
 * By book code and "3:16"; a speech comes before those that it quotes. Only verses with speeches are
 * here.
 */
export type Speakers = Record<string, Record<string, SpokenPart[]>>;

/** What else speaks in fables and visions, or has no name: "the foot in Paul’s comparison" */
const IS_NOBODY =
  /^(?:all|altar|any\w+|city|clay|cry|ear|earth|every\w+|eye|fire|foot|half|head|heart|heaven|house|it|land|law|many|night|nobody|old|ones?|others?|place|pottery|rich|sea|seal|some\w*|song|ten|them|those|tree|trees|two|water|womb|word)$/;
/** "the man | dressed in linen", "the clay, | of its potter", but not "the living creatures" */
const REST =
  /,? (?:as|at|before|born|by|caught|clothed|dressed|fed|for|from|given|grown|in|like|near|of|on|out|sent|shut|that|to|under|unready|who|whom|with)\b|, (?!and\b)\p{Ll}|(?<! (?:an?|the)|^(?:an?|the)) \p{Ll}+ing\b/u;

/** "serpent" and "satan"; "wife" of "Job’s wife", and "king" of "the king of Syria" */
export const namesOfSpeaker = (by: string): string[] =>
  by
    // Jesus is called Lord, too.
    .replace(/\bLORD\b/g, 'Jehovah')
    .split('/')
    .map((it) => it.replace(/^(?:one|two|some|both|all) of /, '').split(REST)[0] ?? '')
    .flatMap((it) => it.replace(/\S+[’'](?:s )?/g, '').split(/,? and |, /))
    .flatMap((it) => it.match(/\p{Lu}[\p{L}-]+|\p{L}+$|\p{Ll}{4,}(?= \p{Lu})/gu) ?? [])
    .map((name) => name.replaceAll('-', '').toLowerCase())
    .filter((name) => !IS_NOBODY.test(name));
