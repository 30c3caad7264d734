import type { DebateTag } from '@contract/debates';

/** In quotation marks only when the debater put the question in these words. */
export function QuestionWords({ question }: { question: DebateTag }) {
  const words = question.questionText || question.verbatimText;
  if (isQuoted(question)) return <>"{words}"</>;
  return (
    <>
      <small data-testid="cx-summary">summary, not a quotation:</small> {words}
    </>
  );
}

function isQuoted({ questionText, verbatimText }: DebateTag): boolean {
  return !!verbatimText && letterKey(verbatimText).includes(letterKey(questionText ?? ''));
}

function letterKey(text: string): string {
  return text.toLowerCase().replace(/[^a-z0-9]/g, '');
}
