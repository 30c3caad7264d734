import { JOURNAL_KEY, NOBODY, OWNER_KEY, type Owner } from '@contract/accountData';

const host = globalThis.quillmeridianHost;

let owner = host ? ((await host.storeAtStart).owner ?? null) : ownerInBrowser();
let outdated = false;
if (owner === NOBODY) outdatePage();

/** Whose data this page holds. Only a claim changes it: when data moves, the page loads again. */
export function pageOwner(): Owner {
  return owner;
}

export function claimPage(email: string): void {
  owner = email;
  localStorage.setItem(OWNER_KEY, email);
}

/** True once the page's data has been put away; it writes no account data from then on. */
export function isPageOutdated(): boolean {
  return outdated;
}

export function outdatePage(): void {
  outdated = true;
  // It outlives the reload, and holds a study window's tabs.
  sessionStorage.clear();
}

/** Data that was cut off in the middle of a hand-over is nobody's until that has been finished. */
function ownerInBrowser(): Owner {
  return localStorage.getItem(JOURNAL_KEY) ? NOBODY : localStorage.getItem(OWNER_KEY);
}
