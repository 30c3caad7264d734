import { CLASS_TYPES, type ClassType, isClassTypeId } from '../studio/classTypes';
import type { Curriculum } from './savedCurricula';

/** How a saved curriculum is shown; one of a type that the catalogue lacks looks like a quarter. */
export function classTypeOf({ curriculumType }: Curriculum): ClassType {
  return CLASS_TYPES[isClassTypeId(curriculumType) ? curriculumType : 'quarterlyClass'];
}

export function localDate(iso: string): string {
  return new Date(iso).toLocaleDateString();
}
