import type { Recipe } from './recipe';

/** By file number. */
export const RECIPES: Record<number, Recipe> = {};
