import { useRef } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { Navigation } from '#/core/routes';
import { createStyles } from '#/core/theme/styles';
import { openPlanView } from '#/payments/shared/openPlanView';
import { MethodIcon } from '#/subscriptions/shared/paying/MethodIcon';
import { extractFrequency } from '#/subscriptions/shared/plans/extractFrequency';
import { firstPrice, moneyText } from '#/subscriptions/shared/plans/prices';
import { useShownPrices } from '#/subscriptions/shared/plans/useShownPrices';
import { Pressable } from '#/ui/buttons/Pressable';
import { useGrown } from '#/ui/hooks/useGrown';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVLoader, type QVLoaderHandle } from '#/ui/status/QVLoader';
import { Text } from '#/ui/text/Text';
import { MethodSheet } from './MethodSheet';
import { promotionText } from './promotionText';

type Props = {
  navigation: Navigation;
  title: string;
  subTitle: string;
  options: PlanPaymentOption[];
  onChoose?: (option: PlanPaymentOption) => void;
};

/** Ways of paying, two to a row. A choice starts the purchase, after its description if it has one. */
export function MethodTiles({ navigation, title, subTitle, options, onChoose }: Props) {
  const { bottom } = useSafeAreaInsets();
  const loader = useRef<QVLoaderHandle>(null);
  useShownPrices(navigation);

  const choose = (option: PlanPaymentOption) => {
    onChoose?.(option);
    const pay = () => openPlanView(option, navigation, loader);
    if (option.description)
      QVActionSheet.show({ customView: <MethodSheet option={option} onContinue={pay} /> });
    else pay();
  };

  return (
    <>
      <ScrollView contentContainerStyle={[styles.page, { paddingBottom: bottom + 24 }]}>
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Text style={styles.subTitle}>{subTitle}</Text>
        <View style={styles.grid}>
          {options.map((option) => (
            <Tile key={keyOf(option)} option={option} onPress={() => choose(option)} />
          ))}
        </View>
      </ScrollView>
      <QVLoader ref={loader} />
    </>
  );
}

/** A plan has an option for each of its operators and wallets. */
const keyOf = ({ qvo_subscription_plan_id, key, operator }: PlanPaymentOption) =>
  [
    qvo_subscription_plan_id,
    key,
    operator?.mobile_operator_id,
    operator?.qvo_myfatoora_payment_method_id,
  ].join();

/** Several operators can share a method's name, and a picture isn't heard. */
function nameOf({ name = '', operator }: PlanPaymentOption): string {
  const own = operator && 'name' in operator ? operator.name?.trim() : undefined;
  return own && !name.includes(own) ? `${name.trim()} - ${own}` : name.trim();
}

function Tile({ option, onPress }: { option: PlanPaymentOption; onPress: () => void }) {
  const trial = promotionText(option);
  const minWidth = useGrown(115);
  return (
    <Pressable
      testID={`method_${option.key ?? option.id}`}
      onPress={onPress}
      style={({ pressed }) => [styles.tile, { minWidth }, pressed && styles.pressed]}
    >
      <MethodIcon option={option} width={96} height={55} />
      <Text style={styles.name}>{nameOf(option)}</Text>
      {trial && <Text style={styles.trial}>{trial}</Text>}
      <Text style={styles.price}>{moneyText(firstPrice(option))}</Text>
      <Text style={styles.period}>{extractFrequency(option)}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  page: { paddingTop: 24, paddingHorizontal: 20 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 32 },
  subTitle: { marginBottom: 20, color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 16 },
  tile: {
    width: '47.5%',
    minHeight: 166,
    alignItems: 'center',
    gap: 4,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: '$gray6',
  },
  pressed: { borderColor: '$primaryColor', backgroundColor: '$tagBackground' },
  name: { fontSize: '$13n', lineHeight: 22, textAlign: 'center' },
  trial: { color: '$primaryDark', fontSize: '$11n', textAlign: 'center' },
  price: { marginTop: 'auto', fontFamily: '$fontBoldNew', fontSize: '$14n', textAlign: 'center' },
  period: { color: '$gray3', fontSize: '$11n', textAlign: 'center' },
});
