/**
 * Reads a volume into its divisions. A footnote's number is glued to a word of the text, and the
 * note itself stands at the foot of the page, so each note looks back for its number.
 */
import { oneLine } from '@core/text/oneLine';
import { type ChildNode, type Element, isTag, isText } from 'domhandler';
import { getElementsByTagName, textContent } from 'domutils';
import { parseDocument } from 'htmlparser2';

export interface Division {
  /** "chapter", "book", "elucidation" and the like. */
  kind: string;
  head?: Line;
  parts: (Line | Division)[];
}

/** A paragraph or a heading, with `CALL` in its text for each of its notes. */
export interface Line {
  text: string;
  notes: { text: string }[];
}

export const CALL = '\uE000';

/** What the electronic edition says of itself, and what goes by its page numbers. */
function isLeftOut({ attribs: { type = '', subtype = type } }: Element): boolean {
  return ['bibliography', 'other', 'content', 'title'].includes(subtype);
}

function bodyDivisions(xml: string): Element[] {
  const [body] = getElementsByTagName('body', parseDocument(xml, { xmlMode: true }));
  return (body?.children ?? [])
    .filter(isTag)
    .filter((div) => div.name === 'div' && !isLeftOut(div));
}

export function readTei(xml: string): Division[] {
  /** From the line with the last call on. */
  let recent: Line[] = [];
  let lastNote = { text: '' };
  const joinBrokenWords = brokenWordJoiner(xml);

  function addNote(element: Element): void {
    const whole = joinBrokenWords(oneLine(textContent(element)));
    const [, number, text = ''] = /^(\d+)(?: (.*))?$/.exec(whole) ?? [];
    if (!number) {
      lastNote.text += ` ${whole}`;
      return;
    }
    lastNote = { text };
    const line = placeCall(recent, number);
    line?.notes.push(lastNote);
    if (line) recent = recent.slice(recent.indexOf(line));
  }

  function readLine(element: Element): Line {
    const line = {
      text: joinBrokenWords(oneLine(wordsOf(element)))
        .replace(/ ?¶+[ ¶]*/g, '\n')
        .trim(),
      notes: [],
    };
    recent.push(line);
    for (const note of getElementsByTagName('note', element.children)) addNote(note);
    return line;
  }

  function readDivision(div: Element): Division {
    const division: Division = { kind: div.attribs.subtype ?? '', parts: [] };
    for (const child of div.children.filter(isTag)) {
      if (child.name === 'div') division.parts.push(readDivision(child));
      else if (child.name === 'note') addNote(child);
      else if (child.name === 'head' && !division.head) division.head = readLine(child);
      else if (child.name === 'p' || child.name === 'head') division.parts.push(readLine(child));
    }
    return division;
  }

  return bodyDivisions(xml).map(readDivision);
}

/** Words are left broken where a page ended: "wit- ness". The volume shows how it spells them. */
function brokenWordJoiner(xml: string) {
  const words = new Set(xml.toLowerCase().match(/[a-z]+(?:-[a-z]+)?/g));
  return (text: string) =>
    text.replace(/\b([A-Za-z]+)- ([a-z]+)/g, (broken, start, end) => {
      const spellings = [`${start}${end}`, `${start}-${end}`];
      return spellings.find((word) => words.has(word.toLowerCase())) ?? broken;
    });
}

/** A pilcrow marks the end of a line of verse. */
function wordsOf(node: ChildNode): string {
  if (isText(node)) return node.data;
  if (!isTag(node) || node.name === 'note') return ' ';
  const words = node.children.map(wordsOf).join('');
  return node.name === 'l' ? `¶${words}¶` : words;
}

/** Puts the call in place of the number, in its likeliest form; one that is lost joins the call before it. */
function placeCall(lines: Line[], number: string): Line | undefined {
  const forms = [
    String.raw`(?<=[^\s\d(\[–-])${number}(?!\d)`,
    String.raw`(?<=[^\s\d])${number}(?=${Number(number) + 1})`,
    String.raw` ?(?<!\d)${number}(?!\d)`,
    `${number}(?!\\d)`,
  ];
  for (const form of forms) {
    const pattern = new RegExp(form, 'g');
    for (const line of lines) {
      pattern.lastIndex = line.text.lastIndexOf(CALL) + 1;
      const call = pattern.exec(line.text);
      if (!call) continue;
      line.text = line.text.slice(0, call.index) + CALL + line.text.slice(pattern.lastIndex);
      return line;
    }
  }
  const [first] = lines;
  if (first) first.text = first.text.replace(new RegExp(`${CALL}(?=[^${CALL}]*$)|$`), `$&${CALL}`);
  return first;
}
