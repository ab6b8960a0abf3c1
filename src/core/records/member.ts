import type { SubCategory } from './content';
import type { PhrPerson, PhrRelationType } from './health';
import type { PendingFreeSubscription, Subscription, SubscriptionArchiveEntry } from './subscriptions';
import type { Flag } from './values';

/** The signed-in member: the server's record with a few fields of the app's own. */
export type Member = {
  member_id?: number;
  /** Some answers give the same id under this name. */
  id?: number;
  name?: string;
  first_name?: string;
  last_name?: string;
  email?: string;
  phone?: string;
  phone_verified?: Flag;
  /** "male" or "female". */
  gender?: string;
  date_of_birth?: string;
  age?: number;
  imageLink?: string;
  member_type_id?: number;
  registrationStatus?: string;
  /** The member is shown what doctors charge. */
  allow_appointment?: boolean | number;
  country_id?: number;
  country?: { country_id?: number; name?: string };
  city?: { name?: string };
  /** The one gate of paid services. */
  canAccessService?: Flag;
  subscription?: Subscription | null;
  pendingFreeSubscription?: PendingFreeSubscription | null;
  subscriptionArchives?: SubscriptionArchiveEntry[];
  /** Comes only when it is asked for. */
  interests?: SubCategory[];
  myPhr?: PhrPerson;
  phrs?: PhrPerson[];
  phrRelationTypes?: PhrRelationType[];
  /** The member's accounts on the two chat services. Each comes only when it is asked for. */
  sendBirdToken?: { userId: string; authToken: string; appId?: string } | null;
  rocketChatToken?: { authToken: string } | null;

  // The app's own
  userId?: number | string;
  username?: string;
  msisdn?: string;
  /** True from the login until the first full record arrives. */
  loading?: boolean;
};

/** What a member passes on to invite a friend. */
export type ReferralCoupon = { qvo_member_referral_coupon_id?: number; code?: string };
