import { Hono } from 'hono';

import type { World } from '../world';
import type { DoctorOnDuty, Ending } from './doctor';

type Choices = Pick<DoctorOnDuty, 'chatProvider' | 'callProvider'> & {
  step?: 'hold' | 'accept' | 'start' | 'switchToPhone' | Ending;
};

/** The doctor, for a person who tries the app: what a journey does through `world.doctor`. */
export function doctorControls({ doctor, calls }: World) {
  return new Hono().post('/', async (c) => {
    const { step, chatProvider, callProvider } = await c.req.json<Choices>();
    Object.assign(doctor, { chatProvider, callProvider });
    if (step === 'hold') doctor.hold();
    if (!step || step === 'hold') return c.json({ message: 'Saved.' });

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
