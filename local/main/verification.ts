/*
 * Sends and checks phone codes, and signs members in by code or by the token of a reset mail. Sent
 * codes, proven phones and mails are held in world.verification, so a code must be requested
 * before it can be taken. Phones pass through storedPhone first, which lets the sent code, the
 * typed code and the account be matched on the same form of the number.
 */
import { Hono } from 'hono';
import { now } from '../clock';

import { momentText } from '../dates';
import { findOwnPerson } from '../owned';
import { answer, fieldsOf, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import type { Member } from '../types';
import { memberByPhone, PHONE_TAKEN, storedPhone, type World } from '../world';
import { personRecord } from './personRecord';

const LIMIT_MINUTES = 10;
const FOUR_DIGITS = 4;

/** Proving a phone by a code, and an e-mail address by the token of a reset mail. */
export function verificationRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();
  const { verification } = world;

  /** Takes a code that was typed back, or refuses it with the reason. */
  function takeCode(phone: string, typed: unknown): void {
    // New codes are appended, so the last match is the latest one, and its expiry is the one that
    // counts.
    const sent = verification.sent.filter((one) => one.phone === phone).at(-1);
    const field = 'pinCode';
    if (!sent) refuseFields({ [field]: text('يرجى طلب رمز أولًا.', 'Ask for a code first.') });
    if (sent.expires < now())
      refuseFields({
        [field]: text('انتهت صلاحية الرمز. يرجى طلب رمز جديد.', 'The code has expired. Ask for a new one.'),
      });
    // The full code is accepted, and so are its first four digits: for '123456', typing '1234' is
    // enough.
    const right = typed === sent.code || typed === sent.code.slice(0, FOUR_DIGITS);
    if (!right) refuseFields({ [field]: text('الرمز غير صحيح.', 'The code is not right.') });
    // Reached only after the checks above, since refuseFields does not return.
    verification.proven.add(phone);
  }

  const signedIn = (member: Member) => ({
    jwt: sessions.open(member),
    member: { id: member.member_id, mobile: member.phone },
  });

  routes.post('/members/request-pin-code', async (c) => {
    const form = await fieldsOf(c);
    const phone = storedPhone(form.phone);
    if (phone.length < 7)
      refuseFields({ phone: text('رقم الهاتف غير صحيح.', 'This phone number is not valid.') });
    if (form.tokenType === 'recaptcha' && form.fcmToken !== verification.challenge) {
      refuseFields({
        fcmToken: text('تعذر التحقق من أنك إنسان.', 'We could not check that you are a person.'),
      });
    }
    const moment = now();
    // Counts the codes sent to this phone within the last 10 * 60,000 = 600,000 milliseconds. One
    // sent exactly ten minutes ago no longer counts.
    const recent = verification.sent.filter(
      (one) => one.phone === phone && moment - one.sent < LIMIT_MINUTES * 60_000,
    );
    // With a limit of 3, the fourth request inside the window is refused. It is not recorded, so
    // further attempts do not lengthen the wait.
    if (recent.length >= verification.most) {
      refuse(
        429,
        text('طلبت رموزًا كثيرة. يمكنك المحاولة بعد عشر دقائق.', 'Too many codes. Try again in ten minutes.'),
      );
    }
    const expires = moment + verification.seconds * 1000;
    const via = form.via ? String(form.via) : undefined;
    // The record falls back to 'sms', while the reply leaves via undefined if the form did not
    // name it.
    verification.sent.push({ phone, code: verification.code, via: via ?? 'sms', sent: moment, expires });
    return answer(c, {
      sent: true,
      remainingTime: verification.seconds,
      expiryTime: momentText(expires),
      mobile: phone,
      via,
    });
  });

  routes.post('/members/verify-pin-code', async (c) => {
    const form = await fieldsOf(c);
    const phone = storedPhone(form.phone);
    takeCode(phone, form.pinCode);
    const owner = memberByPhone(world, phone);
    if (owner) owner.phone_verified = true;
    // The account that owns the phone comes first; otherwise the caller's present session is used.
    const member = owner ?? sessions.guestOrMember(c);
    // If there is neither owner nor session member, the spread adds nothing and the reply confirms
    // the code without a jwt.
    return answer(c, { validPinCode: true, ...(member && signedIn(member)) });
  });

  routes.put('/phrs/:id/update-phone', async (c) => {
    const member = sessions.member(c);
    const person = findOwnPerson(world, member, c.req.param('id'));
    if (!person) refuse(404, text('هذا الشخص غير موجود.', 'There is no such person.'));
    const form = await fieldsOf(c);
    const phone = storedPhone(form.phone);
    takeCode(phone, form.pincode);
    // The member's own person and the account share one phone.
    if (person.phr_relation_type_id === 5) {
      const owner = memberByPhone(world, phone);
      // The member's current number may be confirmed again; a number held by another account is
      // refused before either the account or the person changes.
      if (owner && owner !== member) refuseFields({ phone: PHONE_TAKEN });
      Object.assign(member, { phone, phone_verified: true });
    }
    person.phone = phone;
    return answer(c, personRecord(world, person));
  });

  routes.post('/members/forgot-password', async (c) => {
    const email = String((await fieldsOf(c)).email ?? '');
    if (!world.members.some((member) => member.email === email)) {
      refuseFields({ email: text('لا يوجد حساب بهذا البريد.', 'No account uses this e-mail.') });
    }
    // The mail is only noted in this list, where validate-token looks for its token.
    verification.mails.push({ email, token: verification.code });
    return answer(c, { success: true });
  });

  routes.post('/members/validate-token', async (c) => {
    const { token } = await fieldsOf(c);
    const mail = verification.mails.filter((one) => one.token === token).at(-1);
    const member = world.members.find((one) => one.email === mail?.email);
    if (!mail || !member) refuseFields({ token: text('الرمز غير صحيح.', 'The code is not right.') });
    // Removing the mail makes each one good for a single sign-in.
    verification.mails = verification.mails.filter((one) => one !== mail);
    return answer(c, signedIn(member));
  });

  return routes;
}
