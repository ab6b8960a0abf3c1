/*
 * Puts the question browser together: the call to ask, a banner for a waiting consultation and the
 * filter controls form the header of one paginated list. useQuestionFilter holds the choices,
 * which FilterBox shows and changes and fetchQuestions turns into a request. The list stays
 * mounted when the filter changes, so a layout effect tells it through its ref to load again. Rows
 * pass through withFirstAnswer before a cell draws them.
 */
import { useLayoutEffect, useRef } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLeftConsultation } from '#/consultation/shared/running';

import { navigate } from '#/core/navigation';
import type { FreeQuestion } from '#/core/records/questions';
import type { ScreenProps } from '#/core/routes';
import { asMember } from '#/core/session/session';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVHomeHeader } from '#/home/shared/QVHomeHeader';
import { QVWaitingDoctorBanner } from '#/home/shared/QVWaitingDoctorBanner';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { TitleBar } from '#/ui/frame/TitleBar';
import { QVImage } from '#/ui/icons/QVImage';
import { QVPaginatedList, type QVPaginatedListHandle } from '#/ui/lists/QVPaginatedList';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { Text } from '#/ui/text/Text';
import { ArabicOnlyNotice } from '../shared/QVArabicOnlyBanner';
import { QVNewDashboardQuestionCell } from '../shared/QVNewDashboardQuestionCell';
import { FilterBox } from './FilterBox';
import { listStyles } from './listStyles';
import { QVConsultDoctor } from './QVConsultDoctor';
import { fetchQuestions, withFirstAnswer } from './questionFilter';
import { type QuestionsParams, useQuestionFilter } from './useQuestionFilter';

/**
 * An index counted from zero: the consultation card follows the second row, and a list of one
 * question has none.
 */
const ROW_BEFORE_BANNER = 1;

/** The doctors' answers to free questions, to browse and search. A tab, or a screen above the tabs. */
export function QVLatestQuestions({ navigation, route }: ScreenProps<QuestionsParams>) {
  const member = useAppSelector((state) => state.loggedUser);
  // Not enough by itself: the banner below also needs a logged-in member.
  const isWaiting = useLeftConsultation() !== null;
  const { top } = useSafeAreaInsets();
  // The reload effect compares `filter` by identity, so a new object with equal contents would
  // also start the list again.
  const choices = useQuestionFilter(route.params);
  const { filter } = choices;
  // The same component serves two routes. As a tab it has no title bar, so it fills the inset
  // under the status bar itself; above the tabs it shows a title and a way back.
  const isTab = route.name === 'QVQuestionsTab';

  // Before the list's own first load, after which it would draw its header anew under the typing finger.
  const list = useRef<QVPaginatedListHandle<FreeQuestion>>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: every new filter starts the list again
  useLayoutEffect(() => list.current?.reloadData(), [filter]);

  // Layout effects run after the commit, so at a reload the list has already been given a
  // `fetchData` that closes over the new filter. The header is passed as an element, not as an
  // inline component: a component created anew in each render would be remounted, and the search
  // field would lose its text and focus.
  return (
    <View style={listStyles.page}>
      {isTab ? (
        <View style={[styles.statusBar, { height: top }]} />
      ) : (
        <TitleBar title={t('questions_and_answers')} start={navigationBack(() => navigation.goBack())} />
      )}
      <QVPaginatedList
        ref={list}
        idField="question_id"
        fetchData={(offset) => fetchQuestions(filter, offset)}
        renderItem={(row) => <QuestionRow {...row} />}
        emptyView={<QVNoResult smallStyle title={t('noResultTitle')} />}
        contentContainerStyle={listStyles.rows}
        ListHeaderComponent={
          <>
            {isTab && <QVHomeHeader isShort />}
            <CallToAsk />
            {member && isWaiting && (
              <View style={styles.waiting}>
                <QVWaitingDoctorBanner />
              </View>
            )}
            <FilterBox {...choices} />
          </>
        }
      />
      <ArabicOnlyNotice />
    </View>
  );
}

/**
 * The card is drawn within the row before it and is no item of the list, so it doesn't count
 * towards the offset of the next page.
 */
function QuestionRow({ item, index }: { item: FreeQuestion; index: number }) {
  return (
    <>
      <QVNewDashboardQuestionCell item={withFirstAnswer(item)} index={index} showTags />
      {index === ROW_BEFORE_BANNER && <QVConsultDoctor />}
    </>
  );
}

/**
 * The navigation is handed to asMember as a callback, which leaves it to asMember when the form
 * opens. The pregnancy picture comes first among the children, so the texts and the doctor are
 * drawn over it.
 */
function CallToAsk() {
  return (
    <View style={styles.call}>
      {isPregnancyApp() && (
        <Image
          aria-hidden
          source={require('#/assets/pregBGmed_new.png')}
          resizeMode="cover"
          style={[StyleSheet.absoluteFill, styles.background]}
        />
      )}
      <View style={styles.callTexts}>
        <Text accessibilityRole="header" style={styles.callTitle}>
          {t('doYouHaveMedicalQuestion')}
        </Text>
        <QVButton
          testID="askQuestion"
          label={t('overviewBtnFreeQ')}
          oldStyle
          removeShadow
          onPress={() => asMember(() => navigate('QVAskFreeQuestion'))}
        />
      </View>
      <QVImage source="male_doctor" style={styles.doctor} />
    </View>
  );
}

/**
 * `statusBar` has no height here because the inset is known only on rendering. `waiting` shares
 * the background of `call` and has no top padding, so that the two look like one block.
 */
const styles = createStyles({
  statusBar: { backgroundColor: '$primaryColor' },
  call: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingHorizontal: 16,
    paddingVertical: 12,
    backgroundColor: '$tagBackground',
  },
  background: { width: '100%', height: '100%', opacity: 0.12 },
  callTexts: { flex: 1, alignItems: 'flex-start', gap: 10 },
  callTitle: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  doctor: { width: 104, height: 104 },
  waiting: { padding: 16, paddingTop: 0, backgroundColor: '$tagBackground' },
});
