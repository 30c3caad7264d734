import type { TestSites } from '../desktop/views/outsideProxy';

/** "library.example=4001,other.example=4002": sites that a test serves on this machine. */
export function readTestSites(text = ''): TestSites {
  const sites = text.split(',').map((site) => site.split('='));
  return Object.fromEntries(sites.map(([name, port]) => [name, Number(port)]));
}
