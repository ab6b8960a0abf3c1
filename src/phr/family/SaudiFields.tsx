/*
 * Asks for nationality, and for an address unless the person lives with the member. It keeps no
 * state: values come in through `form`, and edits go out through `onChange`.
 */
import type { Ref } from 'react';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { NationalityFields, type NationalityFieldsHandle } from '#/phr/shared/views/NationalityFields';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { QVTextField } from '#/ui/fields/QVTextField';
import type { SaudiForm } from './personFields';

type Props = {
  ref: Ref<NationalityFieldsHandle>;
  form: Partial<SaudiForm>;
  /**
   * Gets only the fields that changed, such as `{ address: 'Riyadh' }`, so the parent must merge
   * them into what it holds.
   */
  onChange: (fields: Partial<SaudiForm>) => void;
};

/** What is asked of persons in Saudi Arabia alone. */
export function SaudiFields({ ref, form, onChange }: Props) {
  // Ticking the box hides the address field but leaves `address` in the form, so unticking shows
  // the text again.
  const { address, livesWithMember = false } = form;
  return (
    <>
      <NationalityFields ref={ref} form={form} onChange={onChange} />
      <QVCheckBox
        label={t('add_edit_phr_use_parent_address')}
        checked={livesWithMember}
        valueChanged={(isTicked) => onChange({ livesWithMember: isTicked })}
      />
      {!livesWithMember && (
        <QVTextField
          placeholder={t('edit_profile_address')}
          style={styles.address}
          defaultValue={address}
          onChangeText={(text) => onChange({ address: text })}
        />
      )}
    </>
  );
}

const styles = createStyles({ address: { marginTop: 12 } });
