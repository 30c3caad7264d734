import { CLASS_TYPES, type ClassType, findClassType } from '../studio/classTypes';
import type { Curriculum } from './savedCurricula';

/** How a saved curriculum is shown; one of an unknown type looks like a quarter. */
export function classTypeOf({ curriculumType }: Curriculum): ClassType {
  return findClassType(curriculumType) ?? CLASS_TYPES.quarterlyClass;
}

export function localDate(iso: string): string {
  return new Date(iso).toLocaleDateString();
}
