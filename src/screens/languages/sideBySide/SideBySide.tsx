import '@/scripture/originalFonts.css';

import type { AlignmentCoverage } from '@contract/interlinear';
import { marks } from '@contract/marks';
import { findBook } from '@core/bible/books';
import PreviousIcon from '@mui/icons-material/ChevronLeft';
import NextIcon from '@mui/icons-material/ChevronRight';
import CircularProgress from '@mui/material/CircularProgress';
import IconButton from '@mui/material/IconButton';
import { useLayoutEffect, useMemo, useRef, useState } from 'react';
import { ContentGate } from '@/kit/ContentGate';
import { usePaneWidth } from '@/kit/paneWidth';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabVisible } from '@/kit/tabVisible';
import { useSettled } from '@/kit/useSettled';
import { fetchJsonOrNull } from '@/store/content';
import type { Content } from '@/store/contentStatus';
import { scrollToElement } from '../interlinear/verseElements';
import { LinkedWordsCard } from './LinkedWordsCard';
import { type AlignedVersion, effectiveVersion, loadAlignedChapter } from './loadChapter';
import styles from './SideBySide.module.css';
import { usePointedWord } from './usePointedWord';
import { VerseRows } from './VerseRows';
import { linkedWords } from './words';

type Request = ScreenProps<'SIDE BY SIDE'>['navigationData'];

interface Place {
  book: string;
  chapter: number;
  verse: number | null;
}

const ALIGNMENTS: Content = { path: '/data/align/', name: 'The links between the words' };
const VERSIONS: { id: AlignedVersion; label: string }[] = [
  { id: 'BSB', label: 'BSB (Berean tables)' },
  { id: 'KJV', label: 'KJV (Strong’s tags, NT only)' },
];
const START: Place = { book: 'John', chapter: 3, verse: null };
const WIDE_FROM_PX = 900;
function placeOf(request: Request, current: Place): Place {
  if (!request?.book) return current;
  const { book, chapter, verse } = request;
  return { book: String(book), chapter: Number(chapter) || 1, verse: Number(verse) || null };
}

export default function SideBySide(screen: ScreenProps<'SIDE BY SIDE'>) {
  return (
    <ContentGate needs={ALIGNMENTS}>
      <AlignedTexts request={screen.navigationData} />
    </ContentGate>
  );
}

/** An English version beside the Greek or Hebrew. A word on either side marks those it stands for. */
function AlignedTexts({ request }: { request: Request }) {
  const [place, setPlace] = useState(() => placeOf(request, START));
  const [answered, setAnswered] = useState(request);
  if (answered !== request) {
    setAnswered(request);
    setPlace(placeOf(request, place));
  }
  const [chosen, setChosen] = useState<AlignedVersion>(request?.version === 'KJV' ? 'KJV' : 'BSB');

  const book = findBook(place.book);
  const lang = book?.testament === 'OT' ? 'hebrew' : 'greek';
  const language = lang === 'hebrew' ? 'Hebrew' : 'Greek';
  const version = effectiveVersion(lang, chosen);
  const chapter = useSettled(
    useMemo(
      () => loadAlignedChapter(place.book, place.chapter, version),
      [place.book, place.chapter, version],
    ),
  );
  const frame = useRef<HTMLDivElement>(null);
  const area = useRef<HTMLDivElement>(null);
  const width = usePaneWidth(area);
  const isWide = !width || width >= WIDE_FROM_PX;
  const { selected, isPinned, cardPlace, listeners } = usePointedWord(frame, chapter);

  const isVisible = useTabVisible();
  const reached = useRef<unknown[]>([]);
  useLayoutEffect(() => {
    const row = area.current?.querySelector(`#sbs-verse-${place.verse}`);
    const target = [chapter, place];
    if (!area.current || !row || !isVisible) return;
    if (target.every((part, index) => part === reached.current[index])) return;
    reached.current = target;
    scrollToElement(area.current, row, (area.current.clientHeight - row.clientHeight) / 2);
  });

  const row = chapter?.rows.find(({ num }) => num === selected?.verse);
  const marked =
    selected && row ? { ...linkedWords(row.groups, selected), verse: row.num } : undefined;
  const words = [...(marked?.or ?? [])].sort((a, b) => a - b);
  const card = (
    <LinkedWordsCard
      lang={lang}
      version={version}
      side={selected?.side}
      words={words.flatMap((index) => row?.orig[index] ?? [])}
      isRendered={!!marked?.en.size}
      place={isWide ? 'column' : cardPlace}
      isPinned={isPinned}
    />
  );
  const step = (delta: number) =>
    setPlace({ ...place, chapter: Math.max(1, place.chapter + delta) });

  return (
    <div ref={frame} className={styles.frame} data-testid="sbs-frame">
      <header className={`${styles.header} qm-noinvert`} {...{ [marks.moduleHeader]: '' }}>
        <h1>Side by Side</h1>
        <p data-qm-header-sub="">
          The English beside the {language}: point at a word to see what it renders
        </p>
      </header>
      <div className={`${styles.bar} qm-module-toolbar`}>
        <b>
          {book?.name ?? place.book} {place.chapter}
        </b>
        <IconButton
          size="small"
          aria-label="Previous chapter"
          title="Previous chapter"
          onClick={() => step(-1)}
        >
          <PreviousIcon fontSize="small" />
        </IconButton>
        <IconButton
          size="small"
          aria-label="Next chapter"
          title="Next chapter"
          onClick={() => step(1)}
        >
          <NextIcon fontSize="small" />
        </IconButton>
        <select
          aria-label="Version"
          data-testid="sbs-version"
          value={version}
          onChange={({ target }) => setChosen(target.value as AlignedVersion)}
        >
          {VERSIONS.map(({ id, label }) => (
            <option key={id} value={id} disabled={id !== effectiveVersion(lang, id)}>
              {label}
            </option>
          ))}
        </select>
        <Coverage version={version} language={language} />
      </div>
      <div
        ref={area}
        className={styles.area}
        data-testid="side-by-side"
        {...{ [marks.noAutolink]: '' }}
      >
        <div className={styles.rows} {...listeners}>
          {!chapter && (
            <div role="status" className={styles.message}>
              <CircularProgress size={28} />
            </div>
          )}
          {chapter?.message && (
            <p role="status" className={styles.message}>
              {chapter.message}
            </p>
          )}
          {chapter && (
            <VerseRows
              key={`${place.book} ${place.chapter} ${version}`}
              rows={chapter.rows}
              lang={lang}
              verse={place.verse}
              marked={marked}
            />
          )}
        </div>
        {isWide && card}
      </div>
      {!isWide && selected && card}
    </div>
  );
}

/** How much of the version is linked in this testament. */
function Coverage({ version, language }: { version: AlignedVersion; language: string }) {
  const [load] = useState(() => fetchJsonOrNull<AlignmentCoverage>('/data/align/coverage.json'));
  const share = useSettled(load)?.versions[version]?.[language === 'Greek' ? 'NT' : 'OT'];
  return share ? (
    <small data-testid="sbs-coverage">
      {share.origAlignedPct}% of the {language} words and {share.englishAlignedPct}% of the English
      words are linked in this version
    </small>
  ) : null;
}
