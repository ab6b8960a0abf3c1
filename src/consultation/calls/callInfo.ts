import { IN_APP_CALLS } from '#/consultation/shared/consultationRecord';
import type { VoipSession } from '#/core/records/consultations';

/** The flow's request, the server's consultation, or what a push or a link brings. */
export type CallSource = {
  consultationId?: number | string;
  id?: number | string;
  serviceProvider?: string | null;
  service_provider?: string | null;
  location_name?: string;
  location_image?: string;
  location?: { name?: string; image?: string | null } | null;
  doctor?: { name?: string; image?: string | null };
};

/** What it takes to join the call. */
type CallAccess = VoipSession & { voip?: VoipSession | null };

export type VoipCallInfo = {
  consultationId: string;
  serviceProvider: string;
  doctorName?: string;
  doctorImage?: string;
  apiKey?: string;
  callId?: string;
  token?: string;
};

/** Anybody can send a push or a link, so the parameters say which call rings and never how to join it. */
export function callInfoOf(source: CallSource): VoipCallInfo {
  return {
    consultationId: String(source.consultationId || source.id || ''),
    serviceProvider: providerOf(source) || IN_APP_CALLS,
    ...callerOf(source),
  };
}

/** Takes over what the server has said of this call. Nothing known is replaced by nothing. */
export function withServerRecord(info: VoipCallInfo, record: CallSource & CallAccess): VoipCallInfo {
  const { apiKey, callId, token, voip } = record;
  const told = {
    ...callerOf(record),
    apiKey: apiKey || voip?.apiKey,
    callId: callId || voip?.callId,
    token: token || voip?.token,
  };
  return { ...info, ...Object.fromEntries(Object.entries(told).filter(([, value]) => value)) };
}

export const providerOf = (record: CallSource) => record.serviceProvider || record.service_provider;

const callerOf = ({ location_name, location_image, location, doctor }: CallSource) => ({
  doctorName: firstText(location_name, location?.name, doctor?.name),
  doctorImage: firstText(location_image, location?.image, doctor?.image),
});

/** In a push anything may stand where a text belongs. */
const firstText = (...values: unknown[]) =>
  values.find((value): value is string => typeof value === 'string' && value !== '');
