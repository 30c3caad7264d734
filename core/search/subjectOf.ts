import { withFullForms } from './fullForms';

/** What people write around the thing that they ask about. */
const AROUND = [
  /^(?:please\s+)?(?:find|show|give|tell|list)\s+(?:me\s+)?/i,
  /^(?:what|where|how|when)\s+(?:does|do|did|is|are|in)\s+(?:the\s+)?(?:bible|scriptures?)\s+(?:says?|said|teach(?:es)?|talks?|speaks?)\s*(?:about|on|of|concerning|regarding)?\s+/i,
  // What he said to Moses is his word there.
  /^(?:what|where|how|when)\s+(?:does|do|did)\s+god\s+(?:say|teach|talk|speak)\s+(?:about|of|concerning|regarding)\s+/i,
  /^where\s+(?:in\s+the\s+bible\s+)?(?:is|are|was|were|does|do|did|it\s+says?|can\s+i\s+find)\s+(?:it\s+say\s+)?/i,
  /^(?:(?:bible|key|some|good|the)\s+)*(?:verses?|scriptures?|passages?|texts?|quotes?)\s+(?:about|on|for|of|concerning|regarding|that\s+(?:say|talk\s+about)|where|with)\s+/i,
  /^(?:who|what)\s+(?:is|are|was|were)\s+/i,
  /^(?:why|how|when)\s+(?:did|does|was|were)\s+/i,
  /^(?:the\s+)?(?:story|account|tale|passage|verse|part)\s+(?:of|about|on|where|when|with|in\s+which)\s+/i,
  /\s+(?:bible|scripture)?\s*(?:verses?|scriptures?|passages?|story)$/i,
  /\s+in\s+(?:the\s+)?(?:bible|scriptures?)$/i,
];

/** "What does the Bible say about anger?" asks for "anger". A text that is nothing else stays whole. */
export function subjectOf(question: string): string {
  const asked = withFullForms(question)
    .replace(/[?!]+\s*$/, '')
    .trim();
  const subject = AROUND.reduce((text, words) => text.replace(words, ''), asked).trim();
  // "What is love?" asks more than where the word stands.
  const isDefinition = /^what (?:is|are) (?:an? |the )?\S+$/i.test(asked);
  return isDefinition ? asked : subject || asked;
}
