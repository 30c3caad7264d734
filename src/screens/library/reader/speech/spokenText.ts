import { plainParagraphText } from '@core/books/paragraphText';

/** Without the markup, which a voice would spell out. */
export function spokenText(text: string): string {
  return plainParagraphText(text.replaceAll('**', ''));
}
