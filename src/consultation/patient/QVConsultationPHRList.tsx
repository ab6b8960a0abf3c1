/*
 * Lists the persons on the member's record and carries the chosen one into the consultation. A tap
 * first links the person on the server and then hands the extended request to `Next`; a new person
 * comes back from the form through a callback and goes to `Next` without a link. Going back takes
 * another path: the consultation is given up, its question is kept, and the form is shown again.
 * The stored consultation is the shared state behind all three.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { LoggedUserImage } from '#/community/shared/LoggedUserImage';
import { linkPHR } from '#/consultation/flow/sendToDoctor';
import { consultationScreen, withoutConsultation } from '#/consultation/flow/steps';
import { Next } from '#/consultation/shared/Next';
import { giveUp } from '#/consultation/tracking/giveUp';
import { goBack, navigate, stackRoutes } from '#/core/navigation';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { keepQuestion, postConsultation } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isStockPicture } from '#/core/utils/people';
import { shownPersons } from '#/core/utils/shownPersons';
import { ageText } from '#/phr/shared/age';
import { isOwnPerson } from '#/phr/shared/relations';
import { AddRow } from '#/ui/buttons/AddRow';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVConsultationTemplate } from '#/ui/frame/QVConsultationTemplate';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { Text } from '#/ui/text/Text';
import { trackStep } from './trackStep';
import { withNewPatient, withPatient } from './withPatient';

/**
 * Sent for both ways of choosing; `source` tells the list from the form.
 */
const SUBMITTED = 'Consultation Phr Selection Submitted';

/** Asks whom the consultation is for. It exists by now, so leaving this screen cancels it. */
export function QVConsultationPHRList({ navigation, route }: ScreenProps<ConsultationRequest | undefined>) {
  const dispatch = useAppDispatch();
  const member = useAppSelector((state) => state.loggedUser);
  const stored = useAppSelector((state) => state.consultation);
  // The consultation that this screen was opened for may have been replaced since.
  const request = stored ?? route.params ?? {};
  // Says which row shows the spinner. `isChoosing` alone could not tell the rows apart.
  const [chosenId, setChosenId] = useState<number>();

  // An effect event sees the current member and request without being a dependency, so the effect
  // below runs once per mount and not at every change of the store.
  const announce = useEffectEvent(() => {
    if (member) trackStep('Consultation Phr Selection Presented', request);
  });
  useEffect(() => announce(), []);

  // A failed link does not stop the member. The request goes on without the mark `linked`, which
  // tells a person who is merely chosen from one whom the server has accepted.
  const [choose, isChoosing] = useAction(async (person: PhrPerson) => {
    setChosenId(person.phr_id);
    trackStep(SUBMITTED, request, { 'phr-id': person.phr_id, source: 'phr_list' });
    const linked = !(await linkPHR(request.id, person.phr_id)).failure;
    // Who went back meanwhile has cancelled the consultation.
    if (!navigation.isFocused()) return;
    // Spreading `false` adds no key, so after a failure `linked` stays as `withPatient` left it:
    // unset, even if the patient before had been linked.
    await Next({ ...withPatient(request, person), ...(linked && { linked }) });
  });

  // While a link runs, a second patient must not be started beside the first.
  const addPerson = () => {
    if (isChoosing) return;
    navigate('QVConsultationAddPHR', {
      // The promise is returned because the form waits for it before closing. No link is requested
      // here, so `withNewPatient` leaves the person still to be linked.
      onComplete(phrId, _name, person) {
        trackStep(SUBMITTED, request, { 'phr-id': phrId, source: 'phr_form' });
        return Next(withNewPatient(request, person));
      },
    });
  };

  const leave = () => {
    // Without a stored id nothing has to be cancelled, and only the navigation below remains.
    if (stored?.id) {
      giveUp(stored.id);
      // The question's text is taken out of the consultation and kept by itself, while the other
      // answers are stored again without what belonged to the cancelled one. The screen is set
      // back to the form, so the stored state no longer points to this step.
      const { questionBody, ...question } = withoutConsultation(stored);
      if (questionBody) dispatch(keepQuestion(questionBody));
      dispatch(postConsultation({ ...question, screen: consultationScreen.inConsultationForm }));
    }
    // The check of the phone closes the form, and the question would go with this screen.
    const hasForm = stackRoutes().some(({ name }) => name === 'QVConsultationForm');
    // `request` still holds the values of this render, so the question is there although the store
    // has just been changed. With a form in the stack, or no question to save, going back is
    // enough; otherwise the form replaces this screen and receives the question, such as 'A
    // cough'.
    if (hasForm || !request.questionBody) goBack();
    else navigation.replace('QVConsultationForm', request);
  };

  // Stands after the hooks, which React needs in the same order on every render, also once the
  // member is gone.
  if (!member) return null;
  return (
    <QVConsultationTemplate backAction={leave}>
      <StepFrame title={t('consPhrSelectTitle')} titleID="consPhrSelectTitle">
        {shownPersons(member.phrs ?? []).map((person, index) => (
          <PersonRow
            key={person.phr_id}
            person={person}
            index={index}
            isBusy={isChoosing && person.phr_id === chosenId}
            onPress={() => choose(person)}
          />
        ))}
        <AddRow label={t('consAddNewPhr')} onPress={addPerson} />
      </StepFrame>
    </QVConsultationTemplate>
  );
}

type RowProps = { person: PhrPerson; index: number; isBusy: boolean; onPress: () => void };

/**
 * Missing details vanish together with their separators: without a gender, the spoken label is
 * "Amal, 34 years" and the divider is not drawn. A stock picture is passed on as `false`, not as
 * the person's own image.
 */
function PersonRow({ person, index, isBusy, onPress }: RowProps) {
  // Becomes `false` for everybody else, which `filter(Boolean)` drops from the label.
  const me = isOwnPerson(person) && `(${t('me')})`;
  const gender = person.gender && t(person.gender);
  const age = ageText(person.date_of_birth);
  // The test ids count positions in the shown list and are not the persons' ids: the first row is
  // `phr_0`, whatever its `phr_id`.
  return (
    <Pressable
      testID={`phr_${index}`}
      accessibilityLabel={[me, person.name, gender, age].filter(Boolean).join(', ')}
      aria-busy={isBusy}
      onPress={onPress}
      style={({ pressed }) => [styles.row, (pressed || isBusy) && styles.chosen]}
    >
      <LoggedUserImage image={!isStockPicture(person.imageLink) && person.imageLink} />
      <View style={styles.lines}>
        <View style={styles.line}>
          {me ? (
            <Text testID="me" style={styles.me}>
              {me}
            </Text>
          ) : null}
          <Text testID={`username_${index}`} style={styles.name}>
            {person.name}
          </Text>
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

/**
 * `chosen` marks a row both under the finger and while its link runs, so the highlight does not
 * flicker in between.
 */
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
  chosen: { borderColor: '$primaryColor', backgroundColor: '$tagBackground' },
  lines: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  me: { color: '$gray3', fontSize: '$14n', lineHeight: 26 },
  name: { flexShrink: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  detail: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  divider: { width: 1, height: 12, backgroundColor: '$gray5' },
});
