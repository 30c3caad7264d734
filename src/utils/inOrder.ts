import { createElement, Fragment, type ReactNode } from 'react';

/** Draws the pieces of a text, which have no key but their index. */
export function inOrder(pieces: ReactNode[]): ReactNode {
  return createElement(Fragment, null, ...pieces);
}
