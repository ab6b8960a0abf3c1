import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import {
  ENROLMENT_CHATS,
  hasChat,
  type LatestMessage,
  openCDMCase,
  readLatestMessage,
} from '#/consultation/shared/programmeChat';
import { getCdmList } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { CdmUser } from '#/core/records/programmes';
import type { Navigation } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { useReply } from '#/ui/hooks/useReply';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { QVCdmChatActionSheet } from './QVCdmChatActionSheet';
import { QVCdmChatHeader } from './QVCdmChatHeader';

type Props = {
  navigation: Navigation;
  phr: PhrPerson;
  /** Right after the enrolment the case manager says hello, once. */
  firstTime?: boolean;
};

/** The bar under the dashboard, which leads to the chat with this person's case manager. */
export function CaseManagerChat({ navigation, phr, firstTime }: Props) {
  const { bottom } = useSafeAreaInsets();
  const [latestMessage, setLatestMessage] = useState<LatestMessage>();
  const chatPopUpShown = useRef(false);
  const { data: rows } = useReply(readEnrolments, phr.phr_id, { onFailure: showAllResponseMessage });
  const own = rows && enrolmentOf(rows, phr);
  const enrolment = own && hasChat(own) ? own : undefined;

  const showSheet = (own: CdmUser, welcomeMode: boolean) =>
    QVActionSheet.show({
      customView: (
        <QVCdmChatActionSheet
          doctorInfo={own.caseManager ?? {}}
          welcomeMode={welcomeMode}
          latestMessage={latestMessage}
          onDismiss={QVActionSheet.hide}
          openChatScreen={() => {
            QVActionSheet.hide();
            openCDMCase(own, phr);
          }}
        />
      ),
    });

  const greet = useEffectEvent(() => {
    if (!enrolment) return;
    readLatestMessage(enrolment).then((message) => message && setLatestMessage(message));
    if (!firstTime || chatPopUpShown.current || !navigation.isFocused()) return;
    chatPopUpShown.current = true;
    showSheet(enrolment, true);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: with each reading there may be a newer message
  useEffect(() => greet(), [rows]);

  if (!enrolment?.caseManager) return null;
  return (
    <QVCdmChatHeader
      doctorInfo={enrolment.caseManager}
      action={() => showSheet(enrolment, false)}
      style={{ paddingBottom: bottom + 10 }}
    />
  );
}

function readEnrolments() {
  const filter = { tw_patient_category_id: Constants.DIABETES_CATEGORY_ID() };
  return getCdmList({ expand: ENROLMENT_CHATS, filter });
}

/** The list is the whole family's. Its first row stands in only when it does not say whose it is. */
function enrolmentOf(rows: CdmUser[], { phr_id }: PhrPerson): CdmUser | undefined {
  const [first] = rows;
  return rows.find((row) => Number(row.phr_id) === Number(phr_id)) ?? (first?.phr_id ? undefined : first);
}
