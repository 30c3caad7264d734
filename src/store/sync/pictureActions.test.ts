/*
 * Plays two devices against one account record, in memory, to check where repeated calls of
 * `chooseForPicture` lead. The first test wants every mix of starting names to settle; the second
 * checks which picture each device ends up with.
 */
import { expect, test } from 'vitest';
import { chooseForPicture } from './pictureActions';

interface Device {
  mine?: string;
  base?: string;
}

const NAMES = [undefined, 'old', 'new', 'too large'];

/** Both devices take turns until neither has anything to do. Gives how many turns that took. */
function exchange(devices: Device[], account: { theirs?: string }): number {
  // Turns in a row without a send or fetch; `keep` and `leave` both count. Once it equals the
  // number of devices, each has looked at the same account state and found nothing to move.
  let idle = 0;
  for (let turn = 0; turn < 20; turn += 1) {
    const device = devices[turn % devices.length] as Device;
    const action = chooseForPicture({ ...device, ...account });
    if (action === 'send') account.theirs = device.mine;
    if (action === 'fetch') device.mine = account.theirs;
    // Agreement renews the base even after a `keep`, so the next change is judged against it.
    if (device.mine === account.theirs) device.base = device.mine;
    idle = action === 'send' || action === 'fetch' ? 0 : idle + 1;
    if (idle === devices.length) return turn;
  }
  return Number.POSITIVE_INFINITY;
}

test('two devices come to rest, whatever each has and last knew', () => {
  for (const theirs of NAMES)
    for (const [mine, other] of NAMES.flatMap((one) => NAMES.map((two) => [one, two])))
      for (const [base, otherBase] of NAMES.flatMap((one) => NAMES.map((two) => [one, two]))) {
        const devices = [
          { mine, base },
          { mine: other, base: otherBase },
        ];
        // An exchange that never settles gives infinity, which fails here too.
        expect(exchange(devices, { theirs }), JSON.stringify({ devices, theirs })).toBeLessThan(20);
      }
});

test.each([
  ['a new picture', undefined, 'a', undefined, ['a', 'a']],
  ['a changed one', 'a', 'b', 'a', ['b', 'b']],
  ['a deleted one that a note still shows', 'a', undefined, 'a', ['a', 'a']],
  ['one that has grown too large', 'a', 'too large', 'a', ['too large', 'a']],
  ['another one of the same name', 'a', 'b', undefined, ['b', 'a']],
])('%s', (_, theirs, mine, base, held) => {
  const devices: Device[] = [
    { mine, base },
    { mine: theirs, base: theirs },
  ];
  exchange(devices, { theirs });
  expect(devices.map((device) => device.mine)).toEqual(held);
});
