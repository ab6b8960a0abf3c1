/** People write the alef with and without its hamza, and mean the same name. */
export const plainAlef = (text: string): string => text.replace(/[أإآ]/g, 'ا');
