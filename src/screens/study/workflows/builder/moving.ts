import type { KeyboardEvent, SyntheticEvent } from 'react';
import { flushSync } from 'react-dom';
import type { StepPlace } from '../store/editing';
import { type BuilderState, shiftStep } from './builderState';

export type Update = (next: (state: BuilderState) => BuilderState) => void;

const STEPS: Record<string, -1 | 1> = { ArrowUp: -1, ArrowDown: 1 };

/** A step as it stands in the list. */
export interface Placed {
  id: string;
  place: StepPlace;
}

/**
 * Moves a step by a control in its row. The row may be drawn anew in another phase, so the focus
 * is put back on the same control, or on the row's first one when that is now disabled.
 */
export function moveInList(
  { currentTarget }: SyntheticEvent<HTMLElement>,
  { id, place }: Placed,
  by: -1 | 1,
  update: Update,
): void {
  const list = currentTarget.closest('[data-testid="wf-builder"]');
  const control = currentTarget.dataset.testid;
  flushSync(() => update((state) => shiftStep(state, place, by)));
  const row = list?.querySelector(`[data-step-id="${CSS.escape(id)}"]`);
  const again = row?.querySelector<HTMLElement>(`[data-testid="${control}"]:enabled`);
  (again ?? row?.querySelector('button'))?.focus();
}

const TITLES = '[data-testid="wfb-phase-title"], [data-testid="wfb-step-title"]';

/** Adds a step or a phase, and goes on in its title. */
export function addInList(
  { currentTarget }: SyntheticEvent<HTMLElement>,
  add: (state: BuilderState) => BuilderState,
  update: Update,
): void {
  const list = currentTarget.closest('[data-testid="wf-builder"]');
  const titles = () => [...(list?.querySelectorAll<HTMLElement>(TITLES) ?? [])];
  const before = titles();
  flushSync(() => update(add));
  titles()
    .find((title) => !before.includes(title))
    ?.focus();
}

/** With Alt, the arrows move the step whose row has the focus. */
export function moveByKey(event: KeyboardEvent<HTMLElement>, placed: Placed, update: Update): void {
  const by = event.altKey && STEPS[event.key];
  if (!by) return;
  event.preventDefault();
  moveInList(event, placed, by, update);
}
