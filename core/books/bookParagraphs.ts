/** A book's paragraphs as the paragraph index counts and reads them. */
import type { CitedSection } from '../citations/types';
import { yearIn } from './parse/head';
import { elementsOf, PARAGRAPH_TAG, parseXmlAttributes, SECTION_TAG } from './parse/xmlText';

/** As they are written, in the order of the file, the empty ones too. */
export function bookParagraphs(xml: string): string[] {
  return Array.from(elementsOf(xml, PARAGRAPH_TAG), ({ inner }) => inner);
}

/** For each section of the file, how many paragraphs stand before it. */
export function sectionStarts(xml: string): number[] {
  const paragraphs = Array.from(elementsOf(xml, PARAGRAPH_TAG), ({ start }) => start);
  let before = 0;
  return Array.from(elementsOf(xml, SECTION_TAG), ({ innerStart }) => {
    while ((paragraphs[before] ?? Infinity) < innerStart) before += 1;
    return before;
  });
}

/** By its place in the file, in which piece a paragraph stands and who wrote it, as far as the file says. */
export function paragraphSources(xml: string): (at: number) => CitedSection {
  const starts = sectionStarts(xml);
  const attributes = [SECTION_TAG, PARAGRAPH_TAG].map((tag) =>
    Array.from(elementsOf(xml, tag), (element) => element.attributes),
  );
  const [sections = [], paragraphs = []] = attributes;
  return (at) => {
    const section = parseXmlAttributes(sections[starts.findLastIndex((it) => it <= at)] ?? '');
    const { author = section.author } = parseXmlAttributes(paragraphs[at] ?? '');
    return { title: section.title, author, ...yearIn(section) };
  };
}
