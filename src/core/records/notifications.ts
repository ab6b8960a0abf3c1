import type { Moment } from './moments';

export type StoredNotification = {
  _id: string;
  /** 1 until the notification has been opened. */
  status?: number;
  type?: string;
  content_type?: string;
  content_id?: number | string;
  content?: {
    content_type?: string;
    content_id?: number | string;
    redirect_to?: string;
    redirect_id?: number | string;
    kvs?: { redirect_to?: string; redirect_id?: number | string; web_view_url?: string };
  };
  redirect_to?: string;
  redirect_id?: number | string;
  message?: string;
  data?: {
    title?: string;
    body?: string;
    phr_id?: number | string;
    kvs?: { cta_label?: string; header_image?: string };
  };
  date_added?: Moment;
  phr_id?: number | string;
  /** The app's own offer to subscribe, which the server does not know. */
  isSubscribeCTA?: true;
};
