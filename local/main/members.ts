/*
 * Serves the account of a member: sign-up, sign-in, reading, changing, merging and deleting.
 * Signing in finds a member by vendor token, e-mail or phone and opens a session; the later routes
 * get the member from that session. They change the object in `world.members` itself, and several
 * compare members by identity, so `sessions` has to hand out that same object and not a copy. The
 * name, gender and birth date also stand in the member's own person, which the update route keeps
 * in step.
 */
import { Hono } from 'hono';

import { chatAccounts } from '../chat/routes';
import { ownPerson } from '../data/persons';
import { momentAgo } from '../dates';
import { answer, deleted, expanded, fieldsOf, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import type { Member } from '../types';
import { memberByPhone, newId, ownPhr, PHONE_TAKEN, storedPhone, type World } from '../world';
import { storeFile, uploadedFile } from './files';
import { memberExpansions, memberRecord } from './memberRecord';

/**
 * These names serve twice: as values of the form's `login_method` or `method`, and as keys of
 * `member.vendors`.
 */
const vendorNames = ['google', 'apple', 'facebook'] as const;
type VendorName = (typeof vendorNames)[number];

/**
 * An unknown account and a wrong password get this same text, so the answer does not tell which of
 * them it was.
 */
const wrongPassword = text(
  'رقم الهاتف أو البريد أو كلمة السر غير صحيحة.',
  'The phone, e-mail or password is not right.',
);

/** Accounts: signing in and up, reading and changing the member. */
export function memberRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  // Every call opens a session, so a route should call it once and reuse the result, as the short
  // link does with `user`.
  const signedInUser = (member: Member) => ({
    id: member.member_id,
    member_id: member.member_id,
    username: `${member.first_name} ${member.last_name}`.trim(),
    date_of_birth: member.date_of_birth ?? '',
    gender: member.gender ?? '',
    phone: member.phone && { msisdn: member.phone },
    phone_verified: member.phone_verified,
    phr_id: ownPhr(world, member)?.phr_id,
    jwt: sessions.open(member),
  });

  // The first test matters when the form has no token: without it, undefined would equal the
  // missing entry of a member who never used this vendor, and that member would be signed in.
  const byVendor = (vendor: VendorName, token: unknown) =>
    world.members.find((member) => member.vendors[vendor] !== undefined && member.vendors[vendor] === token);

  // Only the given address is trimmed and put in lower case. The stored one is compared as it
  // stands, so it must be in lower case to be found.
  const byEmail = (email: unknown) =>
    world.members.find(
      (member) =>
        member.email ===
        String(email ?? '')
          .trim()
          .toLowerCase(),
    );

  // With undefined for the member, as at sign-up, any owner of the number counts as somebody else.
  // A member who sends their own number again is not refused.
  const takenBy = (member: Member | undefined, phone: string) => {
    const owner = memberByPhone(world, phone);
    return owner !== undefined && owner !== member;
  };

  routes.post('/members/login', async (c) => {
    const form = await fieldsOf(c);
    // Any other `login_method`, or none, leaves this undefined and leads on to the password.
    const vendor = vendorNames.find((name) => name === form.login_method);
    if (vendor) {
      const member = byVendor(vendor, form.access_token);
      if (!member)
        refuseFields({
          access_token: text('لا يوجد حساب مرتبط بهذا الدخول.', 'No account uses this sign-in yet.'),
        });
      return answer(c, { user: signedInUser(member), member: { type_id: member.member_type_id } });
    }
    // When a form has both, the e-mail is used and the phone is ignored.
    const member = form.email ? byEmail(form.email) : memberByPhone(world, form.mobile);
    if (!member || member.password !== form.password) refuseFields({ password: wrongPassword });
    return answer(c, { user: signedInUser(member), member: { type_id: member.member_type_id } });
  });

  routes.post('/members', async (c) => {
    const form = await fieldsOf(c);
    const phone = storedPhone(form.mobile);
    if (phone.length < 9)
      refuseFields({ mobile: text('رقم الهاتف غير صحيح.', 'This phone number is not valid.') });
    if (takenBy(undefined, phone)) refuseFields({ mobile: PHONE_TAKEN });
    const vendor = vendorNames.find((name) => name === form.method);
    const member: Member = {
      member_id: newId(world),
      member_type_id: 1,
      first_name: '',
      last_name: '',
      gender: null,
      date_of_birth: null,
      email: form.email ? String(form.email).toLowerCase() : null,
      phone,
      phone_verified: false,
      password: String(form.password ?? ''),
      vendors: vendor ? { [vendor]: String(form.access_token) } : {},
      country_id: 14,
      imageLink: null,
      registrationStatus: momentAgo(0),
      subscription: null,
      canAccessService: false,
      pendingFreeSubscription: null,
      interests: [],
    };
    // The account starts with a person of its own, since `ownPhr` looks for one at sign-in and at
    // each update.
    const person = ownPerson(member, newId(world));
    world.members.push(member);
    world.persons.push(person);
    return answer(c, { jwt: sessions.open(member), member_id: member.member_id, phr_id: person.phr_id });
  });

  routes.get('/members/current-info', (c) => {
    const member = sessions.member(c);
    const record = { ...memberRecord(world, member), ...chatAccounts(world, member.member_id) };
    // `jwt` is added outside `expanded`, so it is sent whatever `expand` names.
    return answer(c, { ...expanded(c, record, memberExpansions), jwt: sessions.takeOver(c) });
  });

  routes.put('/members/take-short-link/:hash', (c) => {
    const link = world.magicLinks[c.req.param('hash')];
    // For an unknown hash `link` is undefined and no member matches. A link whose member has since
    // been deleted ends in the same 404.
    const member = world.members.find((one) => one.member_id === link?.member_id);
    if (!link || !member) refuse(404, text('انتهت صلاحية هذا الرابط.', 'This link no longer works.'));
    const user = signedInUser(member);
    // `user` is spread last and wins where both have a field: `phone` goes out as an object with
    // `msisdn`, not as the plain number of the record.
    return answer(c, {
      member: { ...memberRecord(world, member), ...user },
      auth_key: user.jwt.accessToken,
      jwt: user.jwt,
      action: link.action,
      redirect_url: link.redirect_url,
    });
  });

  // This must stay above "/members/:id", which fits the same path and would otherwise take the
  // request.
  routes.put('/members/use-referral-code', async (c) => answer(c, { success: true, ...(await fieldsOf(c)) }));

  routes.put('/members/:id', async (c) => {
    const member = sessions.member(c);
    if (c.req.param('id') !== String(member.member_id))
      refuse(403, text('لا يمكنك تعديل هذا الحساب.', 'You cannot change this account.'));
    const form = await fieldsOf(c);

    if (form.phone !== undefined) {
      const phone = storedPhone(form.phone);
      if (takenBy(member, phone)) refuseFields({ phone: PHONE_TAKEN });
      // This is worked out before the number is overwritten, because it compares with the old one.
      // A number in `proven` counts as verified, an unchanged one keeps its state, and a new
      // unproven one becomes unverified.
      member.phone_verified =
        world.verification.proven.has(phone) || (member.phone_verified && member.phone === phone);
      member.phone = phone;
    }
    if (form.email !== undefined) {
      const email = String(form.email).trim().toLowerCase();
      const owner = byEmail(email);
      if (owner && owner !== member)
        refuseFields({ email: text('هذا البريد مستخدم في حساب آخر.', 'Another account uses this e-mail.') });
      member.email = email;
    }
    if (form.password !== undefined && String(form.password).length < 6)
      refuseFields({ password: text('كلمة المرور قصيرة جداً.', 'The password is too short.') });
    // Only fields that the form carries are written; an absent one keeps its value.
    for (const field of ['first_name', 'last_name', 'gender', 'date_of_birth', 'password'] as const) {
      if (form[field] !== undefined) Object.assign(member, { [field]: form[field] });
    }

    const person = ownPhr(world, member);
    if (person) {
      // Copied from the member after the changes above, so that account and person show the same
      // name, gender and birth date.
      const { first_name, last_name, gender, date_of_birth } = member;
      Object.assign(person, {
        first_name,
        last_name,
        gender,
        date_of_birth,
        name: `${first_name} ${last_name}`.trim(),
      });
      if (form.nationality_id !== undefined) person.nationality_id = Number(form.nationality_id);
      if (form.national_id !== undefined) person.national_no = String(form.national_id);
      if (form.address !== undefined) person.address = String(form.address);
    }
    return answer(c, memberRecord(world, member));
  });

  /** The account of the access token in the body goes over into the account of the request's own token. */
  routes.post('/members/merge-accounts', async (c) => {
    const member = sessions.member(c);
    // Two tokens are needed: the request's own names the account that stays, the one in the body
    // names the account that goes.
    const other = sessions.memberByToken(String((await fieldsOf(c)).access_token));
    if (!other) refuse(422, text('تعذر دمج الحسابين.', 'The accounts could not be joined.'));
    // Without this test, two tokens of one account would make it delete itself below.
    if (other !== member) {
      // Where both accounts have the same vendor, the entry of the account that goes replaces the
      // other.
      Object.assign(member.vendors, other.vendors);
      const family = world.persons.filter((person) => person.member_id === other.member_id);
      for (const person of family) {
        // Type 5 is the member's own person. It is not moved, or the remaining account would have
        // a second one beside its own.
        if (person.phr_relation_type_id !== 5) person.member_id = member.member_id;
      }
      world.members = world.members.filter((one) => one !== other);
    }
    return answer(c, memberRecord(world, member));
  });

  routes.post('/members/upload-account-image', async (c) => {
    const member = sessions.member(c);
    member.imageLink = await storeFile(world, await uploadedFile(c, 'imageFile'));
    return answer(c, { imageLink: member.imageLink });
  });

  routes.delete('/members/delete-account-image', (c) => {
    const member = sessions.member(c);
    if (!member.imageLink) refuse(404, text('لا توجد صورة.', 'There is no picture.'));
    member.imageLink = null;
    return answer(c, { success: true });
  });

  routes.post('/members/logout', async (c) => {
    sessions.member(c);
    sessions.end(c);
    const { device_udid } = await fieldsOf(c);
    // One phone can have two rows, for messages and for calls. Both go, as only the `udid` is
    // compared.
    world.phones = world.phones.filter(({ udid }) => udid !== device_udid);
    return answer(c, { success: true });
  });

  routes.delete('/members/delete-interests', async (c) => {
    const member = sessions.member(c);
    const ids = ((await fieldsOf(c)).sub_category_ids as number[] | undefined) ?? [];
    // The ids may arrive as text, so they are turned into numbers before they are compared with
    // the stored ones.
    member.interests = member.interests.filter((id) => !ids.map(Number).includes(id));
    return deleted(c);
  });

  routes.post('/members/add-interests', async (c) => {
    const member = sessions.member(c);
    const ids = ((await fieldsOf(c)).sub_category_ids as number[] | undefined) ?? [];
    // The set drops repeats: [3, 5] with "5" and "8" added becomes [3, 5, 8].
    member.interests = [...new Set([...member.interests, ...ids.map(Number)])];
    return answer(c, { success: true });
  });

  routes.delete('/members', (c) => {
    const member = sessions.member(c);
    world.members = world.members.filter((one) => one !== member);
    // Persons and attachments point to their member by id, so they are cleared together with the
    // account.
    world.persons = world.persons.filter((person) => person.member_id !== member.member_id);
    world.attachments = world.attachments.filter((file) => file.member_id !== member.member_id);
    return answer(c, { success: true });
  });

  routes.get('/members/referral-coupon', (c) =>
    answer(c, { qvo_member_referral_coupon_id: sessions.member(c).member_id, code: 'FRIEND10' }),
  );

  for (const [path, rings] of [
    ['/members/register-device', 'messages'],
    ['/members/register-push-kit-token', 'calls'],
  ] as const) {
    // A guest may register a phone too; `member_id` is then undefined. The old row is removed only
    // if both `udid` and `rings` agree, so registering for calls leaves the row for messages in
    // place.
    routes.post(path, (c) => {
      const { member_id } = sessions.guestOrMember(c) ?? {};
      const udid = c.req.header('udid');
      // A phone that registers again, after a restart for one, is still one phone.
      world.phones = world.phones.filter((phone) => phone.udid !== udid || phone.rings !== rings);
      world.phones.push({ udid, member_id, rings });
      return answer(c, { success: true });
    });
  }

  return routes;
}
