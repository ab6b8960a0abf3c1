const ARTICLE_TAGS = '<p><ul><li><h1><h2><h3><h4><h5><h6><a><tbody><tr><td><table><strong>';

/** The HTML with only the allowed tags; the text of the others stays. */
export function stripTags(html: string, allowed = ARTICLE_TAGS): string {
  const kept: string[] = allowed.toLowerCase().match(/<[a-z][a-z0-9]*>/g) ?? [];
  let text = html;
  let before: string;
  do {
    before = text;
    text = text
      .replace(/<!--[\s\S]*?-->|<\?(?:php)?[\s\S]*?\?>/gi, '')
      .replace(/<\/?([a-z][a-z0-9]*)\b[^>]*>/gi, (tag, name) =>
        kept.includes(`<${name.toLowerCase()}>`) ? tag : '',
      );
    // What is taken out can join its neighbours to a new tag, as in "<<b>script>".
  } while (text !== before);
  return text;
}

const ENTITIES: Record<string, string> = { nbsp: ' ', amp: '&', lt: '<', gt: '>', quot: '"' };

export function html2Plain(html?: string | null): string {
  return (html ?? '')
    .replace(/<br\s*\/?>|<\/p>\s*(?=\S)/gi, '\n')
    .replace(/<[^>]*>/g, '')
    .replace(/&(nbsp|amp|lt|gt|quot);/gi, (entity, name: string) => ENTITIES[name.toLowerCase()] ?? entity);
}

/** Only the letters, digits and blanks, as titles are shown on iOS. */
export function removeIosSpecialCharacter(text?: string | null): string {
  return (text ?? '').replace(/[^ء-غف-ي٠-٩a-zA-Z0-9 ]/g, '');
}
