import { Emoji } from '@/kit/Emoji';

/** A text that begins with an emoji, which the text's own font may lack. */
export function EmojiText({ children }: { children: string }) {
  const [, emoji, text] = /^(\p{Extended_Pictographic}\uFE0F?) (.*)$/su.exec(children) ?? [];
  if (!emoji) return children;
  return (
    <span>
      <Emoji>{emoji}</Emoji> {text}
    </span>
  );
}
