import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useUnreadMessages } from '#/consultation/chat/history/unreadMessages';
import { recordStyles } from '#/consultation/records/recordStyles';
import { deleteConsultation } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import type { ScreenProps } from '#/core/routes';
import { updateLastConsultation } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { navigationItem } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { QVLoader } from '#/ui/status/QVLoader';
import { showMenu } from './detailsMenu';
import { hasRecommendation, loadDetails, noteSeen, saveUsefulness, trackOpened } from './loadDetails';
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

  const { data: record, update } = useReply(() => loadDetails(consultationId), consultationId, {
    onData: trackOpened,
    onFailure(response) {
      closeScreen({ navigation, route });
      showAllResponseMessage(response);
    },
  });

  // It may arrive while the member waits for it here.
  const isRecommended = record !== undefined && hasRecommendation(record);
  useEffect(() => {
    if (isRecommended) noteSeen(consultationId);
  }, [isRecommended, consultationId]);

  // The doctor may still answer in writing after the consultation.
  const hasOpenChat = record?.status === 'closed' && Boolean(Number(record.offlineChatService?.is_active));
  const unread = useUnreadMessages(navigation, consultationId, hasOpenChat);

  const [remove, isRemoving] = useAction(async () => {
    const response = await deleteConsultation({ consultation_id: consultationId });
    if (response.code !== 200 && response.code !== 204) return showAllResponseMessage(response);
    // The home's banners would lead to what is gone.
    if (lastId === Number(consultationId)) dispatch(updateLastConsultation(null));
    deleteCallBack?.();
    closeScreen({ navigation, route });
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
      {record && (
        <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}>
          <QuestionBox record={record} />
          {hasOpenChat && (
            <QVButton
              secondary={unread === 0}
              label={t(unread > 0 ? 'newMessageFromDoctor' : 'offline_chat_cta')}
              onPress={() =>
                navigate('QVNewChat', { offlineChat: { consultation_id: record.consultation_id } })
              }
            />
          )}
          {isRecommended ? (
            <>
              <TabStrip recommendation={record.recommendationInfo} selected={tab} onSelect={setTab} />
              {tab === 0 && (
                <QVConsultationMainTab
                  consultationDetails={record}
                  doctorReferralAction={record.doctorReferralAction}
                  onRate={rate}
                />
              )}
              {tab === 1 && <QVConsultationDrugsTab consultationDetails={record} />}
              {tab === 2 && <QVConsultationLabsTab consultationDetails={record} />}
            </>
          ) : (
            <NoRecommendation record={record} />
          )}
        </ScrollView>
      )}
      <QVLoader visible={!record || isRemoving} />
    </View>
  );
}

const styles = createStyles({ content: { gap: 16, padding: 16 } });
