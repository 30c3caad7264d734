import { createPlacedNotes } from './placedNotes';

/** Notes on the paragraphs of library books, by book id, section and paragraph: "12::3::4". */
const paragraphNotes = createPlacedNotes<{ id: string }>('qm_library_notes');

export const getAllParagraphNotes = paragraphNotes.all;
export const importParagraphNotes = paragraphNotes.addMissing;
