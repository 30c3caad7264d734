/*
 * Draws `ModuleShell` into a document and checks the order and parent of its toolbars, and the
 * padding around its content.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { ModuleShell } from './ModuleShell';

const toolbars = () => [...document.querySelectorAll('.qm-module-toolbar')];

test('the toolbars stand above the content, and their parent is the whole screen', () => {
  render(
    <ModuleShell moduleLabel="Notes" subToolbar="Views" toolbarControls="Tools">
      Content
    </ModuleShell>,
  );
  expect(toolbars().map((row) => row.textContent)).toEqual(['Views', 'Tools']);
  // The joined text shows that both rows and the content share one parent, and that `moduleLabel`
  // is not drawn.
  for (const row of toolbars()) expect(row.parentElement?.textContent).toBe('ViewsToolsContent');
});

test('the content is padded unless the screen says otherwise', () => {
  const padding = (text: string) => getComputedStyle(screen.getByText(text)).padding;
  render(<ModuleShell>Text</ModuleShell>);
  render(<ModuleShell contentSx={{ p: 0 }}>Map</ModuleShell>);
  expect([padding('Text'), padding('Map')]).toEqual(['24px', '0px']);
  // Both screens are still in the document here, and neither was given tools, so no empty row may
  // appear.
  expect(toolbars()).toEqual([]);
});
