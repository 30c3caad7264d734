/*
 * Shows a paragraph of a debate together with the one before and the one after it, and a button
 * that jumps to it in the full text. ContextToggle keeps the open state and mounts ContextPreview
 * only while open, so a closed context costs no lookup.
 */
import { marks } from '@contract/marks';
import { paragraphContext } from '@core/debates/dialecticVerses';
import { type ReactNode, useState } from 'react';
import guide from '../guide.module.css';
import { LinkButton } from '../guideParts';
import type { GuideProps } from '../guideProps';
import styles from './dialectic.module.css';

interface Props extends Pick<GuideProps, 'content' | 'onJump'> {
  /**
   * Both indexes count from zero; the caption adds one, so index 4 is shown as ¶5.
   */
  tab: number;
  para: number;
}

/** A paragraph between its neighbours. */
export function ContextPreview({ content, tab, para, onJump }: Props) {
  const context = paragraphContext(content, tab, para);
  // No context means nothing is drawn, not even the jump button.
  if (!context) return null;
  // A missing neighbour is null and drops out, leaving one to three paragraphs in reading order.
  const paragraphs = [context.before, context.at, context.after].filter((it) => it !== null);
  return (
    <div className={styles.context} data-testid="context-preview">
      {paragraphs.map(({ para: at, speaker, text, refScheme }) => (
        <div key={at} data-testid={at === para ? 'ctx-at' : 'ctx-side'}>
          <p className={guide.caption}>
            {speaker && `${speaker} · `}¶{at + 1}
          </p>
          <p className={guide.words} {...{ [marks.printedWords]: refScheme }}>
            {at === para ? <b>{text}</b> : text}
          </p>
        </div>
      ))}
      <LinkButton data-testid="ctx-open" onClick={() => onJump?.(tab, para)}>
        Open in full text
      </LinkButton>
    </div>
  );
}

/** Shows and hides the context, after the buttons that are its children. */
export function ContextToggle({ children, ...place }: Props & { children?: ReactNode }) {
  // Each toggle has its own state, so several contexts can be open at once.
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <div className={styles.actions}>
        <LinkButton
          aria-expanded={isOpen}
          data-testid="dia-ctx-toggle"
          onClick={() => setOpen(!isOpen)}
        >
          {isOpen ? 'Hide context' : 'Show context'}
        </LinkButton>
        {children}
      </div>
      {isOpen && <ContextPreview {...place} />}
    </>
  );
}
