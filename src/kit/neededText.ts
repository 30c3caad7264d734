/** For the text field without which a form is not submitted: the browser then says so. */
export const NEEDED_TEXT = {
  required: true,
  slotProps: { htmlInput: { pattern: '.*\\S.*', title: 'It can’t be blank' } },
};
