/*
 * Turns a finished handout model into HTML, either as a fragment for a preview or as a whole
 * document with its own style. The model has already chosen and ordered the points, so the code
 * here only words them, leaves out empty parts and escapes text. The helpers that build a line
 * return plain text and their callers escape it, which keeps a name or a summary from being
 * escaped twice.
 */
import { stopAfter } from '@core/debates/catalogText';
import { summary } from '@core/printed';
import { escapeHtml } from '@core/text/escapeHtml';
import { plural } from '@core/text/plural';
import type { HandoutModel, HandoutPoint, HandoutQuestion } from './handoutModel';

/** For the sheet by itself; `scope` keeps the rules to the preview in the page. */
export function handoutStyle(scope = 'body'): string {
  // Every rule repeats the scope, since one without it would restyle the page around the preview.
  // `p:has(+ ol)` is the line with a side's names, which must not be parted from its list by a
  // page break.
  return `
${scope} { margin: 0; color: #1a1a1a; font: 12pt/1.45 Georgia, 'Times New Roman', serif; }
${scope} h1 { margin: 0 0 4pt; font-size: 18pt; line-height: 1.25; }
${scope} h2 { margin: 16pt 0 6pt; padding-bottom: 2pt; border-bottom: 1px solid #bbb; font-size: 13pt; }
${scope} h3 { margin: 10pt 0 4pt; font-size: 12pt; }
${scope} :is(h1, h2, h3, p:has(+ ol)) { break-after: avoid; }
${scope} p { margin: 4pt 0; }
${scope} :is(ol, ul) { margin: 4pt 0; padding-left: 18pt; }
${scope} li { break-inside: avoid; }
${scope} .meta { color: #555; font-size: 10pt; }
${scope} .note { color: #555; font-style: italic; }
${scope} .foot { margin-top: 18pt; break-before: avoid; color: #666; font-size: 9pt; }`;
}

export function handoutDocument(model: HandoutModel): string {
  return `<!doctype html><html><head><meta charset="utf-8">
<title>${escapeHtml(model.title)} — handout</title>
<style>@page { margin: 18mm; }${handoutStyle()}</style></head>
<body>${handoutHtml(model)}</body></html>`;
}

export function handoutHtml(model: HandoutModel): string {
  const { title, date, location, edition, questions, more, contested, moreContested } = model;
  const year = edition?.year ? ` (${edition.year})` : '';
  const publisher = [edition?.publisher, edition?.place].filter(Boolean).join(', ');
  // The year shows only behind a publisher or a place: "Smith, London (1841)" with all three,
  // nothing when the year is alone.
  const printed = publisher && publisher + year;
  const facts = [date, location, printed].filter(Boolean).join(' · ');
  // A part that does not apply yields false or '' and is filtered out before the join, so it
  // leaves no blank line behind.
  return [
    `<h1>${escapeHtml(title)}</h1>`,
    facts && `<p class="meta">${escapeHtml(facts)}</p>`,
    '<h2>Propositions</h2>',
    propositionsHtml(model),
    '<h2>Key arguments, by side</h2>',
    '<p class="note">Only points whose summary was checked against the printed paragraph and supported are listed; each carries its place in the printed debate. Others are in the Dialectical View.</p>',
    ...questions.map(questionHtml),
    questions.length === 0 &&
      '<p class="note">There is no question on which a verified point of either side is recorded.</p>',
    more > 0 && `<p class="note">${plural(more, 'more verified point')} not listed here.</p>`,
    '<h2>Contested passages</h2>',
    contested.length > 0
      ? `<p class="note">Those that both name by their numbers.</p>\n<ul>${contested.map(({ key, bySpeaker }) => `<li><b>${key}</b> — ${escapeHtml(countsOf(bySpeaker))}</li>`).join('')}</ul>`
      : '<p class="note">No verse was found that both debaters name by its number.</p>',
    moreContested > 0 &&
      `<p class="note">These are the most cited; ${plural(moreContested, 'more passage')} not listed here.</p>`,
    '<p class="foot">Prepared from the printed text in Quillmeridian. Points are machine-extracted and were checked by a second step; read the full debate before relying on them.</p>',
  ]
    .filter(Boolean)
    .join('\n');
}

/**
 * For example, { 'Anna Gray': 1, 'Ben Hale': 1 } becomes "Anna Gray 1, Ben Hale 1".
 */
function countsOf(bySpeaker: Record<string, number>): string {
  return Object.entries(bySpeaker)
    .map(([name, count]) => `${name} ${count}`)
    .join(', ');
}

function propositionsHtml({ propositions, note }: HandoutModel): string {
  if (propositions.length === 0) return `<p class="note">${note}</p>`;
  const isOnly = propositions.length === 1;
  return propositions
    .map(({ number, text, affirmative, negative, answer }) => {
      // A number helps only where there are several propositions to tell apart.
      const label = isOnly ? '' : `Proposition ${number}. `;
      const side = (name?: string) => (name ? name + stopAfter(name) : 'not stated.');
      // An `answer` is a full sentence, such as "Ben Hale does not say.", and takes the place of
      // the whole "Denies" part. A side without a name reads "not stated."
      const sides = `Affirms: ${side(affirmative)} ${answer ?? `Denies: ${side(negative)}`}`;
      return `<p><b>${label}</b>${escapeHtml(text)}<br><span class="meta">${escapeHtml(sides)}</span></p>`;
    })
    .join('\n');
}

/** Either side has as many points as the other. */
function questionHtml({ text, sides }: HandoutQuestion): string {
  return [
    `<h3>${escapeHtml(text)}</h3>`,
    ...sides.map(({ stand, names, points }) => {
      // The line is escaped as a whole, after it is put together, so the speaker and the sitting
      // are covered along with the text.
      const items = points.map((point) => `<li>${escapeHtml(pointLine(point))}</li>`);
      return `<p><b>${stand}: ${escapeHtml(names)}</b></p>\n<ol>${items.join('')}</ol>`;
    }),
  ].join('\n');
}

/** "Infants are disciples. — Summary of Mr. Leigh, Day 1, p. 12, ¶3" */
function pointLine({ text, speaker, sitting, page, para }: HandoutPoint): string {
  // Paragraphs are stored from 0 and printed from 1. Without a page that part is dropped: "Ben
  // Hale, Day 1, Monday, ¶4".
  return summary(text, `${speaker}, ${sitting}${page ? `, p. ${page}` : ''}, ¶${para + 1}`);
}
