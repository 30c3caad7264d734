/*
 * Checks the handout from model to HTML, first on the example debate and then on the real catalog
 * where its files are present. The example tests put a question in place of the debate's claims
 * and compare the printed lines; the catalog test looks only at the balance of points between the
 * sides.
 */
import { hasContent } from '@content/checks/hasContent';
import { DEBATE_CATALOG_FILE, DEBATE_TAGS_FILE, type DebateTag } from '@contract/debates';
import { expect, test } from 'vitest';
import { debateCatalog, debateTagsRaw, loadDebateData } from '@/shared/debates/debateData';
import { debateTabs, loadDebate } from '@/shared/debates/loadDebate';
import { content, debate, index, scripture } from './exampleDebate';
import { handoutHtml } from './handoutHtml';
import { handoutModel } from './handoutModel';

const [GRAY, HALE] = ['Anna Gray', 'Ben Hale'];
/**
 * The id equals the `propositionId` of the example's tags, which is how their points find this
 * question. Hale affirms here, the reverse of the example's own proposition, so the sides must
 * come from the question.
 */
const question = {
  id: 'p_remission_of_sins',
  text: 'Baptism is for the remission of sins.',
  affirmative: HALE,
  negative: GRAY,
};

/** The example with these premises on its question, by paragraph. */
function withPremises(premises: [para: number, premiseText: string][]) {
  // Starts from the 'claim' tag to keep its question and its verdict. The category has to change
  // too, since it decides that the point is read from `premiseText`.
  const premise = { ...index.tags.claim, category: 'premise' } as DebateTag;
  const tags = premises.map(([paragraphIndex, premiseText], at): DebateTag => {
    return { ...premise, id: `p${at}`, paragraphIndex, premiseText };
  });
  // `tags` and `byDebate` are replaced together, so that no id is listed without its tag.
  return {
    ...index,
    tags: Object.fromEntries(tags.map((tag) => [tag.id, tag])),
    byDebate: { [debate.id]: tags.map(({ id }) => id) },
  };
}

test('a question has as many points from either side, under who affirms and who denies it', () => {
  // Paragraphs 0 and 1 are Gray's and paragraph 3 is Hale's. With one point against two, either
  // side gets one, and "Two." becomes the "1 more verified point".
  const premises = withPremises([
    [0, 'One <in> three.'],
    [1, 'Two.'],
    [3, 'Three.'],
  ]);
  const asked = { ...debate, claims: [question] };
  const html = handoutHtml(handoutModel(asked, content, premises, scripture as never));
  expect(html).toContain('<h1>Gray &amp; Hale: On Baptism, 1841</h1>\n<h2>Propositions</h2>');
  // Paragraph 3 prints as ¶4 because readers count from 1, and only paragraph 0 has a page to
  // print.
  expect(html).toContain(`<h3>${question.text}</h3>
<p><b>Affirms: ${HALE}</b></p>
<ol><li>Three. — Summary of ${HALE}, Day 1, Monday, ¶4</li></ol>
<p><b>Denies: ${GRAY}</b></p>
<ol><li>One &lt;in&gt; three. — Summary of ${GRAY}, Day 1, Monday, p. 7, ¶1</li></ol>`);
  expect(html).toContain('1 more verified point not listed here.');
  expect(html).toContain('<li><b>Acts 2:38</b> — Anna Gray 1, Ben Hale 1</li>');
});

test('a question to which one side alone speaks is left out', () => {
  // The conclusion in the example is Gray's, while Hale's objection is a counter-move, a category
  // from which the handout takes no points. The smaller side therefore has 0 and the question
  // goes. Null for the scripture leaves no contested verses.
  const html = handoutHtml(handoutModel({ ...debate, claims: [question] }, content, index, null));
  expect(html).toContain('no question on which a verified point of either side is recorded');
  expect(html).not.toContain('Sins are remitted');
  expect(html).toContain('No verse was found that both debaters name by its number');
});

test.runIf(hasContent(DEBATE_CATALOG_FILE, DEBATE_TAGS_FILE))(
  'each debate whose points were checked has a handout with both its sides',
  async () => {
    await loadDebateData();
    const analysed = debateCatalog().filter(({ id }) =>
      debateTagsRaw().byDebate[id]?.some((tag) => debateTagsRaw().tags[tag]?.premiseText),
    );
    // With an empty list the loop below would check nothing and still pass.
    expect(analysed.length).toBeGreaterThan(10);
    for (const { id } of analysed) {
      const loaded = await loadDebate(id);
      if (!loaded) throw new Error(id);
      const { questions } = handoutModel(loaded, debateTabs(loaded), debateTagsRaw(), null);
      // Gives a pair for each question, such as [2, 2], with the affirming side first.
      const counts = questions.map(({ sides }) => sides.map(({ points }) => points.length));
      expect(counts.length, id).toBeGreaterThan(2);
      for (const [affirming, denying] of counts) expect(affirming, id).toBe(denying);
    }
  },
);
