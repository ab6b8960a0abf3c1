import { useEffect, useLayoutEffect, useState } from 'react';
import { LayoutAnimation, ScrollView, View } from 'react-native';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isoDay } from '#/core/time/dates';
import { dateOfDay } from '#/core/time/days';
import { usePregnancyOutcome } from '#/pregnancy/outcome/usePregnancyOutcome';
import { usePregnancy } from '#/pregnancy/shared/usePregnancy';
import { isLongOverdue } from '#/pregnancy/shared/weeks';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVRadioCheck } from '#/ui/choices/QVRadioCheck';
import { DateWheel } from '#/ui/fields/DateWheel';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';
import { PregnancyStatus } from './PregnancyStatus';
import { isEligible, recordPregnancy } from './recordPregnancy';

/** The member's own pregnancy in her health record: how far it has come, a new one, or its end. */
export function QVPhrPregnancy({ navigation }: ScreenProps) {
  const member = useAppSelector((state) => state.loggedUser);
  const pregnancy = usePregnancy();
  const isOver = isLongOverdue(pregnancy);
  const { pregnancyStatusPopup, popups } = usePregnancyOutcome();

  /** What she has changed since she pressed "Modify". */
  const [edit, setEdit] = useState<{ isPregnant?: boolean; date?: Date }>();
  const isEditing = edit !== undefined;
  const isPregnant = edit?.isPregnant ?? pregnancy !== null;
  const date = edit?.date ?? dateOfDay(pregnancy?.date_of_last_period_first_day);
  const isDateMissing = isEditing && isPregnant && !date;

  const hasNone = pregnancy === null;
  useEffect(() => {
    if (hasNone) setEdit(undefined);
  }, [hasNone]);

  const [save, isSaving] = useAction(async () => {
    if (!isPregnant) return pregnancy ? pregnancyStatusPopup() : setEdit(undefined);
    if (!date) return;
    if (!member?.myPhr || !isEligible(member, member.myPhr)) return setEdit(undefined);

    const response = await recordPregnancy(isoDay(date), member.myPhr);
    if (response.code !== 200) return showAllResponseMessage(response);
    setEdit(undefined);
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
          disabled={isDateMissing}
          onPress={press}
          style={styles.edit}
        />
      ),
    });
  }, [navigation, isEditing, isDateMissing, save]);

  return (
    <ScrollView contentContainerStyle={styles.content}>
      {(!pregnancy || isOver) && <QVImage source="ic_pregnant_banner" style={styles.picture} />}
      {isEditing && !pregnancy && <Text style={styles.none}>{t('ThereIsNoPregnancy')}</Text>}
      {(isEditing || !pregnancy) && (
        <View style={styles.question}>
          <Text style={styles.title}>{t('pre_question_check_pregnancy_question')}</Text>
          <QVRadioCheck
            radioButtons={[
              { label: t('yes'), value: 'yes', selected: isPregnant },
              { label: t('no'), value: 'no', selected: !isPregnant },
            ]}
            onPress={([yes]) => setEdit({ ...edit, isPregnant: Boolean(yes?.selected) })}
            containerStyle={styles.answers}
          />
        </View>
      )}
      {isEditing && isPregnant && (
        <View testID="pregnancy_date" style={styles.date}>
          <Text style={styles.title}>{t('lastPeriodDate')}</Text>
          <DateWheel
            mode="date"
            value={date}
            maximumDate={new Date()}
            onChange={(turned) => setEdit({ ...edit, date: turned })}
          />
          <QVButton
            label={t('pregnancyCallNowTranslatable')}
            disabled={isDateMissing}
            loading={isSaving}
            onPress={save}
          />
        </View>
      )}
      {!isEditing && isOver && <QVButton label={t('Pregnancy_over')} onPress={pregnancyStatusPopup} />}
      {!isEditing && !isOver && pregnancy && <PregnancyStatus pregnancy={pregnancy} />}
      {popups}
    </ScrollView>
  );
}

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
