/*
 * Renders a note's Markdown as React elements. The parsed tree, raw HTML included, is written out
 * as one HTML string, sanitised, and parsed again, and only then do the components below draw it.
 * Text children go through `LinkChildren`, clicked addresses through `OpenAddress` and pictures
 * through `Picture`, so whoever stands around the block decides what links do.
 */
import type { Root } from 'hast';
import { toHtml } from 'hast-util-to-html';
import {
  type ComponentProps,
  createContext,
  createElement,
  type MouseEvent,
  memo,
  type ReactNode,
  useContext,
} from 'react';
import Markdown, { type Components, defaultUrlTransform, type ExtraProps } from 'react-markdown';
import rehypeRaw from 'rehype-raw';
import remarkGfm from 'remark-gfm';
import { NOTE_SANITIZE_SCHEMA, type SanitizeSchema, sanitizeHtml } from '@/utils/sanitizeHtml';
import { Picture } from './linkedText';

export const SCAN_PROTOCOL = 'qm-scan:';

/**
 * Code elements are left out, so "[[Grace]]" within inline code stays as it was typed.
 */
const LINKED_ELEMENTS =
  'p li h1 h2 h3 h4 h5 h6 blockquote td th strong em del span mark u div'.split(' ');

/** Turns the note links among an element's children into links. */
export const LinkChildren = createContext((children: ReactNode) => children);

/** Opens the note that an address leads to; false when it leads to none. */
export const OpenAddress = createContext((_address: string): boolean => false);

/**
 * The default transform empties an address whose protocol it does not know, and a scan would lose
 * its source.
 */
function noteUrlTransform(address: string): string {
  return address.startsWith(SCAN_PROTOCOL) ? address : defaultUrlTransform(address);
}

/** All that the Markdown made, its own HTML included, passes the product's one sanitiser. */
function sanitize(schema: SanitizeSchema) {
  return (tree: Root): Root => {
    // Without `allowDangerousHtml`, the note's own HTML would be escaped and shown as text.
    const html = sanitizeHtml(toHtml(tree, { allowDangerousHtml: true }), schema);
    // The result is one raw string, so `rehypeRaw` must come after this plugin to make elements of
    // it.
    return { type: 'root', children: [{ type: 'raw', value: html } as never] };
  };
}

function Linked({ node, children, ...props }: ExtraProps & { children?: ReactNode }) {
  return createElement(node?.tagName ?? 'span', props, useContext(LinkChildren)(children));
}

function Anchor({ node: _, href = '', ...props }: ComponentProps<'a'> & ExtraProps) {
  const openAddress = useContext(OpenAddress);
  function onClick(event: MouseEvent): void {
    if (/^(?:https?|mailto|tel):/i.test(href)) return;
    // Anything else would take the whole page elsewhere.
    event.preventDefault();
    if (openAddress(href)) return;
    // What no handler took is looked up as a place in the same preview: "#fn-1" leads to the id
    // "user-content-fn-1". Outside a preview nothing happens.
    const id = CSS.escape(`user-content-${href.slice(1)}`);
    const preview = event.currentTarget.closest('[data-testid="nt-preview"]');
    preview?.querySelector(`#${id}`)?.scrollIntoView({ block: 'nearest' });
  }
  return <a {...props} href={href} target="_blank" onClick={onClick} rel="noopener" />;
}

function Image({ node: _, ...props }: ComponentProps<'img'> & ExtraProps) {
  return createElement(useContext(Picture), props);
}

const COMPONENTS: Components = {
  ...Object.fromEntries(LINKED_ELEMENTS.map((tag) => [tag, Linked])),
  a: Anchor,
  img: Image,
};

interface Props {
  text: string;
  schema?: SanitizeSchema;
}

export const MarkdownBlock = memo(function MarkdownBlock(props: Props) {
  const { text, schema = NOTE_SANITIZE_SCHEMA } = props;
  return (
    <div>
      <Markdown
        remarkPlugins={[remarkGfm]}
        // The sanitiser puts a prefix before every id.
        remarkRehypeOptions={{ clobberPrefix: '' }}
        rehypePlugins={[[sanitize, schema], rehypeRaw]}
        urlTransform={noteUrlTransform}
        components={COMPONENTS}
      >
        {text}
      </Markdown>
    </div>
  );
});
