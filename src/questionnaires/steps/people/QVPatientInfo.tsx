/*
 * Asks for gender and birth date, and for the marital status once these two describe an adult. The
 * starting values come from the patient's record, with a gender handed on by an earlier step as
 * fallback. What is shown and what is required are derived from state on each render, so a changed
 * birth date can bring the status question up or take it away. Saving goes through changePerson,
 * and the step answers only on code 200; another code shows the response and leaves the form as it
 * is.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';

import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { calculateAge } from '#/core/time/dates';
import { earliestChildBirth, isAdult } from '#/phr/shared/age';
import { changePerson } from '#/phr/shared/changePerson';
import { isOwnPerson } from '#/phr/shared/relations';
import { GenderTiles } from '#/phr/shared/views/GenderTiles';
import type { StepProps } from '#/questionnaires/shared/stepContract';
import type { Gender } from '#/ui/choices/QVGenderSelector';
import { TickRow } from '#/ui/choices/TickRow';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';
import { StepButton } from '../StepButton';
import { handOnGender } from './handOnGender';

/**
 * Each value has three uses: it is the React key, it is sent as marital_status, and it completes a
 * text key such as female_single or male_single.
 */
const maritalStatuses = ['single', 'married', 'widow', 'divorced'] as const;

/** Completes a patient's gender, birth date and marital status, and answers once they are saved. */
export function QVPatientInfo(props: StepProps<'patientInfo'>) {
  // Nothing that was entered for one patient is offered for the next.
  return <Facts key={props.phrId} {...props} />;
}

function Facts({ phrId, phrInfo = {}, isCdm, loading, onAddAnswer }: StepProps<'patientInfo'>) {
  // The record wins over the gender handed on in Constants, and '' stands for none. This is read
  // only when the component mounts, so a later handOnGender does not change an open form.
  const [gender, setGender] = useState((phrInfo.gender || Constants.gender || '') as Gender | '');
  const [date_of_birth, setBirthDate] = useState(phrInfo.date_of_birth ?? '');
  // Starts unset, so an adult's form cannot be saved before a status is pressed.
  const [marital_status, setMaritalStatus] = useState<string>();
  const dateField = useRef<QVTextFieldHandle>(null);
  // The age is calculated only when both facts are there, so calculateAge does not get an empty
  // date.
  const isStatusAsked = Boolean(gender && date_of_birth) && isAdult({ age: calculateAge(date_of_birth) });
  // The status counts only while it is asked: a child's form is complete with gender and birth
  // date alone.
  const isComplete = gender && date_of_birth && (!isStatusAsked || marital_status);

  const chooseGender = (chosen: Gender) => {
    setGender(chosen);
    handOnGender(chosen);
    // The result is not used: the gender is already set, whatever the check of the date says.
    dateField.current?.validate();
  };

  const [save, isSaving] = useAction(async () => {
    // A status that was chosen stays in state when the birth date is then changed to a child's.
    // The condition keeps that leftover, such as 'married', out of the request.
    const response = await changePerson(phrId, {
      gender,
      date_of_birth,
      ...(isStatusAsked && { marital_status }),
    });
    // The facts are saved on the person by now, so the answer carries no data.
    if (response.code === 200) onAddAnswer(undefined);
    else showAllResponseMessage(response);
  });

  return (
    <StepFrame
      title={t('pre_question_define_basic_info')}
      actions={
        <StepButton isCdm={isCdm} loading={loading || isSaving} disabled={!isComplete} onPress={save} />
      }
    >
      <GenderTiles chosen={gender} isCdm={isCdm} onChoose={chooseGender} />
      <QVTextField
        ref={dateField}
        type="date"
        mandatory
        isCdm={isCdm}
        upperPlaceHolder={t('birthdayPlaceholder')}
        placeholder={t('pre_question_age_question')}
        defaultValue={date_of_birth}
        maxDate={isOwnPerson(phrInfo) ? earliestChildBirth().toDate() : new Date()}
        onChangeText={setBirthDate}
      />
      {isStatusAsked && (
        <View accessibilityRole="radiogroup">
          <Text style={QVTextField.style.placeholder}>{t('marital_status')}</Text>
          {maritalStatuses.map((status) => (
            <TickRow
              key={status}
              isRound
              isCdm={isCdm}
              label={t(gender === 'female' ? `female_${status}` : `male_${status}`)}
              isTicked={status === marital_status}
              onPress={() => setMaritalStatus(status)}
            />
          ))}
        </View>
      )}
    </StepFrame>
  );
}
