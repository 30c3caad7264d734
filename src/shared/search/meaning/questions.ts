/*
 * Tells by pattern whether a query is a question, and has a language model reword a question as
 * short phrases in the Bible's manner. The prompt goes to the service model first and to the model
 * server only if that gives nothing usable. Both replies pass through the same cleaning, and the
 * outcome, null included, is kept in a map that later calls read first.
 */
import { messageOf } from '@/utils/errorReports';
import { askModelServer, askServiceModel, CHAT_MODEL } from './models';

const SOURCE = '(?:verses?|passages?|scriptures?)';
/**
 * These catch requests without a question mark or question word: "verses about hope" fits the last
 * one, "show me a passage" the second. The s flag lets .* run across line breaks.
 */
const LIST_REQUESTS = [
  String.raw`\b${SOURCE}\b.*\b(?:where|about|on|regarding|concerning)\b`,
  String.raw`\b(?:find|show|list|give)\b.*\b${SOURCE}\b`,
  String.raw`\bwhere\s+(?:does|did|do)\b.*\bbible\b`,
  String.raw`^\s*${SOURCE}\s+(?:about|on|that|which)\b`,
].map((source) => new RegExp(source, 'is'));
/**
 * A question mark counts anywhere, a question word only at the start: "how to pray" fits, "learn
 * how to pray" does not.
 */
const QUESTION =
  /\?|^\s*(?:what|when|where|why|how|who|which|did|does|do|is|are|can|could|should|would|will)\b/i;

/** Whether the query asks for verses that answer it, and not for its words. */
export function isQuestion(query: string): boolean {
  return QUESTION.test(query) || LIST_REQUESTS.some((request) => request.test(query));
}

const REWRITE_SYSTEM = `You turn a question about the Bible into phrases to search the Bible with.
Word them as its verses are worded: "the fear of the LORD", not "respecting God".
Where passages answer the question directly, echo their wording.
Write 2 to 4 short phrases, separated by semicolons.
Do not answer the question, name no book or verse, and explain nothing. Write only the phrases.`;

const EXAMPLES = [
  [
    'When did God speak in the New Testament?',
    'a voice from heaven saying; this is my beloved Son; a voice out of the cloud; the voice spake from heaven',
  ],
  [
    'How can I be a good father?',
    'fathers, provoke not your children; train up a child; as a father pitieth his children; teach them diligently unto thy children',
  ],
  [
    'How should I respond when someone hurts me?',
    'recompense to no man evil for evil; turn the other cheek; forgive one another; bless them that curse you',
  ],
  [
    'What makes God laugh?',
    'he that sitteth in the heavens shall laugh; the Lord shall laugh at him; thou, O LORD, shalt laugh at them',
  ],
];

const REWRITE_TOKENS = 80;
const REWRITE_TIMEOUT_MS = 15_000;
const MOST_REWRITES = 100;

/**
 * A stored null means that no model gave a usable rewrite, while undefined means that the question
 * was not asked yet. The lookup must keep the two apart, or failed questions would go to the
 * models each time.
 */
const rewrites = new Map<string, string | null>();

/** The question in the words of the Bible; null when no model can say it. */
export async function rewriteQuestion(question: string): Promise<string | null> {
  const key = question.trim().toLowerCase();
  const known = rewrites.get(key);
  if (known !== undefined) return known;

  const examples = EXAMPLES.map(([asked, search]) => `Question: ${asked}\nSearch: ${search}`);
  const prompt = ['Examples:', ...examples, `Question: ${question.trim()}\nSearch:`].join('\n\n');
  const rewrite =
    cleanRewrite(await askServiceModel(REWRITE_SYSTEM, prompt, REWRITE_TOKENS)) ??
    cleanRewrite(await rewriteHere(prompt));
  // A Map lists its keys in the order of insertion, so the first is the oldest entry, however
  // often it was read. It goes before the new one is set, which holds the map to 100.
  const [oldest] = rewrites.keys();
  if (rewrites.size >= MOST_REWRITES && oldest !== undefined) rewrites.delete(oldest);
  rewrites.set(key, rewrite);
  return rewrite;
}

async function rewriteHere(prompt: string): Promise<string | null> {
  const options = { temperature: 0.3, num_predict: REWRITE_TOKENS };
  const body = { model: CHAT_MODEL, system: REWRITE_SYSTEM, prompt, stream: false, options };
  try {
    const reply = await askModelServer<{ response?: string }>(
      '/api/generate',
      body,
      REWRITE_TIMEOUT_MS,
    );
    return reply.response ?? null;
  } catch (error) {
    console.warn('[BibleSearch][semantic] rewrite failed:', messageOf(error));
    return null;
  }
}

/** Models repeat the form of the examples, and go on with questions of their own. */
function cleanRewrite(text: string | null): string | null {
  // Only the first line counts: "Search: a voice; a cloud\nQuestion: Who" gives "a voice; a
  // cloud". A "question:" later on that same line is cut off below.
  const [line = ''] = (text ?? '')
    .trim()
    .replace(/^search:\s*/i, '')
    .split('\n');
  const rewrite = line.replace(/question:.*/i, '').trim();
  // An empty reply ends up here as '' and becomes null, which sends the caller on to the next
  // model.
  return rewrite.length >= 5 && rewrite.length <= 500 ? rewrite : null;
}
