import DeleteIcon from '@mui/icons-material/DeleteOutlined';
import { IconButton, type IconButtonProps } from '@mui/material';

/** The bin at the end of a row or card. Its name says what goes: "Delete Grace". */
export function DeleteButton({ className = '', ...button }: IconButtonProps) {
  return (
    <IconButton size="small" className={`qm-row-tools ${className}`} {...button}>
      <DeleteIcon fontSize="small" />
    </IconButton>
  );
}
