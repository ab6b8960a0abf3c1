import { useRef } from 'react';
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';

const email = { regex: '^\\S+@\\S+\\.\\S+$', msg: t('emailValidationError') };
const digits = { regex: '^[0-9]*$', msg: t('invalidPhoneNumber') };

export function QVTextFieldSection() {
  const fields = useRef(new Set<QVTextFieldHandle>());
  const add = (field: QVTextFieldHandle | null) => {
    if (field) fields.current.add(field);
  };
  return (
    <View>
      <QVTextField
        ref={add}
        placeholder={t('firstName')}
        mandatory
        autoComplete="name"
        textContentType="name"
      />
      <QVTextField
        ref={add}
        placeholder={t('email')}
        regex={[email]}
        keyboardType="email-address"
        autoComplete="email"
        textContentType="emailAddress"
      />
      <QVTextField
        ref={add}
        placeholder={t('mobileNumber')}
        regex={[digits]}
        keyboardType="phone-pad"
        autoComplete="tel"
        defaultValue="0790000000"
        leftIcon="ic_phone_reskin"
      />
      <QVTextField
        ref={add}
        placeholder={t('birthdayPlaceholder')}
        mandatory
        datepicker
        maxDate={new Date()}
      />
      <QVTextField ref={add} placeholder={t('drugsAdd_time')} type="time" datepicker />
      <QVTextField
        placeholder={t('dosage')}
        type="list"
        list={['0.25', '0.5', '1', '1.5', '2', '2.5', '3']}
      />
      <QVTextField placeholder={t('addNotes')} multiline />
      <QVTextField placeholder={t('country')} disabled defaultValue="+962" />
      <QVButton
        testID="save"
        label={t('save')}
        onPress={() => {
          for (const field of fields.current) field.validate();
        }}
      />
    </View>
  );
}
