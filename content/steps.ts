import { bibleNames } from './bibleNames/step';
import { bibleSearch } from './bibleSearch/step';
import { bibles } from './bibles/step';
import { crossReferences } from './crossReferences/step';
import { debateAnalysis } from './debates/analysis/step';
import { debateCatalog } from './debates/catalog/step';
import { debateTexts } from './debates/texts/step';
import { editions } from './editions/step';
import { example } from './example/step';
import { german } from './german/step';
import { hymnal } from './hymnal/step';
import { latin } from './latin/step';
import { greekLexicon } from './lexicons/greek/step';
import { hebrewLexicon } from './lexicons/hebrew/step';
import { pronunciations } from './lexicons/pronunciations/step';
import { respellings } from './lexicons/respellings/step';
import { wordLists } from './lexicons/wordLists/step';
import { christianSystem } from './library/christianSystem/step';
import { commentaries } from './library/commentaries/step';
import { encyclopedia } from './library/encyclopedia/step';
import { fathers } from './library/fathers/step';
import { gutenberg } from './library/gutenberg/step';
import { lexicons } from './library/lexicons/step';
import { libraryPassages } from './library/passages/step';
import { librarySearch } from './library/search/step';
import { library } from './library/step';
import { libraryTerms } from './library/terms/step';
import { manuscripts } from './manuscripts/step';
import { maps } from './maps/step';
import { alignments } from './originals/alignments/step';
import { corpora } from './originals/corpora/step';
import { greek } from './originals/greek/step';
import { hebrew } from './originals/hebrew/step';
import { paragraphIndex } from './paragraphIndex/step';
import { parallels } from './parallels/step';
import { people } from './people/step';
import { quotations } from './quotations/step';
import { speakers } from './speakers/step';
import type { Step } from './step';
import { strongsIndexes } from './strongsIndexes/step';
import { timelineLayers } from './timeline/layers/step';
import { worldEvents } from './timeline/worldEvents/step';
import { topics } from './topics/step';
import { verseIndex } from './verseIndex/step';
import { verseStudy } from './verseStudy/step';
import { dictionaries } from './wordStudy/dictionaries/step';
import { english } from './wordStudy/english/step';
import { lsj } from './wordStudy/lsj/step';
import { renderings } from './wordStudy/renderings/step';
import { septuagint } from './wordStudy/septuagint/step';
import { usage } from './wordStudy/usage/step';
import { writers } from './wordStudy/writers/step';

/** Each step under the name of its folder, after those that it reads, in the order of the credits. */
export const STEPS: Record<string, Step> = {
  bibles,
  'originals/greek': greek,
  editions,
  'originals/hebrew': hebrew,
  'originals/corpora': corpora,
  'originals/alignments': alignments,
  manuscripts,
  latin,
  german,
  bibleSearch,
  speakers,
  crossReferences,
  parallels,
  'lexicons/greek': greekLexicon,
  'wordStudy/dictionaries': dictionaries,
  'wordStudy/septuagint': septuagint,
  'lexicons/hebrew': hebrewLexicon,
  'lexicons/pronunciations': pronunciations,
  'lexicons/respellings': respellings,
  'lexicons/wordLists': wordLists,
  strongsIndexes,
  topics,
  'library/gutenberg': gutenberg,
  'library/commentaries': commentaries,
  'library/fathers': fathers,
  'library/christianSystem': christianSystem,
  'library/encyclopedia': encyclopedia,
  'library/lexicons': lexicons,
  library,
  example,
  'library/search': librarySearch,
  'library/terms': libraryTerms,
  'library/passages': libraryPassages,
  verseIndex,
  paragraphIndex,
  'debates/texts': debateTexts,
  'debates/catalog': debateCatalog,
  bibleNames,
  people,
  'debates/analysis': debateAnalysis,
  verseStudy,
  hymnal,
  quotations,
  'timeline/worldEvents': worldEvents,
  'timeline/layers': timelineLayers,
  maps,
  'wordStudy/english': english,
  'wordStudy/renderings': renderings,
  'wordStudy/lsj': lsj,
  'wordStudy/usage': usage,
  'wordStudy/writers': writers,
};
