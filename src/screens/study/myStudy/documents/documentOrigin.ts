/*
 * Tells from the fields of a document which other screen it came from, with a notice, whether its
 * text may be changed here, and the target that opens it there. The editor shows the notice and
 * makes title and text read-only accordingly. The checks run from top to bottom and the first that
 * fits decides.
 */
import type { ScreenTarget } from '@contract/navigation';
import { getWritingDoc } from '@/shared/documents/writing/entries';
import type { MyStudyItem } from '@/store/study/myStudy';

interface Origin {
  notice: string;
  /** That screen makes the title and the text anew, and would write over what is typed here. */
  isWrittenThere: boolean;
  /**
   * The data names the record for the other screen: the document's own id, except for a copy from
   * Start Writing, where it is the id of the source.
   */
  open: ScreenTarget;
}

/** The screen that the document comes from. */
export function originOf(item: MyStudyItem): Origin | undefined {
  const { id, curriculumType, sermonData, savedSermon, fromWriting, worksheet } = item;
  if (curriculumType)
    return {
      notice: 'This is written in the Curriculum Studio, and its text is changed there.',
      isWrittenThere: true,
      open: { module: 'CURRICULUM_STUDIO', data: { openCurriculumId: id } },
    };
  if (sermonData)
    return {
      notice: 'This is written in the Sermon Creator, and its text is changed there.',
      isWrittenThere: true,
      open: { module: 'SERMON CREATOR', data: { openSermonId: id } },
    };
  // The source has to exist still. If it is gone, this notice would lead nowhere, and the checks
  // below go on as if the field were not there.
  if (typeof fromWriting === 'string' && getWritingDoc(fromWriting))
    return {
      notice:
        'This is a copy from Start Writing. What is written there later comes here when you save it to My Study again.',
      isWrittenThere: false,
      open: { module: 'START_WRITING', data: { openDocId: fromWriting } },
    };
  if (worksheet)
    return {
      notice: 'Study Workflows can go on with this worksheet. What you write here stays here.',
      isWrittenThere: false,
      open: { module: 'STUDY WORKFLOWS', data: { openWorksheetId: id } },
    };
  // Comes after the check of sermonData, so a document with both fields counts as written in the
  // Sermon Creator and stays read-only.
  if (savedSermon)
    return {
      notice: 'The Sermon Creator can go on with a copy, as the sermon was when it was saved.',
      isWrittenThere: false,
      open: { module: 'SERMON CREATOR', data: { openSermonId: id } },
    };
  // Without an origin the editor shows no notice, and title and text can be written in.
  return undefined;
}
