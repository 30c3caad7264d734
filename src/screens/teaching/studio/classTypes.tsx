/*
 * Holds the catalogue of class types, with the icon, colour and texts of each. One constant list
 * is the source of both the union of ids and the lookup by id, so an entry added there extends
 * both. The weekly course stands beside the catalogue: it can be found by its id, yet the type
 * guard rejects it.
 */
import QuarterlyIcon from '@mui/icons-material/CalendarViewMonth';
import LadiesIcon from '@mui/icons-material/LocalFlorist';
import CharactersIcon from '@mui/icons-material/MenuBook';
import SocraticIcon from '@mui/icons-material/QuestionAnswer';
import StandardIcon from '@mui/icons-material/School';
import MensIcon from '@mui/icons-material/Shield';
import FirstPrinciplesIcon from '@mui/icons-material/Spa';
import CourseIcon from '@mui/icons-material/ViewAgenda';
import type { ReactElement } from 'react';

export interface ClassType {
  id: string;
  name: string;
  subtitle: string;
  /**
   * An element made once, when the module loads, and not a component that a page could render with
   * props of its own.
   */
  icon: ReactElement;
  color: string;
  description: string;
}

/**
 * `as const` keeps each id as a literal type, from which the union of ids is drawn. `satisfies`
 * checks the entries without widening them; annotated as `ClassType[]`, the list would let any
 * string pass as an id.
 */
const TYPES = [
  {
    id: 'bibleCharacters',
    name: '52 Bible Characters',
    subtitle: 'Year-Long Study',
    icon: <CharactersIcon />,
    color: '#6B4C9A',
    description:
      'Complete year of Bible character studies with age-graded materials, crossword puzzles, word searches, and fill-in-blank handouts',
  },
  {
    id: 'standardBibleClass',
    name: 'Standard Bible Class',
    subtitle: 'Traditional Lesson Plan',
    icon: <StandardIcon />,
    color: '#4B0082',
    description:
      'Build a traditional lesson plan with objectives, outline, scripture references, and application points',
  },
  {
    id: 'socraticBibleClass',
    name: 'Socratic Bible Class',
    subtitle: 'Question-Based Teaching',
    icon: <SocraticIcon />,
    color: '#CC5500',
    description:
      'Create engaging lessons using the Socratic method with layered questions that guide students to discover truth',
  },
  {
    id: 'firstPrinciples',
    name: 'First Principles',
    subtitle: 'New Member Class',
    icon: <FirstPrinciplesIcon />,
    color: '#2196F3',
    description: 'Foundational Bible course for new converts and those seeking baptism',
  },
  {
    id: 'ladiesClass',
    name: "Ladies' Class",
    subtitle: "Women's Bible Study",
    icon: <LadiesIcon />,
    color: '#E91E63',
    description: "Specialized study format for women's groups",
  },
  {
    id: 'mensClass',
    name: "Men's Class",
    subtitle: "Men's Bible Study",
    icon: <MensIcon />,
    color: '#3F51B5',
    description: "Specialized study format for men's groups",
  },
  {
    id: 'quarterlyClass',
    name: '13-Week Quarterly',
    subtitle: 'Age-Graded Series',
    icon: <QuarterlyIcon />,
    color: '#4CAF50',
    description: 'Standard quarterly curriculum for Sunday School or Wednesday classes',
  },
] as const satisfies ClassType[];

/** Each has a page of its own in the studio. */
export type ClassTypeId = (typeof TYPES)[number]['id'];

/**
 * `Object.fromEntries` knows only string keys, so the cast brings the exact ids back. Ids must be
 * unique, or a later entry would replace an earlier one.
 */
export const CLASS_TYPES = Object.fromEntries(TYPES.map((type) => [type.id, type])) as Record<
  ClassTypeId,
  ClassType
>;

/** A course that is planned week by week. */
export const WEEKLY_COURSE: ClassType = {
  id: 'weeklyCourse',
  name: 'Weekly Course',
  subtitle: 'Lesson by Lesson',
  icon: <CourseIcon />,
  color: '#00695C',
  description: 'Plan a course of numbered lessons on one topic or one book of the Bible',
};

/**
 * `Object.hasOwn` looks at the record's own keys: "toString" gives false, where the `in` operator
 * would give true. "weeklyCourse" gives false too, which is how `startClassType` comes to open the
 * builder for it.
 */
export function isClassTypeId(id: unknown): id is ClassTypeId {
  return typeof id === 'string' && Object.hasOwn(CLASS_TYPES, id);
}

/**
 * The weekly course is compared first because the guard does not know it. Null or an unknown id
 * gives undefined.
 */
export function findClassType(id: unknown): ClassType | undefined {
  if (id === WEEKLY_COURSE.id) return WEEKLY_COURSE;
  return isClassTypeId(id) ? CLASS_TYPES[id] : undefined;
}
