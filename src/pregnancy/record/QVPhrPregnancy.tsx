import { useEffect, useLayoutEffect, useState } from 'react';
import { LayoutAnimation, ScrollView, View } from 'react-native';
import type { ScreenProps } from '#/core/routes';
import { readMember } from '#/core/session/readMember';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isoDay } from '#/core/utils/dates';
import { dateOfDay } from '#/core/utils/days';
import { recordWhether } from '#/pregnancy/outcome/endPregnancy';
import { usePregnancyOutcome } from '#/pregnancy/outcome/usePregnancyOutcome';
import { isPregnant as isPregnantBySomeField } from '#/pregnancy/shared/isPregnant';
import { useHasPregnancy, usePregnancy } from '#/pregnancy/shared/usePregnancy';
import { isLongOverdue } from '#/pregnancy/shared/weeks';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVRadioCheck } from '#/ui/choices/QVRadioCheck';
import { DateWheel } from '#/ui/fields/DateWheel';
import { useAction } from '#/ui/hooks/useAction';
import { useLeaveCheck } from '#/ui/hooks/useDraft';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { askWhether } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { ReplyView } from '#/ui/status/ReplyView';
import { announce } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { DueDateField } from './DueDateField';
import { PregnancyStatus } from './PregnancyStatus';
import { isKeptFor, recordOwn } from './recordPregnancy';
import { useStart } from './useStart';

/** The member's own pregnancy in her health record: how far it has come, a new one, or its end. */
export function QVPhrPregnancy({ navigation }: ScreenProps) {
  // What the phone holds may be old or missing: a consultation and another phone record pregnancies too.
  const reply = useReply(readMember);
  const [hadOne] = useState(usePregnancy() !== null);

  if (reply.failure && hadOne) return <PregnancyForm navigation={navigation} />;
  return <ReplyView reply={reply}>{() => <PregnancyForm navigation={navigation} />}</ReplyView>;
}

function PregnancyForm({ navigation }: Pick<ScreenProps, 'navigation'>) {
  const member = useAppSelector((state) => state.loggedUser);
  const pregnancy = usePregnancy();
  const isOver = isLongOverdue(pregnancy);
  const { pregnancyStatusPopup, popups } = usePregnancyOutcome();

  /** What she has changed since she pressed "Modify". */
  const [edit, setEdit] = useState<{ isPregnant?: boolean }>();
  const isEditing = edit !== undefined;
  const hasPregnancy = useHasPregnancy();
  // Who has never been asked has said neither.
  const recorded = hasPregnancy || isPregnantBySomeField(member?.myPhr);
  const isPregnant = edit?.isPregnant ?? recorded;
  const start = useStart();
  useLeaveCheck(isEditing && (isPregnant !== recorded || start.isTold));

  useEffect(() => {
    if (!hasPregnancy) setEdit(undefined);
  }, [hasPregnancy]);

  const leave = () => {
    start.forget();
    setEdit(undefined);
  };

  /** Answers whether her record has it now. */
  const record = async (): Promise<boolean> => {
    if (!isPregnant) return recordWhether('no');
    if (!start.isKnown) return (await isDayUnknown()) === true && recordWhether('yes');
    const day = await start.settle();
    if (!day) return false;
    const response = await recordOwn(day);
    if (response && response.code !== 200) showAllResponseMessage(response);
    return response?.code === 200;
  };

  const [save, isSaving] = useAction(async () => {
    if (!isPregnant && hasPregnancy) return pregnancyStatusPopup();
    const isToRecord = isPregnant ? isKeptFor(member) : edit?.isPregnant === false;
    if (isToRecord && !(await record())) return;
    leave();
    if (isToRecord) announce(t('readingSaved'));
  });

  useLayoutEffect(() => {
    const press = () => {
      LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
      if (isEditing) save();
      else setEdit({});
    };
    navigation.setOptions({
      headerRight: () => (
        <TextButton
          testID="phr_edit"
          label={t(isEditing ? 'save' : 'modify')}
          color="white"
          onPress={press}
          style={styles.edit}
        />
      ),
    });
  }, [navigation, isEditing, save]);

  return (
    <ScrollView contentContainerStyle={styles.content}>
      {(!pregnancy || isOver) && <QVImage source="ic_pregnant_banner" style={styles.picture} />}
      {isEditing && !pregnancy && !isPregnant && <Text style={styles.none}>{t('ThereIsNoPregnancy')}</Text>}
      {(isEditing || !pregnancy) && (
        <View style={styles.question}>
          <Text style={styles.title}>{t('pre_question_check_pregnancy_question')}</Text>
          <QVRadioCheck
            radioButtons={[
              { label: t('yes'), value: 'yes', selected: isPregnant === true },
              { label: t('no'), value: 'no', selected: isPregnant === false },
            ]}
            onPress={([yes]) => setEdit({ isPregnant: Boolean(yes?.selected) })}
            containerStyle={styles.answers}
          />
        </View>
      )}
      {isEditing && isPregnant && (
        <View testID="pregnancy_date" style={styles.date}>
          <Text style={styles.title}>{t(start.isCounted ? 'pregnancyCountedSince' : 'lastPeriodDate')}</Text>
          <DateWheel
            mode="date"
            value={dateOfDay(start.lastPeriod)}
            maximumDate={new Date()}
            onChange={(turned) => start.tell({ lastPeriod: isoDay(turned) })}
          />
          <DueDateField start={start} />
          <QVButton label={t('pregnancyCallNowTranslatable')} loading={isSaving} onPress={save} />
        </View>
      )}
      {edit?.isPregnant === false && <QVButton label={t('save')} loading={isSaving} onPress={save} />}
      {!isEditing && isOver && <QVButton label={t('Pregnancy_over')} onPress={pregnancyStatusPopup} />}
      {!isEditing && !isOver && pregnancy && <PregnancyStatus pregnancy={pregnancy} />}
      {popups}
    </ScrollView>
  );
}

/** After a birth there may have been no period yet. */
const isDayUnknown = () =>
  askWhether({
    title: t('periodDayMissing'),
    body: t('periodDayLater'),
    yes: t('saveWithoutDay'),
    no: t('back'),
  });

const styles = createStyles({
  content: { gap: 16, padding: 16 },
  edit: { marginEnd: 8 },
  picture: { width: 140, height: 140, alignSelf: 'center' },
  none: { color: '$gray2', fontSize: '$14n', textAlign: 'center' },
  question: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: 8,
    paddingStart: 16,
    borderRadius: 16,
    backgroundColor: '$gray8',
  },
  answers: { flexDirection: 'row' },
  date: { gap: 16 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
});
