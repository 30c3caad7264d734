import { askToConfirm } from '@/kit/askToConfirm';

/**
 * Over a work stands a new title: that of the next one, which is typed over it, or a better one. Only who writes
 * it knows.
 */
export async function askIfAnother(screen: string, kind: string, before: string, now: string) {
  const [old, next] = [before.trim(), now.trim()];
  if (!old || !next || old.toLowerCase() === next.toLowerCase()) return false;
  const question = `Is “${next}” another ${kind}? Then “${old}” stays in My Study as it was.`;
  return askToConfirm(screen, question, [`Another ${kind}`, 'The same one']);
}
