import { useEffect, useEffectEvent, useRef } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { openCDMCase } from '#/consultation/shared/programmeChat';
import { useLatestMessage } from '#/consultation/shared/useLatestMessage';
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
  const { latest, unread } = useLatestMessage(enrolment);
  const chatPopUpShown = useRef(false);
  const doctorInfo = enrolment.caseManager ?? {};
  const hasRoom = usePinned();

  const showSheet = (welcomeMode: boolean) =>
    QVActionSheet.show({
      customView: (
        <QVCdmChatActionSheet
          doctorInfo={doctorInfo}
          welcomeMode={welcomeMode}
          latestMessage={latest}
          onDismiss={QVActionSheet.hide}
          openChatScreen={() => {
            QVActionSheet.hide();
            openCDMCase(enrolment, phr);
          }}
        />
      ),
    });

  const greet = useEffectEvent(() => {
    if (!firstTime || chatPopUpShown.current || !navigation.isFocused()) return;
    chatPopUpShown.current = true;
    showSheet(true);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another screen may have been in front before
  useEffect(() => greet(), [enrolment]);

  return (
    <QVCdmChatHeader
      // In large letters the bar would cover much of the page, and the sheet says it too.
      doctorInfo={hasRoom ? doctorInfo : { ...doctorInfo, specialty: undefined }}
      unread={unread}
      action={() => showSheet(false)}
      style={{ paddingBottom: bottom + 10 }}
    />
  );
}
