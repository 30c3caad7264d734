/*
 * Replaces the open sermon with a blank one on the requested verse, asking first if the open one
 * has text in its introduction, points or conclusion. The sermon type is carried over, and the
 * workflow is set only once the new sermon has really begun.
 */
import type { PageEvents } from '@contract/events';
import { askToConfirm } from '@/kit/askToConfirm';
import { sermonHasWork, startNewSermon } from './document/savedSermons';
import { BLANK_SERMON } from './document/sermon';
import { sermonDocument, setPendingWorkflow } from './document/sermonDocument';

/** Starts a sermon on a verse. Nothing of the last one stays in it, but a day without any work. */
export async function startSermon(request: PageEvents['qm-start-sermon']): Promise<void> {
  const { ref = '', text, workflow = null } = request;
  const { sermon } = sermonDocument.get();
  const { introduction, conclusion, mainPoints, mainPointDetails } = sermon;
  const texts = [introduction, conclusion, ...mainPoints, ...mainPointDetails];
  // Whitespace counts as empty, and a title or passage alone brings up no question.
  const isInProgress = texts.some((words) => words.trim());
  const question = `You have a sermon in progress. Start a new one from ${ref || 'this verse'}? The one in progress is kept in My Study.`;
  if (isInProgress && !(await askToConfirm('Start a sermon', question))) return;
  const isStarted = await startNewSermon({
    ...BLANK_SERMON,
    sermonType: sermon.sermonType,
    sermonDate: sermonHasWork(sermon) ? '' : sermon.sermonDate,
    sermonTitle: ref,
    textPassage: text ? `${ref} — ${text}` : ref,
  });
  if (isStarted) setPendingWorkflow(workflow);
}
