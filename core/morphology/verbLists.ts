/** Longer verbs that double their last letter all the same: "admitted". */
export const DOUBLING_VERBS = wordSet(`
  abhor admit allot beget begin commit compel confer control defer deter equip excel expel forbid
  forget fulfil incur infer occur omit outrun overrun patrol permit prefer propel rebel recur
  refer refit regret remit repel submit transmit unfit upset`);

/** A gloss that begins with one of these is no verb. */
export const GLOSS_STOP_WORDS = wordSet(`
  a an the of in on at by for with from into upon and or but not no my your his her its our
  their this that these those who what which one two three each every any`);

function wordSet(words: string): ReadonlySet<string> {
  return new Set(words.trim().split(/\s+/));
}
