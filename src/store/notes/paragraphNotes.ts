import { createAnchoredNotes } from './anchoredNotes';

/** Notes on the paragraphs of library books, by book id, section and paragraph: "12::3::4". */
const paragraphNotes = createAnchoredNotes<{ id: string }>('qm_library_notes');

export const getAllParagraphNotes = paragraphNotes.all;
export const importParagraphNotes = paragraphNotes.addMissing;
