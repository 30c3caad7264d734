import type { ViewerFrame } from '@contract/webViewer';

/** The newest picture of each view, until the page asks for it. */
export interface Pictures {
  add(picture: ViewerFrame): void;
  next(): Promise<ViewerFrame | null>;
  forget(tabId: string): void;
}

export function createPictures(): Pictures {
  const pictures = new Map<string, ViewerFrame>();
  let deliver: ((picture: ViewerFrame | null) => void) | undefined;

  return {
    add(picture) {
      if (!deliver) return void pictures.set(picture.tabId, picture);
      deliver(picture);
      deliver = undefined;
    },
    next() {
      // An earlier request belongs to a page that is gone.
      deliver?.(null);
      deliver = undefined;
      const [first] = pictures.values();
      if (first) {
        pictures.delete(first.tabId);
        return Promise.resolve(first);
      }
      return new Promise((resolve) => {
        deliver = resolve;
      });
    },
    forget: (tabId) => void pictures.delete(tabId),
  };
}
