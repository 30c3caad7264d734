import createPurifier from 'dompurify';

const purifier = createPurifier(window);

/** Of a style, only what colours and sets text may stay. */
const TEXT_STYLES = /^(color|background-color|font(-.+)?|text-.+|line-height|letter-spacing)$/;

purifier.addHook('afterSanitizeAttributes', (element) => {
  if (element instanceof HTMLElement) keepTextStyles(element);
  if (element instanceof HTMLAnchorElement) element.rel = 'noopener noreferrer';
});

/** Makes HTML from notes, books and web pages safe to show. */
export function sanitizeHtml(html: string): string {
  return purifier.sanitize(html, {
    USE_PROFILES: { html: true },
    ADD_ATTR: ['target'],
    FORBID_TAGS: ['style', 'form'],
  });
}

function keepTextStyles({ style }: HTMLElement): void {
  for (const name of Array.from(style)) {
    const isSafe = TEXT_STYLES.test(name) && !/url\(/i.test(style.getPropertyValue(name));
    if (!isSafe) style.removeProperty(name);
  }
}
