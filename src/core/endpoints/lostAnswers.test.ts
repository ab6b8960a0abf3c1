// What is sent reaches the local service, which acts on it. Its answer is then lost on the way.
import { request } from 'node:http';
import { text } from 'node:stream/consumers';

import { getErrorMsg, isTaken } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { getRToken, getToken, removeTokens } from '#/core/session/secureStore';
import { saveJWT } from '#/core/session/tokens';
import { removeDrafts } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/time/moments';
import { throughService } from '#/platform/network/serviceUrl';
import { signIn, store } from '#/testing/app';
import { network, offline, type SentRequest, status } from '#/testing/network';
import { type SampleName, samplePassword, samples } from '../../../local/data/members';
import { daysAgo } from '../../../local/dates';
import { type LocalService, startService } from '../../../local/service';
import type { World } from '../../../local/world';
import { deactivateAccount, loginMember, mergeAccount } from './account';
import { addPISComments, createPostPIS, reportPIS } from './community';
import { bookFollowUp, closeOfflineChat, createConsultation } from './consultations';
import { bookAppointment, cancelAppointment, saveTimeLineComments, shareTimeLineFiles } from './directory';
import {
  addDevelopmentStages,
  addPhrDisease,
  addPhrFamilyHistory,
  addPhrLabResults,
  addPhrVaccine,
  createNewPhr,
  deletePhrProfile,
} from './health';
import { CreateDrugDeliveryAddress, deleteDrugDeliveryAddress } from './orders';
import { pregnancyEnd } from './pregnancy';
import {
  cancelCdmAppointment,
  cdmUnsubscribe,
  createCdmUser,
  requestCdmRefill,
  setAnswers,
} from './programmes';
import { addNewComment, askNewQuestion } from './questions';
import { createDrugReminder, createLactationReminder, createTimeReminder } from './reminders';

/**
 * The state of the connection, which overTheLine reads for each request. A test sets it between
 * its steps. 'breaking' is the one state that changes by itself, into 'down'.
 */
type Line =
  | 'good'
  /** The answer to a change is lost, and nothing else. */
  | 'bad'
  /** After the next change nothing gets through. */
  | 'breaking'
  | 'down'
  /** Changes are answered with a 200 that says nothing, and not made. */
  | 'hollow';

/**
 * One service runs for the whole file. begin resets its world, so a test has to call begin before
 * it counts anything.
 */
let service: LocalService;
let line: Line;

beforeAll(async () => {
  service = await startService();
});
afterAll(() => service.close());

/**
 * A function and not a shared promise, so that each lost request gets a rejection of its own.
 */
const lose = () => Promise.reject(new TypeError('Network request failed'));

/**
 * Stands between the app and the local service. A request that is let through is carried out in
 * full before its answer is thrown away, so the service's world and the app's knowledge of it come
 * apart just as these tests need.
 */
async function overTheLine({ operation, url, headers, data }: SentRequest): Promise<unknown> {
  if (line === 'down') return lose();
  const [method] = operation.split(' ');
  if (line === 'hollow' && method !== 'GET') return {};
  const answer = await new Promise((resolve, reject) => {
    const body = method === 'GET' ? '' : JSON.stringify(data);
    // The length is counted in bytes, since a text such as 'رمز' has three characters but six
    // bytes in UTF-8. Headers without a value are dropped because node refuses undefined ones.
    const known = Object.entries({ ...headers, 'content-length': `${Buffer.byteLength(body)}` });
    const sending = request(
      throughService(url, service.url),
      { method, headers: Object.fromEntries(known.filter(([, value]) => value !== undefined)) },
      async (reply) => resolve(status(reply.statusCode ?? 0, await text(reply))),
    );
    sending.on('error', reject);
    sending.end(body);
  });
  // Renewing the token is a POST too, but it changes none of the records counted here. Losing its
  // answer would disturb the session and not the change under test.
  const isChange = method !== 'GET' && !operation.endsWith('refresh-token');
  if (!isChange || line === 'good') return answer;
  // The change that breaks the line has already been made at this point, and its own answer is
  // lost as well. Requests that start later fail at the top of the function, the lookup among
  // them.
  if (line === 'breaking') line = 'down';
  return lose();
}

async function begin(name: SampleName): Promise<void> {
  // Real sockets are used from here on, and they need real time to pass.
  jest.useRealTimers();
  service.reset();
  // Has to come before the logins below, which are changes themselves and would lose their answers
  // on a line left 'bad' by an earlier test.
  line = 'good';
  // Of one to six segments.
  for (let path = '{a}'; path.length <= 6 * 4; path += '/{a}')
    network.answer(`{method} ${path}`, overTheLine);
  // Logs in over the real line, so the tokens are ones the local service has issued and will
  // accept.
  const enter = (email: string) => loginMember({ login_method: 'email', email, password: samplePassword });
  // The other account logs in first and just its token is kept. The session that is stored in the
  // end belongs to the member the test is about.
  otherToken = (await enter(samples.khaled.email)).data?.user?.jwt?.accessToken;
  const { id, email } = samples[name];
  const { data } = await enter(email);
  await signIn({ member_id: id });
  // Comes after signIn, so that the service's own tokens are the ones in place when the test
  // starts sending.
  await saveJWT(data?.user?.jwt);
}

/** Only what is stored is left. */
async function restart(): Promise<void> {
  // Both tokens are read before they are removed. The same member is then still signed in after
  // the restart, and a later send can succeed.
  const [accessToken = '', refreshToken = ''] = await Promise.all([getToken(), getRToken()]);
  removeTokens();
  await saveJWT({ accessToken, refreshToken });
}

/**
 * One kind of change that has to survive a lost answer. The shared tests run send under different
 * states of the line and compare count before and after. Without as the member is sara, and
 * without by one more is expected.
 */
type Row = {
  as?: SampleName;
  send: () => Promise<ApiResponse>;
  /** How many the server holds. */
  count: (world: World) => number;
  /** Of something that goes. */
  by?: -1;
};

/**
 * Gives undefined for a person who is not there, which the counts below turn into 0.
 */
const listed = (world: World, id: number) => world.persons.find(({ phr_id }) => phr_id === id);

/** Doctors rest on Fridays. */
const workday = [-8, -9].map(daysAgo).find((day) => new Date(day).getUTCDay() !== 5) ?? '';
/**
 * The date lies eight days ahead, or nine where the eighth is a Friday. Two days in a row cannot
 * both be Fridays, so one of them is always found.
 */
const visit = {
  ...{ location_id: 2002, visit_type: 'Walk-in' },
  ...{ date: workday, slot_from: '09:30', slot_to: '10:00' },
};
/**
 * Looks into the world at the moment of the call, because begin resets it before each test and an
 * id read earlier could be out of date.
 */
const ownQuestion = () => service.world.questions.find(({ member_id }) => member_id === samples.sara.id);
/**
 * A follow-up needs a consultation that is closed and for which one was recommended, so the first
 * of sara's that is both is taken.
 */
const followedUp = () =>
  service.world.consultations.find(
    ({ member_id, status, recommended }) =>
      member_id === samples.sara.id && status === 'closed' && recommended === 1,
  )?.consultation_id as number;
/**
 * Object() turns a missing chat service into an empty object. Its is_active then becomes NaN,
 * which is not 1, and the consultation is not counted as open.
 */
const openChats = ({ consultations }: World) =>
  consultations.filter(
    ({ member_id, offlineChatService }) =>
      member_id === samples.sara.id && Number(Object(offlineChatService).is_active) === 1,
  );

/** The id of a file that has reached the clinics' server. */
function uploaded(): number {
  // A test sends the same thing several times and comes through here each time. The upload is
  // entered only while the list is empty, and the id stays 9001, so that repeated sends are equal.
  const { clinicUploads } = service.world;
  if (clinicUploads.length === 0) clinicUploads.push({ id: 9001, member_id: samples.sara.id });
  return 9001;
}
/**
 * Sent unchanged more than once, and the result is text, as the matcher in addPhrLabResults
 * compares it.
 */
const reading = { phr_id: 1014, qvo_lab_id: 304, result: '84', unit: 'kg', lab_date: daysAgo(0) };
const readings = (world: World) =>
  listed(world, 1014)?.phrLabs.find(({ lab }) => lab.qvo_lab_id === 304)?.phrLabResults.length ?? 0;
const dose = { time: '20:00:00', quantity: '1' };
/**
 * The tests vary one property at a time, the person or the end date, to show what makes two
 * reminders of one medicine different.
 */
const warfarin = {
  phr_id: 1014,
  name: 'Warfarin',
  frequency: 'daily',
  end_date: null,
  times: [dose],
};
/**
 * The id of sara's first reminder, to which the dose is added. Without a reminder it would be NaN.
 */
const drugReminder = () =>
  Number(
    service.world.drugReminders.find(({ member_id }) => member_id === samples.sara.id)?.qvo_drug_reminder_id,
  );
/**
 * Belongs to person 1012, and so a lookup for this question reads phrs/1012, which a test below
 * expects by name.
 */
const question = { title: 'Headaches', question: 'Every evening since a week. Why?', phr_id: 1012, tags: [] };
const address = {
  ...{ addressName: 'Work', firstname: 'Sara', lastname: 'Haddad', city: 'Amman', area: 'Abdoun' },
  ...{ addressStreet: 'Cairo Street', telephone: '962790000001', latitude: '31.95', longitude: '35.88' },
};

/** Of the account that goes over into the member's. */
let otherToken: string | undefined;

/**
 * The keys become the titles of the tests. send and count are functions because the world, the
 * other account's token and the ids are there only after begin has run.
 */
const rows: Record<string, Row> = {
  'an account that went over into another': {
    as: 'omar',
    // The token is read when the change is sent, since begin has set a new one by then.
    send: () => mergeAccount({ access_token: otherToken }),
    count: (world) => world.members.length,
    by: -1,
  },
  'a deleted account': {
    send: () => deactivateAccount({}),
    count: (world) => world.members.length,
    by: -1,
  },
  'a child': {
    // Sends a full name and no parts, so the child is looked up by that name and the date of
    // birth.
    send: () => createNewPhr({ name: 'Yousef Haddad', date_of_birth: daysAgo(9), phr_relation_type_id: 6 }),
    count: (world) => world.persons.length,
  },
  'a reading': { send: () => addPhrLabResults(reading), count: readings },
  // The other parent's stands there.
  'a disease in the family': {
    send: () => addPhrFamilyHistory({ phr_id: 1010, term_id: 20699, phr_relation_type_id: 2 }),
    count: (world) => listed(world, 1010)?.phrFamilyHistories.length ?? 0,
  },
  'a vaccination': {
    as: 'huda',
    send: () =>
      addPhrVaccine({ phr_id: 1054, qvo_vaccine_calculator_configuration_id: 20, taken_at: daysAgo(0) }),
    count: (world) => listed(world, 1054)?.phrVaccinations.length ?? 0,
  },
  'a reminder': {
    send: () => createDrugReminder(warfarin),
    count: (world) => world.drugReminders.length,
  },
  'a dose': {
    // The dose goes into a reminder that is already there, so the times within the reminders are
    // counted and not the reminders.
    send: () => createTimeReminder({ ...dose, qvo_drug_reminder_id: drugReminder() }),
    count: (world) => world.drugReminders.flatMap((one) => one.drugReminderTimes).length,
  },
  'a feeding alarm': {
    as: 'huda',
    send: () =>
      createLactationReminder({
        phr_id: 1054,
        time: '03:15:00',
        kind_of_milk: 'breast feeding',
        amount: '',
        status: 1,
      }),
    count: (world) => world.lactationReminders.length,
  },
  'an appointment': {
    send: () => bookAppointment(visit),
    count: (world) => world.appointments.length,
  },
  'a consultation': {
    send: () => createConsultation({ consultation: 'A cough since a week', medium: 'Chat' }),
    count: (world) => world.consultations.length,
  },
  "a follow-up with a consultation's doctor": {
    // Evaluated at each send, yet equal every time, since the consultation it follows and the
    // chosen hour do not change between tries.
    send: () =>
      bookFollowUp({
        ...{ consultation: 'Why?', medium: 'Chat', is_pre_question: false },
        ...{ follow_up_consultation_id: followedUp(), scheduled_to: momentOf(`${workday} 09:00:00`) },
      }),
    // Counts by status, because the new consultation joins a list that also holds the closed one
    // it follows.
    count: (world) => world.consultations.filter(({ status }) => status === 'scheduled').length,
  },
  'a cancelled appointment': {
    // A cancelled appointment stays in the list. What grows is the number with that status, so by
    // remains 1.
    send: () => cancelAppointment({ id: 7001, status: 'cancelled', reason: 'I am well again.' }),
    count: (world) => world.appointments.filter(({ status }) => status === 'cancelled').length,
  },
  'a deleted address': {
    send: () => deleteDrugDeliveryAddress({ address_id: 701 }),
    count: (world) => world.addresses.length,
    by: -1,
  },
  'a milestone': {
    as: 'huda',
    send: () => addDevelopmentStages({ phr_id: 1053, development_stage_id: 140 }),
    count: (world) => world.reachedStages.length,
  },
  'the answers of a programme': {
    send: () => setAnswers({ phrId: 1010, answersQuestions: [{ question_id: 5, answers: 'NO' }] }),
    count: ({ programmes }) => programmes.entries.length,
  },
  'files for a clinic': {
    send: () => shareTimeLineFiles({ phr_id: 1010, facility_id: 2, attachment_ids: [uploaded()] }),
    count: (world) => world.clinicTimeline.length,
  },
  'lab results for a clinic': {
    // The comment joins an entry that is already on the timeline, so the comments within the
    // entries are counted.
    send: () =>
      saveTimeLineComments({
        ...{ id: 8001, phr_id: 1010, facility: 2 },
        ...{ comment: 'Results', attachment_ids: [uploaded()] },
      }),
    count: (world) => world.clinicTimeline.flatMap((item) => item.timeLineItemComments).length,
  },
  'a closed chat': {
    // Closing leaves the consultation in place, so the chats that are still open are counted, one
    // fewer afterwards.
    send: () => closeOfflineChat({ consultation_id: 3001 }),
    count: (world) => openChats(world).length,
    by: -1,
  },
  'a question': { send: () => askNewQuestion(question), count: (world) => world.questions.length },
  'a reply to a doctor': {
    send: () => addNewComment({ question_id: ownQuestion()?.question_id ?? 0, comment_body: 'Thank you.' }),
    count: (world) => world.questions.flatMap((one) => one.questionComments).length,
  },
  'a post': {
    as: 'huda',
    send: () => createPostPIS({ group_id: 1, caption: 'Good morning!' }),
    count: ({ community }) => community.posts.length,
  },
  'a comment': {
    as: 'huda',
    send: () => addPISComments({ post_id: 902, caption: 'Congratulations!' }),
    count: ({ community }) => community.comments.length,
  },
  'an address': {
    send: () => CreateDrugDeliveryAddress(address),
    count: (world) => world.addresses.length,
  },
  'the end of a pregnancy': {
    as: 'mona',
    // The pregnancy is kept with another status. The active ones are counted, and their number has
    // to fall by one.
    send: () => pregnancyEnd({ phr_id: 1040, childbirth: 'normal', end_date: daysAgo(0) }),
    count: (world) => world.pregnancies.filter(({ status }) => status === 'active').length,
    by: -1,
  },
  'a place in a programme': {
    send: () => createCdmUser({ phr_id: 1011, tw_patient_category_id: 60 }),
    count: ({ programmes }) => programmes.enrolments.length,
  },
  'a place given up': {
    send: () => cdmUnsubscribe({ phr_id: 1010, tw_patient_category_id: 60, reason_ids: [1] }),
    count: ({ programmes }) => programmes.enrolments.length,
    by: -1,
  },
  'an appointment of a programme': {
    // Uses the same working day as the visits, since a doctor has to be there for this appointment
    // too.
    send: () => requestCdmRefill({ phr_id: 1010, location_id: 2002, refill_date: `${workday} 10:00:00` }),
    count: ({ programmes }) => programmes.refills.length,
  },
  "a programme's cancelled appointment": {
    send: () => cancelCdmAppointment({ id: 8701 }),
    count: ({ programmes }) => programmes.refills.filter(({ status }) => status === 'cancelled').length,
  },
};

// Each row goes through the same tests in a fresh world, so a new kind of change needs a row and
// no test of its own.
describe.each(Object.entries(rows))('%s', (_, { as = 'sara', send, count, by = 1 }) => {
  beforeEach(() => begin(as));

  test('is there although the answer was lost', async () => {
    const before = count(service.world);
    // Just the answer to the change is lost. Reading still works, so the record can be found at
    // once and the first send already counts as taken.
    line = 'bad';
    expect(isTaken(await send())).toBe(true);
    expect(count(service.world) - before).toBe(by);
  });

  test('is there once when it is sent again while it is on its way', async () => {
    const before = count(service.world);
    // Both calls start before either has an answer. Each has to report success, although the
    // service may hold just one more.
    expect((await Promise.all([send(), send()])).map(isTaken)).toEqual([true, true]);
    expect(count(service.world) - before).toBe(by);
  });

  test('is not called done by an answer that names nothing', async () => {
    // Reading still reaches the service here, and it shows that nothing was added. A status of 200
    // must not be enough.
    line = 'hollow';
    expect(isTaken(await send())).toBe(false);
  });

  test.each([
    ['another try', async () => {}],
    ['a restart', restart],
  ])('is there once after %s', async (_title, happens) => {
    const before = count(service.world);
    // The first send is carried out, but neither its answer nor the lookup gets through, so it
    // stays in doubt. The second fails before it reaches the service. The third, on a good line,
    // has to discover the first one and must not add another.
    line = 'breaking';
    expect(isTaken(await send())).toBe(false);
    expect(isTaken(await send())).toBe(false);
    await happens();
    line = 'good';
    expect(isTaken(await send())).toBe(true);
    expect(count(service.world) - before).toBe(by);
  });
});

test('what an earlier try has deleted is deleted, and nothing else', async () => {
  await begin('sara');
  const names = () => service.world.persons.map(({ phr_id }) => phr_id);
  // Read before the deletion, so the last line can show that 1012 is missing and the others are
  // still there in the same order.
  const before = names();
  line = 'breaking';
  expect(isTaken(await deletePhrProfile(1012))).toBe(false);
  line = 'good';
  // The person is already gone from the service when this second try is made. That has to count as
  // done and not as a failure.
  expect(isTaken(await deletePhrProfile(1012))).toBe(true);
  expect(names()).toEqual(before.filter((id) => id !== 1012));
});

test('who has left or joined a programme on another phone has done so', async () => {
  await begin('sara');
  const leave = (phr_id: number) =>
    cdmUnsubscribe({ phr_id, tw_patient_category_id: 60, reason_ids: [1] }).then(isTaken);
  const join = (phr_id: number) => createCdmUser({ phr_id, tw_patient_category_id: 60 }).then(isTaken);
  // The second call of each pair asks for what is already so: the place is gone, or it is there.
  // Both have to be reported as success.
  expect([await leave(1010), await leave(1010)]).toEqual([true, true]);
  expect([await join(1011), await join(1011)]).toEqual([true, true]);
  const { enrolments } = service.world.programmes;
  // 1010 has left and 1011 stands once at the end, although each call was made twice.
  expect(enrolments.map(({ phr_id }) => phr_id)).toEqual([1014, 1011]);

  // Moves the places to category 61. A place there must not answer for one in category 60, so
  // joining that one is not taken as done.
  for (const one of enrolments) one.tw_patient_category_id = 61;
  expect(await join(1014)).toBe(false);
});

test('an equal one that stood there before is not taken for what was sent', async () => {
  await begin('sara');
  // This first reading arrives with its answer and becomes the equal one that must not be mistaken
  // for a later reading.
  await addPhrLabResults(reading);
  const before = readings(service.world);
  line = 'down';
  expect(isTaken(await addPhrLabResults(reading))).toBe(false);
  line = 'good';
  // Nothing arrived while the line was down, so this adds a reading. It was confirmed, so the next
  // send is a new reading too, which makes two more than before.
  expect(isTaken(await addPhrLabResults(reading))).toBe(true);
  expect(isTaken(await addPhrLabResults(reading))).toBe(true);
  expect(readings(service.world) - before).toBe(2);
});

test("an ended reminder, somebody else's or one that is off is not taken for one that never arrived", async () => {
  await begin('sara');
  // Two near matches: the same medicine for another person, and one for the right person that
  // ended yesterday.
  await createDrugReminder({ ...warfarin, phr_id: 1010 });
  await createDrugReminder({ ...warfarin, end_date: daysAgo(1) });
  // Cuts off the POST alone. The lookup still gets through and sees the near matches, so a false
  // here comes from the comparison and not from a dead line.
  network.answer('POST drug-reminders', offline);
  expect(isTaken(await createDrugReminder(warfarin))).toBe(false);

  await begin('huda');
  const feeding = { phr_id: 1054, kind_of_milk: 'breast feeding', amount: '', status: 1 } as const;
  network.answer('POST lactation-reminders', offline);
  expect(isTaken(await createLactationReminder({ ...feeding, time: '10:30:00' }))).toBe(false);
});

test('where nothing can be looked up, nobody hears that it failed', async () => {
  await begin('mona');
  line = 'bad';
  // The report may well have arrived, as the line is 'bad' and not 'down'. With no list to ask,
  // the message has to leave that open.
  expect(getErrorMsg(await reportPIS({ body: 'A rude comment' }))).toBe(t('reportNotConfirmed'));
});

test('who changes a text whose answer was lost hears that it arrived, before another goes out', async () => {
  await begin('sara');
  const before = service.world.questions.length;
  line = 'breaking';
  await askNewQuestion(question);
  line = 'good';
  const changed = { ...question, title: 'Headaches and fever' };
  // The changed text is held back at this point: the lookup finds the first question, the message
  // says so, and the count is up by one. Sending the changed text again then lets it out as a
  // second question.
  expect(await askNewQuestion(changed)).toMatchObject({ message: t('earlierHasArrived') });
  expect(service.world.questions.length - before).toBe(1);
  expect(isTaken(await askNewQuestion(changed))).toBe(true);
  expect(service.world.questions.length - before).toBe(2);
});

test('an empty answer is no record: the list says whether it was added', async () => {
  await begin('sara');
  const add = () => addPhrDisease({ phr_id: 1011, term_id: 1005 });
  // The answers are used in turn. The first is empty and nothing reaches the service. The second
  // is just as empty, but the service has added the disease by then. Only the list can tell the
  // two apart.
  network.answer('POST phr-diseases', {}, async (request) => {
    await overTheLine(request);
    return {};
  });
  expect([isTaken(await add()), isTaken(await add())]).toEqual([false, true]);
});

test('another text waits until the first has its answer', async () => {
  await begin('sara');
  await Promise.all([askNewQuestion(question), askNewQuestion({ ...question, title: 'Fever' })]);
  const sending = ['GET phrs/1012', 'POST questions'];
  // The second question is looked up after the first has been posted. Were the two sent side by
  // side, both lookups would come before the posts. Logging in also leaves requests behind, so
  // just the last four are compared.
  expect(network.operations().slice(-4)).toEqual([...sending, ...sending]);
});

test('what concerns another record goes out although the first is in doubt', async () => {
  await begin('huda');
  const tick = (development_stage_id: number) => addDevelopmentStages({ phr_id: 1053, development_stage_id });
  const before = service.world.reachedStages.length;
  line = 'breaking';
  expect(isTaken(await tick(140))).toBe(false);
  line = 'good';
  // Stage 141 is not held up by the doubt about 140. Trying 140 again finds that it arrived the
  // first time, so two stages are added and not three.
  expect([isTaken(await tick(141)), isTaken(await tick(140))]).toEqual([true, true]);
  expect(service.world.reachedStages.length - before).toBe(2);
});

test('a medicine of two persons, the first in doubt, is reminded of twice', async () => {
  await begin('sara');
  const before = service.world.drugReminders.length;
  line = 'breaking';
  expect(isTaken(await createDrugReminder(warfarin))).toBe(false);
  line = 'good';
  // The person is part of what keeps reminders apart. Sending for 1010 must neither wait for the
  // doubtful one of 1014 nor be taken for it.
  expect(isTaken(await createDrugReminder({ ...warfarin, phr_id: 1010 }))).toBe(true);
  expect(service.world.drugReminders.length - before).toBe(2);
});

test('a visit that the clinic has rejected is not taken for one at the same hour that never arrived', async () => {
  await begin('sara');
  await bookAppointment(visit);
  // The visit booked just before keeps its day and hour and differs from a valid one by its status
  // alone.
  Object.assign(service.world.appointments.at(-1) ?? {}, { status: 'rejected' });
  network.answer('POST appointments', offline);
  expect(isTaken(await bookAppointment(visit))).toBe(false);
});

test('what one member has sent is not looked for in the record of the next', async () => {
  await begin('sara');
  line = 'breaking';
  await createDrugReminder(warfarin);
  line = 'good';
  // The member leaves: the tokens go, and so do the drafts in the store. After that, nothing about
  // the doubtful reminder may lead to a lookup.
  removeTokens();
  store.dispatch(removeDrafts());
  // Forgets what was sent so far, so that the last line sees the next member's requests alone. A
  // GET before the POST would mean that the earlier doubt had been carried over.
  network.requests.length = 0;
  await createDrugReminder({ ...warfarin, phr_id: 1050 });
  expect(network.operations()).toEqual(['POST drug-reminders']);
});
