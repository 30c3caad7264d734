/**
 * Random clicks, keys, drags and resizes over all screens. `QM_ROUGH_STEPS` says how many steps each
 * screen gets, `QM_ROUGH_SEEDS` names the seeds ("1,2,3") and `QM_ROUGH_SCREENS` the screens
 * ("NOTES,LIBRARY"); `QM_ROUGH_PROFILE=large` does it all on the large profile.
 */
import { setTimeout as sleep } from 'node:timers/promises';
import { mayBeMissing } from '@content/checks/hasContent';
import type { ModuleKey } from '@contract/navigation';
import type { Page } from 'playwright-core';
import { allScreens } from './allScreens';
import { TIMEOUT_MS } from './application';
import { expect, test } from './fixture';
import { largeProfileFiles, writeFiles } from './largeProfile';
import { openScreen } from './navigation';
import { createRoughUser } from './roughUser';

const { QM_ROUGH_STEPS, QM_ROUGH_SEEDS, QM_ROUGH_SCREENS, QM_ROUGH_PROFILE } = process.env;
const STEPS = Number(QM_ROUGH_STEPS ?? 8);
const SEEDS = (QM_ROUGH_SEEDS ?? '1').split(',').map(Number);
const SCREENS = (QM_ROUGH_SCREENS?.split(',') ?? Object.keys(allScreens)) as ModuleKey[];
/** Sites, and folders whose path is typed, need not be there, and a typed folder may be a closed one. */
const OUTSIDE = /^https:|\/host\/folder-(?:grant|list)$/;
/** Told when the assistant is asked, for a test reaches no language model. */
const NO_LIVE_AI = /^\[aiGuard\]/;
/** So many of the last steps tell how a fault came about. */
const STEPS_TOLD = 40;

test.for(SEEDS)(
  'no screen breaks or hangs when it is handled roughly (seed %i)',
  { timeout: SCREENS.length * (TIMEOUT_MS + STEPS * 1000) },
  async (seed, { launch, newFolder }) => {
    const profile = newFolder();
    if (QM_ROUGH_PROFILE === 'large') writeFiles(profile, largeProfileFiles());
    // What is saved in a file dialog lands in the home folder.
    const { page } = await launch({ profile, environment: { HOME: newFolder() } });
    const steps: string[] = [];
    const faults: string[] = [];
    const report = (fault: unknown) => {
      faults.push([fault, ...steps.slice(-STEPS_TOLD)].join('\n  '));
    };
    watchForFaults(page, report);
    const act = await createRoughUser(page, seed, (step) => steps.push(step));

    try {
      for (const module of SCREENS) {
        steps.push(`open ${module}`);
        await openScreen(page, module, allScreens[module]);
        for (let done = 0; done < STEPS; ) done += await inTime(act());
      }
    } catch (error) {
      report(error);
    }
    expect(faults.join('\n\n')).toBe('');
  },
);

function inTime<T>(work: Promise<T>): Promise<T> {
  const isLate = sleep(TIMEOUT_MS, null, { ref: false });
  return Promise.race([
    work,
    isLate.then(() => Promise.reject(new Error('The page does not answer'))),
  ]);
}

/** The browser logs failed requests, too. */
function watchForFaults(page: Page, report: (fault: string) => void): void {
  page.on('pageerror', ({ message, stack }) => report(stack ?? message));
  page.on('console', (message) => {
    const { url } = message.location();
    const text = message.text();
    if (message.type() !== 'error' || NO_LIVE_AI.test(text)) return;
    if (OUTSIDE.test(url) || mayBeMissing(url)) return;
    report(`${text} ${url}`);
  });
}
