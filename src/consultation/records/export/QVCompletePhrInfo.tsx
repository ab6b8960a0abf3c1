/*
 * Loads a person and shows one of three things: a loader, a notice that nothing is missing, or a
 * form. The form asks for the fields that lacks() reports and for the address. Most values stay
 * inside the fields and are read through refs when saving; the nationality is kept in state, since
 * it is picked on another screen. Both the notice and a successful save end in finish, which calls
 * onDone and then closes the screen.
 */
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { recordStyles } from '#/consultation/records/recordStyles';
import { trackEvent } from '#/core/analytics';
import { countryList } from '#/core/countries/countries';
import { getPhrData } from '#/core/endpoints';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { saudiIdProblem } from '#/core/utils/saudiId';
import { changePerson } from '#/phr/shared/changePerson';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { QVMeasureField, type QVMeasureFieldHandle } from '#/phr/shared/views/QVMeasureField';
import { device } from '#/platform/device';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVGenderSelector, type QVGenderSelectorHandle } from '#/ui/choices/QVGenderSelector';
import { countryName } from '#/ui/countries/CountryRow';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { EmptySection } from '#/ui/status/EmptySection';
import { QVLoader } from '#/ui/status/QVLoader';
import { Text } from '#/ui/text/Text';
import { completionOf, isComplete, lacks, locationOf } from './completion';

type Props = ScreenProps<{
  phr_id?: PhrId;
  /** Runs once nothing is missing, before the screen closes. */
  onDone: () => void;
}>;

/** Asks for what a prescription must say of a person and the health record does not hold yet. */
export function QVCompletePhrInfo(props: Props) {
  const { phr_id, onDone } = props.route.params;
  usePersonTitle(props.navigation, t('consultation_details_complete_phr_info_title'), phr_id);
  // The address is requested along with the person because isComplete, locationOf and the address
  // field all read phrAddress.
  const { data } = useReply(() => getPhrData({ id: phr_id, expand: 'phrAddress' }), phr_id, {
    // There is no person to build a form from, so the screen closes and the reason is shown after
    // that.
    onFailure(response) {
      closeScreen(props);
      showAllResponseMessage(response);
    },
  });
  // After a save the person is not loaded or checked again: the 200 from changePerson is enough to
  // go on.
  const finish = () => {
    onDone();
    closeScreen(props);
  };

  if (!data) return <QVLoader visible />;
  if (isComplete(data)) return <NothingMissing onContinue={finish} />;
  // The form is mounted only once the person is there, so its initial state and default values can
  // be taken from phrInfo on the first render.
  return <Form {...props} phrInfo={data} onSaved={finish} />;
}

function NothingMissing({ onContinue }: { onContinue: () => void }) {
  // The empty dependency list sends the event once per mount, not on each render. The void keeps
  // the effect from returning a value, which React would take for a cleanup function.
  useEffect(() => void trackEvent('Prescription Export Presented', { Platform: device.os }), []);
  const action = { label: t('continue'), onPress: onContinue };
  return <EmptySection icon="ic_done" title={t('delivery_service_desc')} action={action} />;
}

type FormProps = Props & { phrInfo: PhrPerson; onSaved: () => void };

function Form({ phrInfo, onSaved, navigation, route }: FormProps) {
  const { phr_id } = route.params;
  const { bottom } = useSafeAreaInsets();
  // Number() lets an id stored as text match, so '45' finds country 45, while a missing id becomes
  // NaN and matches nothing. The country is looked up even if its field is not shown, because
  // validate needs it to check the national number.
  const [nationality, setNationality] = useState(() =>
    countryList.find(({ country_id }) => country_id === Number(phrInfo.nationality_id)),
  );
  // Each of these refs stays null while its field is not rendered. The optional calls below then
  // give undefined, which marks the field as not asked.
  const name = useRef<QVTextFieldHandle>(null);
  const birthDate = useRef<QVTextFieldHandle>(null);
  const gender = useRef<QVGenderSelectorHandle>(null);
  const weight = useRef<QVMeasureFieldHandle>(null);
  const country = useRef<QVTextFieldHandle>(null);
  const nationalNumber = useRef<QVTextFieldHandle>(null);
  const address = useRef<QVTextFieldHandle>(null);

  const validate = (): boolean => {
    // The weight is checked first and by itself: if it fails, the other fields are not validated
    // in this round.
    if (weight.current && !weight.current.validate()) return false;
    // Mapping over all three, instead of stopping at the first failure, lets each field show its
    // own error. A field that is not rendered gives undefined, which does not count as a failure.
    const results = [country, nationalNumber, address].map((field) => field.current?.validate());
    const problem = saudiIdProblem(nationalNumber.current?.value().trim() ?? '', nationality);
    // This follows the field's own validation, so its message is the last one set on the number
    // field.
    if (problem) nationalNumber.current?.showErrorMsg(t(problem));
    // Only an explicit false blocks: [undefined, true, true] passes, [undefined, true, false] does
    // not.
    return !problem && !results.includes(false);
  };

  const [saveData, isSaving] = useAction(async () => {
    if (!validate()) return;
    // Fields that were not asked arrive as undefined. The nationality needs the check on its ref
    // for this, because its state may hold a country even when the field is hidden.
    const update = completionOf(phrInfo, {
      name: name.current?.value(),
      date_of_birth: birthDate.current?.value(),
      gender: gender.current?.value(),
      weight: weight.current?.value(),
      nationality_id: country.current ? nationality?.country_id : undefined,
      national_no: nationalNumber.current?.value(),
      address: address.current?.value() ?? '',
    });
    const response = await changePerson(phr_id, update);
    // A refusal leaves the form mounted with what was entered, so the member can correct it and
    // press again.
    if (response.code !== 200) return showAllResponseMessage(response);
    onSaved();
  });

  // The choice comes back through onDone into state, which feeds both the text of the read-only
  // field and the check of the national number.
  const chooseCountry = () =>
    navigation.navigate('QVSelectCountry', {
      nationalitySelection: true,
      onDone: ({ item }) => setNationality(item),
    });

  // Unlike the fields above it, the address is shown without a condition and starts with the
  // stored text. The city can only be read here, and it appears only when locationOf finds usable
  // coordinates.
  return (
    <KeyboardScrollView
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[styles.form, { paddingBottom: bottom + 24 }]}
    >
      <Text style={[recordStyles.text, styles.below]}>{t('drugDeliveryCompleteProfile')}</Text>
      {lacks(phrInfo, 'name') && <QVTextField ref={name} placeholder={t('name')} />}
      {lacks(phrInfo, 'date_of_birth') && (
        <QVTextField
          ref={birthDate}
          type="date"
          maxDate={new Date()}
          placeholder={t('birthdayPlaceholder')}
        />
      )}
      {lacks(phrInfo, 'gender') && (
        <View style={styles.below}>
          <Text style={QVTextField.style.placeholder}>{t('gender')}</Text>
          <QVGenderSelector ref={gender} />
        </View>
      )}
      {lacks(phrInfo, 'weight') && (
        <QVMeasureField ref={weight} name="weight" mandatory placeholder={`${t('weight')} (${t('KG')})`} />
      )}
      {lacks(phrInfo, 'nationality_id') && (
        <QVTextField
          ref={country}
          mandatory
          editable={false}
          rightIcon="ic_arrow_down"
          placeholder={t('edit_profile_nationality')}
          value={nationality && countryName(nationality)}
          onPress={chooseCountry}
        />
      )}
      {lacks(phrInfo, 'national_no') && (
        <QVTextField
          ref={nationalNumber}
          mandatory
          maxLength={10}
          placeholder={t('edit_profile_nationality_id_mandatory')}
        />
      )}
      <QVTextField
        ref={address}
        defaultValue={phrInfo.phrAddress?.address ?? ''}
        placeholder={t('consultation_details_complete_phr_info_address')}
      />
      {locationOf(phrInfo) && (
        <View style={styles.below}>
          <Text style={QVTextField.style.placeholder}>{t('select_city')}</Text>
          <Text style={recordStyles.text}>{phrInfo.phrAddress?.city?.name_ar}</Text>
        </View>
      )}
      <QVButton label={t('continue')} loading={isSaving} onPress={saveData} containerStyle={styles.button} />
    </KeyboardScrollView>
  );
}

const styles = createStyles({
  form: { padding: 16 },
  below: { marginBottom: 16 },
  button: { marginTop: 8 },
});
