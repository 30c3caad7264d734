import { syncRuleFor } from './syncRules';

/** What was typed into some fields of a record, and what these fields read when the typing began. */
export interface Edit<Fields> {
  typed: Partial<Fields>;
  read: Partial<Fields>;
}

/**
 * The record with what was typed. Where a field was written elsewhere since the typing began, the merge
 * rule of the record's key joins both, so that no sentence of either is lost.
 */
export function withEdit<T extends object>(
  key: string,
  record: T,
  { typed, read }: Edit<NoInfer<T>>,
): T {
  const rule = syncRuleFor(key);
  if (!rule) throw new Error(`"${key}" has no merge rule`);
  const now = Object.fromEntries(Object.entries(record).filter(([name]) => name in typed));
  const [mine, theirs, base] = [typed, now, read].map((fields) => JSON.stringify(fields));
  const joined = JSON.parse(rule.merge(mine ?? '', theirs ?? '', base));
  return { ...record, ...typed, ...joined };
}

/** The same edit of what the fields stand for: a form has a list as one line, for instance. */
export function mapEdit<From, To>(
  { typed, read }: Edit<From>,
  change: (fields: Partial<From>) => Partial<To>,
): Edit<To> {
  return { typed: change(typed), read: change(read) };
}
