/** The words by which the index of long documents knows their paragraphs. */

const STOP_WORDS = new Set(
  `the a an and or but in on at to for of with by from is it this that was are be has had have will
  would could should may not no so if as do did he she they we his her its our their my your which who
  whom what when where how than then also just about up out them these those been being each were can
  into more some such only other all very much own same both here there after before`.split(/\s+/),
);

/** The first that fits is taken off a token that is longer than its number. */
const ENDINGS: [ending: RegExp, longerThan: number, instead?: string][] = [
  [/ing$/, 5],
  [/tion$/, 5, 't'],
  [/(?:ness|ment)$/, 5],
  [/ful$/, 5],
  [/less$/, 5],
  [/(?:ous|ive)$/, 5],
  [/(?:able|ible|ally)$/, 5],
  [/(?:ly|ed|er|es)$/, 4],
  [/(?<!s)s$/, 3],
];

export function tokenizeParagraph(text: string): string[] {
  return text
    .toLowerCase()
    .split(/[^\w'-]+/)
    .filter((token) => token.length > 2 && !STOP_WORDS.has(token));
}

export function stemParagraphToken(token: string): string {
  for (const [ending, longerThan, instead = ''] of ENDINGS)
    if (token.length > longerThan && ending.test(token)) return token.replace(ending, instead);
  return token;
}
