/*
 * Checks which questions ask for a writer's own words, whether a full author name fits the one
 * typed, and what topic is left.
 */
import { expect, test } from 'vitest';
import { readAskedWriter } from './askedWriter';

test.each([
  ['Barnes on Revelation 13', 'Albert Barnes', 'revelation 13'],
  ['Matthew Henry’s notes on Ruth 1', 'Matthew Henry', 'ruth 1'],
  ['Fausset on Isaiah 53', 'Robert Jamieson, A. R. Fausset and David Brown', 'isaiah 53'],
  ['Ayer on Nicaea', 'Joseph Cullen Ayer, Jr.', 'nicaea'],
  ['Clement on love', 'Clement of Rome', 'love'],
  ['What does Adam Clarke say of grace?', 'Adam Clarke', 'grace?'],
  ['What is faith according to Calvin?', 'John Calvin', 'what is faith ?'],
])('%s asks %s about %s', (query, author, topic) => {
  const asked = readAskedWriter(query);
  expect(asked?.isAsked(author)).toBe(true);
  expect(asked?.topic).toBe(topic);
});

test.each(['Did Luther marry?', 'The sermon on the mount', 'Luther', 'Luther on'])(
  '%s asks no writer for his words',
  (query) => {
    // "The sermon on the mount" does match a pattern, with "the" and "sermon" as names, so only
    // the comparison with the author rules it out; the others give undefined.
    expect(readAskedWriter(query)?.isAsked('Martin Luther') ?? false).toBe(false);
  },
);
