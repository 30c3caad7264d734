/** Frequent words of English study texts. Some are French, German or Latin words too. */
const COMMON_WORDS = new Set(
  `the of and to in a is that it for as was with be by on not he this but are from or have an they
  which one you were her all she there would their we him been has when who will more no if out so
  said what up its about into them can only other new some could time these two may then do first
  any my now such like our over man me even most made after also did many before must through back
  years where much your way well down should because each just people those how too little state
  good very make world still own see men work long get here between both life being under never day
  same another know while last might us great old year off come since against go came right used
  take three grace nation table section important place part form point number order question sense
  general note article person present service message age image nature figure fruit`.split(/\s+/),
);

/** Frequent in English Bibles, and something else in the foreign lists: "his" is Latin for "these". */
const BIBLE_WORDS = new Set(
  `his at than hast lord son christ jacob joseph abraham isaac israel moses simon land house city
  temple altar name servant prophet psalm salvation face thing seen done laid eat drink live look
  pass rise comes fell trouble blind anger song rock rest gift gentiles scripture gospel`.split(
    /\s+/,
  ),
);

/** These say nothing about the language of the words around them. */
const SHARED_WORDS = new Set('in is me as an so on was her do us'.split(' '));

/** Whether a word in lower case is a common English one, perhaps with an ending. */
export function isCommonEnglish(word: string): boolean {
  const stem = word.replace(/(ing|es|ed|ly|s)$/, '');
  return [word, stem].some((form) => COMMON_WORDS.has(form) || BIBLE_WORDS.has(form));
}

/** How many words of a phrase speak for its being English. */
export function countEnglish(words: string[]): number {
  return words.filter((word) => isCommonEnglish(word) && !SHARED_WORDS.has(word)).length;
}
