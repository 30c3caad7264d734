import type { VerseItem } from '@contract/studySheet';
import { sheetItemCitation, sheetItemLabel } from '@/store/study/sheetText';
import { newRecordId } from '@/utils/ids';
import { EXAMPLE_TITLE, exampleSheetItems } from './exampleSheet';

type BlockKind = 'heading' | 'claim' | 'evidence' | 'paragraph' | 'question';

const TITLE = 'Baptism in Acts';
const HEADING = 'What the first hearers did';
const CLAIM = 'In Acts, those who believe the message about Jesus are baptized at once.';
const ON_THE_VERSES =
  'Peter speaks to thousands and Ananias to one man, yet both join baptism to the putting away ' +
  'of sins, and neither leaves room for waiting.';
const ON_THE_ROAD =
  'Between the two stands the Ethiopian, who has heard one lesson from Philip and asks to be ' +
  'baptized at the first water they pass.';
const QUESTION = 'What must Philip have said about Jesus, that his hearer looked out for water?';

/** A short piece written from the example sheet. */
export function exampleWritingDocument() {
  const claim = block('claim', CLAIM);
  const [call, , damascus] = exampleSheetItems() ?? [];
  const blocks = [
    block('heading', HEADING),
    claim,
    ...[call, damascus].flatMap((verse) => (verse ? evidence(verse, claim.id) : [])),
    block('paragraph', ON_THE_VERSES),
    block('paragraph', ON_THE_ROAD),
    block('question', QUESTION),
  ];
  return { title: TITLE, blocks };
}

/** Its skeleton, to which the user of the tour adds the evidence. */
export function exampleTourDocument() {
  const claim = block('claim', CLAIM);
  const blocks = [block('heading', HEADING), claim, block('question', QUESTION)];
  return { title: TITLE, blocks, claimId: claim.id };
}

function evidence(verse: VerseItem, claimId: string) {
  const quoted = block('evidence', sheetItemCitation(verse));
  const note = `From the study sheet “${EXAMPLE_TITLE}”.`;
  const trail = { ...quoted.trail, sources: [sheetItemLabel(verse)], note };
  return { ...quoted, trail, supports: claimId };
}

function block(kind: BlockKind, html: string) {
  return {
    id: newRecordId('b'),
    kind,
    html,
    align: 'left',
    layers: [],
    edges: [],
    style: {},
    float: 'none',
    width: 40,
    trail: { created: new Date().toISOString(), sources: [] as string[], note: '' },
    supports: null as string | null,
  };
}
