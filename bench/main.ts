import { benchBible } from './bible';
import { benchContent } from './content';
import { benchLinks } from './links';
import { benchPopup } from './popup';
import { benchStart } from './start';
import { benchStore } from './store';
import { benchSync } from './sync';
import { benchWorkspace } from './workspace';

const benches = {
  start: benchStart,
  store: benchStore,
  content: benchContent,
  links: benchLinks,
  workspace: benchWorkspace,
  bible: benchBible,
  popup: benchPopup,
  sync: benchSync,
};

// `npm run bench -- store` runs only the one named.
const wanted = process.argv.slice(2);
for (const [name, run] of Object.entries(benches)) {
  if (wanted.length === 0 || wanted.includes(name)) await run();
}
process.exit();
