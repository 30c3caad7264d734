/*
 * Draws the bar above the texts: the chapter's name, the steps to its neighbours, the menu of
 * versions and the share of linked words. Steps and choices are not kept here but go up through
 * onStep and onChoose, and come back as a new place and version. The figures for the share come
 * from one file, asked for once in the life of the component.
 */
import type { AlignmentCoverage } from '@contract/interlinear';
import type { ChapterRef } from '@core/bible/chapters';
import type { Language } from '@core/text/wordLanguage';
import PreviousIcon from '@mui/icons-material/ChevronLeft';
import NextIcon from '@mui/icons-material/ChevronRight';
import IconButton from '@mui/material/IconButton';
import { useState } from 'react';
import { ToolRow } from '@/kit/ToolRow';
import { useSettled } from '@/kit/useSettled';
import { fetchJsonOrNull } from '@/store/content';
import barStyles from '../interlinear/ChapterBar.module.css';
import { type AlignedVersion, effectiveVersion } from './loadChapter';
import styles from './SideBySide.module.css';

interface Props {
  place: ChapterRef;
  /** Of the book. */
  lastChapter?: number;
  /**
   * SideBySide adds this to the chapter as it is, so the disabled states of the two buttons keep
   * the range. An unknown last chapter leaves the next button enabled.
   */
  onStep(delta: 1 | -1): void;
  lang: Language;
  /**
   * The version in effect, which for Hebrew may differ from the one last chosen.
   */
  version: AlignedVersion;
  onChoose(version: AlignedVersion): void;
}

/**
 * An option is disabled when effectiveVersion turns it into another: for Hebrew, KJV becomes BSB,
 * so only BSB can be picked.
 */
const VERSIONS: { id: AlignedVersion; label: string }[] = [
  { id: 'BSB', label: 'BSB (Berean tables)' },
  { id: 'KJV', label: 'KJV (Strong’s tags, NT only)' },
];

export function VersionBar({ place, lastChapter, onStep, lang, version, onChoose }: Props) {
  return (
    <ToolRow className={`${barStyles.bar} ${styles.bar} qm-module-toolbar`}>
      <b>
        {place.book} {place.chapter}
      </b>
      <IconButton
        size="small"
        aria-label="Previous chapter"
        title="Previous chapter"
        disabled={place.chapter <= 1}
        onClick={() => onStep(-1)}
      >
        <PreviousIcon fontSize="small" />
      </IconButton>
      <IconButton
        size="small"
        aria-label="Next chapter"
        title="Next chapter"
        disabled={lastChapter !== undefined && place.chapter >= lastChapter}
        onClick={() => onStep(1)}
      >
        <NextIcon fontSize="small" />
      </IconButton>
      <select
        aria-label="Version"
        data-testid="sbs-version"
        value={version}
        onChange={({ target }) => onChoose(target.value as AlignedVersion)}
      >
        {VERSIONS.map(({ id, label }) => (
          <option key={id} value={id} disabled={id !== effectiveVersion(lang, id)}>
            {label}
          </option>
        ))}
      </select>
      <Coverage version={version} lang={lang} />
    </ToolRow>
  );
}

/** How much of the version is linked in this testament. */
function Coverage({ version, lang }: { version: AlignedVersion; lang: Language }) {
  // The initializer runs on the first render only, so there is one request and one lasting promise
  // for useSettled.
  const [load] = useState(() => fetchJsonOrNull<AlignmentCoverage>('/data/align/coverage.json'));
  // While the file loads, or where it has no figures for this version and testament, the share is
  // undefined and no line is drawn.
  const share = useSettled(load)?.versions[version]?.[lang === 'greek' ? 'NT' : 'OT'];
  return share ? (
    <small data-testid="sbs-coverage">
      {share.origAlignedPct}% of the {lang === 'greek' ? 'Greek' : 'Hebrew'} words and{' '}
      {share.englishAlignedPct}% of the English words are linked in this version
    </small>
  ) : null;
}
