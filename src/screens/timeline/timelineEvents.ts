/*
 * Puts the built-in events before the New Testament writings in one list.
 */
import type { TimelineEvent } from '@contract/timeline';
import { NT_WRITINGS } from '@/data/ntWritingsTimeline';
import { BUILTIN_TIMELINE_EVENTS } from './builtInEvents';

export const TIMELINE_EVENTS: TimelineEvent[] = [...BUILTIN_TIMELINE_EVENTS, ...NT_WRITINGS];
