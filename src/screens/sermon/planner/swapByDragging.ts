import { type DragEvent, useState } from 'react';
import { withUndo } from '@/kit/withUndo';
import { type PlanField, sermonPlan } from '@/store/sermonPlan';
import { matchSermonsAndPlan } from './matchSermons';
import { swapPlanItems } from './plan';
import { flushPlanTexts } from './planTexts';

/** What is dragged to another day: one text, or the whole sermon. */
export type Dragged = PlanField | 'row';

/** The kind of thing is part of the type: no other data can be read before the drop. */
const dragType = (dragged: Dragged) => `application/x-sermon-plan-${dragged}`;

export function dragSource(date: string, dragged: Dragged) {
  return {
    draggable: true,
    title: 'Drag to another row to swap',
    onDragStart({ dataTransfer }: DragEvent) {
      dataTransfer.effectAllowed = 'move';
      dataTransfer.setData(dragType(dragged), date);
    },
  };
}

export function useDropTarget(date: string, dragged: Dragged) {
  const [isOver, setIsOver] = useState(false);
  const type = dragType(dragged);
  return {
    'data-drop': isOver || undefined,
    onDragOver(event: DragEvent) {
      if (!event.dataTransfer.types.includes(type)) return;
      event.preventDefault();
      setIsOver(true);
    },
    onDragLeave: () => setIsOver(false),
    onDrop(event: DragEvent) {
      setIsOver(false);
      const source = event.dataTransfer.getData(type);
      if (!source) return;
      event.preventDefault();
      flushPlanTexts();
      withUndo('Swapped', () => {
        sermonPlan.update((plan) => swapPlanItems(plan, source, date, dragged));
        matchSermonsAndPlan();
      });
    },
  };
}
