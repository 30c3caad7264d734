/*
 * Draws the letter, part of speech and domain controls for the lexicon list. It keeps no state:
 * each control hands a whole new filter to onChange, built from the one it was given. Which other
 * fields a control clears follows the way filterEntries chooses its base list.
 */
import { COLORS } from '@contract/colors';
import Chip from '@mui/material/Chip';
import MenuItem from '@mui/material/MenuItem';
import TextField from '@mui/material/TextField';
import { GREEK_CAPITALS, greekDomainCounts } from '@/data/greekLexicon/search';
import { domainColor } from '@/shared/lexicon/domainColor';
import type { EntryFilter } from './filterEntries';
import styles from './GreekLexiconBrowser.module.css';

/**
 * These names are compared exactly with the pos of an entry, so they must be spelled as in the
 * lexicon data.
 */
const PARTS_OF_SPEECH = [
  { pos: 'verb', color: COLORS.blue },
  { pos: 'noun', color: COLORS.green },
  { pos: 'adjective', color: COLORS.orange },
];

interface Props {
  filter: EntryFilter;
  onChange(filter: EntryFilter): void;
}

export function EntryFilters({ filter, onChange }: Props) {
  const { search, letter, pos: chosenPos, domain } = filter;
  const counts = greekDomainCounts();
  // The domain with the highest count comes first: counts of 3 and 9 are listed as 9, then 3.
  const domains = Object.entries(counts).sort(([, a], [, b]) => b - a);
  // A search text would win over the letter in filterEntries, so it has to go, or the letter would
  // have no effect. "All" passes null and clears both, while part of speech and domain stay.
  const chooseLetter = (chosen: string | null) =>
    onChange({ ...filter, letter: chosen, search: '' });

  // A part of speech narrows whatever is listed, and a second click on it lifts it. Choosing a
  // domain starts afresh without search or letter, but removing its chip clears the domain alone.
  // The select needs an empty string for "All domains", which is turned back into null.
  return (
    <>
      <div className={styles.letters}>
        <button type="button" aria-pressed={!letter && !search} onClick={() => chooseLetter(null)}>
          All
        </button>
        {GREEK_CAPITALS.map((capital) => (
          <button
            key={capital}
            type="button"
            lang="grc"
            aria-pressed={capital === letter}
            onClick={() => chooseLetter(capital)}
          >
            {capital}
          </button>
        ))}
      </div>
      <div className={styles.row}>
        <b>POS:</b>
        {PARTS_OF_SPEECH.map(({ pos, color }) => (
          <Chip
            key={pos}
            size="small"
            label={pos}
            aria-pressed={pos === chosenPos}
            className={styles.pos}
            {...(pos === chosenPos ? { style: { background: color, color: COLORS.white } } : {})}
            onClick={() => onChange({ ...filter, pos: pos === chosenPos ? null : pos })}
          />
        ))}
        <b>Domain:</b>
        <TextField
          select
          size="small"
          value={domain ?? ''}
          slotProps={{ select: { displayEmpty: true }, htmlInput: { 'aria-label': 'Domain' } }}
          onChange={({ target }) =>
            onChange({ ...filter, domain: target.value || null, search: '', letter: null })
          }
        >
          <MenuItem value="">All domains</MenuItem>
          {domains.map(([name, count]) => (
            <MenuItem key={name} value={name}>
              {name} ({count})
            </MenuItem>
          ))}
        </TextField>
        {domain && (
          <Chip
            size="small"
            label={`${domain} (${counts[domain]})`}
            style={{ background: domainColor(domain), color: COLORS.white }}
            onDelete={() => onChange({ ...filter, domain: null })}
          />
        )}
      </div>
    </>
  );
}
