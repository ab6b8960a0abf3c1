import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { type LatestMessage, openCDMCase, readLatestMessage } from '#/consultation/shared/programmeChat';
import type { PhrPerson } from '#/core/records/health';
import type { CdmUser } from '#/core/records/programmes';
import type { Navigation } from '#/core/routes';
import { usePinned } from '#/ui/hooks/usePinned';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVCdmChatActionSheet } from './QVCdmChatActionSheet';
import { QVCdmChatHeader } from './QVCdmChatHeader';

type Props = {
  navigation: Navigation;
  phr: PhrPerson;
  enrolment: CdmUser;
  /** Right after the enrolment the case manager says hello, once. */
  firstTime?: boolean;
};

/** The bar under the dashboard, which leads to the chat with this person's case manager. */
export function CaseManagerChat({ navigation, phr, enrolment, firstTime }: Props) {
  const { bottom } = useSafeAreaInsets();
  const [latestMessage, setLatestMessage] = useState<LatestMessage>();
  const chatPopUpShown = useRef(false);
  const doctorInfo = enrolment.caseManager ?? {};
  const hasRoom = usePinned();

  const showSheet = (welcomeMode: boolean) =>
    QVActionSheet.show({
      customView: (
        <QVCdmChatActionSheet
          doctorInfo={doctorInfo}
          welcomeMode={welcomeMode}
          latestMessage={latestMessage}
          onDismiss={QVActionSheet.hide}
          openChatScreen={() => {
            QVActionSheet.hide();
            openCDMCase(enrolment, phr);
          }}
        />
      ),
    });

  const greet = useEffectEvent(() => {
    readLatestMessage(enrolment).then((message) => message && setLatestMessage(message));
    if (!firstTime || chatPopUpShown.current || !navigation.isFocused()) return;
    chatPopUpShown.current = true;
    showSheet(true);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: with each reading there may be a newer message
  useEffect(() => greet(), [enrolment]);

  return (
    <QVCdmChatHeader
      // In large letters the bar would cover much of the page.
      doctorInfo={hasRoom ? doctorInfo : { ...doctorInfo, specialty: undefined }}
      action={() => showSheet(false)}
      style={{ paddingBottom: bottom + 10 }}
    />
  );
}
