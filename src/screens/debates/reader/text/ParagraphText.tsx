/*
 * Draws one stretch of a paragraph's text with scripture links, the end offset being exclusive.
 */
import { ScriptureText } from '@/scripture/links/ScriptureText';

interface Props {
  text: string;
  range: [start: number, end: number];
  paragraphIndex: number;
}

export function ParagraphText({ text, range }: Props) {
  return <ScriptureText text={text.slice(...range)} style={{ fontFamily: 'inherit' }} />;
}
