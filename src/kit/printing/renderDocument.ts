import type { ReactNode } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { embeddedFonts } from './embeddedFonts';

interface Sheet {
  title: string;
  styles: string;
  /** The families of the page that the document brings along. */
  fonts: readonly string[];
  content: ReactNode;
}

/**
 * A complete document to print. It is drawn in a frame that nobody sees, with its fonts loaded, so
 * what depends on the places of words can be measured in a layout effect.
 */
export async function renderDocument({ title, styles, fonts, content }: Sheet): Promise<string> {
  const faces = await Promise.all(fonts.map(embeddedFonts));
  const frame = document.createElement('iframe');
  frame.ariaHidden = 'true';
  frame.style.cssText = 'position:fixed;left:-10000px;width:900px;height:1200px;border:0';
  document.body.append(frame);
  try {
    const sheet = frame.contentDocument;
    if (!sheet) throw new Error('the sheet could not be drawn');
    // Opened and closed, it is a document in standards mode.
    sheet.open();
    sheet.write('<!doctype html><meta charset="utf-8"><title></title><style></style><body>');
    sheet.close();
    sheet.title = title;
    const style = sheet.querySelector('style');
    if (style) style.textContent = [...faces, withColors(styles)].join('\n');
    await Promise.all([...sheet.fonts].map((face) => face.load()));

    const root = createRoot(sheet.body);
    flushSync(() => root.render(content));
    const html = `<!doctype html>${sheet.documentElement.outerHTML}`;
    root.unmount();
    return html;
  } finally {
    frame.remove();
  }
}

/** A document of its own does not know the page's named colours. */
function withColors(styles: string): string {
  const page = getComputedStyle(document.documentElement);
  return styles.replace(/var\((--qm-[\w-]+)\)/g, (_, name) => page.getPropertyValue(name));
}
