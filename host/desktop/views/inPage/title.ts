import { report } from './reports';

/** The browser tells of the title that a page is loaded with, and of no later one. */
export function watchTitle(): void {
  if (window.top !== window) return;
  let last = document.title;
  const observer = new MutationObserver(() => {
    if (document.title !== last) report({ type: 'title' });
    last = document.title;
  });
  document.addEventListener('DOMContentLoaded', () => {
    last = document.title;
    observer.observe(document.head, { subtree: true, childList: true, characterData: true });
  });
}
