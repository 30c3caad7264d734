/** The text of a debate, from its place in the book. */
import type {
  DebateAnnotation,
  DebateContentItem,
  DebateSitting,
  DebateText,
} from '@contract/debates';
import { asPrinted } from '@core/printed';
import { selectOne } from 'css-select';
import { type AnyNode, type Document, type Element, isTag, isText } from 'domhandler';
import { titleOf } from '../../library/titles';
import { checkKept } from './checkKept';
import { markWriters } from './othersWords';
import { mendPageNumbers } from './pageNumbers';
import { readPlain } from './readPlain';
import { createTeiReader } from './readTei';
import type { PlainRecipe, TeiRecipe } from './recipes';

type Items = DebateContentItem[];

/**
 * All elements are looked up before the first is read, since a tab must leave out whatever has a
 * tab of its own, even a later one.
 */
export function readTeiDebate(book: Document, recipe: TeiRecipe): DebateText {
  mendPageNumbers(book);
  const elements = recipe.tabs.map(({ select }) => select && elementOf(book, select));
  const others = new Set<AnyNode>(elements.filter((element) => typeof element === 'object'));
  const tabs: DebateSitting[] = [];
  recipe.tabs.forEach((tab, index) => {
    const { title, kind, day, date, writer, begins, renamed, headingsNameWriters } = tab;
    const element = elements[index];
    // Nobody debates in the front and back matter, which may tell who said what.
    const { openings, ...labelsOnly } = recipe;
    // A tab without a selector takes the end of the tab before it. That tab must already be in the
    // list, and its array is shortened in place, so the order of the recipe's tabs matters.
    const content = element
      ? readElement(element, kind ? labelsOnly : recipe, others, writer)
      : cutBefore(tabs.at(-1)?.content ?? [], begins);
    if (renamed) {
      // Names that the map lacks stay as they are. Paragraphs cut from the tab before have already
      // been through that tab's map.
      for (const item of content) item.speaker = renamed[item.speaker ?? ''] ?? item.speaker;
    }
    if (headingsNameWriters) markWriters(content);
    tabs.push({ title, kind, day, date, speaker: writer, content });
  });
  return inForm(recipe.form, tabs);
}

function elementOf(book: Document, selector: string): Element {
  const element = selectOne<AnyNode, Element>(selector, book, { xmlMode: true });
  if (!element) throw new Error(`there is no ${selector}`);
  return element;
}

function readElement(
  element: Element,
  recipe: TeiRecipe,
  except: Set<AnyNode>,
  writer?: string,
): Items {
  const { items, read } = createTeiReader({ ...recipe, except, writer });
  read(element);
  // The check must come before the openings are cut off, because wordsOf still counts the names in
  // them.
  checkKept(element.attribs.type ?? element.name, wordsOf(element, except), items);
  return recipe.openings ? withSpeakersFromText(items, recipe) : items;
}

/** What the book prints in an element, but for the names of the speakers. */
function wordsOf(node: AnyNode, except: Set<AnyNode>): string {
  if (isText(node)) return node.data;
  if (!isTag(node) || /^(?:speaker|desc|figDesc|am)$/.test(node.name)) return '';
  // Only children are looked up in the set. The element being read is in it too, and would
  // otherwise come out empty.
  return node.children.map((child) => (except.has(child) ? '' : wordsOf(child, except))).join('');
}

/** For the paragraphs that no label gives to a speaker. */
function withSpeakersFromText(
  items: Items,
  { openings = [], announcements = [] }: Pick<TeiRecipe, 'openings' | 'announcements'>,
): Items {
  // Whoever is found here keeps speaking in the paragraphs that follow, until another opening or
  // announcement names somebody else, or a labelled paragraph or a heading ends it.
  let speaker: string | null = null;
  return items.map((item) => {
    const { text = '', annotations } = item;
    if (item.speaker || item.type) {
      speaker = null;
      return item;
    }
    const announced = announcements.find(([pattern]) => pattern.test(text));
    if (announced) {
      // The announcing paragraph is not his own and stays without a speaker; he begins with the
      // next one.
      speaker = announced[1];
      return item;
    }
    const opening = openings.find(([pattern]) => pattern.test(text));
    if (opening) speaker = opening[1];
    // As many characters as the pattern matches are cut from the front, so an opening has to match
    // from the start of the paragraph. Without one, nothing is cut.
    const name = opening?.[0].exec(text)?.[0].length ?? 0;
    return {
      ...(speaker && { speaker }),
      ...item,
      text: asPrinted(text.slice(name)),
      ...(annotations && { annotations: annotations.map((each) => movedBack(each, name)) }),
    };
  });
}

function movedBack({ keyword, note, at = 0 }: DebateAnnotation, length: number) {
  return { keyword: keyword.slice(Math.max(0, length - at)), note, at: Math.max(0, at - length) };
}

function cutBefore(items: Items, begins?: RegExp): Items {
  const at = items.findIndex(({ text = '' }) => begins?.test(text));
  if (at < 0) throw new Error(`no paragraph begins with ${begins}`);
  // Takes the paragraphs from there to the end out of the given array and returns them; the
  // earlier ones remain in it.
  return items.splice(at);
}

export function readPlainDebate(lines: string[], recipe: PlainRecipe): DebateText {
  const inOrder = [...recipe.tabs].sort((a, b) => a.line - b.line);
  const tabs = inOrder.map((tab, index) => {
    const { line, title, kind, day, date, writer, end, douayPsalms = [] } = tab;
    const upTo = end ?? inOrder[index + 1]?.line ?? recipe.end;
    const own = lines.slice(line - 1, upTo - 1);
    const content = readPlain(own, { ...recipe, ...tab });
    checkKept(`what begins at line ${line}`, own.join('\n'), content);
    // These are positions among the paragraphs as read, counted from 0 with the headings, so a
    // change in how lines are joined shifts them.
    for (const at of douayPsalms) content[at] = { ...content[at], refScheme: 'douay' };
    return { title: title ?? headingOf(own), kind, day, date, speaker: writer, content };
  });
  return inForm(recipe.form, tabs);
}

function headingOf(lines: string[]): string {
  const heading = lines.slice(
    0,
    lines.findIndex((line) => !line.trim()),
  );
  return titleOf(heading.map((line) => line.trim()));
}

/** The page draws no notes under a heading. */
function moveNotesOfHeadings(items: Items): void {
  items.forEach((heading, index) => {
    if (!heading.type || !heading.annotations) return;
    const next = items.slice(index + 1).find(({ type }) => !type);
    // With no paragraph after it in the same tab, a heading keeps its notes.
    if (!next) return;
    const moved = heading.annotations.map((each) => ({ ...each, at: 0 }));
    next.annotations = [...moved, ...(next.annotations ?? [])];
    delete heading.annotations;
  });
}

function inForm(form: keyof DebateText, tabs: DebateSitting[]): DebateText {
  let number = 0;
  // By now the tabs are cut, so notes can't move into another tab.
  for (const { content = [] } of tabs) moveNotesOfHeadings(content);
  const numbered = tabs.map((tab) => {
    // Tabs with a kind are passed over in the count: a preface and two letters give no number, 1
    // and 2.
    if (tab.kind || form !== 'letters') return tab;
    number += 1;
    return { ...tab, letterNumber: number };
  });
  return { [form]: numbered };
}
