import type { QuestionTag, SymptomTag } from '#/core/records/questions';

export const MOST_TAGS = 3;

/** The tags that can be sent, each once and in their order. Their `id` is the one that the server takes. */
export function symptomTags(rows: readonly (QuestionTag & { title?: string })[]): SymptomTag[] {
  const tags = new Map<number, SymptomTag>();
  for (const row of rows) {
    const id = row.tag_id ?? row.id ?? row.content_id;
    const title = row.tag_name ?? row.title;
    if (id !== undefined && title && !tags.has(id)) tags.set(id, { ...row, id, title });
  }
  return [...tags.values()];
}
