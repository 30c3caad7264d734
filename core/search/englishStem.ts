import { stemWord } from './stemWord';

/** They end in "est" without being forms of a verb. */
const ENGLISH_STEM_KEEP = new Set(
  'forest earnest honest modest harvest priest guest tempest interest request manifest behest unrest arrest protest contest invest digest molest detest latest nearest'.split(
    ' ',
  ),
);

/** The stem of a King James word: "loveth" and "loved" give that of "love". Word Study's files are keyed by it. */
export function englishStem(word: string): string {
  const letters = word.toLowerCase().replace(/[^a-z]/g, '');
  const isVerb = letters.endsWith('eth') || letters.endsWith('est');
  const isCut = letters.length >= 6 && isVerb && !ENGLISH_STEM_KEEP.has(letters);
  return stemWord(isCut ? `${letters.slice(0, -3)}e` : letters);
}
