/*
 * One POST sets the doctor's two providers and then moves him by at most one step. Every outcome,
 * including having nobody to act on, is answered with a plain message instead of an error. Apart
 * from hold, a step needs a consultation that is not closed, so a booked one may first be put in
 * the doctor's hands.
 */
import { Hono } from 'hono';

import type { World } from '../world';
import type { DoctorOnDuty, Ending } from './doctor';
import type { LiveConsultation } from './liveConsultation';

type Choices = Pick<DoctorOnDuty, 'chatProvider' | 'callProvider'> & {
  step?: 'hold' | 'accept' | 'start' | 'switchToPhone' | Ending;
};

/** The doctor, for a person who tries the app: what a journey does through `world.doctor`. */
export function doctorControls(world: World) {
  const { doctor, calls } = world;
  return new Hono().post('/', async (c) => {
    const { step, chatProvider, callProvider } = await c.req.json<Choices>();
    // Comes before any step because start() reads the provider at the moment it runs.
    Object.assign(doctor, { chatProvider, callProvider });
    if (step === 'hold') doctor.hold();
    if (!step || step === 'hold') return c.json({ message: 'Saved.' });

    // Nobody who tries the app should have to wait until tomorrow.
    const booked = world.consultations.find((one) => one.status === 'scheduled');
    // A booked consultation may only fill an empty place; one that is waiting or running is never
    // pushed aside.
    const isFree = !doctor.consultation || doctor.consultation.status === 'closed';
    if (booked && isFree && (step === 'accept' || step === 'start')) {
      doctor.consultation = booked as LiveConsultation;
    }

    // The status before the step: it keeps accept and start off a consultation already in
    // progress. The reply reads it afresh, since the step changes it.
    const status = doctor.consultation?.status ?? 'closed';
    if (status === 'closed') return c.json({ message: 'Nobody is waiting or talking to the doctor.' });
    if (step === 'switchToPhone') {
      if (!doctor.consultation?.info.voip) return c.json({ message: 'No call is running in the app.' });
      calls.switchToPhone();
    } else if (step !== 'accept' && step !== 'start') doctor.close(step);
    else if (status !== 'in_progress') doctor[step]();
    return c.json({ message: `The consultation is now "${doctor.consultation?.status}".` });
  });
}
