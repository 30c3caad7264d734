/** Whole words and phrases, by topic; "*" stands for the rest of a word. */
const WORDS = {
  baptism: 'baptiz*|baptis*|immersion',
  "the Lord's Supper": "lord'?s supper|communion|communicants?|eucharist",
  'the Holy Spirit': 'holy spirit|holy ghost',
  'salvation by faith and works':
    'justif*|salvation by faith|salvation by works|faith only|faith alone',
  'hell and punishment':
    'hell|gehenna|hades|sheol|eternal punishment|endless misery|endless punishment|annihilat*',
  'the church and its authority':
    'apostolic succession|the pope|papal|infallib*|the church of rome|visible church',
  'instrumental music': 'instrumental|organ|mechanical instrument*',
  'the millennium and the kingdom':
    'millennium|millennial|the kingdom of (?:god|heaven|christ)|premillen*',
  'the existence of God': 'existence of (?:a )?god|atheis*|theism',
  'the Bible as revelation': 'inspiration|divine revelation|inspired',
  'the Sabbath and the law': 'sabbath|ten commandments|mosaic law|the law of moses',
  'marriage and divorce': 'divorce|marriage|remarriage',
  'missionary and church organization': 'missionary societ*|society|cooperation|orphan home',
  'the name of the church': 'church of christ|baptist name|denominat*',
  'the destiny of the soul': 'immortal*|soul|human soul|soul sleep*|intermediate state',
  'predestination and free will':
    'predestin*|election|free will|depravity|perseverance of the saints',
  miracles: 'miracle*',
  'creeds and human opinions': 'creed*|confession of faith|human opinion*',
};

/**
 * The group puts the word boundaries around every alternative: "creed*|confession of faith"
 * becomes \b(?:creed\w*|confession of faith)\b, which finds "creeds", while plain "organ" does not
 * find "organize". Every "*" is replaced, so it cannot serve as a regex quantifier in the lists.
 * Without the "g" flag `test` keeps no position, so the patterns can be shared between calls.
 */
const patterns = Object.entries(WORDS).map(([topic, words]) => ({
  topic,
  pattern: new RegExp(String.raw`\b(?:${words.replaceAll('*', String.raw`\w*`)})\b`, 'i'),
}));

/**
 * In the order of the lists above, with the same strings that `topicsOf` returns.
 */
export const DEBATE_TOPICS: readonly string[] = Object.keys(WORDS);

/** The topics whose words the text holds. */
export function topicsOf(text: string): string[] {
  // The lists know only the straight apostrophe; "Lord’s Supper" would otherwise be missed.
  const plain = text.replaceAll('’', "'");
  // Topics follow the order of the lists, not of the text, and each appears at most once; without
  // a match the result is empty.
  return patterns.filter(({ pattern }) => pattern.test(plain)).map(({ topic }) => topic);
}
