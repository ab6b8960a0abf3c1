import { useRef, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import {
  ENROLMENT_CHATS,
  hasChat,
  type LatestMessage,
  openCDMCase,
  readLatestMessage,
} from '#/consultation/shared/programmeChat';
import { getCdmList } from '#/core/endpoints';
import { useEvent } from '#/core/events';
import type { PhrPerson } from '#/core/records/health';
import type { CdmUser } from '#/core/records/programmes';
import type { Navigation } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { useReply } from '#/ui/hooks/useReply';
import { useReturn } from '#/ui/hooks/useReturn';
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
  const [enrolment, setEnrolment] = useState<CdmUser>();
  const [latestMessage, setLatestMessage] = useState<LatestMessage>();
  const chatPopUpShown = useRef(false);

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

  const { reload } = useReply(readEnrolments, phr.phr_id, {
    onData(rows) {
      if (rows.length === 0) return;
      const own = enrolmentOf(rows, phr);
      setEnrolment(own);
      if (!own || !hasChat(own)) return;
      readLatestMessage(own).then((message) => message && setLatestMessage(message));
      if (!firstTime || chatPopUpShown.current || !navigation.isFocused()) return;
      chatPopUpShown.current = true;
      showSheet(own, true);
    },
    onFailure(response) {
      setEnrolment(undefined);
      showAllResponseMessage(response);
    },
  });
  useEvent('updateCdmChatInfo', reload);
  useReturn(navigation, reload);

  if (!enrolment?.caseManager || !hasChat(enrolment)) return null;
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
