import { doNothing, type Samples } from '../sample';

export const popupSamples = {
  QVRejectReasons: [
    {
      params: () => ({
        consultationId: 3002,
        mode: 'no_response',
        action: 'member_unreachable',
        icon: 'ic_cancel_doc',
        dismissModal: doNothing,
      }),
    },
    {
      name: 'programme',
      params: () => ({
        mode: 'cancel_cdm',
        action: 'cdm_unsubscribe',
        isCdm: true,
        icon: 'ic_cancel_doc',
        iconContainer: '#F2F9FF',
        details: '',
      }),
    },
  ],
  QVThanksView: { isOneWay: true },
} satisfies Samples;
