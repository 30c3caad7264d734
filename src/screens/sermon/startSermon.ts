import type { PageEvents } from '@contract/events';
import { askToConfirm } from '@/kit/askToConfirm';
import { closeOpenDocument } from './document/openDocument';
import { keepSermonInProgress } from './document/savedSermons';
import { BLANK_SERMON } from './document/sermon';
import {
  changeSermon,
  flushSermon,
  sermonDocument,
  setPendingWorkflow,
} from './document/sermonDocument';

/** Starts a sermon on a verse. */
export async function startSermon(request: PageEvents['qm-start-sermon']): Promise<void> {
  const { ref = '', text, workflow = null } = request;
  const { introduction, conclusion, mainPoints, sermonType } = sermonDocument.get().sermon;
  const isInProgress = [introduction, conclusion, ...mainPoints].some((words) => words.trim());
  const question = `You have a sermon in progress. Start a new one from ${ref || 'this verse'}?`;
  if (isInProgress && !(await askToConfirm('Start a sermon', question))) return;
  if (!(await keepSermonInProgress())) return;
  if (isInProgress) changeSermon({ ...BLANK_SERMON, sermonType });
  changeSermon({ sermonTitle: ref, textPassage: text ? `${ref} — ${text}` : ref });
  flushSermon();
  closeOpenDocument();
  setPendingWorkflow(workflow);
}
