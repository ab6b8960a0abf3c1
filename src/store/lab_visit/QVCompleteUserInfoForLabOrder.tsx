import { useEffect, useRef } from 'react';
import { View } from 'react-native';

import { QVPhoneNumberField, type QVPhoneNumberFieldHandle } from '#/account/shared/QVPhoneNumberField';
import { trackEvent } from '#/core/analytics';
import { getPhrData } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { LabVisit } from '#/core/records/orders';
import type { ScreenProps } from '#/core/routes';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { convertToEnglishNum } from '#/core/utils/numbers';
import { usePerson } from '#/phr/shared/usePerson';
import { Heading, Page } from '#/store/orders/pieces';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Waiting } from '#/ui/status/Waiting';
import { Text } from '#/ui/text/Text';
import type { LabVisitParams } from './labVisitParams';

const NATIONAL_ID = /^\d{10}$/;
const SHORTEST_PHONE = 9;

type Params = LabVisitParams & Pick<LabVisit, 'seller_branch_id'>;

/** Whose samples are taken. The fields start with what the patient's health record knows. */
export function QVCompleteUserInfoForLabOrder({ navigation, route }: ScreenProps<Params>) {
  const { consultation_id, consultationInfo, continueProcess, seller_branch_id = null } = route.params ?? {};
  const nameField = useRef<QVTextFieldHandle>(null);
  const idField = useRef<QVTextFieldHandle>(null);
  const phoneField = useRef<QVPhoneNumberFieldHandle>(null);

  const patient = useReply(() => getUserInfo(consultationInfo?.phr_id), '', {
    onData({ name }) {
      if (name && !nameField.current?.value()) nameField.current?.onChangeText(name);
    },
    onFailure: showAllResponseMessage,
    isAskedByHand: true,
  });
  const { national_no, member, phone: ownPhone } = patient.data ?? {};
  // A record that can't be read now leaves what the phone knows.
  const known = usePerson(consultationInfo?.phr_id ?? undefined);
  const phone = (member ? member.phone : ownPhone) ?? currentMember()?.phone ?? '';

  useEffect(() => {
    trackEvent('Lab test personal details page presented', { consultation_id });
  }, [consultation_id]);

  function nextStep() {
    const [name, nationalId, mobile] = [nameField.current, idField.current, phoneField.current];
    if (!name?.validate() || !nationalId?.validate() || !mobile?.validate()) return;

    const id = convertToEnglishNum(nationalId.value());
    if (!NATIONAL_ID.test(id)) return nationalId.showErrorMsg(t('edit_profile_error_nationality_id_length'));
    const phoneNum = mobile.value();
    const [, nationalNumber = ''] = phoneNum.split(' ');
    if (nationalNumber.length < SHORTEST_PHONE) return mobile.showErrorMsg(t('phoneNoDigit'));

    addToVisit({ name: name.value().trim(), id, phoneNum, seller_branch_id });
    if (!continueProcess) return;
    trackEvent('Lab test personal details submitted', { consultation_id });
    continueProcess();
  }

  return (
    <Page actions={<QVButton label={t('continue')} onPress={nextStep} />}>
      <Heading text={t('personInformation')} />
      <View>
        <QVTextField
          ref={nameField}
          testID="personName"
          placeholder={t('personName')}
          defaultValue={known?.name}
          mandatory
          regex={[{ regex: /\S/, msg: t('requiredField') }]}
        />
        {patient.isLoading ? (
          <Waiting />
        ) : (
          <>
            <QVTextField
              ref={idField}
              testID="theNationalityID"
              placeholder={t('theNationalityID')}
              defaultValue={String(national_no ?? '')}
              keyboardType="numeric"
              maxLength={10}
              mandatory
            />
            <Text style={QVTextField.style.placeholder}>{t('mobile_number')}</Text>
            <QVPhoneNumberField
              ref={phoneField}
              value={phone.replace(' ', '')}
              forceCountryCode={phone.length > 1 ? phone : undefined}
              autoDetect={false}
              twoBoxes
              onPress={(_, onDone) => navigation.navigate('QVSelectCountry', { onDone })}
            />
          </>
        )}
      </View>
    </Page>
  );
}

async function getUserInfo(id?: number | null): Promise<ApiResponse<Partial<PhrPerson>>> {
  if (!id) return { code: 200, data: {} };
  return getPhrData({ id, expand: 'member', fields: 'name, national_no, member.phone' });
}

function addToVisit(person: Partial<LabVisit>): void {
  const visit = Constants.userDataForLabOrder;
  Constants.userDataForLabOrder = visit && { ...visit, ...person };
}
