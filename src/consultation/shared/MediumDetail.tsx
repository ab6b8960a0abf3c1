import { textFor } from '#/core/text/translate';
import { Detail } from '#/ui/frame/Detail';
import { isCall } from './consultationRecord';

/** How a doctor and a patient talk to each other, as far as this app knows the way. */
export const MediumDetail = ({ medium }: { medium?: string }) => (
  <Detail
    icon={isCall(medium) ? 'ic_call' : 'ic_chat_view'}
    text={textFor(`medium_${medium?.toLowerCase()}`)}
  />
);
