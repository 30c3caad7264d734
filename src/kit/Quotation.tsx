import { marks } from '@contract/marks';
import type { Printed } from '@contract/printed';
import { withoutOuterMarks } from '@core/printed';
import type { ReactNode } from 'react';

/** A man's own words, and his name. */
export function Quotation({ words, by }: { words: Printed; by?: ReactNode }) {
  return (
    <>
      <i {...{ [marks.printedWords]: '' }}>“{withoutOuterMarks(words)}”</i>
      {by && <> — {by}</>}
    </>
  );
}

/** What somebody said, in our words. It is not signed with his name, but says what it is. */
export function Summary({ text }: { text: string }) {
  return (
    <>
      <small data-testid="summary-label">summary, not a quotation:</small> {text}
    </>
  );
}
