import { askToConfirm } from '@/kit/askToConfirm';

/**
 * Over a work stands a new title: that of the next one, which is typed over it, or a better one. Only who writes
 * it knows.
 */
export async function askIfAnother(screen: string, kind: string, before: string, now: string) {
  const question = `Is “${now}” another ${kind}? Then “${before}” stays in My Study as it was.`;
  return askToConfirm(screen, question, [`Another ${kind}`, 'The same one']);
}
