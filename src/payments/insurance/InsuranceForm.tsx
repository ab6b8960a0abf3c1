import { type ComponentType, useRef, useState } from 'react';

import type { Navigation } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { calculateAge } from '#/core/time/dates';
import { subscribeViaInsurance } from '#/payments/dispatch/procedures';
import { QVButton } from '#/ui/buttons/QVButton';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { Text } from '#/ui/text/Text';

const YOUNGEST = 16;

export type Membership = { insurance_no: string; policy_number: string; date_of_birth: string };

export type InsuranceOffer = {
  /** The insurer. */
  item?: { location_id?: number };
  plan_id?: number;
  payment_type_id?: number;
};

/** How an insurer's form differs from the others'. */
export type Insurer = {
  order: (keyof Membership)[];
  longestCode: number;
  longestPolicy: number;
  Card: ComponentType<Membership>;
};

type Props = InsuranceOffer & { navigation: Navigation; insurer: Insurer };

/** Takes what is printed on an insurance card, below a picture of the card that fills in meanwhile. */
export function InsuranceForm({ navigation, insurer, item, plan_id, payment_type_id }: Props) {
  const { order, Card } = insurer;
  const [typed, setTyped] = useState<Membership>({ insurance_no: '', policy_number: '', date_of_birth: '' });
  const birthField = useRef<QVTextFieldHandle>(null);

  const [submit, isSending] = useAction(async () => {
    if (calculateAge(typed.date_of_birth) < YOUNGEST)
      return birthField.current?.showErrorMsg(t('min_allowed_16'));
    const plan = { ...typed, location_id: item?.location_id, plan_id, payment_type_id };
    await subscribeViaInsurance({ plan, navigation });
  });

  const fields = {
    insurance_no: { placeholder: t('MemberCode'), keyboardType: 'phone-pad', maxLength: insurer.longestCode },
    policy_number: {
      placeholder: t('InsuranceCardNumber'),
      keyboardType: 'phone-pad',
      maxLength: insurer.longestPolicy,
    },
    date_of_birth: { placeholder: t('pre_question_age_question'), type: 'date', datepicker: true },
  } as const;

  return (
    <KeyboardScrollView roomBelowField={100} style={styles.screen} contentContainerStyle={styles.page}>
      <Card {...typed} />
      <Text style={styles.note}>{t('insertThisInformation')}</Text>
      {order.map((name) => (
        <QVTextField
          key={name}
          ref={name === 'date_of_birth' ? birthField : undefined}
          testID={name}
          {...fields[name]}
          mandatory
          onChangeText={(text) => setTyped((last) => ({ ...last, [name]: text }))}
        />
      ))}
      <QVButton
        label={t('freeQuestionDoneBtn')}
        disabled={Object.values(typed).includes('')}
        loading={isSending}
        onPress={submit}
        containerStyle={styles.button}
      />
    </KeyboardScrollView>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  page: { padding: 20 },
  note: { marginTop: 20, marginBottom: 12, color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  button: { marginTop: 16 },
});
