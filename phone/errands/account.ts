import { samplePassword } from '../../local/data/members';
import type { World } from '../../local/world';
import { type Errand, enter, pick, press, type Step, type } from './errand';

const CODE = '123456';

/** Who comes back the next morning would only ask for another code. */
const setUp = (world: World) => Object.assign(world.verification, { seconds: 24 * 60 * 60 });

/** What sends a code first shows a page that tells a person from a machine. */
const sendCode = (control: string): Step => ({
  control,
  async does(phone) {
    await phone.press(control);
    const data = JSON.stringify({ token: phone.service.world.verification.challenge });
    if (phone.has('RNCWebView')) await phone.raise('RNCWebView', 'onMessage', { data });
  },
});

const toSettings = [press('More'), press('Settings')];
const toProfile = [...toSettings, press('Edit Personal Information')];

export const accountErrands: Record<string, Errand> = {
  'sign in': {
    opens: ['HomePage'],
    steps: [
      press('More'),
      press('btn_emailLoginActionBtn'),
      press('btn_SignIn'),
      enter('mobile_num_field', '0790000001'),
      enter('email_login_pass_txt', samplePassword),
      press('btn_loginBtnCTA'),
    ],
    end: 'sara@example.com',
  },
  'sign up': {
    opens: ['HomePage'],
    steps: [
      press('More'),
      press('btn_emailLoginActionBtn'),
      press('btn_CreateAccountTitle'),
      enter('mobile_num_field', '0790000099'),
      enter('Password', 'welcome2'),
      enter('Confirm new password', 'welcome2'),
      press('terms'),
      press('btn_email_login_submit_btn'),
      press('female'),
      pick('date_ic_calendar_reskin', '2000-03-05'),
      press('btn_next'),
    ],
    end: /^(962790000099|This phone number is already registered.)$/,
  },
  'reset a password': {
    setUp,
    opens: ['HomePage'],
    steps: [
      press('More'),
      press('btn_emailLoginActionBtn'),
      press('btn_SignIn'),
      press('Forgot password?'),
      enter('mobile_num_field', '0790000001'),
      press('btn_forgotPasswordText_3'),
      sendCode('delivery_sms'),
      enter('container_digit_0', CODE),
      enter('new_password', 'another1'),
      enter('new_password_again', 'another1'),
      press('btn_forgotPasswordText_9'),
    ],
    end: 'sara@example.com',
  },
  'change the phone number': {
    as: 'sara',
    setUp,
    opens: ['HomePage'],
    steps: [
      ...toProfile,
      press('profile_phone'),
      enter('mobile_num_field', '0790000077'),
      sendCode('btn_next'),
      enter('enter_digit_0', CODE),
    ],
    end: /962790000077/,
  },
  'change the profile': {
    as: 'sara',
    opens: ['QVEditProfileVC', {}],
    steps: [enter('firstName', 'Nour'), press('btn_profile_save_btn')],
    end: 'Hello, Nour',
  },
  'change the e-mail address': {
    as: 'sara',
    opens: ['HomePage'],
    steps: [
      ...toProfile,
      press('profile_email'),
      enter('change_email_txt', 'sara.new@example.com'),
      press('btn_completeProfileBtn'),
    ],
    end: 'sara.new@example.com',
  },
  'change the password': {
    as: 'sara',
    opens: ['HomePage'],
    steps: [
      ...toProfile,
      press('change_password'),
      enter('new_password', 'another1'),
      enter('new_password_again', 'another1'),
      press('Save'),
    ],
    end: 'Submitted Successfully',
  },
  'log out': {
    as: 'sara',
    opens: ['HomePage'],
    steps: [...toSettings, press('Log Out'), press('Yes')],
    end: 'btn_emailLoginActionBtn',
  },
  'say what is wrong with the app': {
    as: 'sara',
    opens: ['HomePage'],
    steps: [
      press('More'),
      press('Rate Our App'),
      press('annoying'),
      press('btn_rateAppSubmit'),
      type('rateAppReason', 'It is slow'),
      press('btn_rateAppSubmit'),
    ],
    end: /Thank/,
  },
};
