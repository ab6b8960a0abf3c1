import { useState } from 'react';
import { AnswerTiles } from '#/consultation/patient/AnswerTiles';
import type { PhrPerson } from '#/core/records/health';
import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isOwnPerson } from '#/phr/shared/relations';
import { denyPregnancy } from '#/pregnancy/shared/denyPregnancy';
import { countedFor, isPregnant, mayBreastfeed, pregnancyOf, saidMaybe } from '#/pregnancy/shared/isPregnant';
import { recordStart, settleStart } from '#/pregnancy/shared/startDay';
import { canRunSince, dueDay, isLongOverdue } from '#/pregnancy/shared/weeks';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { AnnouncedText } from '#/ui/text/announcements';
import { dayText } from '#/ui/text/dayText';
import { Text } from '#/ui/text/Text';
import type { SubmitData } from './stepContract';

type Answer = 'yes' | 'maybe' | 'no';

type Props = { user: PhrPerson } & (
  | { previewMode?: false; submitData: SubmitData<{ having_pregnancy: string }> }
  /** Asks for the date alone, and hands it over once it is recorded. */
  | { previewMode: true; submitData: SubmitData<string> }
);

/**
 * Asks whether the patient is pregnant, and since when. The pregnancy itself is recorded here, unless it is only a "maybe",
 * of which the doctor alone hears. Nothing that the record says is an answer for today: a pregnancy may have been lost since.
 */
export function QVConsultationPregnancy(props: Props) {
  const { user, previewMode } = props;
  const pregnancy = isPregnant(user) ? pregnancyOf(user) : undefined;
  // What was counted before she signed in may be her sister's.
  const own = pregnancy?.isGuests ? undefined : pregnancy;
  const counted = (own ?? countedFor(user))?.date_of_last_period_first_day;
  const [answer, setAnswer] = useState<Answer | undefined>(previewMode ? 'yes' : undefined);
  const [date, setDate] = useState((!previewMode && counted) || '');
  const [isDateWrong, setIsDateWrong] = useState(false);
  const [isOver, setIsOver] = useState(false);
  const isYes = answer === 'yes';
  // Its day may be reckoned back from an ultrasound, and no last period that she remembers.
  const isKnown = !previewMode && own !== undefined && !own.pregnancyType;

  const chooseDate = (chosen: string, field: QVTextFieldHandle) => {
    const isPossible = canRunSince(chosen);
    setIsDateWrong(!isPossible);
    setDate(isPossible ? chosen : '');
    if (!isPossible) field.clear();
  };

  const settle = () => settleStart(date, counted, user);
  const record = async (day: string): Promise<boolean> => {
    const response = await recordStart(day, user);
    if (response.code !== 200) showAllResponseMessage(response);
    return response.code === 200;
  };

  const [submit, isSaving] = useAction(async () => {
    if (props.previewMode) {
      const day = await settle();
      if (day && (await record(day))) await props.submitData(day);
      return;
    }
    // An older one must be over, whatever she says of today.
    if (!isOver && (answer === 'no' || isLongOverdue(pregnancyOf(user) ?? null))) {
      const isDenied = await denyPregnancy(user);
      if (isDenied === false) setAnswer('yes');
      if (!isDenied) return;
      setIsOver(true);
    }
    const isNew = isYes && date !== '' && !isKnown;
    const day = isNew ? await settle() : '';
    if (day === undefined) return;
    if (answer === 'maybe' && user.phr_id) saidMaybe.add(user.phr_id);
    else saidMaybe.remove(user.phr_id);
    await props.submitData(
      { having_pregnancy: answer === 'no' ? 'no' : 'yes' },
      day ? () => record(day) : undefined,
    );
  });

  const due = dayText(dueDay(date));
  // A mother who asks for a pregnant daughter would answer for her, into her own record.
  const isAsked = isPregnancyApp() && isOwnPerson(user);
  return (
    <StepFrame
      title={!previewMode && t('preQsGenericTitle')}
      actions={
        <QVButton
          label={t(previewMode ? 'completeProfileBtn' : 'continue')}
          disabled={!answer || (previewMode && !date)}
          loading={isSaving}
          onPress={submit}
        />
      }
    >
      {!previewMode && (
        <AnswerTiles
          question={t(isAsked ? 'areYouPregnant' : 'preQsAreYouPregnant')}
          options={[
            { value: 'yes', label: t('yes') },
            { value: 'maybe', label: t('maybe') },
            { value: 'no', label: t('no') },
          ]}
          chosen={answer}
          onChoose={setAnswer}
        />
      )}
      {answer && mayBreastfeed(user) && (
        <AnnouncedText style={styles.due}>{t('tellBreastfeeding')}</AnnouncedText>
      )}
      {isYes && !isKnown && (
        <QVTextField
          type="date"
          testID="preQsLastPeriodDate"
          mandatory={previewMode}
          placeholder={
            previewMode ? t('preQsLastPeriodDate') : `${t('preQsLastPeriodDate')} ${t('optional')}`
          }
          defaultValue={date}
          onChangeText={chooseDate}
        />
      )}
      {isYes && date !== '' && (
        <Text style={styles.due}>
          {isKnown ? `${t('pregnancy_due_date')} ${due}` : t('dueByThisDay', due)}
        </Text>
      )}
      {isYes && isDateWrong && (
        <AnnouncedText accessibilityRole="alert" style={QVTextField.style.errorLbl}>
          {t('pregnancyDateError')}
        </AnnouncedText>
      )}
    </StepFrame>
  );
}

const styles = createStyles({ due: { color: '$gray2', fontSize: '$12n', lineHeight: 24 } });
