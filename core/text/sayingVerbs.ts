/** Verbs with which a text names who speaks. */
const SAY = 'say|write|end|tell|teach|hold|speak|cry|reply|begin|note|sing|sum|go on';
const SAID_THEN =
  'said|saying|crying|replying|wrote|ended|told|foretold|taught|put|held|spoke|read|cried|replied|began|noted|sang|went on';
const SAID = `${SAID_THEN}|says|saith|writes|writing|written|ends|tells|foretells|teaches|puts|holds|speaks|reads|cries|replies|begins|notes|sings|sums|goes on`;
const SAY_ALSO =
  'add|admit|advis|affirm|answer|argu|ask|assert|assur|call|caution|claim|clos|comfort|command|comment|complain|conclud|confess|confirm|contend|continu|counsel|declar|defin|describ|emphasi[sz]|encourag|exclaim|exhort|explain|greet|grumbl|insist|lament|maintain|mutter|nam|observ|open|point|pray|preach|proclaim|promis|protest|reason|recall|record|remark|remind|report|respond|scream|shout|sneer|stat|stress|summari[sz]|testif|thunder|urg|warn|whisper|yell';
const SAID_ALSO = `(?:${SAY_ALSO})(?:ed|es|s|ing|ies|ied)`;
/** "wrote", "added": told as a fact */
export const WAS_SAID = String.raw`\b(?:${SAID_THEN}|(?:${SAY_ALSO})(?:ed|ied))\b`;
/** "observes", "wrote", "put it", but not "point" or "claim", which may open a label */
export const SAYS = String.raw`\b(?:${SAY}|${SAID}|${SAID_ALSO})\b`;
/** What somebody said, and not what people "say". */
export const HAS_SAID = String.raw`\b(?:${SAID}|${SAID_ALSO})\b`;
/** "Peter says it in a line", "writes Paul in", "as we read in", "according to", but not "Paul says that" */
export const SAYING_CLAUSE = String.raw`(?:(?:\p{L}+\s+){0,3}${HAS_SAID}|according to)(?:\s+(?!that\b)\p{L}+){0,4}\s*`;
/** "to say", "ask the class", but not "the reason" */
export const TO_SAY = String.raw`(?<!\b(?:the|an?|his|her|their|this)\s)\b(?:${SAY}|(?:${SAY_ALSO})[ey]?)\b`;
