/*
 * Shows how each Bible version renders the studied word, one table row per version, with counts
 * that open the uses behind them. A file for the testament names the versions and the numbers it
 * covers, and a shard for the word's number holds the lists of uses. Tagged, hand-aligned and
 * statistically aligned versions are brought to one shape for display. Their kind still decides
 * how each count is explained.
 */
import {
  type RenderingsFile,
  type RenderingsShard,
  renderingsFile,
  type VersionRenderings,
} from '@contract/wordStudy';
import { Fragment, useState } from 'react';
import { SourceTag } from '../sources/SourceTag';
import { versionSourceId } from '../sources/sources';
import { dataNames } from './dataNames';
import evidence from './evidence/Evidence.module.css';
import { EvidenceCount } from './evidence/EvidenceCount';
import { EvidenceListHost } from './evidence/EvidenceListHost';
import type { EvidenceItem } from './evidence/evidenceItems';
import styles from './sections.module.css';
import { useStudy } from './studyContext';
import { useStudyFile } from './useStudyFile';

type Version = RenderingsFile['versions'][number];
type KjvCheck = RenderingsFile['kjvCheck'];

/**
 * Limits a row at first and also serves to work out how many renderings the button offers.
 */
const FIRST_RENDERINGS = 6;
/**
 * Used only in the wording of the explanation, when the file brings no check with its own
 * threshold; nothing is filtered by it here.
 */
const DEFAULT_THRESHOLD = 0.02;

export function RenderingsSection() {
  const { row, hebrew } = useStudy();
  const { num } = row;
  const testament = hebrew ? 'ot' : 'nt';
  const file = useStudyFile<RenderingsFile>(`/data/wordstudy/renderings-${testament}.json`);
  const shard = useStudyFile<RenderingsShard>(renderingsFile(num));
  if (file === null) return <p>The translations did not load here.</p>;
  if (file === undefined || shard === undefined) return <p>Loading the translations…</p>;
  // The testament file decides whether the word has an entry at all. Testing it before the shard
  // separates "no entry" from "the lists did not load".
  if (!file.strongs[num]) return <p>The translation data has no entry for {num}.</p>;
  // A null shard, or one without this number, ends in the message below: a count is not shown
  // without the uses that back it.
  const byVersion = shard?.strongs[num];
  if (!byVersion)
    return (
      <p data-testid="ws-renderings-unbacked">
        The lists behind the translation counts did not load here, so the counts are not shown.
      </p>
    );
  return (
    <EvidenceListHost>
      <div className={styles.scroll}>
        <table data-testid="ws-renderings" className={styles.rows}>
          <tbody>
            {file.versions.map((version) => {
              // Rows follow the order of the file's versions, and a version with no renderings for
              // this word gets no row.
              const renderings = byVersion[version.id];
              return (
                renderings && (
                  <RenderingRow
                    key={version.id}
                    version={version}
                    renderings={renderings}
                    check={file.kjvCheck}
                  />
                )
              );
            })}
          </tbody>
        </table>
      </div>
      <p className={styles.note}>{describeMethods(hebrew, file.kjvCheck)}</p>
    </EvidenceListHost>
  );
}

interface RowProps {
  version: Version;
  renderings: VersionRenderings;
  check: KjvCheck;
}

function RenderingRow({ version, renderings, check }: RowProps) {
  const { row, hebrew } = useStudy();
  const [showsAll, setShowsAll] = useState(false);
  const { id, label, name } = version;
  const found = readRenderings(renderings);
  // The tagged kind is given no list of unmatched uses, and in the others the list may be absent.
  const unmatched = renderings.kind === 'tagged' ? [] : (renderings.un ?? []);
  // The evidence for the row's total. Unmatched uses are included, so renderings with 5 and 3 uses
  // plus 2 unmatched make 10. It is built from all renderings, so folding the row does not change
  // the total.
  const all = [...found.flatMap(({ items }) => items), ...unmatched];
  const shown = showsAll ? found : found.slice(0, FIRST_RENDERINGS);
  // Counted from the full list, not from what is shown, so the button remains once the row is
  // unfolded and can fold it again. Nine renderings give "+ 3 more renderings"; four give -2, and
  // no button.
  const more = found.length - FIRST_RENDERINGS;
  const isTagged = renderings.kind === 'tagged';
  const source = versionSourceId(id, hebrew);
  // Binds what is the same for the whole row, so that each count only has to say which uses it
  // stands for.
  const describe = (what: Counted) =>
    describeCount(what, { version, kind: renderings.kind, num: row.num, hebrew, check });
  return (
    <tr data-testid="ws-rendering-row" data-version={id}>
      <th title={name}>
        {label} {source && <SourceTag id={source} />}
      </th>
      <td>
        {shown.map(({ english, items }, at) => (
          <Fragment key={english}>
            <b>{english}</b>{' '}
            <span className={evidence.together}>
              <EvidenceCount
                items={items}
                idKey={`${id}|${english}`}
                title={`${label}: “${english}”`}
                how={describe({ english })}
                testid="ws-rendering-count"
              />
              {at < shown.length - 1 && ','}
            </span>{' '}
          </Fragment>
        ))}
        {found.length === 0 && 'no rendering found '}
        {more > 0 && (
          <button
            type="button"
            data-testid="ws-rendering-more"
            className={styles.link}
            onClick={() => setShowsAll(!showsAll)}
          >
            {showsAll ? 'fewer' : `+ ${more} more rendering${more === 1 ? '' : 's'}`}
          </button>
        )}
      </td>
      <td className={styles.total}>
        {renderings.kind}
        {unmatched.length > 0 && (
          <>
            {' · '}
            <EvidenceCount
              items={unmatched}
              idKey={`${id}|un`}
              title={`${label}: unaligned`}
              how={describe('unaligned')}
              testid="ws-rendering-un"
            />{' '}
            unmatched
          </>
        )}
        {' · '}
        <EvidenceCount
          items={all}
          idKey={`${id}|all`}
          title={`${label}: every ${isTagged ? 'tagged rendering' : 'use'}`}
          how={describe('all')}
          testid="ws-rendering-total"
        />{' '}
        {isTagged ? 'in all' : 'uses'}
      </td>
    </tr>
  );
}

/**
 * Gives every kind the same shape. Tagged uses arrive as triples, so [812, 3, 4] becomes v 812
 * with the English range 3 to 4, while uses of the other kinds are passed on as they are. The
 * order of the renderings is kept, and the row relies on it when it shows the first few.
 */
function readRenderings(
  renderings: VersionRenderings,
): { english: string; items: EvidenceItem[] }[] {
  if (renderings.kind !== 'tagged')
    return renderings.r.map(([english, items]) => ({ english, items }));
  return renderings.r.map(([english, items]) => ({
    english,
    items: items.map(([v, first, last]) => ({ v, en: [first, last] as const })),
  }));
}

/**
 * What a count stands for: one English rendering, the whole row, or the uses left without a
 * rendering.
 */
type Counted = { english: string } | 'all' | 'unaligned';

interface CountedIn {
  version: Version;
  kind: VersionRenderings['kind'];
  num: string;
  hebrew: boolean;
  check: KjvCheck;
}

/**
 * Writes the explanation that goes with a count. The kinds are handled in turn, tagged, then
 * aligned by hand, and what remains is statistical.
 */
function describeCount(what: Counted, { version, kind, num, hebrew, check }: CountedIn): string {
  const { text } = dataNames(hebrew);
  // Empty for the counts that are not about one rendering, which selects the "every" wording
  // below.
  const english = typeof what === 'object' ? what.english : '';
  // Has no wording of its own for unaligned uses, because the row gives tagged versions no
  // unmatched list and so never draws that count.
  if (kind === 'tagged') {
    const runs = english
      ? `the runs of English words tagged ${num} that read “${english}”`
      : `every run of English words tagged ${num}`;
    return `KJV with Strong’s tags (CrossWire): ${runs}, one per run; the, a, an, of, to and “and” at a run’s edges trimmed. In the KJV verses the ${text} also has.`;
  }
  const uses = english
    ? `the uses linked to the English “${english}”`
    : `every use in the verses the ${version.label} has`;
  const basis = `the ${version.name} with the ${text} (Strong’s ${num})`;
  if (kind === 'aligned')
    return `Alignment by hand of ${basis}: ${what === 'unaligned' ? 'the uses that no English word renders' : uses}.`;

  const unaligned =
    'the uses left unaligned (rendered by no single word, by a stopword, or below the minimum score)';
  const threshold = check?.threshold ?? DEFAULT_THRESHOLD;
  const method = `Dice ≥ ${threshold}, competitive linking, one re-estimation pass.`;
  // A precision is quoted only if the file brings a check, so that no figure is claimed without a
  // measurement.
  const precision = check
    ? ` Indicative: on the KJV the method is right ${percent(check.precision)} of the time.`
    : '';
  return `Statistical alignment of ${basis}: ${what === 'unaligned' ? unaligned : uses}. ${method}${precision}`;
}

function describeMethods(hebrew: boolean, check: KjvCheck): string {
  const language = hebrew ? 'Hebrew' : 'Greek';
  // Both variants end the sentence, since the text that follows begins a new one; keep the full
  // stop in each.
  const measured = check
    ? `; run on the KJV and scored against its own tags it is right ${percent(check.precision)} of the time and finds ${percent(check.recall)} of the uses.`
    : '.';
  return `The KJV’s are exact: the English its Strong’s tags put over the word. A word that the tags mostly leave out, as they do small ones, has no line of the KJV. Those marked “aligned” were matched by hand. The others are matched statistically, verse by verse, by how often each English word stands where this ${language} word stands (Dice coefficient, competitive linking)${measured} The word that the KJV has in a verse comes before others there. A word used fewer than five times is not matched. Particles and the article match poorly. Counts are of renderings, not of meanings.`;
}

/**
 * Expects a share from 0 to 1 and rounds to a whole number: 0.876 gives 88%.
 */
const percent = (share: number) => `${Math.round(100 * share)}%`;
