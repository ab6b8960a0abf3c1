/*
 * Builds one Hono router out of the routers of the separate subjects, plus a route of its own that
 * renews tokens. The subjects that need shared state are given the same `world` and `sessions`, so
 * what one route changes there is what the next one reads. The questions alone also get `phone`.
 */
import { Hono } from 'hono';
import { chatRoutes } from '../chat/routes';
import { childRoutes } from '../children/routes';
import { timelineRoutes } from '../clinics/timeline';
import { communityReportRoutes } from '../community/server';
import { askingRoutes } from '../consultations/asking';
import { feedbackRoutes } from '../consultations/feedback';
import { followUpRoutes } from '../consultations/followUps';
import { recordRoutes } from '../consultations/records';
import { dietRoutes } from '../diets/routes';
import { encyclopediaRoutes } from '../encyclopedia/routes';
import { orderRoutes } from '../orders/routes';
import { paymentRoutes } from '../payments/routes';
import type { Phone } from '../phone';
import { pregnancyRoutes } from '../pregnancy/routes';
import { enrolmentRoutes } from '../programmes/enrolment';
import { refillRoutes } from '../programmes/refills';
import { questionRoutes } from '../questions/routes';
import { readingRoutes } from '../reading/routes';
import type { Sessions } from '../sessions';
import { addressRoutes } from '../store/addresses';
import { membershipRoutes } from '../subscriptions/membership';
import { planRoutes } from '../subscriptions/planRoutes';
import type { World } from '../world';
import { configurationRoutes } from './configuration';
import { consultationRoutes } from './consultations';
import { contentRoutes } from './content';
import { directoryRoutes } from './directory';
import { fileRoutes } from './files';
import { memberRoutes } from './members';
import { notificationRoutes } from './notifications';
import { phrRoutes } from './phr';
import { reminderRoutes } from './reminders';
import { verificationRoutes } from './verification';

/** The main API, put together from its subjects. */
export function mainApi(world: World, sessions: Sessions, phone: Phone) {
  const api = new Hono();

  // The refresh token in the body decides here, and no member is looked up from the request. The
  // pair goes out as plain JSON, not through `answer`, and the app gets a 401 when `renew` returns
  // nothing.
  api.post('/members/refresh-token', async (c) => {
    const { token } = await c.req.json<{ token?: string }>();
    const pair = sessions.renew(token ?? '');
    return pair ? c.json(pair) : c.json({ message: 'The refresh token no longer holds.' }, 401);
  });

  // Order counts: Hono tries handlers in the order of their registration, so where two subjects
  // have a pattern that fits the same method and path, the one higher in this list answers.
  const subjects = [
    verificationRoutes(world, sessions),
    memberRoutes(world, sessions),
    phrRoutes(world, sessions),
    pregnancyRoutes(world, sessions),
    notificationRoutes(world, sessions),
    configurationRoutes(world, sessions),
    childRoutes(world, sessions),
    dietRoutes(world, sessions),
    planRoutes(world, sessions),
    paymentRoutes(world, sessions),
    fileRoutes(world, sessions),
    feedbackRoutes(world, sessions),
    chatRoutes(world, sessions),
    followUpRoutes(world, sessions),
    askingRoutes(world, sessions),
    recordRoutes(world, sessions),
    consultationRoutes(),
    membershipRoutes(world, sessions),
    questionRoutes(world, sessions, phone),
    communityReportRoutes(world, sessions),
    enrolmentRoutes(world, sessions),
    refillRoutes(world, sessions),
    directoryRoutes(world, sessions),
    timelineRoutes(world, sessions),
    reminderRoutes(world, sessions),
    addressRoutes(world, sessions),
    orderRoutes(world, sessions),
    encyclopediaRoutes(),
    readingRoutes(world, sessions),
    contentRoutes(sessions),
  ];
  // Mounting at the root adds no prefix, so a subject writes its paths in full, like
  // "/members/login". Hono copies the routes that a subject has at this moment; a route added to
  // it later would not be reached.
  for (const subject of subjects) api.route('/', subject);
  return api;
}
