import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { CongratulationModal } from './CongratulationModal';
import { endPregnancy, type OutcomeCallback } from './endPregnancy';
import { HelpModal } from './HelpModal';
import { PregnancyEndPopup } from './PregnancyEndPopup';

/** The screen that asked has closed by then. */
const POPUP_DELAYS = { help: 100, congratulation: 1000 };

type PopupName = keyof typeof POPUP_DELAYS;

/**
 * For a screen on which a mother can say that her pregnancy has ended: `pregnancyStatusPopup` asks her, and the screen
 * draws `popups`, which follow her answer.
 */
export function usePregnancyOutcome() {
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
    if (!(await endPregnancy(outcome, deliveryMethod, endDate))) return;
    if (outcome === 'Miscarriage') setComing('help');
    if (outcome === 'Birth' && deliveryMethod) setComing('congratulation');
  };

  const pregnancyStatusPopup = () => {
    Keyboard.dismiss();
    QVActionSheet.show({
      customView: <PregnancyEndPopup howDidThePregnancyEnd={howDidThePregnancyEnd} />,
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
