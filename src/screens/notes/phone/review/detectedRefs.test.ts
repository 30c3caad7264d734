import { expect, test } from 'vitest';
import { groupRefs, linkDetectedRefs, osisLabel } from './detectedRefs';

test.each([
  ['John.3.16-John.3.18', 'John 3:16-18'],
  ['John.3.16-John.4.2', 'John 3:16-4:2'],
  ['John.3-John.4', 'John 3-4'],
  ['John.3-John.4.2', 'John 3:1-4:2'],
  ['John.3.16-John.4', 'John 3:16'],
  ['Gen.1.1-Exod.2.1', 'Genesis 1:1'],
  ['John.3.16,Tob.1,1Sam', 'John 3:16; 1 Samuel'],
  ['Xyz.1.1', null],
])('%s reads %s', (osis, label) => {
  expect(osisLabel(osis)).toBe(label);
});

test('what is linked already, or was unlinked, stays as it is', () => {
  const text = ' See Jn 3.16, then [[Acts 2:38]] or Rom 8:28 or John\n3:16. ';
  const romans = groupRefs(text).filter(({ label }) => label === 'Romans 8:28');
  expect(
    linkDetectedRefs(
      text,
      romans.map(({ key }) => key),
    ),
  ).toBe('See [[John 3:16]], then [[Acts 2:38]] or Rom 8:28 or [[John 3:16]].');
});
