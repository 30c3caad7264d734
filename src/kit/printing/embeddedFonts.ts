import { dataUrl } from '@/utils/dataUrl';

/** The page's own faces of a family, with their files inside them. */
export async function embeddedFonts(family: string): Promise<string> {
  const faces = [...document.styleSheets]
    .flatMap((sheet) => [...sheet.cssRules].map((rule) => ({ rule, base: sheet.href })))
    .filter(({ rule }) => rule instanceof CSSFontFaceRule && familyOf(rule) === family)
    .map(({ rule, base }) => embedded(rule.cssText, base ?? document.baseURI));
  return (await Promise.all(faces)).join('\n');
}

function familyOf(rule: CSSFontFaceRule): string {
  return rule.style.getPropertyValue('font-family').replace(/["']/g, '');
}

/** Only the first file: any one will do. */
async function embedded(face: string, base: string): Promise<string> {
  const [source = '', address = ''] = face.match(/url\("?([^")]+)"?\)/) ?? [];
  const file = await (await fetch(new URL(address, base))).blob();
  return face.replace(/src:[^;]+;/, `src: ${source.replace(address, await dataUrl(file))};`);
}
