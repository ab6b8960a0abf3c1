export type Card = {
  mode: 'live' | 'test';
  holder?: string;
  cNumber: string;
  cvv: string;
  expireMonth: string;
  expireYear: string;
  paymentBrand: string;
  checkoutID: string;
  checkout_public_key: string;
  qvo_checkout_checkout_request_initiation_id?: number | string;
};

type WalletPayment = {
  /** Decimal text. */
  price: string;
  checkout_public_key: string;
  qvo_checkout_checkout_request_initiation_id?: number | string;
  payment_config: { country_code?: string; supported_networks?: string[]; display_name?: string };
  mode: 'live' | 'test';
  currencyCode: string;
};

/** A page that confirms the payment, the token of the card, or the text key of what went wrong. */
export type CardResult = { redirectURL?: string; token?: string; error?: string };

/** All that the app may ask of the phone. */
export type Operations = {
  // Start and links
  sendDrugReminderNotification(
    title: string | undefined,
    body: string | undefined,
    isRTL: boolean,
    /** The push message that a tap opens. */
    opens?: Record<string, string>,
  ): Promise<void>;
  getOpenedUrl(callback: (opened: { url?: string } | null) => void): void;
  getInitialLink(callback: (installLink: string | null) => void): void;
  /** "1" when Google's services can be used on this phone. */
  getIsGooglePlayServiceEnabled(): Promise<{ enabled?: string } | null>;

  // The member
  updateAccessToken(token: string, memberId: string): void;
  getFCMToken(callback: (token: string | null) => void): void;
  getPushKitCredentials(callback: (token: string) => void): void;
  /** Makes the phone read the code out of the WhatsApp message that is about to come. */
  initWhatsapp(): void;
  startSmartLook(member: { method: string; email: string }): Promise<unknown>;

  // A running consultation
  startWaitingRoomService(authAddress: string, connection: object, medium: string, patient: string): void;
  startIOSWidget(content: {
    consultationId: string;
    userName: string;
    medium: string;
    mediumIcon: 'ic_chat' | 'ic_call';
  }): void;
  updateWidgetAccepted(doctor: { drName: string }): void;
  updateWidgetTime(): void;
  stopWidget(): void;
  chatOpen(): void;
  chatClose(): void;
  voipCallEnd(): void;
  switchAudioOutput(toLoudspeaker: boolean): void;

  // Payments
  startCheckoutPayment(card: Card): Promise<CardResult>;
  submitTransaction(card: Card): Promise<CardResult>;
  startCheckoutInAppPayment(payment: WalletPayment): Promise<{ token?: string }>;
};

export type Events = {
  /** The code that came by WhatsApp. */
  WhatsappOtp: string;
  /** JSON text whose `data` is the JSON text of one event of the consultation's channel. */
  ConsultationPusherEvent: { eventProperty: string };
};
