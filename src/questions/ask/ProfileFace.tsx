/*
 * Shows a profile form filled with what the member's record already holds, and saves it in one
 * request. The fields keep their own input; this component holds only refs, through which the
 * button first validates and then reads them. The outcome of saveMember decides what follows: on
 * true onSaved tells the parent, which swaps this form for the question, and otherwise the form
 * stays with its input. While the save runs, isSaving sets the container to loading.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import { latestBirth } from '#/account/shared/leastAge';
import { saveMember } from '#/account/shared/saveMember';
import type { Member } from '#/core/records/member';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { getGenderKey } from '#/core/utils/people';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVGenderSelector, type QVGenderSelectorHandle } from '#/ui/choices/QVGenderSelector';
import { EMAIL } from '#/ui/fields/emailRule';
import type { QVTextFieldHandle } from '#/ui/fields/fieldProps';
import { NAME } from '#/ui/fields/nameRule';
import { QVFormContainer } from '#/ui/fields/QVFormContainer';
import { QVTextField } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { Text } from '#/ui/text/Text';

/** Asks for what the doctors need to know of a member, before the question. */
export function ProfileFace({ member, onSaved }: { member: Member; onSaved: () => void }) {
  // The inputs are uncontrolled: the member's values are only their defaults, and a later change
  // of the member prop is not copied into these refs.
  const firstName = useRef<QVTextFieldHandle>(null);
  const lastName = useRef<QVTextFieldHandle>(null);
  const email = useRef<QVTextFieldHandle>(null);
  const birthday = useRef<QVTextFieldHandle>(null);
  // The selector is not a text field, but its handle offers validate() and value() too, so it can
  // go through the same check and be read the same way.
  const gender = useRef<QVGenderSelectorHandle>(null);

  const [saveMemberInfo, isSaving] = useAction(async () => {
    // map() calls validate() on each of the five fields before the results are judged. Chaining
    // the calls with && would stop at the first failure and leave the later fields unchecked. A
    // missing ref yields undefined, which counts as a failure.
    const checks = [firstName, lastName, birthday, email, gender].map((field) => field.current?.validate());
    if (!checks.every(Boolean)) return;
    // Values are read only after the checks have passed. In contrast to the basic info step of the
    // questionnaires, the email is mandatory here and is sent without a condition.
    const isSaved = await saveMember({
      first_name: firstName.current?.value(),
      last_name: lastName.current?.value(),
      gender: gender.current?.value(),
      date_of_birth: birthday.current?.value(),
      email: email.current?.value(),
    });
    // A false result ends here without a message from this form, and the button can be pressed
    // again.
    if (isSaved) onSaved();
  });

  // The two name fields share these rules: each must be filled in and match NAME, or the message
  // applies.
  const name = { mandatory: true, regex: [{ regex: NAME, msg: t('validAlphapitical') }] };
  return (
    <QVFormContainer
      containerType="scroll"
      title={t('completeProfile')}
      subTitle={t('free_qa_complete_profile_description')}
      loading={isSaving}
    >
      <View style={styles.fields}>
        <QVTextField
          ref={firstName}
          {...name}
          placeholder={t('firstName')}
          defaultValue={member.first_name ?? ''}
        />
        <QVTextField
          ref={lastName}
          {...name}
          placeholder={t('lastName')}
          defaultValue={member.last_name ?? ''}
        />
        <QVTextField
          ref={email}
          mandatory
          keyboardType="email-address"
          autoCapitalize="none"
          regex={[{ regex: EMAIL, msg: t('inputValidationError') }]}
          placeholder={t('email')}
          defaultValue={member.email ?? ''}
        />
        <QVTextField
          ref={birthday}
          type="date"
          mandatory
          placeholder={t('birthday')}
          defaultValue={member.date_of_birth ?? ''}
          maxDate={latestBirth()}
        />
        <View>
          <Text style={QVTextField.style.placeholder}>{t('gender')}</Text>
          <QVGenderSelector ref={gender} selected={member.gender ? getGenderKey(member.gender) : ''} />
        </View>
        <QVButton
          testID="saveProfile"
          label={t('completeProfileBtn')}
          removeShadow
          onPress={saveMemberInfo}
          containerStyle={styles.save}
        />
      </View>
    </QVFormContainer>
  );
}

const styles = createStyles({
  fields: { gap: 4, marginTop: 16 },
  save: { marginVertical: 16 },
});
