import { splitAtBold } from '@core/text/boldMarks';
import { createElement } from 'react';
import { inOrder } from '@/utils/inOrder';

/** A text of the sermon. An inserted illustration has its title between double asterisks. */
export function BoldText({ text }: { text: string }) {
  return inOrder(
    splitAtBold(text).map((piece, at) => (at % 2 === 0 ? piece : createElement('b', null, piece))),
  );
}
