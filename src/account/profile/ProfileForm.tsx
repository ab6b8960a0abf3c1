/*
 * Lets members edit their profile and saves only what differs from the stored record. The values
 * shown are the stored ones with the member's edits laid over them, so a change that reaches the
 * store from elsewhere appears unless that field was edited here. Saving validates the fields,
 * sends the differences through saveProfile, closes the screen and then calls onCompleteInfo. The
 * same comparison decides whether leaving needs a confirmation. The phone, e-mail, password and
 * picture are handled by their own components or screens and are not part of the save.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PhoneOfMember } from '#/account/phone/PhoneOfMember';
import { latestBirth } from '#/account/shared/leastAge';
import type { Member } from '#/core/records/member';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { arabicNum } from '#/core/utils/numbers';
import { getGenderKey } from '#/core/utils/people';
import { changedFields } from '#/phr/shared/changedFields';
import { NationalityFields, type NationalityFieldsHandle } from '#/phr/shared/views/NationalityFields';
import { QVButton } from '#/ui/buttons/QVButton';
import { type Gender, QVGenderSelector, type QVGenderSelectorHandle } from '#/ui/choices/QVGenderSelector';
import { useFieldPlaces } from '#/ui/fields/fieldPlaces';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { NAME } from '#/ui/fields/nameRule';
import { QVTextField, type QVTextFieldHandle, type QVTextFieldProps } from '#/ui/fields/QVTextField';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { useBackCheck } from '#/ui/hooks/useBackCheck';
import { useFields } from '#/ui/hooks/useFields';
import { askFirst } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { QVLoader } from '#/ui/status/QVLoader';
import { Text } from '#/ui/text/Text';
import { PasswordLink } from './PasswordLink';
import { QVEditProfileImage } from './QVEditProfileImage';
import { readSaudiDetails, type SaudiDetails } from './saudiDetails';
import { saveProfile } from './saveProfile';

export type ProfileParams = {
  /** Opens the chooser for a new picture at once. */
  changeImage?: boolean;
  /** A clinic booking asks for what it needs of the member, and for nothing else. */
  hideNonBookingFields?: boolean;
  /** Follows a successful save. */
  onCompleteInfo?: () => void;
};

/**
 * The places that a failed check can scroll to. The address is missing because it has no check.
 */
type FieldName = 'firstName' | 'lastName' | 'birthDate' | 'gender' | 'nationality' | 'email';

/**
 * Most keys are the names that the service uses, so they can be sent as they are; sentFields
 * converts the two that differ. An empty gender means that none is chosen, and the Saudi details
 * are absent until they have been read.
 */
type Form = {
  first_name: string;
  last_name: string;
  date_of_birth: string;
  gender: Gender | '';
} & Partial<SaudiDetails>;

type Props = ScreenProps<ProfileParams> & { member: Member };

/** The form of the member's profile. */
export function ProfileForm({ member, navigation, route }: Props) {
  const { changeImage, hideNonBookingFields: isBooking = false, onCompleteInfo } = route.params;
  const { bottom } = useSafeAreaInsets();
  // Stays null outside Saudi Arabia, in a booking, before the read ends and when it fails. The
  // nationality and address fields are then not drawn, so nobody can overwrite values that were
  // never loaded.
  const [saudi, setSaudi] = useState<SaudiDetails | null>(null);
  const [isChangingPicture, setIsChangingPicture] = useState(false);
  const { scrollView, placeOf, show } = useFieldPlaces<FieldName>();

  // A ref stays null while its field is not drawn, and validate relies on that.
  const firstName = useRef<QVTextFieldHandle>(null);
  const lastName = useRef<QVTextFieldHandle>(null);
  const birthDate = useRef<QVTextFieldHandle>(null);
  const genderField = useRef<QVGenderSelectorHandle>(null);
  const nationality = useRef<NationalityFieldsHandle>(null);
  const email = useRef<QVTextFieldHandle>(null);

  // Rebuilt from the member on every render, so it follows the store and is not a snapshot from
  // when the form opened.
  const stored: Form = {
    first_name: member.first_name ?? '',
    last_name: member.last_name ?? '',
    date_of_birth: member.date_of_birth ?? '',
    gender: genderOf(member),
    ...saudi,
  };
  const [edits, change] = useFields<Partial<Form>>({});
  // Edits win over stored values. If the store goes from Sara to Sarah while only last_name is
  // edited, first_name becomes Sarah and still counts as unchanged.
  const form: Form = { ...stored, ...edits };

  const readSaudiFields = useEffectEvent(async () => {
    if (Constants.COUNTRY_CODE !== 'SA' || isBooking) return;
    setSaudi(await readSaudiDetails());
  });
  // The empty list makes this run once on mounting; a later change of country or route parameters
  // does not start another read.
  useEffect(() => void readSaudiFields(), []);

  /** Every field says what is wrong with it; the first that does comes into sight. */
  const validate = () => {
    // Building the list calls validate on every field before any result is looked at, so all the
    // errors appear together. The order is that of the screen, which makes the first failure the
    // topmost one.
    const checks: [FieldName, boolean | undefined][] = [
      ['firstName', firstName.current?.validate()],
      ['lastName', lastName.current?.validate()],
      ['birthDate', birthDate.current?.validate()],
      ['gender', genderField.current?.validate()],
      ['nationality', nationality.current?.validate()],
      ['email', email.current?.validate()],
    ];
    // Compared with false on purpose: undefined comes from a field that is not drawn, such as the
    // gender in the pregnancy edition, and must not block the save.
    const wrong = checks.find(([, isValid]) => isValid === false);
    if (wrong) show(wrong[0]);
    return !wrong;
  };

  // Any early return leaves the form open with its edits intact, so the member can correct them
  // and try again.
  const [save, isSaving] = useAction(async () => {
    Keyboard.dismiss();
    if (!validate()) return;
    // The pregnancy edition has no field for the gender.
    const before = { ...sentFields(stored), gender: member.gender ? stored.gender : '' };
    // Without a stored gender, before holds an empty one. In the pregnancy edition the form's
    // value is then "female", which differs and is sent along with the save although nobody chose
    // it.
    const changes = changedFields(before, sentFields(form));
    // With no changes nothing is updated, but the member is still read again, and a failure of
    // that read comes back as a refusal.
    const refusal = await saveProfile(changes, member.userId ?? member.member_id);
    if (refusal) return showAllResponseMessage(refusal);
    // The screen closes before the callback runs, so whatever the booking opens next is not on top
    // of this form or closed in its place.
    closeScreen({ navigation, route });
    onCompleteInfo?.();
  });

  // Uses the stored gender as it is, unlike the save. The gender that the pregnancy edition fills
  // in is therefore no edit, and leaving an untouched form asks nothing.
  const isChanged = Object.keys(changedFields(sentFields(stored), sentFields(form))).length > 0;
  // The check is off while a save runs, because the save closes the screen itself while the edits
  // still differ from what was stored.
  useBackCheck(isChanged && !isSaving, (leave) => askFirst({ title: t('confirmBackMsg') }, leave));

  // The e-mail field is read-only and shows the member's address directly, so a change made on
  // QVChangeEmail appears here without passing through the edits. It is mandatory only for a
  // booking, where an empty one stops the save. The loader covers both a save and a change of
  // picture.
  return (
    <View style={styles.screen}>
      <KeyboardScrollView
        ref={scrollView}
        contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}
      >
        {!isBooking && (
          <QVEditProfileImage
            autoOpen={changeImage}
            onLoaderStart={() => setIsChangingPicture(true)}
            onLoaderEnd={() => setIsChangingPicture(false)}
          />
        )}
        <View {...placeOf('firstName')}>
          <NameField
            ref={firstName}
            testID="firstName"
            placeholder={t('firstName')}
            defaultValue={form.first_name}
            onChangeText={(first_name) => change({ first_name })}
          />
        </View>
        <View {...placeOf('lastName')}>
          <NameField
            ref={lastName}
            testID="lastName"
            placeholder={t('lastName')}
            defaultValue={form.last_name}
            onChangeText={(last_name) => change({ last_name })}
          />
        </View>
        <View {...placeOf('birthDate')}>
          <QVTextField
            ref={birthDate}
            datepicker
            type="date"
            mandatory
            placeholder={t('birthday')}
            defaultValue={form.date_of_birth}
            onChangeText={(date_of_birth) => change({ date_of_birth })}
            maxDate={latestBirth()}
          />
        </View>
        {!isPregnancyApp() && (
          <View {...placeOf('gender')} style={styles.gender}>
            <Text style={QVTextField.style.placeholder}>{t('gender')}</Text>
            <QVGenderSelector
              ref={genderField}
              selected={form.gender}
              onChoose={(gender) => change({ gender })}
            />
          </View>
        )}
        {saudi && (
          <View {...placeOf('nationality')}>
            <NationalityFields ref={nationality} form={form} onChange={change} />
          </View>
        )}
        <PhoneOfMember member={member} />
        {saudi && (
          <QVTextField
            testID="profile_address"
            placeholder={t('edit_profile_address')}
            defaultValue={form.address}
            onChangeText={(address) => change({ address })}
          />
        )}
        <View {...placeOf('email')}>
          <QVTextField
            ref={email}
            testID="profile_email"
            editable={false}
            mandatory={isBooking}
            rightIcon="ic_edit_reskin"
            placeholder={t('email')}
            value={member.email}
            onPress={() => navigation.navigate('QVChangeEmail')}
          />
        </View>
        {!isBooking && <PasswordLink />}
        <QVButton
          testID="profile_save_btn"
          label={t('profile_save_btn')}
          onPress={save}
          containerStyle={styles.save}
        />
      </KeyboardScrollView>
      <QVLoader visible={isSaving || isChangingPicture} />
    </View>
  );
}

/**
 * Both sides of each comparison pass through here, so they are compared in the form in which they
 * would be sent. The country shrinks to its id, and the national id goes through arabicNum unless
 * it is empty or missing.
 */
function sentFields({ nationality: country, nationalId: id, ...fields }: Form) {
  return { ...fields, nationality_id: country?.country_id, national_id: id && arabicNum(id) };
}

/**
 * There is no mandatory flag: an empty name fails the pattern and gets the same message as a
 * malformed one.
 */
function NameField(props: QVTextFieldProps) {
  return <QVTextField {...props} regex={[{ regex: NAME, msg: t('inputValidationError') }]} />;
}

/**
 * Turns the stored wording into the key that the selector uses. A member without a gender counts
 * as female in the pregnancy edition and as not chosen elsewhere.
 */
const genderOf = ({ gender }: Member): Gender | '' =>
  gender ? getGenderKey(gender) : pregnancyValue('female', '');

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { padding: 20 },
  gender: { marginBottom: 20 },
  save: { marginTop: 16 },
});
