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

/** How many notes in a row the electronic edition can lack. Their numbers are left out too. */
const MOST_LOST = 4;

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
  const divisions = bodyDivisions(xml);
  const numbers = noteNumbers(getElementsByTagName('note', divisions));
  /** From the line with the last call on. */
  let recent: Line[] = [];
  let lastNote = { text: '' };
  let lastNumber = 0;
  const joinBrokenWords = brokenWordJoiner(xml);

  function addNote(element: Element): void {
    const whole = joinBrokenWords(oneLine(textContent(element)));
    const number = numbers.get(element);
    if (!number) {
      lastNote.text += ` ${whole}`;
      return;
    }
    if (number - lastNumber <= MOST_LOST + 1)
      for (let lost = lastNumber + 1; lost < number; lost++)
        replaceNumber(recent, [behindWord(lost)], '');
    lastNumber = number;
    lastNote = { text: whole.replace(/^\d+ ?/, '') };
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

  return divisions.map(readDivision);
}

/** The numbers run on, which shows what a misprinted one should be: 89, 9, 91. */
function noteNumbers(notes: Element[]): Map<Element, number> {
  const numbers = new Map<Element, number>();
  const printed = notes.flatMap((note) => {
    const number = Number.parseInt(/^\s*(\d+)(?!\S)/.exec(textContent(note))?.[1] ?? '', 10);
    return number ? [{ note, number }] : [];
  });
  let last = 0;
  for (const [index, { note, number }] of printed.entries()) {
    const isBetween = printed[index + 1]?.number === last + 2;
    last = isBetween ? last + 1 : number;
    numbers.set(note, last);
  }
  return numbers;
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

const behindWord = (number: number) => String.raw`(?<=[^\s\d(\[–-])${number}(?!\d)`;

/** Puts the call in place of the number, in its likeliest form; one that is lost joins the call before it. */
function placeCall(lines: Line[], number: number): Line | undefined {
  const forms = [
    behindWord(number),
    String.raw`(?<=[^\s\d])${number}(?=${number + 1})`,
    String.raw` ?(?<!\d)${number}(?!\d)`,
    `${number}(?!\\d)`,
  ];
  const line = replaceNumber(lines, forms, CALL);
  if (line) return line;
  const [first] = lines;
  if (first) first.text = first.text.replace(new RegExp(`${CALL}(?=[^${CALL}]*$)|$`), `$&${CALL}`);
  return first;
}

/** Behind the last call, since the numbers run on. */
function replaceNumber(lines: Line[], forms: string[], by: string): Line | undefined {
  for (const form of forms) {
    const pattern = new RegExp(form, 'g');
    for (const line of lines) {
      pattern.lastIndex = line.text.lastIndexOf(CALL) + 1;
      const found = pattern.exec(line.text);
      if (!found) continue;
      line.text = line.text.slice(0, found.index) + by + line.text.slice(pattern.lastIndex);
      return line;
    }
  }
  return undefined;
}
