/** The screen's state in the window's own storage: a reload keeps it, closing the window does not. */
import { isPlainObject } from '@core/isPlainObject';
import { oncePer } from '@core/oncePer';
import { tryTo } from '@/utils/errorReports';
import { parseJSON } from '@/utils/parseJSON';
import { type Findings, LANGUAGES, MEASURES, MODES } from './query';
import type { SavedFields } from './threads';

const KEY = 'qm_threads_state_v1';
/**
 * Compared with a string's length, so it counts UTF-16 units and not bytes.
 */
const LONGEST = 204_800;

/** Results are long, and the fields change with every letter. */
const textOf = oncePer((findings: Findings) => JSON.stringify(findings));

export function saveState(state: SavedFields & { findings?: Findings }): void {
  const { mode, term, second, cats, auths, from, to, lang, series, active, openBook } = state;
  // Picked by name because the state passed in may carry more, such as layers, which must not be
  // stored.
  const fields = { mode, term, second, cats, auths, from, to, lang, series, active, openBook };
  const text = JSON.stringify(fields satisfies SavedFields);
  const { findings } = state;
  // Joins two JSON objects without serializing the findings again: {"mode":"word"} and {"query":1}
  // become {"mode":"word","query":1}. This needs both to have at least one key, and no key in
  // common.
  const whole = findings && `${text.slice(0, -1)},${textOf(findings).slice(1)}`;
  // Findings that make the text too long are left out whole, and the fields are still kept.
  const isShort = whole && whole.length <= LONGEST;
  tryTo('keep the last search', () => sessionStorage.setItem(KEY, isShort ? whole : text));
}

interface Saved {
  fields: Partial<SavedFields>;
  findings?: Findings;
}

export function readState(): Saved {
  const saved = parseJSON(tryTo('read the last search', () => sessionStorage.getItem(KEY)));
  if (!isPlainObject(saved)) return { fields: {} };
  // Gives the id only if it is still among the options, otherwise undefined.
  const oneOf = <Id>(options: readonly { id: Id }[], value: unknown) =>
    options.find(({ id }) => id === value)?.id;
  const text = (value: unknown) => (typeof value === 'string' ? value : undefined);
  const list = (value: unknown) =>
    Array.isArray(value) ? value.filter((name) => typeof name === 'string') : undefined;
  // A decade is a number and a Bible book a name; a stored null becomes undefined and is dropped
  // below.
  const key = (value: unknown) => (typeof value === 'number' ? value : text(value));
  const fields = {
    mode: oneOf(MODES, saved.mode),
    lang: oneOf(LANGUAGES, saved.lang),
    series: oneOf(MEASURES, saved.series),
    term: text(saved.term),
    second: text(saved.second),
    from: text(saved.from),
    to: text(saved.to),
    cats: list(saved.cats),
    auths: list(saved.auths),
    active: key(saved.active),
    openBook: key(saved.openBook),
  };
  // createThreads spreads these over its defaults, where a key holding undefined would replace the
  // default.
  const known = Object.entries(fields).filter(([, value]) => value !== undefined);
  const { query, result, compare, bible, co, lemmas } = saved;
  const findings = { query, result, compare, bible, co, lemmas } as Findings;
  return { fields: Object.fromEntries(known), ...(isPlainObject(query) && { findings }) };
}
