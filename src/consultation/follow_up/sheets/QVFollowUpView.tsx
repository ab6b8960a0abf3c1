/*
 * Leads through a follow-up in one sheet, with `status` choosing the heading and the buttons of
 * each step. A booked follow-up goes from 'view' over 'cancelConfirm' and 'cancellation' to
 * 'cancelSuccess', or leaves for a new booking once the next shift has been looked up.
 * 'newFollowUp' stands apart and only offers two ways out. Replies may come after the sheet has
 * gone, so the asynchronous paths ask `isOpen` before they touch it.
 */
import { useEffect, useRef, useState } from 'react';

import { unheldFate } from '#/consultation/shared/consultationRecord';
import { trackEvent } from '#/core/analytics';
import { getLocation } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { CancelWithReasons } from './CancelWithReasons';
import { DoctorGroup } from './DoctorGroup';
import { Appointment, FollowUpSheet, SHEET_GAP_MS, Stressed } from './FollowUpSheet';
import { openNoShiftsFollowUp } from './QVFollowUpNoShifts';

/**
 * The keys are also the type of `status`, so no step can be set that lacks a heading. Two
 * descriptions are fallbacks: 'view' shows its own only when `unheldFate` gives no text, and
 * 'newFollowUp' only when the doctor's name is missing.
 */
const headings = {
  view: { title: 'followUpViewTitle', description: 'followUpViewDesc', picture: undefined },
  cancelConfirm: {
    title: 'followUpCancelQuestion',
    description: 'followUpCancelAdvice',
    picture: <DoctorGroup />,
  },
  cancellation: {
    title: 'followUpCancelTitle',
    description: 'followUpCancelDescription',
    picture: 'ic_x_circles',
  },
  cancelSuccess: {
    title: 'followUpCancelledTitle',
    description: 'followUpCancelledDesc',
    picture: undefined,
  },
  newFollowUp: {
    title: 'followUpNoReminderTitle',
    description: 'followUpNoReminderDesc',
    picture: 'ic_medical_circles',
  },
} as const;

type FollowUpViewProps = {
  /** The booked follow-up; for "newFollowUp", the consultation to follow up. */
  consultation: Consultation;
  /**
   * Only these two steps can be the first. The others are reached from inside the sheet.
   */
  preStatus?: 'view' | 'newFollowUp';
  hidePopUp: () => void;
  onNewBooking?: () => void;
  onNewConsultation?: () => void;
  /** The appointment is cancelled, and the member has read that. */
  onCancel?: () => void;
  /** The last button reads "Done": it does not lead to the member's consultations. */
  fromCheckCurrent?: boolean;
};

/**
 * `hidePopUp` is left out of what callers pass, because the sheet that closes must be the one
 * opened here.
 */
export function openFollowUpPopUp(props: Omit<FollowUpViewProps, 'hidePopUp'>): void {
  QVActionSheet.show({
    customView: <QVFollowUpView {...props} hidePopUp={QVActionSheet.hide} />,
    innerClose: true,
  });
}

/** A booked follow-up, to move or to cancel; or the choice of a doctor for a new one. */
function QVFollowUpView({ consultation, preStatus = 'view', hidePopUp, ...props }: FollowUpViewProps) {
  // `preStatus` counts on the first render only; a later change of the prop does not move the
  // sheet.
  const [status, setStatus] = useState<keyof typeof headings>(preStatus);
  const { location } = consultation;
  const { title, description, picture } = headings[status];
  // A ref and not state, because a function that has waited for a reply must read the present
  // value, not that of its own render.
  const isOpen = useRef(true);

  // The back key may close the sheet at any step, also while the cancel is on its way.
  useEffect(() => {
    // Set again on each run of the effect: in development, React's strict mode runs the cleanup
    // and then the effect once more, which would otherwise leave the ref false in an open sheet.
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);

  // Runs `next` even when the sheet has gone already, but hides only an open one, since a late
  // hide could hit another sheet. The pause keeps the closing sheet and whatever `next` shows from
  // overlapping.
  const closeThen = (next: () => void) => {
    if (isOpen.current) hidePopUp();
    setTimeout(next, SHEET_GAP_MS);
  };
  // Also serves a refused cancel, so the member learns of the refusal even after closing the
  // sheet.
  const fail = (response: ApiResponse) => closeThen(() => showAllResponseMessage(response));

  // The next shift is looked up before anything closes, so the button can show its loading state.
  // A reply of 200 with a `nextShift` leads to the booking screen; a 200 without one opens the
  // sheet without shifts.
  const [edit, isEditing] = useAction(async () => {
    trackEvent('FollowUp Edit Clicked');
    const response = await getLocation({
      id: location?.location_id,
      expand: 'nextShift',
      fields: 'nextShift',
    });
    // Whoever closed the sheet meanwhile has dropped the wish to move the appointment, so neither
    // a screen nor an error follows.
    if (!isOpen.current) return;
    if (response.code !== 200) return fail(response);
    closeThen(() =>
      response.data?.nextShift
        ? navigate('QVBookFollowUp', { consultationDetails: consultation })
        : openNoShiftsFollowUp({
            doctorData: location,
            // The other sheet requires this callback, while here it is optional. Without it, the
            // button there merely closes.
            onNewConsultation: () => props.onNewConsultation?.(),
          }),
    );
  });

  const moveTo = (next: typeof status, event: string) => {
    trackEvent(event);
    setStatus(next);
  };

  // Unlike `closeThen`, this calls `next` at once, without the pause. Where the caller gave no
  // callback, the sheet just closes.
  const leaveFor = (next: (() => void) | undefined, event?: string) => {
    if (event) trackEvent(event);
    hidePopUp();
    next?.();
  };

  // A cancel that succeeds after the sheet was closed changes nothing here, and `onCancel` stays
  // uncalled, as only the last button calls it.
  const showCancelled = () => {
    if (isOpen.current) setStatus('cancelSuccess');
  };

  // On 'cancelSuccess' the frame gets no `onClose`, which leaves the button below as the way that
  // reports through `onCancel`.
  return (
    <FollowUpSheet
      title={t(title)}
      description={
        status === 'newFollowUp' && location?.nameWithPrefix ? (
          <>
            {t('followUpWithPart1')}
            <Stressed>{location.nameWithPrefix}</Stressed>
            {t('followUpWithPart2')}
          </>
        ) : (
          t((status === 'view' && unheldFate(consultation)) || description)
        )
      }
      picture={picture}
      hasTitleInHeader={status === 'view'}
      onClose={status === 'cancelSuccess' ? undefined : hidePopUp}
    >
      {status === 'view' && (
        <>
          <Appointment consultation={consultation} />
          <QVButton label={t('editScheduledCta')} loading={isEditing} onPress={edit} />
          <QVButton
            secondary
            label={t('followUpViewCancel')}
            onPress={() => moveTo('cancelConfirm', 'Cancel FollowUp Presented')}
          />
        </>
      )}
      {status === 'cancelConfirm' && (
        <>
          <QVButton
            label={t('consultAnotherDoctor')}
            onPress={() => leaveFor(props.onNewConsultation, 'Consult another doctor clicked')}
          />
          <QVButton
            secondary
            label={t('followUpViewCancel')}
            onPress={() => moveTo('cancellation', 'Cancel FollowUp Clicked')}
          />
        </>
      )}
      {status === 'cancellation' && (
        <CancelWithReasons
          consultationId={consultation.consultation_id}
          onCancelled={showCancelled}
          onRefused={fail}
          onBack={hidePopUp}
        />
      )}
      {status === 'cancelSuccess' && (
        <QVButton
          label={t(props.fromCheckCurrent ? 'done' : 'consultationsNewKey')}
          onPress={() => leaveFor(props.onCancel)}
        />
      )}
      {status === 'newFollowUp' && (
        <>
          <QVButton
            label={t('followUpWithYourDoctor')}
            onPress={() => leaveFor(props.onNewBooking, 'FollowUp with same doctor')}
          />
          <QVButton
            secondary
            label={t('consultAnotherDoctor')}
            onPress={() => leaveFor(props.onNewConsultation)}
          />
        </>
      )}
    </FollowUpSheet>
  );
}
