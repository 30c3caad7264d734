/*
 * Draws the input of the assistant: the choice of sources, the text field and the button that
 * sends. The typed text lives here, while the scope and the busy flag belong to the parent, which
 * hears of changes through the callbacks. `initialText` is read only when the form is mounted, so
 * the parent must give it a new key to put in another text.
 */
import {
  ASSISTANT_SCOPE_LABELS,
  ASSISTANT_SCOPES,
  type AssistantScope,
} from '@contract/assistantService';
import SendIcon from '@mui/icons-material/Send';
import { CircularProgress, IconButton, TextField } from '@mui/material';
import { type KeyboardEvent, useState } from 'react';
import styles from './QmBotPanel.module.css';

interface Props {
  initialText: string;
  /** With its first question selected: Enter asks it, and typing replaces it. */
  takesFocus?: boolean;
  placeholder: string;
  isBusy: boolean;
  scope: AssistantScope;
  onChooseScope(scope: AssistantScope): void;
  onAsk(text: string): void;
}

export function QuestionForm(props: Props) {
  const { initialText, takesFocus, placeholder, isBusy, scope, onChooseScope, onAsk } = props;
  const [text, setText] = useState(initialText);
  // While an answer is running only the asking is blocked; the next question can already be typed.
  const canAsk = !isBusy && text.trim() !== '';

  function ask(): void {
    // Enter comes here without regard to the disabled button, so the condition is tested again.
    if (!canAsk) return;
    setText('');
    // `text` is still the value of this render, so clearing the field first does not lose the
    // question.
    onAsk(text);
  }

  function onKeyDown(event: KeyboardEvent): void {
    // Shift+Enter makes a new line, and an Enter that ends the composing of a character, as in
    // Japanese input, must not send the question.
    if (event.key !== 'Enter' || event.shiftKey || event.nativeEvent.isComposing) return;
    // Otherwise the multiline field would take a line break as well.
    event.preventDefault();
    ask();
  }

  return (
    <div className={styles.footer} data-testid="qmbot-footer">
      <ScopeRow scope={scope} onChoose={onChooseScope} />
      <div className={styles.input}>
        <TextField
          fullWidth
          multiline
          size="small"
          maxRows={5}
          placeholder={placeholder}
          value={text}
          autoFocus={takesFocus}
          onFocus={({ target }) => text === initialText && target.select()}
          onChange={({ target }) => setText(target.value)}
          onKeyDown={onKeyDown}
          slotProps={{ htmlInput: { 'aria-label': 'Question for ZA Riv' } }}
        />
        <IconButton aria-label="Ask" color="primary" disabled={!canAsk} onClick={ask}>
          {isBusy ? <CircularProgress size={20} /> : <SendIcon />}
        </IconButton>
      </div>
    </div>
  );
}

function ScopeRow({ scope, onChoose }: { scope: string; onChoose(scope: AssistantScope): void }) {
  /** The arrows choose among radio buttons, and Tab goes past them. */
  function onKeyDown(event: KeyboardEvent<HTMLElement>): void {
    if (!/^Arrow/.test(event.key)) return;
    event.preventDefault();
    // Every arrow key does the same: it takes the first scope that is not the chosen one.
    const other = ASSISTANT_SCOPES.find((it) => it !== scope);
    if (!other) return;
    onChoose(other);
    // The new choice is not drawn yet, so the first button still marked as unchecked is the one
    // just chosen.
    event.currentTarget.querySelector<HTMLElement>('[aria-checked="false"]')?.focus();
  }

  return (
    <div
      role="radiogroup"
      aria-label="Sources"
      tabIndex={-1}
      className={styles.scope}
      data-testid="qmbot-scope"
      onKeyDown={onKeyDown}
    >
      <span>SOURCES</span>
      {ASSISTANT_SCOPES.map((word) => (
        // biome-ignore lint/a11y/useSemanticElements: a button that shows whether it is chosen.
        <button
          key={word}
          type="button"
          role="radio"
          aria-checked={word === scope}
          tabIndex={word === scope ? 0 : -1}
          data-testid={`qmbot-scope-${word}`}
          onClick={() => onChoose(word)}
        >
          {ASSISTANT_SCOPE_LABELS[word]}
        </button>
      ))}
    </div>
  );
}
