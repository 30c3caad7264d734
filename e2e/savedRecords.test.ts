// @vitest-environment happy-dom
import { emit } from '@contract/events';
import { expect, test, vi } from 'vitest';
import { libraryCollectors, quickCollectors } from '@/screens/study/myStudy/everything/collectors';
import { collect } from '@/screens/study/myStudy/everything/collectSavedItems';
import { findItems } from '@/screens/study/myStudy/everything/findItems';
import { kvStore } from '@/store/kvStore';
import { runGeneratorSync } from '@/utils/slices';
import { kindActions } from './devices/kinds';

const listEverything = () =>
  runGeneratorSync(collect({ ...quickCollectors, ...libraryCollectors }));

const ODD = [5, 'x', true, null, {}, [], [null], [5], { a: null }];

/** The value with one part of it, however deep, in another type. */
function* oddVariants(value: unknown): Generator<unknown> {
  // Plain values and null have no parts, which ends the recursion.
  if (typeof value !== 'object' || value === null) return;
  for (const [name, part] of Object.entries(value)) {
    // Both branches copy, so each variant differs from the sound value in one place only.
    const withPart = (other: unknown) =>
      Array.isArray(value) ? value.with(Number(name), other) : { ...value, [name]: other };
    // First the part itself is replaced, then whatever lies inside it: { a: { b: 1 } } gives 18
    // variants, nine for a and nine for b.
    for (const odd of [...ODD, ...oddVariants(part)]) yield withPart(odd);
  }
}

/** Another device sends a second record: a list of one is not sorted. */
function pullCopy(key: string): void {
  // The key must exist, since parsing the empty fallback throws.
  const record = JSON.parse(kvStore.getItem(key) ?? '');
  kvStore.setJSON(`${key}-copy`, { ...record, id: `${record.id}-copy` });
  emit('qm-kv-pulled', { keys: [`${key}-copy`] });
}

test.each(kindActions.kindNames())(
  'of %s, a record with one odd part hides no other',
  async (name) => {
    // Clearing drops the calls of earlier cases, as a repeated spy keeps its record.
    const logs = (['warn', 'error'] as const).map((level) => vi.spyOn(console, level).mockClear());
    kvStore.clearAll();
    await kindActions.addToKind(name, 'Sentence 1.');
    await kindActions.addToKind(name, 'Sentence 2.');
    const ownKeys = () => kvStore.keys().filter((key) => key.startsWith(name));
    // The list of keys is taken before the first copy is written, so no copy is copied again. The
    // loop below asks anew and covers the copies too.
    if (name.endsWith(':')) ownKeys().forEach(pullCopy);
    for (const key of ownKeys()) {
      const stored = kvStore.getItem(key) ?? '';
      for (const odd of oddVariants(JSON.parse(stored))) {
        kvStore.setJSON(key, odd);
        const show = () => {
          kindActions.listKind(name);
          listEverything();
        };
        expect(show, JSON.stringify(odd)).not.toThrow();
        expect(
          logs.flatMap(({ mock }) => mock.calls),
          JSON.stringify(odd),
        ).toEqual([]);
      }
      // The sound text goes back before the next key, so that one record at a time is odd.
      kvStore.setItem(key, stored);
    }
  },
);

test.each(kindActions.kindNames())(
  'what My Study lists of %s is found by its last word',
  async (name) => {
    kvStore.clearAll();
    // Some 250 characters stand before the last word, so a search through a shortened title or
    // preview would miss it.
    await kindActions.addToKind(name, `Sentence 1. ${'More words. '.repeat(20)}Zerubbabel`);
    const items = listEverything().filter(({ module }) => module !== 'highlights');
    expect(findItems(items, [], 'zerubbabel')).toEqual(items);
  },
);
