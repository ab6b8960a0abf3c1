import type { ContentItem } from '#/core/records/content';

/** An article's HTML without its table of contents and the web site's placeholders. */
export function articleHtml({ body, bodyBrief }: Pick<ContentItem, 'body' | 'bodyBrief'>): string {
  return (body || bodyBrief || '')
    .replace(/<div\b[^>]*\bclass=["']mce-toc["'][\s\S]*?<\/div>/, '')
    .replace(/\{[a-z]\w+\}/gi, '')
    .replace('  ', ' ');
}
