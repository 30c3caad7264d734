import type { PrintedRefScheme } from '@contract/debates';
import { marks } from '@contract/marks';
import type { Printed } from '@contract/printed';
import { inQuotationMarks } from '@core/text/inQuotationMarks';
import type { ReactNode } from 'react';

interface QuotationProps {
  words: Printed;
  by?: ReactNode;
  refScheme?: PrintedRefScheme;
}

/** A man's own words, and his name. */
export function Quotation({ words, by, refScheme = 'old-print' }: QuotationProps) {
  return (
    <>
      <i {...{ [marks.printedWords]: refScheme }}>{inQuotationMarks(words)}</i>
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
