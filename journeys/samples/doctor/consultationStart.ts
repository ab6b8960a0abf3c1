import type { Samples } from '../sample';

const checked = { medium: 'Chat', reached: 'checked' as const, haveFollowUp: false };

export const consultationStartSamples = {
  QVConsultationOptions: { params: () => ({ ...checked, haveFollowUp: true }) },
  QVConsultationForm: [
    { name: 'guest', as: 'guest', params: () => ({ medium: 'Chat' }) },
    {
      name: 'filled',
      params: ({ world, member }) => {
        const attachments = world.attachments
          .filter((file) => file.member_id === member.member_id)
          .slice(0, 2);
        const attachmentList = attachments.map((file) => Number(file.attachment_file_id));
        return { ...checked, preQuestionBody: 'أشعر بصداع ودوار منذ يومين.', attachmentList, attachments };
      },
    },
  ],
  // Its question is a view of the caller's, which can't be written down as data.
  QVConsQuestionContainer: { isWordless: true, params: () => ({ questionView: null }) },
} satisfies Samples;
