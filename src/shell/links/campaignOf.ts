/** What a message tells analytics about the campaign that it belongs to. */
export function campaignOf(message: Record<string, unknown>): Record<string, unknown> {
  const props = {
    Target: message.notification_target,
    Source: message.notification_source,
    Type: message.notification_target_name || message.notification_type,
  };
  return Object.fromEntries(Object.entries(props).filter(([, value]) => value));
}
