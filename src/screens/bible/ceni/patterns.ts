/** Words that must follow each other in a verse, and how much they say. */
export interface CeniPattern {
  /**
   * Lower case and without punctuation save the apostrophe, as the words of the verse are brought
   * to that form before they are compared.
   */
  words: readonly string[];
  /**
   * A category shows its findings from a sum of 3: a pattern of 3 is enough alone, one of 2 needs
   * another beside it.
   */
  weight: number;
  label: string;
}

/**
 * A single space parts the words: "thou shalt" becomes two that must stand side by side.
 */
const pattern = (text: string, weight: number, label: string): CeniPattern => ({
  words: text.split(' '),
  weight,
  label,
});

/**
 * Whole words are compared, so each form needs its own line. Where a longer pattern covers a
 * shorter one, only the longer counts: "thou shalt" weighs 3, without the 2 of the "shalt" inside
 * it. "Ye shall" weighs 2 and needs a further sign, such as "keep", to reach 3.
 */
export const CENI_COMMAND_PATTERNS: readonly CeniPattern[] = [
  pattern('thou shalt', 3, 'Direct imperative'),
  pattern('ye shall', 2, 'Direct imperative'),
  pattern('go ye', 3, 'Direct imperative'),
  pattern('let us', 2, 'Hortatory command'),
  pattern('let him', 2, 'Hortatory command'),
  pattern('be not', 2, 'Prohibition'),
  pattern('put away', 2, 'Prohibition'),
  pattern('command', 3, 'Explicit command'),
  pattern('commanded', 3, 'Explicit command'),
  pattern('commandment', 3, 'Explicit command'),
  pattern('commandments', 3, 'Explicit command'),
  pattern('repent', 3, 'Imperative verb'),
  pattern('obey', 3, 'Imperative verb'),
  pattern('abstain', 3, 'Imperative verb'),
  pattern('baptized', 2, 'Imperative verb'),
  pattern('believe', 2, 'Imperative verb'),
  pattern('observe', 2, 'Imperative verb'),
  pattern('remember', 2, 'Imperative verb'),
  pattern('teach', 2, 'Imperative verb'),
  pattern('preach', 2, 'Imperative verb'),
  pattern('shalt', 2, 'Imperative form'),
  pattern('must', 2, 'Obligation'),
  pattern('shall', 1, 'Possible obligation'),
  pattern('keep', 1, 'Possible imperative'),
  pattern('he that', 1, 'Conditional address'),
];

/**
 * Weighed apart from the commands. "The disciples came together" gives 1 + 2 = 3 and is shown;
 * "the disciples" alone is not.
 */
export const CENI_EXAMPLE_PATTERNS: readonly CeniPattern[] = [
  pattern('example', 3, 'Explicit example'),
  pattern('ensample', 3, 'Explicit example'),
  pattern('pattern', 3, 'Explicit pattern'),
  pattern('as i have', 3, 'Apostolic precedent'),
  pattern('first day of the week', 3, 'Apostolic practice'),
  pattern('came together', 2, 'Assembled practice'),
  pattern('they did', 2, 'Recorded action'),
  pattern('continued', 2, 'Sustained practice'),
  pattern('followed', 2, 'Imitation'),
  pattern('followers', 3, 'Imitation charge'),
  pattern('ensamples', 3, 'Explicit example'),
  pattern('as i also', 2, 'Apostolic precedent'),
  pattern('apostles', 1, 'Apostolic context'),
  pattern('the disciples', 1, 'Disciple context'),
];

/**
 * "Must needs" weighs 3 here, while its "must" weighs 2 among the commands and is too weak there
 * alone.
 */
export const CENI_INFERENCE_PATTERNS: readonly CeniPattern[] = [
  pattern('therefore', 3, 'Drawn conclusion'),
  pattern('wherefore', 3, 'Drawn conclusion'),
  pattern('for this cause', 3, 'Stated ground'),
  pattern('must needs', 3, 'Logical necessity'),
  pattern('inasmuch', 2, 'Stated ground'),
  pattern('so then', 2, 'Drawn conclusion'),
  pattern('seeing that', 2, 'Stated ground'),
  pattern('because', 2, 'Stated ground'),
  pattern('since', 2, 'Stated ground'),
  pattern('thus', 2, 'Drawn conclusion'),
  pattern('hence', 2, 'Drawn conclusion'),
];
