import { plainParagraphText } from '@core/books/paragraphText';
import { useReader } from '../context';

/** The paragraphs of the current section, all children of one element. */
export function SectionText() {
  const { sectionIdx, paragraphs } = useReader();
  return (
    <div>
      {paragraphs.map((paragraph, index) => {
        const id = `qm-para-${sectionIdx}-${index}`;
        return (
          <p key={id} id={id}>
            {plainParagraphText(paragraph)}
          </p>
        );
      })}
    </div>
  );
}
