/*
 * Draws the small box that describes one Latin word. A word with a parse gets one row for each
 * feature that rowsOf finds, and a word without one gets its code put into words by
 * describeLatinCode, so the two never stand together. Parts that have no value are left out.
 */
import type { WordParse } from '@contract/latinAndGerman';
import { describeLatinCode } from '@core/morphology/latinCodes';
import { capitalize } from '@core/text/capitalize';
import { isVerbal, partOfSpeech } from '../translation/explainForm';
import type { TranslationWord } from '../translation/translation';
import styles from './LatinTooltip.module.css';

/** The form of a word in short. */
export function LatinTooltip({ word, color }: { word: TranslationWord; color: string }) {
  const { t, l, m, g, parse } = word;
  return (
    <div className={styles.tooltip}>
      <b>{t}</b>
      {l && <div>Lemma: {l}</div>}
      {m && (
        <div>
          <span className={styles.code} style={{ background: color }}>
            {m}
          </span>{' '}
          {!parse && describeLatinCode(m)}
        </div>
      )}
      {parse &&
        rowsOf(parse).map(([label, value]) => (
          <div key={label}>
            {label}: {value}
          </div>
        ))}
      {parse?.ambiguous && parse.altParse && (
        <i className="qm-noinvert">Ambiguous — also: {parse.altParse}</i>
      )}
      {parse?.lemma && parse.lemma !== l && <div>Dictionary form: {parse.lemma}</div>}
      {g && <div className={`${styles.gloss} qm-noinvert`}>"{g}"</div>}
    </div>
  );
}

/**
 * A person outside these three, such as the empty default in rowsOf, finds nothing and so gets no
 * row.
 */
const ORDINALS: Record<string, string> = { '1': '1st', '2': '2nd', '3': '3rd' };

/**
 * Puts the part of speech first and then the features that suit the kind of word. The labels are
 * also the React keys, so no label may come twice in one list.
 */
function rowsOf(parse: WordParse): [label: string, value: string][] {
  const { pos, tense, voice, mood, person = '', number, gender, degree } = parse;
  const first: [string, string] = ['Part of Speech', capitalize(partOfSpeech(pos))];
  if (parse.indeclinable) return [first, ['Form', 'Indeclinable']];
  const rows: [string, string | undefined][] = isVerbal(parse)
    ? [
        ['Tense', tense],
        ['Voice', voice],
        ['Mood', mood],
        ['Person', ORDINALS[person]],
        ['Number', number],
        ['Case', parse.case],
        ['Gender', gender],
      ]
    : [
        ['Case', parse.case],
        ['Number', number],
        ['Gender', gender],
        ['Degree', degree === 'positive' ? undefined : degree],
      ];
  // Drops every row without a value: a finite verb without case or gender shows neither label. The
  // positive degree was made undefined above for the same end.
  const given = rows.flatMap(([label, value]): [string, string][] =>
    value ? [[label, capitalize(value)]] : [],
  );
  return [first, ...given];
}
