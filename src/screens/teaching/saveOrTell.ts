import { type FileToSave, saveFile } from '@/kit/saveFile';
import { showAlert } from '@/kit/showAlert';

export async function saveOrTell(file: FileToSave): Promise<void> {
  const { status } = await saveFile(file);
  if (status === 'failed') await showAlert('Curriculum Studio', 'The file could not be saved.');
}
