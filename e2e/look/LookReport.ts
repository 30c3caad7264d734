import type { LookFault } from './elements';

/** Faults of one kind, at elements of one kind. */
interface Entry {
  texts: Set<string>;
  views: Set<string>;
}

/** Lists each fault once, with the views that show it. */
export class LookReport {
  #entries = new Map<string, Entry>();

  add(place: string, view: string, faults: LookFault[]): void {
    for (const { kind, element, text, isShell } of faults) {
      const line = `${isShell ? 'SHELL' : place}: ${kind}: ${element}`;
      const entry = this.#entries.get(line) ?? { texts: new Set(), views: new Set() };
      entry.texts.add(text);
      entry.views.add(view);
      this.#entries.set(line, entry);
    }
  }

  lines(): string[] {
    return [...this.#entries].sort().map(([line, { texts, views }]) => {
      const [first] = texts;
      const others = texts.size > 1 ? ` and ${texts.size - 1} more` : '';
      return `${line} "${first}"${others} (${[...views].join(', ')})`;
    });
  }
}
