import type { DebateTag } from '@contract/debates';
import { expect, test } from 'vitest';
import { content, debate, index, scripture } from './exampleDebate';
import { handoutHtml } from './handoutHtml';
import { handoutModel } from './handoutModel';

test('only verified points are listed, with their places, as text', () => {
  const html = handoutHtml(handoutModel(debate, content, index, null));
  expect(html).toContain('<h1>Gray &amp; Hale: On Baptism, 1841</h1>\n<h2>Propositions</h2>');
  expect(html).toContain(
    '<li>Sins are remitted &lt;in&gt; baptism. <span class="meta">(Day 1, Monday, p. 7, ¶1)</span></li>',
  );
  expect(html).not.toContain('Two apostles');
  expect(html).toContain('<h3>Ben Hale</h3>\n<p class="note">No verified premise');
  expect(html).toContain('No passage is cited by both debaters');
});

test('a side lists twelve premises and counts the others', () => {
  const premise = { ...index.tags.claim, category: 'premise', premiseText: 'Yes.' } as DebateTag;
  const ids = Array.from({ length: 13 }, (_, n) => `p${n}`);
  const many = {
    ...index,
    tags: Object.fromEntries(ids.map((id) => [id, { ...premise, id }])),
    byDebate: { [debate.id]: ids },
  };
  const html = handoutHtml(handoutModel(debate, content, many, scripture as never));
  expect(html.match(/<li>Yes\./g)).toHaveLength(12);
  expect(html).toContain('1 more verified point not listed here.');
  expect(html).toContain('<li><b>Acts 2:38</b> — Anna Gray 1, Ben Hale 1</li>');
});
