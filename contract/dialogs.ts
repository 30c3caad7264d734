export interface FileFilter {
  name: string;
  /** Without the dot. */
  extensions: string[];
}

export interface OpenFileQuestion {
  title: string;
  choose: 'file' | 'files' | 'folder';
  filters?: FileFilter[];
  startIn?: string;
}

export interface SaveFileQuestion {
  title: string;
  suggestedName: string;
  filters?: FileFilter[];
  startIn?: string;
}

export interface MessageQuestion {
  title: string;
  text: string;
  buttons: string[];
}
