/*
 * Lists the consultations that have an offline chat under three tabs, with the row of a
 * programme's case manager above them. The paged inbox, the enrolments and the unread counts load
 * independently, so rows can be drawn before their counts arrive. The selected tab decides both
 * the inbox filter and whether the programme's row is there. Counts and last messages are looked
 * up by the address that channelUrl makes of a consultation id or a group id.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { previewOf } from '#/consultation/chat/messages';
import { channelUrl } from '#/consultation/chat/providers/hostedAccount';
import { NothingAsked } from '#/consultation/records/inbox/NothingAsked';
import { ENROLMENT_CHATS, hasChat, openCDMCase } from '#/consultation/shared/programmeChat';
import { trackEvent } from '#/core/analytics';
import { getCdmList, getConsultationInbox } from '#/core/endpoints';
import { pushScreen } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import type { ScreenProps } from '#/core/routes';
import { pregnancyValue } from '#/core/settings/edition';
import { localName } from '#/core/text/localName';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { shortName } from '#/phr/shared/shortName';
import { Tabs } from '#/ui/choices/Tabs';
import { useReply } from '#/ui/hooks/useReply';
import { pageAt } from '#/ui/lists/pageAt';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { ChatRow } from './ChatRow';
import { getUnreadMessages, type UnreadMessages } from './unreadMessages';

const PAGE = 15;
/**
 * Shared by the tab's entry and the test that hides the programme's row, so the two can't drift
 * apart.
 */
const ENDED_TAB = 2;

/**
 * Each tabId must equal its position, because fetchData uses the selected id as an index into this
 * list. The first tab has no filter and so gets active and ended chats alike.
 */
const tabsInfo = [
  { tabId: 0, label: 'All', filter: undefined },
  { tabId: 1, label: 'ActiveMessaging', filter: { offline_chat_service_is_active: 1 } },
  { tabId: ENDED_TAB, label: 'EndedMessages', filter: { offline_chat_service_is_active: 0 } },
] as const;

type Params = {
  /**
   * A tabId. It sets the first selection, and a later change of the param doesn't move the tab.
   */
  selectedTab?: number;
  /** The enrolment whose chat opens at once. */
  chat_service_id?: number | string;
  /**
   * Gives the programme's row its text until getUnreadMessages answers. Its result then replaces
   * this map as a whole.
   */
  latestMsgList?: UnreadMessages['latestMsgList'];
};

/** The chats that go on after a consultation, and the one with a programme's case manager. */
export function QVOfflineChatList({ navigation, route }: ScreenProps<Params>) {
  const { chat_service_id, latestMsgList = {} } = route.params ?? {};
  const [selectedTab, setSelectedTab] = useState(route.params?.selectedTab ?? 0);
  const [unread, setUnread] = useState<UnreadMessages>({ unreadChat: {}, latestMsgList });

  const enrolments = useReply(() => getCdmList({ expand: ENROLMENT_CHATS }), '', {
    onData(rows) {
      // Compared as text, since the route may carry "5" where the record has 5.
      const asked = rows.find((one) => String(one.tw_user_patient_category_id) === String(chat_service_id));
      if (!asked || !hasChat(asked)) return;
      // Cleared before the chat opens. Otherwise the next reply with the enrolments would open the
      // same chat again.
      navigation.setParams({ chat_service_id: undefined });
      openCDMCase(asked);
    },
  });
  // The first enrolment with both a chat and a case manager. It is undefined while the enrolments
  // load and on the ended tab.
  const programme = selectedTab === ENDED_TAB ? undefined : enrolments.data?.find(hasChat);

  useEffect(() => {
    trackEvent('Offline Chat Presented');
    // An undefined result changes nothing, so the last messages handed over by the route stay.
    getUnreadMessages().then((counted) => counted && setUnread(counted));
  }, []);

  const fetchData = (offset: number) => {
    // Enrolments that failed get another try whenever the list asks for a page. The page doesn't
    // wait for them.
    if (enrolments.failure) enrolments.reload();
    const filter = tabsInfo[selectedTab]?.filter;
    return getConsultationInbox({
      expand: 'phr,member,serviceQuestion,offlineChatService,location,location.avatar',
      fields: 'consultation_id,phr,member.name,serviceQuestion.question_body',
      page: pageAt(offset, PAGE),
      'per-page': PAGE,
      has_offline_chat_service: 1,
      sort: '-consultation_id',
      ...(filter && { filter }),
    });
  };

  const renderItem = ({ item, index }: { item: Consultation; index: number }) => {
    const url = channelUrl(item.consultation_id);
    // Number comes first because Boolean("0") would be true. A missing flag becomes NaN, which
    // counts as ended.
    const isActive = Boolean(Number(item.offlineChatService?.is_active));
    const open = () => {
      // The badge goes at the press, without asking the server again. Both objects are copied, so
      // extraData changes and the list draws its rows anew.
      setUnread((last) => ({ ...last, unreadChat: { ...last.unreadChat, [url]: 0 } }));
      if (isActive) pushScreen('QVNewChat', { offlineChat: item });
      else pushScreen('QVChatLog', { consultationId: item.consultation_id, offlineChat: item });
    };
    return (
      <ChatRow
        place={index}
        picture={item.location?.avatar}
        name={localName(item.location)}
        tag={shortName(item.phr?.name)}
        line={item.serviceQuestion?.question_body}
        isActive={isActive}
        unread={isActive ? unread.unreadChat[url] : 0}
        onPress={open}
      />
    );
  };

  // The text "Programme" as its place keeps its test ids apart from those of the numbered rows. No
  // unread is passed, so this row has no badge.
  const programmeRow = programme && (
    <ChatRow
      isActive
      place="Programme"
      picture={programme.caseManager?.avatar}
      name={localName(programme.caseManager)}
      line={previewOf(unread.latestMsgList[channelUrl(programme.chatService?.group_id)] ?? '')}
      onPress={() => openCDMCase(programme)}
    />
  );

  // The key mounts a new list for each tab, so pages loaded with one filter don't mix with
  // another's. The empty view is held back while the programme's row is there, since the screen
  // then isn't empty.
  return (
    <View style={styles.page}>
      <Tabs
        tabs={tabsInfo.map(({ tabId, label }) => ({ id: tabId, label: t(label), testID: `tab${tabId}` }))}
        selected={selectedTab}
        onSelect={setSelectedTab}
      />
      <QVPaginatedList
        key={selectedTab}
        idField="consultation_id"
        requestCapacity={PAGE}
        fetchData={fetchData}
        renderItem={renderItem}
        extraData={unread}
        ListHeaderComponent={programmeRow}
        emptyView={
          !programme && (
            <NothingAsked
              icon="ic_newNotification"
              tintColor={pregnancyValue(themeValue('$secondaryColor'), undefined)}
              titleID="offline_chat_empty"
              title={t('offline_chat_empty')}
            />
          )
        }
      />
    </View>
  );
}

const styles = createStyles({
  page: { flex: 1 },
});
