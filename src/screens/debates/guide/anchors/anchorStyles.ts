/*
 * Gives tagged words their looks through two style blocks added to the page and one set of inline
 * styles for the anchor in focus.
 */
import type { CSSProperties } from 'react';
import { addStyleOnce } from '@/utils/styleOnce';

const PULSE = `
@keyframes dialecticalFocusPulse {
  from { box-shadow: 0 0 0 0 rgb(255 176 0 / 0.8); }
  70% { box-shadow: 0 0 0 14px rgb(255 176 0 / 0); }
  to { box-shadow: 0 0 6px 2px rgb(255 176 0 / 0.6); }
}`;

/**
 * Colours apply only inside a qm-dlx-on element; elsewhere an anchor looks like the text around
 * it.
 */
const ANCHOR = `
.qm-dlx-anchor { cursor: inherit; }
.qm-dlx-on .qm-dlx-anchor {
  padding: 0 1px;
  border-bottom: 2px solid var(--dlx-line);
  border-radius: 2px;
  background: var(--dlx-bg);
  cursor: pointer;
  transition: background 0.15s;
}`;

/** The anchor that holds the tag in focus. */
export const FOCUSED: CSSProperties = {
  position: 'relative',
  zIndex: 1,
  outline: '3px solid #FFB000',
  outlineOffset: 3,
  boxShadow: '0 0 6px 2px rgb(255 176 0 / 0.6)',
  background: '#FFF3B0',
  fontWeight: 600,
  cursor: 'pointer',
  animation: 'dialecticalFocusPulse 1.4s ease-out',
};

/**
 * FOCUSED names the pulse keyframes, so without this call its animation does not run.
 */
export function addAnchorStyles(): void {
  addStyleOnce('dialectical-focus-pulse-keyframes', PULSE);
  addStyleOnce('qm-dlx-anchor-css', ANCHOR);
}
