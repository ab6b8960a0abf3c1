/*
 * Asks whether the samples are taken at home or in a branch, and settles which branch the visit
 * belongs to. A home visit gets its branch from nearestBranch, while a branch visit waits for a
 * name from the list. Continuing is refused until the choice is complete. The option then goes
 * into Constants for the totals request, and the branch, city and inHome go to the day screen as
 * params.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Image, View } from 'react-native';
import type { LabVisitOption, PrescriptionProducts } from '#/core/records/orders';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { orderStyles } from '#/store/orders/orderStyles';
import { Heading, Page, Problem, RadioMark } from '#/store/orders/pieces';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVTextField } from '#/ui/fields/QVTextField';
import { Text } from '#/ui/text/Text';
import type { LabVisitParams } from './labVisitParams';
import { nearestBranch } from './nearestBranch';

type Params = LabVisitParams & {
  sellerAndLabsData?: PrescriptionProducts;
  labPreparation?: boolean;
  city?: string;
};

/**
 * One shared object, so the card can tell by identity that it is chosen. It has no inHome, which
 * makes the day screen use the branch's city and labExtraData send 'branch_visit'.
 */
const AT_BRANCH: LabVisitOption = { id: 2, name: 'labVisit' };

/** Where the samples are taken: at the delivery address, or in one of the laboratory's branches. */
export function QVChooseLabLocation({ navigation, route }: ScreenProps<Params>) {
  // labPreparation is not taken out here, so it reaches the day screen within handedOn.
  const { sellerAndLabsData, city = '', ...handedOn } = route.params ?? {};
  // The first laboratory is the one offered. Without any, the empty object leaves no branches,
  // logo or fee, and the home visit is the sole card.
  const seller = sellerAndLabsData?.sellers?.labs?.[0] ?? {};
  const { branches = [], logo_pic, confirmation_text, lab_home_visit_fee_local_price: fee } = seller;
  const [option, setOption] = useState<LabVisitOption>();
  const [branchName, setBranchName] = useState<string>();
  const [hasError, setHasError] = useState(false);

  // Runs again when the text changes. A missing or empty text leaves the stored one in place.
  useEffect(() => keepConfirmation(confirmation_text), [confirmation_text]);

  // Another card's list begins without a branch.
  function choose(next: LabVisitOption) {
    // Ids are compared because the home option is a new object on each press. Pressing the same
    // card again keeps the branch. Switching cards must clear it, since the list field is removed
    // with its card and would return empty while the old name still counted.
    if (next.id !== option?.id) setBranchName(undefined);
    setOption(next);
  }

  // The list field reports a name, so the branch is found by it, and of two branches with the same
  // name the first is taken.
  const selectedBranch = option?.inHome
    ? nearestBranch(branches, city, Constants.labsAndDrugsOrderLongLat)
    : branches.find(({ name }) => name === branchName);
  // A laboratory without branches still comes to a home.
  const isIncomplete = !option || (!selectedBranch && branches.length > 0);

  function nextStep() {
    if (isIncomplete) return setHasError(true);
    // Stored on continuing, not on choosing, so trying out the cards leaves the earlier stored
    // option alone. labExtraData reads it when the totals are asked for.
    keepOption(option);
    // The city goes along for a branch visit too, because the day screen falls back to it when the
    // branch yields none.
    navigation.navigate('QVBookDayForLabVisit', { ...handedOn, selectedBranch, inHome: option.inHome, city });
  }

  return (
    <Page
      actions={
        <>
          {hasError && isIncomplete && <Problem text={t('labErrorMsg')} />}
          <QVButton label={t('continue')} onPress={nextStep} />
        </>
      }
    >
      {logo_pic ? (
        <View style={orderStyles.card}>
          <Image aria-hidden source={{ uri: logo_pic }} resizeMode="contain" style={styles.logo} />
        </View>
      ) : null}
      <Heading text={t('chooseLabTest')} />
      <VisitCard
        title={t('labHomeVisit')}
        text={t('theSameLocationForDrugDel')}
        price={fee ? `${fee} ${seller.local_currency ?? ''}` : undefined}
        isChosen={option?.inHome === true}
        onPress={() => choose({ id: 1, name: 'labHomeVisit', inHome: true, price: fee || undefined })}
      />
      {branches.length > 0 && (
        <VisitCard
          title={t('labVisit')}
          text={t('branchClosestToYourAddress')}
          isChosen={option === AT_BRANCH}
          onPress={() => choose(AT_BRANCH)}
        >
          <QVTextField
            type="list"
            list={branches.map(({ name }) => name)}
            placeholder={t('ChooseBranch')}
            removePlaceHolder
            onChangeText={setBranchName}
            containerStyle={styles.field}
          />
        </VisitCard>
      )}
    </Page>
  );
}

function keepConfirmation(text?: string): void {
  if (text) Constants.sellerConfirmation_text = text;
}

function keepOption(option: LabVisitOption): void {
  Constants.selectedOption = option;
}

type CardProps = {
  title: string;
  text: string;
  price?: string;
  isChosen: boolean;
  onPress: () => void;
  /** Shown while the card is the chosen one. */
  children?: ReactNode;
};

/**
 * The children sit outside the Pressable, so a touch on the branch list does not also press the
 * card. They are unmounted when another card is chosen, which drops what the field showed.
 */
function VisitCard({ title, text, price, isChosen, onPress, children }: CardProps) {
  return (
    <View style={[orderStyles.card, isChosen && styles.chosen]}>
      <Pressable
        accessibilityRole="radio"
        aria-checked={isChosen}
        hitSlop={16}
        onPress={onPress}
        style={orderStyles.row}
      >
        <RadioMark isChosen={isChosen} />
        <View style={orderStyles.grow}>
          <View style={orderStyles.row}>
            <Text style={[orderStyles.title, orderStyles.grow]}>{title}</Text>
            {price ? <Text style={orderStyles.strong}>{price}</Text> : null}
          </View>
          <Text style={orderStyles.text}>{text}</Text>
        </View>
      </Pressable>
      {isChosen && children}
    </View>
  );
}

/**
 * The chosen style comes after orderStyles.card, so its border colour replaces the card's.
 */
const styles = createStyles({
  logo: { height: 48 },
  chosen: { borderColor: '$primaryColor' },
  field: { marginBottom: 0 },
});
