/** Writes the text of each debate, and the Bible verses that are cited in it. */
import { type DebateText, debateFile } from '@contract/debates';
import { VERSE_COUNTS_PATH } from '@core/bible/text';
import { createVerseExists } from '@core/bible/verseCounts';
import { parseDocument } from 'htmlparser2';
import { decodeText } from '../../formats/decodeText';
import type { StepContext } from '../../step';
import { readPlainDebate, readTeiDebate } from './readDebate';
import { PLAIN_RECIPES, TEI_RECIPES } from './recipes';
import { scriptureUsage } from './scriptureUsage';
import { fileOf } from './sources';
import type { debateTexts } from './step';

export function build({ sources, outputOf, output }: StepContext<typeof debateTexts>): void {
  const counts = JSON.parse(outputOf('bibles').text(VERSE_COUNTS_PATH));
  const verseExists = createVerseExists(() => counts);

  function write(key: string, text: DebateText): void {
    output.json(debateFile('text', `deb-${key}`), text);
    output.json(debateFile('scripture-usage', `deb-${key}`), scriptureUsage(text, verseExists));
  }

  for (const [key, recipe] of Object.entries(TEI_RECIPES)) {
    const xml = sources[recipe.book]?.text(fileOf(recipe.book));
    if (xml) write(key, readTeiDebate(parseDocument(xml, { xmlMode: true }), recipe));
  }
  for (const [key, recipe] of Object.entries(PLAIN_RECIPES)) {
    const bytes = sources[recipe.book]?.bytes(fileOf(recipe.book));
    if (bytes) write(key, readPlainDebate(decodeText(bytes).split(/\r?\n/), recipe));
  }
}
