export interface FileFilter {
  name: string;
  /** Without the dot. */
  extensions: string[];
}

export interface OpenDialogOptions {
  title: string;
  choose: 'file' | 'files' | 'folder';
  filters?: FileFilter[];
  startIn?: string;
}

export interface SaveDialogOptions {
  title: string;
  /** "Save" unless it says otherwise. */
  button?: string;
  suggestedName: string;
  filters?: FileFilter[];
  startIn?: string;
}

export interface MessageBoxOptions {
  title: string;
  text: string;
  buttons: string[];
  /** For what the user has not asked for: the next letter typed would press a button. */
  afterTyping?: boolean;
}
