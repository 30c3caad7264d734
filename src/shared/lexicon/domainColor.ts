import { COLORS } from '@contract/colors';

/** The first name that a domain's text contains gives its colour. */
const DOMAIN_COLORS: [name: string, color: string][] = [
  ['Soteriology', COLORS.blue],
  ['Christology', COLORS.red],
  ['Eschatology', COLORS.purple],
  ['Ethics', COLORS.green],
  ['Theology Proper', COLORS.orange],
  ['Pneumatology', COLORS.cyan],
];

export function domainColor(domain = ''): string {
  return DOMAIN_COLORS.find(([name]) => domain.includes(name))?.[1] ?? COLORS.wisteria;
}
