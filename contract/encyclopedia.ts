/** The services that tell more about the Timeline's world events, unless others are set up. */
export const ENCYCLOPEDIA_URL = 'https://en.wikipedia.org';
export const KNOWLEDGE_BASE_URL = 'https://www.wikidata.org';
