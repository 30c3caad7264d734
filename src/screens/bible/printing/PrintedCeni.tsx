// biome-ignore-all lint/suspicious/noArrayIndexKey: findings have only their order

import type { VerseText } from '@/scripture/bibleService';
import { CENI_CATEGORIES } from '../ceni/categories';
import { useCeniAnalysis } from '../ceni/useCeniAnalysis';

/**
 * Groups the findings of one verse by category, in the order of CENI_CATEGORIES; within a category
 * they keep the order of the analysis.
 */
export function PrintedCeni({ verse }: { verse: VerseText }) {
  const analysis = useCeniAnalysis(verse);
  // A category with no finding gets no heading. A verse with none at all gives null, but
  // PrintedChapter still keeps its margin cell, so the text column stays aligned.
  const found = CENI_CATEGORIES.filter(({ key }) => analysis[key].length > 0);
  if (found.length === 0) return null;
  return (
    <div className="cenib">
      <div className="mnv">v{verse.num}</div>
      {found.map(({ key, letter, finding, name }) => (
        <div key={key}>
          <div className="cenicat">
            <span className={`cenidot cd-${key}`}>{letter}</span>
            {key === 'commands' ? name : finding}, by its wording
          </div>
          {analysis[key].map(({ phrase, label }, place) => (
            <div key={place} className="cenim">
              “{phrase}” <span className="cenilab">{label}</span>
            </div>
          ))}
        </div>
      ))}
    </div>
  );
}
