/*
 * Builds the blocks of two example writings in memory: a full piece and the bare skeleton that a
 * tour starts from. Both put a heading and a claim first and a question last, with a library
 * quotation between. Verses and quotation come from the example sheet's loaders; what is not
 * installed just leaves its blocks out. Each block taken from a sheet passes through one helper
 * that records its source.
 */
import type { NewSheetItem, VerseItem } from '@contract/studySheet';
import { escapeHtml } from '@core/text/escapeHtml';
import { paraSheetItem } from '@/store/study/sheetParagraphs';
import { sheetItemCitation, sheetItemLabel } from '@/store/study/sheetText';
import { EXAMPLE_SPEAKER, EXAMPLE_TITLE, exampleVerses, loadExamplePassage } from './exampleSheet';
import { newWritingBlock, type WritingBlock } from './writing/document';

const TITLE = 'Baptism in Acts';
const HEADING = 'What the first hearers did';
const CLAIM = 'In Acts, those who believe the message about Jesus are baptized at once.';
const ON_THE_VERSES =
  'Peter speaks to thousands and Ananias to one man, yet both join baptism to the putting away ' +
  'of sins, and neither leaves room for waiting.';
const ON_THE_ROAD =
  'Between the two scenes stands the Ethiopian, who has heard one lesson from Philip and asks to be ' +
  'baptized at the first water they pass.';
const QUESTION = 'What must Philip have said about Jesus, that his hearer looked out for water?';

/** A short piece written from the example sheet. */
export async function exampleWritingDocument() {
  // Made before the list, because each piece of evidence needs the id of this claim.
  const claim = newWritingBlock('claim', CLAIM);
  // The middle verse is skipped: the paragraph on the road tells that scene in prose. Without the
  // Bible text both names are undefined, and no evidence is made.
  const [call, , damascus] = exampleVerses() ?? [];
  const quote = await quotation(EXAMPLE_TITLE);
  const blocks = [
    newWritingBlock('heading', HEADING),
    claim,
    ...[call, damascus].flatMap((verse) => (verse ? evidence(verse, claim.id) : [])),
    newWritingBlock('paragraph', ON_THE_VERSES),
    ...quote,
    newWritingBlock('paragraph', ON_THE_ROAD),
    newWritingBlock('question', QUESTION),
  ];
  return { title: TITLE, blocks };
}

/** Its skeleton, to which the user of the tour adds the evidence. */
export async function exampleTourDocument(sheetTitle = EXAMPLE_TITLE) {
  const claim = newWritingBlock('claim', CLAIM);
  const quote = await quotation(sheetTitle);
  const blocks = [
    newWritingBlock('heading', HEADING),
    claim,
    ...quote,
    newWritingBlock('question', QUESTION),
  ];
  // The id lets the caller attach evidence to the claim later, as `supports` does in the full
  // piece.
  return { title: TITLE, blocks, claimId: claim.id };
}

function evidence(verse: VerseItem, claimId: string) {
  const quoted = newWritingBlock('evidence', sheetItemCitation(verse));
  return { ...fromSheet(quoted, verse, EXAMPLE_TITLE), supports: claimId };
}

/** One block, or none where the library is not installed. */
async function quotation(sheetTitle: string) {
  const passage = await loadExamplePassage();
  if (!passage) return [];
  const item = paraSheetItem(passage.place);
  // The block holds HTML, so title and sentence are escaped before the markup is put around them.
  const book = `<i>${escapeHtml(item.bookTitle)}</i>`;
  const source = `${EXAMPLE_SPEAKER}, quoted in ${book} (${passage.year})`;
  const html = `“${escapeHtml(passage.sentence)}” — ${source}`;
  return [fromSheet(newWritingBlock('quote', html), item, sheetTitle)];
}

function fromSheet(taken: WritingBlock, item: NewSheetItem, sheetTitle: string) {
  const note = `From the study sheet “${sheetTitle}”.`;
  // Copies the block, id included, and replaces only `sources` and `note` of its trail; its other
  // trail fields stay.
  return { ...taken, trail: { ...taken.trail, sources: [sheetItemLabel(item)], note } };
}
