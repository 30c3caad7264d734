/**
 * A short run for every day, and as long a one as is asked for: `QM_WORKSPACE_SEEDS` names the seeds
 * ("1,2,3"), and `QM_WORKSPACE_STEPS` says how many steps each gets in each layout.
 */
import { hasContent } from '@content/checks/hasContent';
import { TIMEOUT_MS } from './application';
import { test } from './fixture';
import { createWorkspaceUser } from './workspaceUser';

const STEPS = Number(process.env.QM_WORKSPACE_STEPS ?? 30);
const SEEDS = (process.env.QM_WORKSPACE_SEEDS ?? '1').split(',').map(Number);
/** `QM_DEV_DOCK` of each. */
const LAYOUTS = { 'the dock': '1', 'plain panes': '0' };
const CHECKED_AFTER = 40;
/** So many of the last steps tell how a loss came about. */
const STEPS_TOLD = 60;

const runs = SEEDS.flatMap((seed) =>
  Object.entries(LAYOUTS).map(([layout, dock]) => ({ layout, dock, seed })),
);

test.runIf(hasContent('/data/debates/text/')).for(runs)(
  'in $layout every tab, word and place outlives a random user (seed $seed)',
  { timeout: 2 * TIMEOUT_MS + STEPS * 10_000 },
  async ({ dock, seed }, { launch }) => {
    const app = await launch({ environment: { QM_DEV_DOCK: dock } });
    const steps: string[] = [];
    const user = createWorkspaceUser(app, seed, (step) => steps.push(step));
    try {
      await user.begin();
      for (let step = 1; step <= STEPS; step += 1) {
        await user.step();
        if (step % CHECKED_AFTER === 0 || step === STEPS) await user.check();
      }
    } catch (error) {
      throw new Error([String(error), ...steps.slice(-STEPS_TOLD)].join('\n  '));
    }
  },
);
