import type { PageEvents } from '@contract/events';
import { askToConfirm } from '@/kit/askToConfirm';
import { closeOpenDocument } from './document/openDocument';
import { keepSermonInProgress, sermonHasWork } from './document/savedSermons';
import { BLANK_SERMON } from './document/sermon';
import {
  changeSermon,
  flushSermon,
  sermonDocument,
  setPendingWorkflow,
} from './document/sermonDocument';

/** Starts a sermon on a verse. Nothing of the last one stays in it, but a day without any work. */
export async function startSermon(request: PageEvents['qm-start-sermon']): Promise<void> {
  const { ref = '', text, workflow = null } = request;
  const { introduction, conclusion, mainPoints } = sermonDocument.get().sermon;
  const isInProgress = [introduction, conclusion, ...mainPoints].some((words) => words.trim());
  const question = `You have a sermon in progress. Start a new one from ${ref || 'this verse'}?`;
  if (isInProgress && !(await askToConfirm('Start a sermon', question))) return;
  if (!(await keepSermonInProgress())) return;
  const { sermon } = sermonDocument.get();
  changeSermon({
    ...BLANK_SERMON,
    sermonType: sermon.sermonType,
    sermonDate: sermonHasWork(sermon) ? '' : sermon.sermonDate,
    sermonTitle: ref,
    textPassage: text ? `${ref} — ${text}` : ref,
  });
  flushSermon();
  closeOpenDocument();
  setPendingWorkflow(workflow);
}
