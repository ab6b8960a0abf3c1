import { useState } from 'react';
import { Keyboard } from 'react-native';
import { currentMember } from '#/core/session/currentMember';
import { readMember } from '#/core/session/readMember';
import { useAfter } from '#/ui/hooks/useAfter';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { sayAfterEnd } from './afterEnd';
import { CongratulationModal } from './CongratulationModal';
import { endPregnancy, type OutcomeCallback } from './endPregnancy';
import { HelpModal } from './HelpModal';
import { PregnancyEndPopup } from './PregnancyEndPopup';

/** The screen that asked has closed by then. */
const POPUP_DELAYS = { help: 100, congratulation: 1000 };

type PopupName = keyof typeof POPUP_DELAYS;

/**
 * For a screen on which a mother can say that her pregnancy has ended: `pregnancyStatusPopup` asks her, and the screen
 * draws `popups`, which follow her answer. `onDone` comes after them.
 */
export function usePregnancyOutcome(onDone?: () => void) {
  const [popup, setPopup] = useState<PopupName>();
  const [isShown, setIsShown] = useState(false);
  useAfter(popup ? POPUP_DELAYS[popup] : 0, () => setIsShown(true), popup !== undefined);

  const howDidThePregnancyEnd: OutcomeCallback = async (outcome, deliveryMethod, endDate) => {
    if (!(await endPregnancy(outcome, deliveryMethod, endDate))) return false;
    if (outcome === 'Miscarriage') setPopup('help');
    else if (outcome === 'Birth' && deliveryMethod) setPopup('congratulation');
    else {
      // A guest has no child's page to be led to.
      if (outcome === 'Birth') sayAfterEnd(outcome);
      onDone?.();
    }
    return true;
  };

  const pregnancyStatusPopup = () => {
    Keyboard.dismiss();
    // Another phone may have told it already, with the child.
    if (currentMember()) readMember();
    QVActionSheet.show({
      customView: <PregnancyEndPopup howDidThePregnancyEnd={howDidThePregnancyEnd} />,
    });
  };

  const close = () => {
    setPopup(undefined);
    setIsShown(false);
    onDone?.();
  };
  const Popup = popup === 'help' ? HelpModal : CongratulationModal;
  const popups = isShown && <Popup close={close} />;
  return { pregnancyStatusPopup, popups };
}
