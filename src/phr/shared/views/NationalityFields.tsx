import { type Ref, useImperativeHandle, useRef } from 'react';

import { type Country, countryList } from '#/core/countries/countries';
import { navigate } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { saudiIdProblem } from '#/core/utils/saudiId';
import { countryName } from '#/ui/countries/CountryRow';
import type { CountryChoice } from '#/ui/countries/QVSelectCountry';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';

export type Nationality = { nationality?: Country; nationalId: string };

export function nationalityOf({ nationality_id, national_no }: PhrPerson): Nationality {
  return {
    nationality: countryList.find(({ country_id }) => country_id === Number(nationality_id ?? Number.NaN)),
    nationalId: String(national_no ?? ''),
  };
}

export type NationalityFieldsHandle = { validate(): boolean };

type Props = {
  ref: Ref<NationalityFieldsHandle>;
  form: Partial<Nationality>;
  onChange: (fields: Partial<Nationality>) => void;
};

/** Asks persons in Saudi Arabia for their nationality, and the number of their identity card. */
export function NationalityFields({ ref, form: { nationality, nationalId = '' }, onChange }: Props) {
  const nationalityField = useRef<QVTextFieldHandle>(null);
  const idField = useRef<QVTextFieldHandle>(null);

  useImperativeHandle(ref, () => ({
    validate() {
      const problem = saudiIdProblem(nationalId, nationality);
      idField.current?.showErrorMsg(problem ? t(problem) : '');
      return nationalityField.current?.validate() !== false && !problem;
    },
  }));

  return (
    <>
      <QVTextField
        ref={nationalityField}
        testID="nationality"
        editable={false}
        mandatory
        rightIcon="ic_arrow_down"
        placeholder={t('edit_profile_nationality')}
        value={nationality && countryName(nationality)}
        onPress={() =>
          navigate('QVSelectCountry', {
            nationalitySelection: true,
            onDone: ({ item }: CountryChoice) => onChange({ nationality: item }),
          })
        }
      />
      <QVTextField
        ref={idField}
        testID="national_id"
        placeholder={t('edit_profile_nationality_id')}
        defaultValue={nationalId}
        onChangeText={(text) => onChange({ nationalId: text })}
        keyboardType="number-pad"
        maxLength={10}
      />
    </>
  );
}
