import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { hasRecentChat, newsAfter, useChats } from '#/consultation/chat/history/unreadMessages';
import { askNothingOf } from '#/consultation/flow/checkPopUp';
import { ChatButton } from '#/consultation/records/ChatButton';
import { recordStyles } from '#/consultation/records/recordStyles';
import { isRecommended, questionOf } from '#/consultation/shared/consultationRecord';
import { deleteConsultation } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import type { ScreenProps } from '#/core/routes';
import { isTaken } from '#/core/service/responses';
import { removeKeptQuestion, updateLastConsultation } from '#/core/store/actions';
import { orLastReading } from '#/core/store/lastReadings';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { navigationItem } from '#/ui/buttons/headerButtons';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { QVLoader } from '#/ui/status/QVLoader';
import { ReplyView } from '#/ui/status/ReplyView';
import { announce } from '#/ui/text/announcements';
import { showMenu } from './detailsMenu';
import { loadDetails, noteSeen, saveUsefulness, trackOpened } from './loadDetails';
import { NoRecommendation } from './NoRecommendation';
import { QuestionBox } from './QuestionBox';
import { QVConsultationDrugsTab } from './QVConsultationDrugsTab';
import { QVConsultationLabsTab } from './QVConsultationLabsTab';
import { QVConsultationMainTab } from './QVConsultationMainTab';
import { TabStrip } from './TabStrip';
import { useChatDetailsCheck } from './useChatDetailsCheck';

type Params = {
  /** Links and messages carry it as text. */
  consultationId: number | string;
  deleteCallBack?: () => void;
};

/** One past consultation: the question, and what the doctor has recommended. */
export function QVConsultationDetails(props: ScreenProps<Params>) {
  // A message about another consultation may arrive while this one shows.
  return <Details key={props.route.params.consultationId} {...props} />;
}

function Details({ navigation, route }: ScreenProps<Params>) {
  const { consultationId, deleteCallBack } = route.params;
  const { bottom } = useSafeAreaInsets();
  const dispatch = useAppDispatch();
  const lastId = useAppSelector((state) => state.consultationInfo.lastConsultationInfo?.consultation_id);
  const [tab, setTab] = useState(0);
  useChatDetailsCheck(consultationId, navigation);

  const read = () => orLastReading(`consultation ${consultationId}`, () => loadDetails(consultationId));
  const reply = useReply(read, consultationId, { onData: trackOpened });
  const { data: record, update } = reply;

  // It may arrive while the member waits for it here.
  const hasRecommendation = record !== undefined && isRecommended(record);
  useEffect(() => {
    if (hasRecommendation) noteSeen(consultationId);
  }, [hasRecommendation, consultationId]);

  const [remove, isRemoving] = useAction(async () => {
    const response = await deleteConsultation({ consultation_id: consultationId });
    if (!isTaken(response)) return showAllResponseMessage(response);
    // The home's banners would lead to what is gone.
    if (lastId === Number(consultationId)) dispatch(updateLastConsultation(null));
    askNothingOf(Number(consultationId));
    // After a doctor who came in vain, the form of the next one holds it again.
    dispatch(removeKeptQuestion(questionOf(record ?? {})));
    deleteCallBack?.();
    closeScreen({ navigation, route });
    announce(t('deletedThis', questionOf(record ?? {}) ?? ''));
  });

  const openMenu = useEffectEvent(() => record && showMenu(record, remove));
  const isLoaded = record !== undefined;
  useEffect(() => {
    const button = () =>
      navigationItem({ icon: 'ic_more', label: t('moreTab'), size: 22, callBack: () => openMenu() });
    navigation.setOptions({ headerRight: isLoaded ? button : undefined });
  }, [navigation, isLoaded]);

  const rate = (score: number) => {
    saveUsefulness(Number(consultationId), score);
    update((last) => ({ ...last, recommendationUsefulLocalScore: score }));
  };

  return (
    <View style={recordStyles.screen}>
      <ReplyView reply={reply}>
        {(details) => (
          <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}>
            <QuestionBox record={details} />
            {hasRecentChat(details) && <RecentChat consultation={details} />}
            {hasRecommendation ? (
              <>
                <TabStrip recommendation={details.recommendationInfo} selected={tab} onSelect={setTab} />
                {tab === 0 && (
                  <QVConsultationMainTab
                    consultationDetails={details}
                    onRate={rate}
                    onShowImages={() => setTab(2)}
                  />
                )}
                {tab === 1 && <QVConsultationDrugsTab consultationDetails={details} />}
                {tab === 2 && <QVConsultationLabsTab consultationDetails={details} />}
              </>
            ) : (
              <NoRecommendation record={details} />
            )}
          </ScrollView>
        )}
      </ReplyView>
      <QVLoader visible={isRemoving} />
    </View>
  );
}

function RecentChat({ consultation }: { consultation: Consultation }) {
  const chats = useChats([consultation]);
  return <ChatButton consultation={consultation} news={newsAfter(chats, consultation)} />;
}

const styles = createStyles({ content: { gap: 16, padding: 16 } });
