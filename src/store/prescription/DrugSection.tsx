import { useState } from 'react';
import { Image, View } from 'react-native';
import { frequencyText } from '#/core/medicine/frequency';
import { daysText } from '#/core/text/daysText';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { orderStyles } from '#/store/orders/orderStyles';
import { Heading, Lined } from '#/store/orders/pieces';
import { AddRow } from '#/ui/buttons/AddRow';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { EmptySection } from '#/ui/status/EmptySection';
import { Waiting } from '#/ui/status/Waiting';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { BrandRow } from './BrandRow';
import { chosenBrand, dismissCheck, type PrescribedDrug } from './drugs';
import type { Drugs } from './useDrugs';

type Props = {
  drugs: Drugs;
  currency: string;
  /** The store sells none of them. */
  noAvailableDrugs: boolean;
  /** The member has tried to go on. */
  validationMode: boolean;
};

/** A card for each prescribed drug, in which the member chooses a brand and how much of it. */
export function DrugSection({ drugs, currency, noAvailableDrugs, validationMode }: Props) {
  const [drugIdPressed, setDrugIdPressed] = useState<number>();
  const shown = noAvailableDrugs ? [] : drugs.allDrugs;
  const close = () => setDrugIdPressed(undefined);

  return (
    <>
      <Heading
        text={`${t('recommendationMedications')} (${drugs.allDrugs.length})`}
        hint={t('SpecifyBrandName')}
      />
      {shown.length === 0 && <EmptySection icon="ic_drugs_section" title={t('emptyDrugsMsg')} />}
      {shown.map((drug) => {
        const brand = chosenBrand(drug);
        const isOpen = drug.fda_drug_id === drugIdPressed;
        const isMissed = validationMode && !brand && !dismissCheck(drug);
        return (
          <View
            key={drug.fda_drug_id}
            style={[orderStyles.card, styles.card, brand && styles.chosen, isMissed && styles.missed]}
          >
            {drug.loading ? (
              <Waiting />
            ) : (
              <Head
                drug={drug}
                isOpen={isOpen}
                onPress={() => setDrugIdPressed(isOpen ? undefined : drug.fda_drug_id)}
                onRemove={() => {
                  close();
                  drugs.removeDrug(drug);
                }}
              />
            )}
            {isOpen && <Brands drug={drug} drugs={drugs} currency={currency} onChosen={close} />}
            {!isOpen && brand && !drug.loading && (
              <Text
                style={orderStyles.strong}
              >{`${(brand.price * brand.quantity).toFixed(2)} ${currency}`}</Text>
            )}
          </View>
        );
      })}
      {drugs.removedDrugs.map((drug) => (
        <AddRow
          key={drug.fda_drug_id}
          label={t('putBack', drug.fdaDrug?.trade_name)}
          onPress={() => drugs.restoreDrug(drug)}
        />
      ))}
    </>
  );
}

type HeadProps = { drug: PrescribedDrug; isOpen: boolean; onPress: () => void; onRemove: () => void };

function Head({ drug, isOpen, onPress, onRemove }: HeadProps) {
  const { trade_name, package_size, unit_of_dose, dosage_form, translatedDosageForm } = drug.fdaDrug ?? {};
  const brand = chosenBrand(drug);
  const picture = brand?.imageUrl ?? drug.imageUrl;
  const [name = ''] = (brand?.trade_name ?? trade_name ?? '').split(' ');
  const [form] = ((isRTL() ? translatedDosageForm : dosage_form) ?? '').split(/[, ]/);
  const pack = [package_size, form, unit_of_dose].filter(Boolean).join(' ');
  return (
    <View style={styles.head}>
      <Pressable
        testID={`drug_${drug.fda_drug_id}`}
        aria-expanded={isOpen}
        onPress={onPress}
        style={[orderStyles.row, orderStyles.grow]}
      >
        {picture ? (
          <Image aria-hidden source={{ uri: picture }} resizeMode="contain" style={styles.picture} />
        ) : null}
        <View style={orderStyles.grow}>
          <Text style={orderStyles.title}>{inReadingOrder(name)}</Text>
          <Text style={orderStyles.small}>{`${t('drugsAdd_quantity')}: ${pack}`}</Text>
          {drug.duration ? (
            <Text style={orderStyles.small}>{`${t('duration')}: ${daysText(drug.duration)}`}</Text>
          ) : null}
        </View>
        <QVImage
          source={isOpen ? 'ic_arrowwas_exRotate' : 'ic_arrowwas_ex'}
          tintColor={themeValue('$gray3')}
          style={orderStyles.icon}
          mirrored={!isOpen && !isRTL()}
        />
      </Pressable>
      <IconButton
        testID={`remove_${drug.fda_drug_id}`}
        icon="ic_trash_delete"
        label={`${t('delete')} ${brand?.trade_name ?? trade_name ?? ''}`}
        onPress={onRemove}
      />
    </View>
  );
}

type BrandsProps = Pick<Props, 'drugs' | 'currency'> & { drug: PrescribedDrug; onChosen: () => void };

function Brands({ drug, drugs, currency, onChosen }: BrandsProps) {
  const use =
    drug.special_instructions ||
    doseText(frequencyText(drug.frequency ?? ''), drug.fdaDrug?.strength_value, drug.relation_with_food);
  return (
    <>
      <Text style={orderStyles.text}>{inReadingOrder(use)}</Text>
      <View style={[styles.head, styles.bar]}>
        <Text style={[orderStyles.small, orderStyles.grow]}>{t('PleaseSelectCommercialDrug')}</Text>
        <IconButton icon="ic_disclaimer" label={t('details')} onPress={showDisclaimer} />
      </View>
      <Lined>
        {drug.brands.map((brand) => (
          <BrandRow
            key={brand.id}
            brand={brand}
            currency={currency}
            isChosen={brand.id === drug.selectedCommercialID}
            onChoose={() => {
              onChosen();
              drugs.addDrug(brand, drug);
            }}
            onStep={(step) => drugs.changeQuantity(brand, step, drug)}
          />
        ))}
      </Lined>
    </>
  );
}

function showDisclaimer(): void {
  QVAlert.show({ body: t('drugDeleveryDisclamer'), showClose: true });
}

const styles = createStyles({
  card: { borderColor: '$primaryColor' },
  chosen: { backgroundColor: '$tagBackground' },
  missed: { borderColor: '$red4' },
  head: { flexDirection: 'row', alignItems: 'center' },
  bar: { paddingStart: 12, borderRadius: 10, backgroundColor: '$gray7' },
  picture: { width: 48, height: 48, borderRadius: 8 },
});
