import { useRef } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { startFollowUp } from '#/consultation/follow_up/followUpEntry';
import { recordStyles } from '#/consultation/records/recordStyles';
import { BookedFollowUp } from '#/consultation/shared/BookedFollowUp';
import { recall } from '#/consultation/shared/recall';
import { navigate, selectTab } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { TitleBar } from '#/ui/frame/TitleBar';
import { useAction } from '#/ui/hooks/useAction';
import { QVPaginatedList, type QVPaginatedListHandle } from '#/ui/lists/QVPaginatedList';
import { QVLoader } from '#/ui/status/QVLoader';
import { SignInOffer } from '#/ui/status/SignInOffer';
import { Text } from '#/ui/text/Text';
import { LatestCard } from './inboxCards';
import { PAGE_SIZE, readPage } from './inboxRequests';
import { NothingAsked } from './NothingAsked';
import { QVConsultationInboxRow } from './QVConsultationInboxRow';
import { useInbox } from './useInbox';

type Params = {
  /** Whose inbox it is. That of the member's own person lists the whole family. */
  phr?: PhrPerson;
  phrId?: PhrId;
  phr_id?: PhrId;
  /** Opened from a person's profile. */
  filtered?: boolean;
  /** 1 lists the consultations of health programmes in place of the others. */
  selectedTab?: 0 | 1;
};

/** The member's consultations, the newest first: a screen of the stack, and a tab in English. */
export function QVConsultationInbox({ navigation, route }: ScreenProps<Params>) {
  const memberId = useAppSelector((state) => state.loggedUser?.userId);
  const { phr, phr_id, phrId = phr_id, filtered = false, selectedTab } = route.params ?? {};
  const isTab = navigation.getState().type !== 'stack';
  return (
    <View style={recordStyles.screen}>
      {isTab && <TitleBar title={t('consultationsTab')} />}
      {memberId ? (
        <Inbox key={`${memberId} ${phrId}`} {...{ phr, phrId, filtered, selectedTab }} />
      ) : (
        <SignInOffer />
      )}
    </View>
  );
}

function Inbox({ phr, phrId, filtered, selectedTab }: Params) {
  const { bottom } = useSafeAreaInsets();
  const ownName = useAppSelector((state) => state.loggedUser?.myPhr?.name);
  const list = useRef<QVPaginatedListHandle<Consultation>>(null);
  const { whose, isSupported, unreadCount, bookedConsultation, lastConsultation } = useInbox(phr, phrId);
  const ofProgrammes = selectedTab === 1;
  const unfinished = filtered || ofProgrammes ? undefined : lastConsultation;
  const whoseName = phrId ? (phr?.name ?? ownName ?? '') : undefined;

  const [repeat, isRepeating] = useAction(async (consultationId: number) => {
    await recall({ consultationId });
    selectTab('QVCallDoctorTab');
  });

  const header = (
    <View style={[recordStyles.column, styles.block]}>
      {bookedConsultation && <BookedFollowUp consultation={bookedConsultation} />}
      {unfinished && isSupported && !bookedConsultation && (
        <LatestCard consultation={unfinished} onRepeat={() => repeat(unfinished.consultation_id)} />
      )}
      <Text accessibilityRole="header" style={recordStyles.heading}>
        {phr && unreadCount > 0
          ? t('flowOverView_number_of_consultation', ` ${unreadCount}`)
          : t('flowOverView_my_consultations')}
      </Text>
    </View>
  );

  return (
    <>
      <QVPaginatedList<Consultation>
        ref={list}
        fetchData={(offset) => readPage(offset, whose, ofProgrammes)}
        requestCapacity={PAGE_SIZE}
        idField="consultation_id"
        enablePullToRefresh
        ListHeaderComponent={ofProgrammes ? null : header}
        emptyView={
          !unfinished && (
            <NothingAsked
              icon="ic_no_data"
              isClosed={ofProgrammes}
              titleID="inboxConsultationEmptyLbl"
              title={`${t('inboxConsultationEmptyLbl')}${whoseName === undefined ? '' : ` ${t('relatedTo', whoseName)}`}`}
            />
          )
        }
        contentContainerStyle={{ paddingBottom: bottom + 24 }}
        renderItem={({ item, index }) => (
          <View style={styles.block}>
            <QVConsultationInboxRow
              index={index}
              item={item}
              openDetails={() =>
                navigate('QVConsultationDetails', {
                  consultationId: item.consultation_id,
                  deleteCallBack: () => list.current?.deleteItemById(item.consultation_id),
                })
              }
              openDoctorInfo={() => navigate('QVDaleelDetails', { locationId: item.location?.location_id })}
              onFollowUpClick={() => startFollowUp(item, 'inbox')}
            />
          </View>
        )}
      />
      <QVLoader visible={isRepeating} />
    </>
  );
}

const styles = createStyles({ block: { paddingHorizontal: 16, paddingTop: 16 } });
