/*
 * Checks that old and modern spellings of a word fall into one family, while modern words that
 * merely look alike keep families of their own.
 */
import { expect, test } from 'vitest';
import { oldWordFamily, tellingWords } from './oldWordFamily';

test.each([
  'baptism baptisme baptized baptised baptizing',
  'justification iustification justified iustified iustifieth',
  'purgatory purgatorie',
  'heaven heauen heauens',
  'save saue saued',
  'sin sinne sinnes',
  'cardinal cardinall cardinalls',
  'catholic catholike catholikes',
  'heretic heretique',
  'strange straunge',
  'antiquity antiquitie',
  'use vse vsed',
  'john iohn',
  `lord’s lord's lord`,
  'judge iudge iudged',
  'virgin virgine',
  'grace graces',
  'heresy heresie',
  'household houshold housholds',
  'believe beleeve beleeue beleeved beleeueth',
  'receive receaue receaued',
  'privilege priviledges',
  'righteousness righteousnes righteousnesse',
  'music musick',
])('one family, however old the print: %s', (row) => {
  const families = row.split(' ').map(oldWordFamily);
  // The second argument is the message on failure: it shows the families into which the row fell
  // apart.
  expect(new Set(families), families.join(' ')).toHaveLength(1);
});

test('a text is searched by its telling words', () => {
  // The hyphen splits "Free-will", and "will" is then dropped as a stop word despite its length.
  expect(tellingWords('“Free-will” is of the Lord’s gift')).toEqual(['free', 'lord’s', 'gift']);
});

test('today’s words stay apart', () => {
  const words = 'god good son sun aunt ant hell heel like lick mass mast sop soap no noah'.split(
    ' ',
  );
  // Two words in one family would make the set smaller. Such pairs limit the spelling rules:
  // "graunt" loses its u, but "aunt" must not become "ant".
  expect(new Set(words.map(oldWordFamily))).toHaveLength(words.length);
});
