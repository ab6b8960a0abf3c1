/*
 * Lets the member pick a day and a free hour for a lab visit, then stores the visit and moves on
 * to the member's details. The picked day starts a request for the slots of one city, and the
 * chosen hour is looked up in that answer on each render. Continuing puts day, slot and branch
 * into Constants, where the totals and the order later read them, while the remaining route params
 * travel on by navigation.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import type { LabBranch, LabSlot, LabVisit } from '#/core/records/orders';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { orderStyles } from '#/store/orders/orderStyles';
import { Heading, Page, Problem } from '#/store/orders/pieces';
import { labCityOf } from '#/store/orders/servedCities';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVTextField } from '#/ui/fields/QVTextField';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { Waiting } from '#/ui/status/Waiting';
import { Text } from '#/ui/text/Text';
import type { LabVisitParams } from './labVisitParams';
import { cityOfBranch } from './nearestBranch';
import { SlotGrid } from './SlotGrid';
import { fetchTimeSlots } from './slots';

type Params = LabVisitParams & {
  selectedBranch?: LabBranch;
  labPreparation?: boolean;
  inHome?: boolean;
  city?: string;
};

const ORANGE = '#E8850C';

export function QVBookDayForLabVisit({ navigation, route }: ScreenProps<Params>) {
  // These four are used up here. Whatever else the route brought stays in handedOn and goes on to
  // the next screen.
  const { selectedBranch, labPreparation, inHome, city, ...handedOn } = route.params ?? {};
  const { consultation_id, continueProcess } = handedOn;
  // A branch visit takes the branch's own city. A home visit, or a branch that yields no city,
  // falls back to the city from the route. Without either, no slots are shown even when a day is
  // picked.
  const labCity = (!inHome && selectedBranch && cityOfBranch(selectedBranch)) || labCityOf(city);
  const [day, setDay] = useState('');
  // Holds the start of the slot, not the slot itself, so that a slot of an earlier day is not
  // stored with a new day. If 09:00 was chosen and the new day's list lacks it, slot is undefined
  // and nextStep stops.
  const [hour, setHour] = useState<string>();
  const [hasError, setHasError] = useState(false);

  const slots = useReply(() => fetchTimeSlots(day, labCity, inHome), day);
  // The hour stays chosen on another day that has it too, and no longer than it is free.
  const slot = slots.data?.find(({ from }) => from === hour);

  useEffect(() => {
    trackEvent('Lab test timeslot page presented', { consultation_id });
  }, [consultation_id]);

  function choose(chosen: LabSlot) {
    trackEvent('Lab test timeslot submitted', { consultation_id });
    setHour(chosen.from);
  }

  function nextStep() {
    // The flag outlasts the message, which also needs a missing slot. After a failed press,
    // choosing an hour hides it, and moving to a day without that hour shows it again.
    setHasError(!slot);
    if (!slot || !continueProcess) return;
    // The visit has to be stored before the next screen opens, as it is not among the params
    // passed there.
    keepVisit({ visit_date: day, timeForVisit: slot, selectedBranch });
    navigation.navigate('QVCompleteUserInfoForLabOrder', {
      ...handedOn,
      seller_branch_id: selectedBranch?.seller_branch_id ?? null,
    });
  }

  return (
    <Page
      actions={
        <>
          {hasError && !slot && <Problem text={t('pleaseChooseDate')} />}
          <QVButton label={t('continue')} onPress={nextStep} />
        </>
      }
    >
      <Heading text={t('choose_booking_time')} />
      {labPreparation && <PreparationTip />}
      <View style={orderStyles.card}>
        <QVTextField
          testID="lab_day"
          datepicker
          placeholder={t('ChooseLabBookingDate')}
          pickerTitle={t('ChooseLabBookingDate')}
          minDate={new Date()}
          onChangeText={setDay}
          containerStyle={styles.field}
        />
        {day && labCity ? (
          <>
            {slots.isLoading && <Waiting />}
            {slots.failure && <LoadFailed onRetry={slots.reload} />}
            {slots.data && <SlotGrid slots={slots.data} chosen={slot} onChoose={choose} />}
          </>
        ) : null}
      </View>
    </Page>
  );
}

/**
 * Puts a new object in place of the old visit instead of changing it, so a visit that keepUnpaid
 * still holds for an unpaid order stays as it was.
 */
function keepVisit(visit: LabVisit): void {
  Constants.userDataForLabOrder = visit;
}

function PreparationTip() {
  return (
    <View style={[orderStyles.card, styles.tip]}>
      <View style={styles.badge}>
        <QVImage source="ic_warning" tintColor="white" style={styles.warning} />
      </View>
      <View style={orderStyles.grow}>
        <Text style={orderStyles.title}>{t('LabTestInstructions')}</Text>
        <Text style={orderStyles.small}>{t('labTestTipsSubTitle')}</Text>
      </View>
    </View>
  );
}

/**
 * The tip style follows orderStyles.card in the style list, so its dashed orange border wins over
 * the card's.
 */
const styles = createStyles({
  field: { marginBottom: 0 },
  tip: { flexDirection: 'row', alignItems: 'flex-start', borderStyle: 'dashed', borderColor: ORANGE },
  badge: { padding: 7, borderRadius: 16, backgroundColor: ORANGE },
  warning: { width: 18, height: 18 },
});
