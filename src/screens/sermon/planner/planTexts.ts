import { createAutosave } from '@/utils/autosave';
import { createObservable, useSelected } from '@/utils/observable';
import { type PlanEntry, type PlanField, type SermonPlan, sermonPlan, withTexts } from './plan';

type TypedTexts = Record<string, PlanEntry>;

/** What was typed since the last save, by day. Only the fields that show it are drawn meanwhile. */
const typed = createObservable<{ texts: TypedTexts }>({ texts: {} });

const autosave = createAutosave<TypedTexts>({
  id: sermonPlan.key,
  save(texts) {
    sermonPlan.update((plan) =>
      Object.entries(texts).reduce((next, [date, entry]) => withTexts(next, date, entry), plan),
    );
    typed.set({ texts: {} });
  },
});

export const flushPlanTexts = () => void autosave.flush();

export function typePlanText(date: string, field: PlanField, text: string): void {
  const { texts } = typed.get();
  typed.set({ texts: { ...texts, [date]: { ...texts[date], [field]: text } } });
  autosave.schedule(typed.get().texts);
}

export function usePlanText(date: string, field: PlanField, stored = ''): string {
  return useSelected(typed, ({ texts }) => texts[date]?.[field]) ?? stored;
}

/** For changes that are stored at once. */
export function changePlan(change: (plan: SermonPlan) => SermonPlan): void {
  flushPlanTexts();
  sermonPlan.update(change);
}
