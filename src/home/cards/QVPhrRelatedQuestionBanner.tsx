import { useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { setPhrData } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { Member } from '#/core/records/member';
import type { ApiResponse } from '#/core/service/serviceClient';
import { rememberMember } from '#/core/session/rememberMember';
import { updateUserField } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { shuffleArray } from '#/core/utils/lists';
import { look } from '#/home/look';
import { QVTermsAutoCompletePopUp, type TermRow } from '#/home/shared/QVTermsAutoCompletePopUp';
import { SectionTitle } from '#/home/shared/SectionTitle';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';
import { useAction } from '#/ui/useAction';
import { useLatest } from '#/ui/useLatest';
import { LoaderDots } from './LoaderDots';
import { RoundChoice } from './RoundChoice';
import { addTerms, missingQuestions, type TermQuestion } from './recordQuestions';

const PAUSE_MS = 2000;

const draw = (member: Member | null) => ({
  member,
  question: shuffleArray(missingQuestions(member?.myPhr))[0],
});

/** Asks, one at a time, for what the member's own health record still lacks. */
export function QVPhrRelatedQuestionBanner({ customContainer }: { customContainer?: StyleProp<ViewStyle> }) {
  const dispatch = useAppDispatch();
  const member = useAppSelector((state) => state.loggedUser);
  const own = useLatest(member?.myPhr);
  const [drawn, setDrawn] = useState(() => draw(member));
  if (drawn.member !== member) setDrawn(draw(member));

  const [save, isBusy] = useAction(async (request: () => Promise<ApiResponse<PhrPerson>>) => {
    const isSameMember = rememberMember();
    const response = await request();
    await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
    if (!isSameMember()) return;
    // The answer lacks what the member's record was expanded with.
    if (response.code === 200) dispatch(updateUserField({ myPhr: { ...own.current, ...response.data } }));
    else showAllResponseMessage(response);
  });

  const { question } = drawn;
  const phrId = member?.myPhr?.phr_id;
  if (!question || phrId === undefined) return null;

  const saveFields = (fields: object) => save(() => setPhrData(fields, phrId));
  const first = () => {
    trackEvent(question.eventName, { type: 'homepage' });
    if (!question.isTerm) saveFields({ gender: 'male' });
    else
      pickTerms(question, (terms) =>
        save(() =>
          addTerms(
            question,
            terms.map(({ id }) => id),
            phrId,
          ),
        ),
      );
  };
  const second = () =>
    saveFields(question.isTerm ? { [question.termRelatedKey]: 'no' } : { gender: 'female' });

  return (
    <View testID="record_question" style={[look.section, customContainer]}>
      <SectionTitle>{t(question.titleKey)}</SectionTitle>
      <View style={[look.card, styles.card]}>
        {isBusy ? (
          <LoaderDots />
        ) : (
          <View style={look.row}>
            {([0, 1] as const).map((place) => (
              <RoundChoice
                key={place}
                testID={`record_answer_${place}`}
                label={t(question.labels[place])}
                onPress={place === 0 ? first : second}
              >
                <View style={styles.circle}>
                  <QVImage source={question.icons[place]} style={{ size: 52 }} />
                </View>
              </RoundChoice>
            ))}
            <Text style={[look.note, look.rest]}>{t('phrRelatedBannerHint')}</Text>
          </View>
        )}
      </View>
    </View>
  );
}

function pickTerms(question: TermQuestion, onAddData: (terms: TermRow[]) => void): void {
  QVActionSheet.show({
    disableScroll: true,
    customView: (
      <QVTermsAutoCompletePopUp
        multiSelect
        type="term"
        termTypeId={question.termTypeId}
        mainTitle={t(question.searchTitleKey)}
        fieldPlaceholder={t(question.placeholderKey)}
        hintLabel={t(question.hintKey)}
        onAddData={onAddData}
      />
    ),
  });
}

const styles = createStyles({
  card: { minHeight: 132 },
  circle: {
    width: 74,
    height: 74,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 37,
    backgroundColor: 'white',
  },
});
