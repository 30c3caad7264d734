const NEAR_DISTANCE = 25;

/** Quotation marks and operators show that the user wrote an FTS5 expression of their own. */
const RAW_EXPRESSION = /"|\b(?:AND|OR|NOT|NEAR)\b/;

/** Null when there is nothing to search for. The result is bound as a value, never put into SQL. */
export function buildFtsQuery(query: string, mode: string): string | null {
  const text = query.trim();
  if (RAW_EXPRESSION.test(text)) return text;
  const tokens = wordsOf(text).filter((word) => word.length > 1);
  if (tokens.length === 0) return null;

  if (mode === 'phrase') return anySpelling(text);
  if (mode === 'near') {
    const respelled = tokens.map((token) => aeVariants(token)[1] ?? token);
    return [...new Set([nearGroup(tokens), nearGroup(respelled)])].join(' OR ');
  }
  return tokens.map(termOf).join(mode === 'all' ? ' AND ' : ' OR ');
}

export function wordsOf(text: string): string[] {
  return text.match(/[\p{L}\p{M}\p{N}'-]+/gu) ?? [];
}

/** Old books print "Cæsar", and the index takes that for another word than "Caesar". */
function aeVariants(text: string): string[] {
  const joined = text.replaceAll('ae', 'æ').replace(/A[eE]/g, 'Æ');
  const parted = text.replaceAll('æ', 'ae').replaceAll('Æ', 'Ae');
  return [...new Set([text, joined, parted])];
}

const quote = (text: string) => `"${text.replaceAll('"', '')}"`;
const anySpelling = (text: string) => aeVariants(text).map(quote).join(' OR ');
const nearGroup = (tokens: string[]) => `NEAR(${tokens.map(quote).join(' ')}, ${NEAR_DISTANCE})`;

function termOf(token: string): string {
  return aeVariants(token).length > 1 ? `(${anySpelling(token)})` : quote(token);
}
