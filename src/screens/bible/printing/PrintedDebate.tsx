/*
 * Prints the debate that is open at a verse, with its title and what each side says. PRINTED_PARTS
 * asks hasOpenDebates whether the margin is needed.
 */
import { Quotation } from '@/kit/Quotation';
import type { VerseText } from '@/scripture/bibleService';
import { type Reader, useReader } from '../reader';

export function hasOpenDebates({ layers, debates }: Reader): boolean {
  return layers.debates && Object.keys(debates.open).length > 0;
}

/** Of the debates on a verse, the one that is open. */
export function PrintedDebate({ verse: { num } }: { verse: VerseText }) {
  const { ofChapter, open } = useReader().debates;
  // `open` holds a position in the verse's list. Position 0 is a valid choice, hence `??` and not
  // `||`; −1 finds nothing where no debate is open.
  const citation = ofChapter[num]?.[open[num] ?? -1];
  if (!citation) return null;
  return (
    <div className="debb">
      <div className="mnv">v{num}</div>
      <div className="dtitle">{citation.debateTitle}</div>
      {citation.sides.map(({ name, position, printed, wordsBy }) => (
        <div key={name + position} className="dside">
          <span className="dname">
            {name} ({position})
          </span>{' '}
          <span className="duse">{printed && <Quotation words={printed} by={wordsBy} />}</span>
        </div>
      ))}
    </div>
  );
}
