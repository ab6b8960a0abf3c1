import type { FreeRecord } from '#/core/records/values';

export type Medium = 'Chat' | 'GSM';

/** The consultation that is being asked for. Each step of the flow copies it and adds what it learned. */
export type ConsultationRequest = FreeRecord & {
  medium?: Medium;
  preQuestionBody?: string;
  checkFollowUp?: boolean;
  /** The route of the step that it has reached. */
  screen?: string;
  /** How a one-time code was sent, while one is running. */
  verifyMethod?: 'sms' | 'whatsapp' | 'call' | null;
  updatedPhone?: string;
};

/** What the server says about a running consultation, as an event or as an answer. */
export type ConsultationStatus = FreeRecord & { status?: string };

export type DoctorInfo = { name?: string; image?: string; country?: string };
