import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import type { PhrPerson } from '#/core/records/health';
import type { BabyGender, Pregnancy } from '#/core/records/pregnancy';
import { useAppSelector } from '#/core/store/store';
import { dayOf } from '#/core/utils/days';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { useChildren } from '#/pregnancy/child/useChildren';
import { usePregnancy } from '#/pregnancy/shared/usePregnancy';
import { weeksPassed } from '#/pregnancy/shared/weeks';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { CongratulationModal } from './CongratulationModal';
import { endPregnancy, type OutcomeCallback } from './endPregnancy';
import { HelpModal } from './HelpModal';
import { PregnancyEndPopup } from './PregnancyEndPopup';

/** The screen that asked has closed by then. */
const POPUP_DELAYS = { help: 100, congratulation: 1000 };
/** Before this week it is no birth, but a loss. */
const EARLIEST_BIRTH_WEEKS = 22;

type PopupName = keyof typeof POPUP_DELAYS;

/**
 * For a screen on which a mother can say that her pregnancy has ended: `pregnancyStatusPopup` asks her, and the screen
 * draws `popups`, which follow her answer. `babyGender` counts where the record has none.
 */
export function usePregnancyOutcome(babyGender?: BabyGender) {
  const pregnancy = usePregnancy();
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const mother = useOwnPerson();
  const children = useChildren();
  const [coming, setComing] = useState<PopupName>();
  const [shown, setShown] = useState<PopupName>();

  useEffect(() => {
    if (!coming) return;
    const timer = setTimeout(() => {
      setShown(coming);
      setComing(undefined);
    }, POPUP_DELAYS[coming]);
    return () => clearTimeout(timer);
  }, [coming]);

  const howDidThePregnancyEnd: OutcomeCallback = async (outcome, deliveryMethod, endDate) => {
    if (!(await endPregnancy(mother, outcome, deliveryMethod, endDate))) return;
    if (outcome === 'Miscarriage') setComing('help');
    if (outcome === 'Birth' && deliveryMethod) setComing('congratulation');
  };

  const pregnancyStatusPopup = () => {
    Keyboard.dismiss();
    QVActionSheet.show({
      customView: (
        <PregnancyEndPopup
          condition={weeksPassed(pregnancy) >= EARLIEST_BIRTH_WEEKS}
          canAddChild={isMember}
          babyGender={pregnancy?.baby_gender || babyGender}
          newborn={children.findLast((child) => isBornOf(pregnancy, child))}
          howDidThePregnancyEnd={howDidThePregnancyEnd}
        />
      ),
    });
  };

  const close = () => setShown(undefined);
  const popups = (
    <>
      {shown === 'help' && <HelpModal close={close} />}
      {shown === 'congratulation' && <CongratulationModal close={close} />}
    </>
  );
  return { pregnancyStatusPopup, popups };
}

function isBornOf(pregnancy: Pregnancy | null, { date_of_birth }: PhrPerson): boolean {
  const lastPeriod = dayOf(pregnancy?.date_of_last_period_first_day);
  return dayOf(date_of_birth).diff(lastPeriod, 'week') >= EARLIEST_BIRTH_WEEKS;
}
