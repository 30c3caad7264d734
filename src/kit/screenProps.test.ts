import { emit } from '@contract/events';
import { expectTypeOf, test } from 'vitest';
import type { ScreenEntry } from './screenEntry';
import type { ScreenProps } from './screenProps';

// The type check runs these; nothing here is called.

test('opening a screen with a wrong key or field does not compile', () => {
  expectTypeOf(({ onNavigate, onOpenInSplit }: ScreenProps) => {
    onNavigate('NOTES', { openNotePath: 'a.md', _ts: 1 });
    // @ts-expect-error No such screen.
    onNavigate('NOTE');
    // @ts-expect-error A field of another screen.
    onNavigate('NOTES', { openNotePath: 'a.md', openBookId: '1' });
    // @ts-expect-error This screen has no fields.
    onNavigate('CREDITS', { book: 'John' });
    // @ts-expect-error A value of the wrong type.
    onOpenInSplit('BIBLE TEXTS', { book: 43 });
    // @ts-expect-error The way back is checked too.
    onNavigate('NOTES', { _returnContext: { moduleKey: 'DEBATES', navigationData: { pn: 1 } } });

    emit('qm-open-in-quadrant', { module: 'LIBRARY', data: { openBookId: 1 }, minIndex: 0 });
    // @ts-expect-error A field of another screen.
    emit('qm-open-in-quadrant', { module: 'LIBRARY', data: { openBookId: 1, strong: 'G26' } });
    // @ts-expect-error A field of another screen.
    emit('qm-navigate-module', { module: 'NOTES', data: { openDocId: 'a' } });
    // @ts-expect-error A key of an earlier version is for stored data only.
    emit('qm-reopen-module', { module: 'MORPH SEARCH' });
    // @ts-expect-error Not a reader.
    emit('openScripture', { module: 'NOTES', book: 'John', chapter: 3 });
  }).toBeFunction();
});

test('a screen names only its own fields, and must check their values', () => {
  type Received = NonNullable<ScreenProps<'NOTES'>['navigationData']>;
  expectTypeOf<Received['openNotePath']>().toBeUnknown();
  expectTypeOf<Received>().not.toHaveProperty('openBookId');
  expectTypeOf<['openBookId']>().not.toExtend<ScreenEntry<'NOTES'>['transientFields']>();
});
