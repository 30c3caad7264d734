/*
 * Splits the names of a lexicon entry into lemmas and Strong's numbers, which the source mixes in
 * one attribute. Numbers come from that attribute and from the one for numbers, unless the table
 * has a row for the first lemma.
 */
import type { Element } from 'domhandler';

/** Where the source has no number, or that of another word. */
const NUMBERS: Record<string, string> = {
  αὐτός: 'G846',
  γαμίζω: 'G1061',
  γαμίσκω: '',
  γένημα: '',
  διόρθωμα: '',
  διόρθωσις: 'G1357',
  δοκίμιος: 'G1383',
  δόκιμος: 'G1384',
  δυσφημέω: '',
  δυσφημία: 'G1426',
  ἐκκοπή: '',
  ἐκκόπτω: 'G1581',
  ἕκτος: 'G1623',
  ἐκτός: 'G1622',
  ἐλεγμός: '',
  ἔλεγχος: 'G1650',
  ἔνατος: 'G1766',
  ἐνενήκοντα: 'G1768',
  ἐνκάθετος: 'G1455',
  ἐπεισέρχομαι: '',
  ἐπέρχομαι: 'G1904',
  καταβαρύνω: '',
  μοιχαλίς: 'G3428',
  ὀλέθριος: '',
  ὄλεθρος: 'G3639',
  παρακαθέζομαι: 'G3869',
  παρακαθίζω: '',
  περικαθίζω: '',
  προσκλίνω: '',
  προσκολλάω: 'G4347',
  στιβάς: 'G4746',
  στοιβάς: '',
  σύ: 'G4771|G4571|G4671|G4675|G5209|G5210|G5213|G5216',
  συμβουλεύω: 'G4823',
  συμπόσιον: 'G4849',
  συνβασιλεύω: 'G4821',
  συνκαθίζω: 'G4776',
  συνπίνω: 'G4844',
  τετρακόσιοι: 'G5071',
  ὕστερος: 'G5306|G5305',
  ὠτάριον: '',
  ὠτίον: 'G5621',
};

/** The lemmas of an entry of Abbott-Smith, and its Strong’s numbers, some of which stand among them. */
export function namesOf({ attribs }: Element): { lemmas: string[]; numbers: string[] } {
  // The second character in the brackets is a separate sign that looks like the bar; both part
  // names.
  const listed = (names = '') => names.split(/[|׀]/).map((name) => name.trim().normalize());
  const names = listed(attribs.lemma).filter(Boolean);
  const isNumber = (name: string) => /^G\d/.test(name);
  const lemmas = names.filter((name) => !isNumber(name));
  const corrected = NUMBERS[lemmas[0] ?? ''];
  // A row in the table replaces what the source has and adds nothing to it: ὕστερος gets G5306 and
  // G5305, whatever its attributes say.
  const numbers =
    corrected === undefined ? [...names, ...listed(attribs.strong)] : listed(corrected);
  // A number in both attributes is kept once, at its first place.
  return { lemmas, numbers: [...new Set(numbers.filter(isNumber))] };
}
