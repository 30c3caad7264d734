/** Writes the text of each debate, and the Bible verses that are cited in it. */
import { type DebateText, debateFile } from '@contract/debates';
import { VERSE_COUNTS_PATH } from '@core/bible/text';
import { createVerseExists } from '@core/bible/verseCounts';
import { debateTextKind } from '@core/debates/readingText';
import { tellsOf } from '@core/debates/speakers';
import { parseDocument } from 'htmlparser2';
import { decodeText } from '../../formats/decodeText';
import { createReadOutTest, versesIn } from '../../formats/scriptureWords';
import type { StepContext } from '../../step';
import { markLatin } from './latinQuotations';
import { markKnown, markQuoted, markRepeated } from './othersWords';
import { createMarkPlacesMeant } from './placesMeant';
import { readPlainDebate, readTeiDebate } from './readDebate';
import { PLAIN_RECIPES, TEI_RECIPES } from './recipes';
import { markReported } from './reported';
import { scriptureUsage } from './scriptureUsage';
import { fileOf } from './sources';
import { withSpeakersRead } from './spokenBy';
import { type debateTexts, titlePageFile } from './step';
import { plainTitlePage, teiTitlePage } from './titlePages';

/**
 * The tests made from the Bibles are built once and shared by all debates. Two loops then read the
 * sources, by TEI and by plain recipes, and both hand their result to write.
 */
export function build({ sources, outputOf, output }: StepContext<typeof debateTexts>): void {
  const counts = JSON.parse(outputOf('bibles').text(VERSE_COUNTS_PATH));
  const verseExists = createVerseExists(() => counts);
  const isReadOut = createReadOutTest(versesIn(outputOf('bibles')));
  const markPlacesMeant = createMarkPlacesMeant(outputOf('bibles'), verseExists);

  function write(
    key: string,
    read: DebateText,
    titlePage: object[],
    { isReport, translatesLatin }: { isReport?: true; translatesLatin?: true },
  ): void {
    const kind = debateTextKind(read);
    // A text of unknown kind has no sittings: nothing is marked in it, but its files are still
    // written.
    const sittings = (kind !== 'unknown' && read[kind]) || [];
    for (const { content = [] } of sittings) markQuoted(content);
    // The marks below are put on the items of `read`, while `text` is what gets written. They
    // reach the output only as far as the two share the same item objects.
    const text = withSpeakersRead(key, read);
    for (const item of sittings.flatMap(({ content = [] }) => content)) {
      const { type, text = '', speaker } = item;
      // “Mr. T. said it was fulfilled”, and then the verse, is told of him.
      const isTold = speaker && tellsOf(text, speaker);
      // Headings and other items with a type are left alone, as are paragraphs that tell of the
      // speaker.
      if (!type && !isTold && isReadOut(text)) item.quoted = true;
    }
    markKnown(key, sittings);
    // A preface may quote what is said below it.
    const inOrder = [...sittings].sort((a, b) => Number(!!a.kind) - Number(!!b.kind));
    // Of two speakers with the same words, the later in this list is marked, so sittings with a
    // `kind` go last: preface, first day, second day becomes first day, second day, preface. The
    // sort keeps the order otherwise and works on a copy, so the written text is not reordered.
    markRepeated(inOrder.flatMap(({ content = [] }) => content));
    // This has to follow the marking of whole paragraphs, since markLatin passes over items whose
    // `quoted` is set.
    for (const { content = [] } of sittings) {
      markLatin(content, translatesLatin);
      if (isReport) markReported(content);
      markPlacesMeant(content, key);
    }
    // The catalogue step looks up this name and the next, so the "deb-" before the key must stay
    // the same in both steps.
    output.json(debateFile('text', `deb-${key}`), text);
    output.json(debateFile('scripture-usage', `deb-${key}`), scriptureUsage(text, verseExists));
    output.json(titlePageFile(key), { blocks: titlePage, debate: true });
  }

  for (const [key, recipe] of Object.entries(TEI_RECIPES)) {
    const xml = sources[recipe.book]?.text(fileOf(recipe.book));
    // Without the source, or with an empty one, the debate is skipped and no error is raised.
    if (!xml) continue;
    // In XML mode the parser keeps the case of tag names and accepts self-closing tags, which it
    // would not do for HTML.
    const book = parseDocument(xml, { xmlMode: true });
    write(key, readTeiDebate(book, recipe), teiTitlePage(recipe.book, book), recipe);
  }
  for (const [key, recipe] of Object.entries(PLAIN_RECIPES)) {
    const bytes = sources[recipe.book]?.bytes(fileOf(recipe.book));
    if (!bytes) continue;
    // Splitting at \r\n too keeps a stray \r off the ends of the lines.
    const lines = decodeText(bytes).split(/\r?\n/);
    const titlePage = plainTitlePage(recipe.book, lines);
    write(key, readPlainDebate(lines, recipe), titlePage, recipe);
  }
}
