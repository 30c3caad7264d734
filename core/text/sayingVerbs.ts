/** Verbs with which a text names who speaks. */
const SAY = 'say|write|end|tell|teach|hold|speak|cry|reply|begin|note|sing|sum|go on';
const SAID =
  'says|said|saying|saith|writes|wrote|writing|written|ends|ended|tells|told|foretells|foretold|teaches|taught|put|puts|holds|held|speaks|spoke|read|reads|cries|cried|crying|replies|replied|replying|begins|began|notes|noted|sings|sang|sums|goes on|went on';
const SAY_ALSO =
  'add|admit|advis|affirm|answer|argu|ask|assert|assur|call|caution|claim|clos|comfort|command|comment|conclud|confess|confirm|contend|continu|counsel|declar|defin|describ|emphasi[sz]|encourag|exclaim|exhort|explain|insist|lament|maintain|nam|observ|open|point|pray|preach|proclaim|promis|protest|reason|recall|record|remark|remind|report|respond|stat|stress|summari[sz]|testif|thunder|urg|warn|whisper';
const SAID_ALSO = `(?:${SAY_ALSO})(?:ed|e|es|s|ing|y|ies|ied)`;
/** "observes", "wrote", "put it", but not "point" or "claim", which may open a label */
export const SAYS = String.raw`\b(?:${SAY}|${SAID}|${SAID_ALSO})\b`;
/** What somebody said, and not what people "say". */
export const HAS_SAID = String.raw`\b(?:${SAID}|${SAID_ALSO}|(?:used|liked?s?|loved?s?) to (?:${SAY}))\b`;
