import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { LoggedUserImage } from '#/community/shared/LoggedUserImage';
import { linkPHR } from '#/consultation/flow/sendToDoctor';
import { consultationScreen, giveBackQuestion, withoutConsultation } from '#/consultation/flow/steps';
import { Next } from '#/consultation/shared/Next';
import { leaveUnsent } from '#/consultation/tracking/giveUp';
import { goBack, navigate, stackRoutes } from '#/core/navigation';
import type { ConsultationRequest } from '#/core/records/consultations';
import { type PhrPerson, WIFE } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { postConsultation } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isStockPicture } from '#/core/utils/people';
import { ageText } from '#/phr/shared/age';
import { accountOwner, isOwnPerson, lacksWife } from '#/phr/shared/relations';
import { personName } from '#/phr/shared/shortName';
import { leavesAnswers } from '#/questionnaires/shared/answersGiven';
import { AddRow } from '#/ui/buttons/AddRow';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVConsultationTemplate } from '#/ui/frame/QVConsultationTemplate';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { Text } from '#/ui/text/Text';
import { trackStep } from './trackStep';
import { withNewPatient, withPatient } from './withPatient';

const SUBMITTED = 'Consultation Phr Selection Submitted';

/** Asks whom the consultation is for. It exists by now, so leaving this screen cancels it. */
export function QVConsultationPHRList({ navigation, route }: ScreenProps<ConsultationRequest | undefined>) {
  const dispatch = useAppDispatch();
  const member = useAppSelector((state) => state.loggedUser);
  const stored = useAppSelector((state) => state.consultation);
  // The consultation that this screen was opened for may have been replaced since.
  const request = stored ?? route.params ?? {};
  const [chosenId, setChosenId] = useState<number>();

  const announce = useEffectEvent(() => {
    if (member) trackStep('Consultation Phr Selection Presented', request);
  });
  useEffect(() => announce(), []);

  const [choose, isChoosing] = useAction(async (person: PhrPerson) => {
    setChosenId(person.phr_id);
    if (!(await leavesAnswers(person.phr_id))) return;
    trackStep(SUBMITTED, request, { 'phr-id': person.phr_id, source: 'phr_list' });
    const linked = !(await linkPHR(request.id, person.phr_id)).failure;
    // Who went back meanwhile has cancelled the consultation.
    if (!navigation.isFocused()) return;
    await Next({ ...withPatient(request, person), ...(linked && { linked }) });
  });

  const addPerson = async (relation?: number) => {
    if (isChoosing || !(await leavesAnswers())) return;
    navigate('QVConsultationAddPHR', {
      relation,
      onComplete(phrId, _name, person) {
        trackStep(SUBMITTED, request, { 'phr-id': phrId, source: 'phr_form' });
        return Next(withNewPatient(request, person));
      },
    });
  };

  const leave = () => {
    if (stored?.id) {
      leaveUnsent(stored.id);
      giveBackQuestion(stored);
      const { questionBody, ...question } = withoutConsultation(stored);
      dispatch(postConsultation({ ...question, screen: consultationScreen.inConsultationForm }));
    }
    // The check of the phone closes the form, and the question would go with this screen.
    const hasForm = stackRoutes().some(({ name }) => name === 'QVConsultationForm');
    if (hasForm || !request.questionBody) goBack();
    else navigation.replace('QVConsultationForm', request);
  };

  if (!member) return null;
  const others = listed(member.unlisted?.map(personName) ?? []);
  return (
    <QVConsultationTemplate backAction={leave}>
      <StepFrame title={t('consPhrSelectTitle')} titleID="consPhrSelectTitle">
        {lacksWife(member) && (
          <View style={styles.above}>
            <AddRow label={t('consultationForWife')} onPress={() => addPerson(WIFE)} />
          </View>
        )}
        {member.phrs?.map((person, index) => (
          <PersonRow
            key={person.phr_id}
            person={person}
            index={index}
            isBusy={isChoosing && person.phr_id === chosenId}
            isClosed={isChoosing && person.phr_id !== chosenId}
            onPress={() => choose(person)}
          />
        ))}
        <AddRow
          label={t(pregnancyValue('phr_list_add_child', 'consAddNewPhr'))}
          onPress={() => addPerson()}
        />
        {isPregnancyApp() && member.gender !== 'male' && (
          <Text style={styles.note}>{t('adultGoesUnderOwnName')}</Text>
        )}
        {others && <Text style={styles.note}>{t('othersHaveRecords', others)}</Text>}
      </StepFrame>
    </QVConsultationTemplate>
  );
}

type RowProps = { person: PhrPerson; index: number; isBusy: boolean; isClosed: boolean; onPress: () => void };

function PersonRow({ person, index, isBusy, isClosed, onPress }: RowProps) {
  const name = personName(person);
  const owner = person.name && isOwnPerson(person) && `(${accountOwner(person.gender)})`;
  const gender = person.gender && t(person.gender);
  const age = ageText(person.date_of_birth);
  return (
    <Pressable
      testID={`phr_${index}`}
      accessibilityLabel={[name, owner, gender, age].filter(Boolean).join(', ')}
      aria-busy={isBusy}
      disabled={isClosed}
      onPress={onPress}
      style={({ pressed }) => [styles.row, (pressed || isBusy) && styles.chosen, isClosed && styles.closed]}
    >
      <LoggedUserImage image={!isStockPicture(person.imageLink) && person.imageLink} />
      <View style={styles.lines}>
        <View style={styles.line}>
          <Text testID={`username_${index}`} style={styles.name}>
            {name}
          </Text>
          {owner ? (
            <Text testID="me" style={styles.owner}>
              {owner}
            </Text>
          ) : null}
        </View>
        <View style={styles.line}>
          {gender ? (
            <Text testID={`gender_${index}`} style={styles.detail}>
              {gender}
            </Text>
          ) : null}
          {gender && age ? <View style={styles.divider} /> : null}
          {age ? (
            <Text testID={`age_${index}`} style={styles.detail}>
              {age}
            </Text>
          ) : null}
        </View>
      </View>
      {isBusy && <ActivityIndicator aria-label={t('pleaseWait')} color={themeValue('$primaryColor')} />}
    </Pressable>
  );
}

const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 10,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  above: { marginBottom: 10 },
  chosen: { borderColor: '$primaryColor', backgroundColor: '$tagBackground' },
  closed: { opacity: 0.5 },
  lines: { flex: 1 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  owner: { color: '$gray2', fontSize: '$12n', lineHeight: 26 },
  name: { flexShrink: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  detail: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  note: { marginTop: 12, color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  divider: { width: 1, height: 12, backgroundColor: '$gray5' },
});
