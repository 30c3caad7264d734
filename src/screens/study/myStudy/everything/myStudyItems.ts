/*
 * Turns a document record into a saved item: a description chosen by category, a text to search
 * in, and a target that opens it. The target is first sought among the screens for that sort of
 * record. If there is none, or the screen can't be opened, the document opens in My Study by its
 * id, so an item always has somewhere to go.
 */
import type { ScreenTarget } from '@contract/navigation';
import type { SavedItem } from '@contract/savedItem';
import { oncePer } from '@core/oncePer';
import { markdownExcerpt } from '@core/text/markdownExcerpt';
import { canOpenScreen } from '@/kit/openable';
import { bodyText, sermonHead } from '@/shared/documents/bodyText';
import type { MyStudyItem } from '@/store/study/myStudy';
import { clip, joinKnown } from '@/store/study/plainText';
import { timeOf } from '@/utils/dates';
import { markdownToText, SNIPPET_LENGTH } from './snippet';

const TITLE_LENGTH = 120;

/** Begins the ids of documents among all saved things. */
export const DOCUMENT = 'ms:';

const DOCUMENT_KINDS: Partial<Record<string, string>> = {
  sermon: 'Sermon',
  bibleclass: 'Bible class',
  notes: 'Note',
  curriculum: 'Curriculum',
  versestudy: 'Verse study',
};

/** A document of My Study as one of all saved things: what it is, and the screen that opens it. */
export const myStudySavedItem = oncePer((item: MyStudyItem): SavedItem => {
  const { id, ref, question, answer, updatedAt, createdAt } = item;
  const times = { updatedAt: timeOf(updatedAt) || timeOf(createdAt) };
  const described = describe(item);
  return {
    id: DOCUMENT + id,
    ...described,
    text: [question, answer, sermonHead(item), markdownExcerpt(bodyText(item)), ...item.tags].join(
      ' ',
    ),
    ...times,
    ...(item.category === 'qmbot' && typeof ref === 'string' && { ref }),
    open: openableTarget(item) ?? { module: 'MY_STUDY', data: { openDocId: id } },
  };
});

function describe(item: MyStudyItem): Pick<SavedItem, 'module' | 'kind' | 'title' | 'snippet'> {
  const { category, title, body, tags, question, answer, word } = item;
  // Shared by debates, worksheets and plain documents; answers and word studies make their own
  // snippets below.
  const snippet = clip(
    markdownToText(joinKnown('\n', sermonHead(item), bodyText(item))),
    SNIPPET_LENGTH,
  );
  switch (category) {
    case 'qmbot':
      return {
        module: 'qmbot',
        kind: 'ZA Riv answer',
        title: clip(String(question || title), TITLE_LENGTH) || 'ZA Riv answer',
        snippet: clip(markdownToText(String(answer || body)), SNIPPET_LENGTH),
      };
    case 'wordstudy': {
      // The Strong's number and language stand before the body, so they survive when the snippet
      // is clipped.
      const about = joinKnown(' · ', word?.strong, word?.lang);
      return {
        module: 'wordstudy',
        kind: 'Word study',
        title: title || word?.lemma || word?.strong || 'Word study',
        snippet: clip(joinKnown(' — ', about, markdownToText(body)), SNIPPET_LENGTH),
      };
    }
    case 'debate':
      return { module: 'debates', kind: 'Debate bookmark', title: title || 'Debate', snippet };
  }
  // The tag is asked for only after the three categories above have returned, so a debate tagged
  // "workflow" remains a debate.
  if (tags.includes('workflow')) {
    const kind = 'Workflow worksheet';
    return { module: 'workflows', kind, title: title || 'Worksheet', snippet };
  }
  const kind = DOCUMENT_KINDS[category] ?? 'Document';
  return { module: 'documents', kind, title: title || 'Untitled', snippet };
}

/** The screen that the item was made in; My Study shows the text of one that can't be opened. */
function openableTarget(item: MyStudyItem): ScreenTarget | undefined {
  const target = targetOf(item);
  return target && canOpenScreen(target.module) ? target : undefined;
}

function targetOf({ id, category, word, tab, debate, curriculumType }: MyStudyItem) {
  // This comes first, so a record with a curriculumType opens in the studio whatever its category
  // is.
  if (curriculumType) {
    return { module: 'CURRICULUM_STUDIO', data: { openCurriculumId: id } } satisfies ScreenTarget;
  }
  if (category === 'qmbot') {
    return { module: 'RESEARCH', data: { qmbotSavedId: id } } satisfies ScreenTarget;
  }
  // With neither a number nor a lemma there is nothing to look up, so no target is given. A
  // missing language is told from the number: "H7225" means Hebrew, and anything else, even a
  // lemma alone, means Greek.
  if (category === 'wordstudy' && (word?.strong || word?.lemma)) {
    const data = {
      ...(word.strong && { strong: word.strong }),
      ...(word.lemma && { lemma: word.lemma }),
      lang: word.lang ?? (word.strong?.startsWith('H') ? 'hebrew' : 'greek'),
      _alwaysNew: true,
      ...(tab?.panes && { panes: { word: tab.panes } }),
    };
    return { module: 'WORD STUDY', data } satisfies ScreenTarget;
  }
  // The id is turned into a string for the target, and a missing session index becomes 0, the
  // first session.
  if (category === 'debate' && debate?.debateId) {
    const data = { debateId: String(debate.debateId), sessionIndex: debate.sessionIndex || 0 };
    return { module: 'DEBATES', data } satisfies ScreenTarget;
  }
}
