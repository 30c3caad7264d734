/** Writes the text of each debate, and the Bible verses that are cited in it. */
import { debateFile } from '@contract/debates';
import { parseDocument } from 'htmlparser2';
import { decodeText } from '../../formats/decodeText';
import type { StepContext } from '../../step';
import { readPlainDebate, readTeiDebate } from './readDebate';
import { PLAIN_RECIPES, TEI_RECIPES } from './recipes';
import { fileOf } from './sources';
import type { debateTexts } from './step';

export function build({ sources, output }: StepContext<typeof debateTexts>): void {
  for (const [key, recipe] of Object.entries(TEI_RECIPES)) {
    const xml = sources[recipe.book]?.text(fileOf(recipe.book));
    if (!xml) continue;
    output.json(
      debateFile('text', `deb-${key}`),
      readTeiDebate(parseDocument(xml, { xmlMode: true }), recipe),
    );
  }
  for (const [key, recipe] of Object.entries(PLAIN_RECIPES)) {
    const bytes = sources[recipe.book]?.bytes(fileOf(recipe.book));
    if (!bytes) continue;
    output.json(
      debateFile('text', `deb-${key}`),
      readPlainDebate(decodeText(bytes).split(/\r?\n/), recipe),
    );
  }
}
