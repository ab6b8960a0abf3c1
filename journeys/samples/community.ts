import type { Samples } from './sample';

const member = { edition: 'pregnancy', as: 'huda' } as const;

export const communitySamples = {
  QVPostDetails: [
    { ...member, params: () => ({ post_id: 902 }) },
    { edition: 'pregnancy', as: 'guest', name: 'pictures', params: () => ({ post_id: '904' }) },
  ],
  QVPISCreatePost: [
    member,
    {
      ...member,
      name: 'poll',
      params: () => ({
        editMode: true,
        id: 908,
        type: 'poll',
        status: 'open',
        caption: 'متى جهّزتن حقيبة الولادة؟',
        choice: [
          { choice_id: 1, text: 'في الشهر الثامن' },
          { choice_id: 2, text: 'في الشهر التاسع' },
        ],
      }),
    },
  ],
  QVPISReportIssue: member,
} satisfies Samples;
