/** Longer verbs that double their last letter all the same: "admitted". */
export const DOUBLING_VERBS = wordSet(`
  abhor admit allot beget begin commit compel confer control defer deter equip excel expel forbid
  forget fulfil incur infer occur omit outrun overrun patrol permit prefer propel rebel recur
  refer refit regret remit repel submit transmit unfit upset`);

/** A gloss that begins with one of these is no verb. */
export const GLOSS_STOP_WORDS = wordSet(`
  a an the of in on at by for with from into upon and or but not no my your his her its our
  their this that these those who what which one two three each every any`);

/**
 * Makes a set for exact lookup from words parted by spaces or line breaks; an entry of two words
 * would fall apart into two. It must stay a function declaration, which is hoisted: the lists
 * above call it while the module loads, when a `const` would not be ready yet. The set keeps the
 * order of the words, and a word written twice counts once.
 */
function wordSet(words: string): ReadonlySet<string> {
  // The lists begin with a line break and an indent, so without `trim` the split would give an
  // empty string as the first member. Inside a list, `\s+` takes a line break and the indent after
  // it as one gap, so "forbid" and "forget" follow each other with nothing between them.
  return new Set(words.trim().split(/\s+/));
}

/** Verbs that a lexicon's short glosses lack, and the glosses of verses have. */
export const MORE_VERBS = wordSet(`
  abate absorb adjoin adjust administer age alight allegorize anger annul apply appreciate approve
  argue array aspire assure avail awaken award batter behoove belong benefit blot celebrate claim
  clang classify clear climb conceal conceive conclude confound confuse consist constitute constrict
  control convict crave credit cure dazzle decline decrease delude deluge denounce descend deserve
  disbelieve disciple discover disguise display dissolve distort distress dress drift droop emerge
  enable encompass endanger enlighten enrage enrich equip err escort esteem excuse execute expend
  exploit expound falsify feign flatter foreknow foresee foretell frustrate gladden gratify guarantee
  gush harp harvest haul heed hunger implore impose impute inaugurate incline incur indulge institute
  introduce labor lack land lavish level march marvel masquerade master mend mind mistreat notice
  nullify nurse object obligate occupy offend operate pack palpate paralyze peddle penetrate perch
  perplex plead pledge plunge poison prate premeditate presume price proceed profit pronounce prosper
  prowl push quarrel quench recompense refine refrain refute regain regret remark rent reserve resolve
  respect retain reward satiate seal seat secure sentence shave sigh snare solve specify spill start
  strew struggle suffice supplement support surprise sustain throttle till tolerate trace transfer
  travail trim triumph trumpet unbind unclothe undergird uproot vanish venture violate weary weigh
  worship wrangle wrong yearn`);
