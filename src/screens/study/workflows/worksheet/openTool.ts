import type { ModuleKey, NavDataOf } from '@contract/navigation';
import { findBook, ONE_CHAPTER_BOOKS } from '@core/bible/books';
import { resolveRefBookName } from '@core/bible/references/bookNames';
import { openScreen } from '@/kit/openScreen';
import type { StepTool, ToolTarget } from '../store/workflow';
import { lookupStudyTool, parsePassage } from '../tools';

/** Opens a step's tool beside the worksheet: at its own place, or at the worksheet's passage. */
export function openTool({ module, data }: StepTool, passage: string): void {
  const target = data?.book ? data : lookupStudyTool(module)?.passage && parsePassage(passage);
  const place = target && placeInBible(target);
  const request = place ? { ...place, _ts: Date.now() } : undefined;
  openScreen(module as ModuleKey, request as NavDataOf<ModuleKey>, 'alongside');
}

/** "Jude 3" is a verse; "Lesson 3" is a topic, and no place at all. */
function placeInBible(target: ToolTarget): ToolTarget | null {
  const book = findBook(resolveRefBookName(target.book ?? ''))?.name;
  if (!book) return null;
  const isVerse = ONE_CHAPTER_BOOKS.has(book) && !target.verse && Number(target.chapter) > 1;
  return isVerse ? { ...target, chapter: 1, verse: target.chapter } : target;
}
