import { withUndo } from '@/kit/withUndo';
import type { Edit } from '@/store/edits';
import { type PlanEntry, type PlanField, type SermonPlan, sermonPlan } from '@/store/sermonPlan';
import { createAutosave } from '@/utils/autosave';
import { createObservable, useSelected } from '@/utils/observable';
import { withTexts } from './plan';

type TypedTexts = Record<string, Edit<PlanEntry>>;

/** What was typed since the last save, by day. Only the fields that show it are drawn meanwhile. */
const typed = createObservable<{ texts: TypedTexts }>({ texts: {} });

const autosave = createAutosave<TypedTexts>({
  id: sermonPlan.key,
  save(texts) {
    sermonPlan.update((plan) =>
      Object.entries(texts).reduce((next, [date, edit]) => withTexts(next, date, edit), plan),
    );
    typed.set({ texts: {} });
  },
});

export const flushPlanTexts = () => void autosave.flush();

export function typePlanText(date: string, field: PlanField, text: string, stored = ''): void {
  const { texts } = typed.get();
  const before = texts[date];
  const edit = {
    typed: { ...before?.typed, [field]: text },
    read: { [field]: stored, ...before?.read },
  };
  typed.set({ texts: { ...texts, [date]: edit } });
  autosave.schedule(typed.get().texts);
}

export function usePlanText(date: string, field: PlanField, stored = ''): string {
  return useSelected(typed, ({ texts }) => texts[date]?.typed[field]) ?? stored;
}

/** For changes that are stored at once. One with a message can be taken back: "Swapped". */
export function changePlan(change: (plan: SermonPlan) => SermonPlan, message?: string): void {
  flushPlanTexts();
  const store = () => sermonPlan.update(change);
  if (message) withUndo(message, store);
  else store();
}
