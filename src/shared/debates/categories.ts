import type { TagCategory } from '@contract/debates';

interface CategoryColors {
  /** Of the tags on one stretch of text, the highest gives the colours. */
  priority: number;
  /** Behind the tagged words. */
  fill: string;
  /** Under them, and of the card's captions. */
  line: string;
  /** Behind chips. */
  pale: string;
}

/** The moves that the reader marks in its text. */
export const DIALECTICAL_CATEGORIES: Partial<Record<TagCategory, CategoryColors>> = {
  'hermeneutical-stance': {
    priority: 1,
    fill: 'rgba(61, 137, 168, 0.14)',
    line: '#246E8A',
    pale: '#E1ECF5',
  },
  'cross-exam': { priority: 2, fill: 'rgba(24, 95, 165, 0.16)', line: '#0C447C', pale: '#E6F1FB' },
  premise: { priority: 3, fill: 'rgba(239, 159, 39, 0.20)', line: '#BA7517', pale: '#FAEEDA' },
  proposition: { priority: 4, fill: 'rgba(83, 74, 183, 0.18)', line: '#534AB7', pale: '#EEEDFE' },
  conclusion: { priority: 5, fill: 'rgba(29, 158, 117, 0.18)', line: '#0F6E56', pale: '#E1F5EE' },
  concession: { priority: 6, fill: 'rgba(192, 74, 168, 0.18)', line: '#8A248A', pale: '#FDE1F5' },
  'counter-move': {
    priority: 7,
    fill: 'rgba(226, 75, 74, 0.20)',
    line: '#A32D2D',
    pale: '#FCEBEB',
  },
};

/** "hermeneutical stance"; a cross-exam and a counter-move keep their hyphens. */
export function categoryName(category: string): string {
  return category.replace(/-(?!exam|move)/, ' ');
}
