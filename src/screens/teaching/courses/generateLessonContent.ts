import { showAlert } from '@/kit/showAlert';
import { askSearchService } from '@/shared/search/backend/searchService';
import { offerUndoOnPage } from '../curricula/offerUndoOnPage';
import type { Studio } from '../studio/studioState';
import { editLesson } from './courseActions';
import type { CourseLesson, LessonId } from './courseLesson';

const TIMEOUT_MS = 180_000;
/** The service is there, but not its language model. */
const MODEL_IS_MISSING = [502, 503];

/**
 * Has the search service write the lesson. The answer goes to the lesson that was asked for, wherever
 * it stands by then, and nowhere when it has been deleted.
 */
export async function generateLessonContent(studio: Studio, lesson: CourseLesson): Promise<void> {
  const countRequests = (change: number) =>
    studio.set({ runningRequests: studio.get().runningRequests + change });
  countRequests(1);
  try {
    const drafted = await requestLesson(lesson);
    if (drafted) replaceContent(studio, lesson.id, drafted);
  } catch (error) {
    console.error('AI generation error:', error);
    const notice = 'Could not connect to AI. Make sure the API is running.';
    await showAlert('Curriculum Studio', notice);
  } finally {
    countRequests(-1);
  }
}

/** What the teacher has written there can be brought back. */
function replaceContent(studio: Studio, id: LessonId, drafted: Partial<CourseLesson>): void {
  const { content = '', questions = '' } = studio.get().lessons.find((it) => it.id === id) ?? {};
  editLesson(studio, id, drafted);
  if (content || questions)
    offerUndoOnPage(studio, 'courseOrigin', 'Lesson replaced by its draft', () =>
      editLesson(studio, id, { content, questions }),
    );
}

async function requestLesson({
  title,
  scripture,
}: CourseLesson): Promise<Partial<CourseLesson> | undefined> {
  const passage = scripture || 'relevant scriptures';
  const question = {
    input: `Create a Bible class lesson on "${title}" based on ${passage}`,
    settings: { length: 'medium', include_library: true, max_sources: 3 },
  };
  const timeout = AbortSignal.timeout(TIMEOUT_MS);
  const response = await askSearchService('POST /sermon/develop', question, timeout);
  if (MODEL_IS_MISSING.includes(response.status)) throw new Error('no language model answers');
  if (!response.ok) return undefined;
  const { success, content, scriptures } = await response.json();
  if (success !== true || typeof content !== 'string' || !content) return undefined;
  return {
    content,
    ...(Array.isArray(scriptures) && { questions: `Based on: ${scriptures.join(', ')}` }),
  };
}
