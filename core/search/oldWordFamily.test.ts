import { expect, test } from 'vitest';
import { oldWordFamily, tellingWords } from './oldWordFamily';

test.each([
  'baptism baptisme baptized baptised baptizing',
  'justification iustification justified iustified iustifieth',
  'purgatory purgatorie',
  'heaven heauen heauens',
  'save saue saued',
  'john iohn',
  `lord’s lord's lord`,
  'judge iudge iudged',
  'virgin virgine',
  'grace graces',
  'heresy heresie',
])('one family, however old the print: %s', (row) => {
  const families = row.split(' ').map(oldWordFamily);
  expect(new Set(families), families.join(' ')).toHaveLength(1);
});

test('a text is searched by its telling words', () => {
  expect(tellingWords('“Free-will” is of the Lord’s gift')).toEqual(['free', 'lord’s', 'gift']);
});
