/*
 * Merges three groups of map plans into one table by map id; where an id repeats, the later group
 * wins.
 */
import type { MapId } from '@contract/maps';
import type { MapPlan } from '../plan';
import { CANAAN } from './canaan';
import { PAUL } from './paul';
import { WIDE } from './wide';

export const PLANS: Record<MapId, MapPlan> = { ...CANAAN, ...WIDE, ...PAUL };
