import type { RootState } from './reducer';
import type { KeptState } from './snapshot';

type FreeQuestion = { question_body?: string; title?: string; tags?: unknown[]; pictures?: object[] };

/** Where versions without drafts kept what was being written. */
type Former = {
  flow?: {
    keptQuestion?: string;
    unsentQuestion?: FreeQuestion;
    freeQuestionFlow?: FreeQuestion | null;
  };
  consultation?: { preQuestionBody?: string; questionBody?: string } | null;
};

function formerDrafts({ flow, consultation }: Former): RootState['drafts'] {
  // Beside a text that was sent, it is what the form began with.
  const inForm = consultation?.questionBody ? undefined : consultation?.preQuestionBody;
  const preQuestionBody = flow?.keptQuestion || inForm;
  const free = flow?.unsentQuestion ?? flow?.freeQuestionFlow;
  const { question_body: question = '', title = '', tags = [], pictures = [] } = free ?? {};
  return {
    ...(preQuestionBody && { 'doctorQuestion/': { content: { preQuestionBody } } }),
    // Some kept of a tag only its number.
    ...(free && {
      'freeQuestion//': {
        content: { question, title, tags: tags.filter((tag) => Object(tag) === tag), pictures },
      },
    }),
  };
}

/** What an earlier version has left may lack parts and fields, or hold nothing in them: there the first value stays. */
export function withRestored(first: RootState, stored: Partial<KeptState>): RootState {
  const kept = { drafts: formerDrafts(stored as Former), ...stored };
  const parts = Object.entries(first).map(([name, part]) => {
    const last: unknown = kept[name as keyof KeptState] ?? part;
    if (!part || typeof part !== 'object') return [name, last];
    const fields = Object.entries(Object(last)).filter(([, value]) => value !== null);
    return [name, { ...part, ...Object.fromEntries(fields) }];
  });
  return Object.fromEntries(parts);
}
