import { Fragment } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';

const pane = document.createElement('article');
pane.id = 'prose';
document.querySelector('.qm-main')?.prepend(pane);
const root = createRoot(pane);

/** A paragraph whose text nodes React keeps by key: it rewrites, moves and removes them. */
export function showProse(sentences: Record<string, string>): void {
  const texts = Object.entries(sentences).map(([key, text]) => (
    <Fragment key={key}>{text}</Fragment>
  ));
  flushSync(() => root.render(<p>{texts}</p>));
}
