/*
 * Saves a file and tells the user the outcome: the path when saved, an alert when failed,
 * otherwise nothing.
 */
import { type FileToSave, saveFile, showSavedPath } from '@/kit/saveFile';
import { showAlert } from '@/kit/showAlert';

export async function saveOrTell(file: FileToSave): Promise<void> {
  const result = await saveFile(file);
  if (result.status === 'saved') showSavedPath(result.path);
  if (result.status === 'failed')
    await showAlert('Curriculum Studio', 'The file could not be saved.');
}
