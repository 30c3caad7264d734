/*
 * Shows the root families that contain the studied Hebrew word, with the members of each and how
 * often they occur. The file maps the word's Strong's number to family ids, and each id to a
 * family with its root and members. Members with another number open their own study, and each
 * numbered member has a count taken from the shared word table, not from the roots file.
 */
import type { HebrewRootFamily, HebrewRootMember, HebrewRootsFile } from '@contract/wordStudy';
import { indexOfName } from '@core/morphology/corpus/names';
import { listAt } from '@core/morphology/corpus/numberLists';
import { useWordStudyOpener } from '@/shared/words/openWordStudy';
import { SourceTag } from '../sources/SourceTag';
import { EvidenceCount } from './evidence/EvidenceCount';
import { EvidenceListHost } from './evidence/EvidenceListHost';
import styles from './sections.module.css';
import { useStudy } from './studyContext';
import { useStudyFile } from './useStudyFile';

/** The words that Brown–Driver–Briggs derives from the same root. */
export function RootFamiliesSection() {
  const { row } = useStudy();
  const file = useStudyFile<HebrewRootsFile>('/data/wordstudy/hebrew-roots.json');
  if (file === undefined) return <p>Loading the root families…</p>;
  if (!file) return <p>The root families did not load here.</p>;

  // A number may belong to several families, or to none, in which case the empty list leads to the
  // "no root family" sentence.
  const ids = file.byStrong[row.num] ?? [];
  // Ids without a family record are dropped, so the heading and the sentences below count only
  // families that can be drawn.
  const families = ids.flatMap((id) => {
    const family = file.families[id];
    return family ? { id, family } : [];
  });
  // Looks only at the member that carries the studied number. A shared number elsewhere in the
  // family does not bring up the notice, though that member's own count still mentions it.
  const isShared = families.some(({ family }) =>
    family.members.some(({ strong, shared }) => strong === row.num && shared),
  );
  return (
    <div data-testid="ws-roots" className={styles.part}>
      <h4>
        Its root family{families.length === 2 && ' (two of them: see below)'}{' '}
        <span data-testid="ws-roots-label" className={styles.label}>
          {file.label}
        </span>{' '}
        <SourceTag id="oshb-lexicon" />
      </h4>
      {families.length === 0 && (
        <p data-testid="ws-roots-none">
          Brown–Driver–Briggs places it in no root family of two or more numbered words.
        </p>
      )}
      {isShared && (
        <p data-testid="ws-roots-shared">
          Strong gave one number, {row.num}, to words Brown–Driver–Briggs keeps apart
          {families.length > 1 && ` under ${families.length} roots`}: every family is shown, and its
          count covers both of BDB’s words.
        </p>
      )}
      <EvidenceListHost>
        {families.map(({ id, family }) => (
          <Family key={id} id={id} family={family} method={file.method} />
        ))}
      </EvidenceListHost>
    </div>
  );
}

/**
 * Each member is drawn as a chip, but only one with a Strong's number gets a count, since the
 * count is looked up by that number.
 */
function Family({ id, family, method }: { id: string; family: HebrewRootFamily; method: string }) {
  return (
    <div data-testid="ws-root-family" data-family={id} className={styles.block}>
      Root{' '}
      <b className={styles.original} lang="he" dir="rtl">
        {family.root}
      </b>
      {family.lang !== 'heb' && ' (Aramaic)'}
      <div className={styles.chips}>
        {family.members.map((member) => (
          <span key={member.id} data-testid="ws-root-member" data-strong={member.strong ?? ''}>
            <Member member={member} />
            {member.strong && <MemberCount family={id} member={member} method={method} />}
          </span>
        ))}
      </div>
    </div>
  );
}

function Member({ member: { strong, w, xlit, def } }: { member: HebrewRootMember }) {
  const { row } = useStudy();
  const studyWord = useWordStudyOpener();
  const text = (
    <>
      <b lang="he" dir="rtl">
        {w}
      </b>{' '}
      <span>
        {xlit} {def}
      </span>
    </>
  );
  // A member without a number has no study to open, and the studied word is already open, so both
  // are plain chips. Only the studied word is marked as current.
  if (!strong || strong === row.num)
    return (
      <span className={styles.chip} data-current={strong ? true : undefined}>
        {text}
      </span>
    );
  // Removes the cantillation accents, U+0591 to U+05AF, and keeps the vowel points, which begin at
  // U+05B0. The study is opened with this lemma, while the chip and its title show the word as the
  // file has it.
  const lemma = w.replace(/[\u0591-\u05af]/g, '');
  return (
    <button
      type="button"
      data-testid="ws-root-word"
      title={`Study ${w} (${strong})`}
      className={styles.chip}
      onClick={() => studyWord({ strong, lemma, lang: 'hebrew' })}
    >
      {text}
    </button>
  );
}

interface MemberCountProps {
  family: string;
  member: HebrewRootMember;
  method: string;
}

function MemberCount({ family, member, method }: MemberCountProps) {
  const { table } = useStudy();
  // The parent draws this only for a member with a number; the empty default just gives the
  // optional field a string type.
  const { id, strong = '', w, shared } = member;
  // Added to the explanation because the count goes by number: where several of BDB's words share
  // one, their uses cannot be told apart here.
  const both = shared
    ? '; Strong gives this one number to more than one of BDB’s words, and the count covers them all'
    : '';
  // The number is turned into its index in the table's list of names, and that index picks out the
  // words. Words marked as ketiv are filtered out, so they appear neither in the count nor among
  // its evidence.
  return (
    <>
      {' '}
      <EvidenceCount
        items={[...listAt(table.byStrong, indexOfName(table.strongs, strong))].filter(
          (word) => !table.isKetiv[word],
        )}
        idKey={`${family}-${id}`}
        title={`${w} (${strong})`}
        how={`The words of the Old Testament (WLC, OSHB) with Strong’s ${strong}${both}. ${method}`}
        suffix="×"
        testid="ws-root-count"
      />
    </>
  );
}
