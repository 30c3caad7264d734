import { plainMarkdown } from '@core/text/plainMarkdown';
import { COPY_FAILED, copyToClipboard } from '@/utils/clipboard';
import type { QmBotSource } from '../messages';
import { withWriter } from './noteOfWords';
import { renumberWithSources } from './renumber';

const FEEDBACK_MS = 1500;

/** The buttons that say "Copied", with the labels that come back. */
const changed = new WeakMap<HTMLElement, { label: string; timer: ReturnType<typeof setTimeout> }>();

/** The button, whose only content is its label, says for a moment how it went. */
export async function copyAnswerWithSources(
  markdown: string,
  sources: readonly QmBotSource[],
  button?: HTMLElement | null,
): Promise<void> {
  const isCopied = await copyToClipboard(
    renumberWithSources(withWriter(plainAnswer(markdown)), sources),
  );
  if (!button) return;
  const before = changed.get(button);
  clearTimeout(before?.timer);
  const label = before?.label ?? button.textContent ?? '';
  const timer = setTimeout(() => {
    button.textContent = label;
    changed.delete(button);
  }, FEEDBACK_MS);
  changed.set(button, { label, timer });
  button.textContent = isCopied ? 'Copied ✓' : COPY_FAILED;
}

/** Without the remarks to the reader that stand on lines of their own. */
function plainAnswer(markdown: string): string {
  const lines = markdown.split('\n').filter((line) => !/^\s*\*\(.*\)\*\s*$/.test(line));
  return plainMarkdown(lines.join('\n'));
}
