/*
 * Gives the application's events their names in Avro. NamesOf lists the spelling of the
 * enumerators, and each Describe hands a record's members with their field names to an
 * Engine::Fields visitor, which decides what to do with them; SchemaWriter, for one, turns each
 * call into a field of a schema. The order of the calls is therefore the order of the fields, and
 * a change of name or order here changes the schema.
 */
#include "sdk/analytics/records/app_events.h"

#include "sdk/analytics/records/names_in_order.h"

namespace Kestova::Analytics {

// The returned span only points into the array, so the array has to be static: a plain local would
// be gone by the time the caller reads it. The same holds for the functions below.
std::span<const Engine::EnumerationName> NamesOf(AppInitTimeline) {
  static constexpr auto NAMES = NamesInOrder({"LoadStart", "LoadEnd"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AppOpenMethod) {
  // Names stand in the order of the enumerators, but the spelling may differ: Standard, value 0,
  // is written "standard", while URL, value 3, stays "URL".
  static constexpr auto NAMES = NamesInOrder({"standard", "localNotification", "pushNotification", "URL"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(ConnectionType) {
  static constexpr auto NAMES = NamesInOrder({"Local", "Mobile", "Offline"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AppPopupSource) {
  static constexpr auto NAMES = NamesInOrder({"CRM", "Game"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AppPopupAction) {
  static constexpr auto NAMES = NamesInOrder({"Ok", "Cancel", "Close", "Custom"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(Orientation) {
  static constexpr auto NAMES = NamesInOrder({"Portrait", "Landscape", "Both"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(PerformanceMetric) {
  static constexpr auto NAMES = NamesInOrder({"FrameRate", "LoadingTime"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(ProbeEventType) {
  static constexpr auto NAMES = NamesInOrder({"outbound", "inbound", "connectionTimeout", "readTimeout"});
  return NAMES;
}

void AppInit::Describe(Engine::Fields& fields) {
  // The header gets the same visitor and no field name of its own, so its fields stand beside
  // timeline and identifiers instead of in a nested record.
  Header.Describe(fields);
  fields("timeline", Timeline);
  fields("identifiers", Identifiers);
}

void AppForegroundedAndInit::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("identifiers", Identifiers);
  fields("balances", Balances);
  fields("openMethod", OpenMethod);
  fields("playerState", PlayerState);
  // Required takes away the null default that optional members otherwise get. The schema has
  // {"name":"openInfo","type":["null","string"]}, so null is allowed but has to be written out.
  // The same goes for pushNotificationToken.
  fields("openInfo", OpenInfo, Engine::Required{});
  fields("currentTZOffsetMinutes", CurrentTZOffsetMinutes);
  fields("deviceFamily", DeviceFamily);
  fields("deviceModel", DeviceModel);
  fields("connection", Connection);
  fields("libraryVersions", LibraryVersions);
  fields("locale", Locale);
  fields("os", Os);
  fields("browserName", BrowserName);
  fields("pushNotificationToken", PushNotificationToken, Engine::Required{});
}

void AppBackgrounded::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("identifiers", Identifiers);
  fields("balances", Balances);
  fields("playerState", PlayerState);
  fields("sessionDurationMS", SessionDurationMS);
  fields("currentTZOffsetMinutes", CurrentTZOffsetMinutes);
  fields("deviceFamily", DeviceFamily);
  fields("deviceModel", DeviceModel);
  fields("connection", Connection);
  fields("libraryVersions", LibraryVersions);
  fields("locale", Locale);
  fields("os", Os);
  fields("browserName", BrowserName);
}

void AppError::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("errorId", ErrorId);
  fields("errorDescription", ErrorDescription);
  fields("playerState", PlayerState);
}

void AnalyticsClientError::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("errorDescription", ErrorDescription);
  fields("stackTrace", StackTrace);
}

void AppPopup::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("popupId", PopupId);
  fields("source", Source);
  fields("action", Action);
  fields("customAction", CustomAction);
  fields("playerState", PlayerState);
}

void AppSettings::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  // Inside the method the bare name means the member, not the enumeration of the same name.
  fields("orientation", Orientation);
  fields("musicVolume", MusicVolume);
  fields("sfxVolume", SfxVolume);
  fields("notificationsEnabled", NotificationsEnabled);
  fields("inGameSelectedLanguage", InGameSelectedLanguage);
  fields("customSettings", CustomSettings);
}

void GameLowPerformance::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("issueMetric", IssueMetric);
  fields("expectedValue", ExpectedValue);
  fields("actualValue", ActualValue);
  fields("playerState", PlayerState);
  fields("description", Description);
}

void MetricStats::Describe(Engine::Fields& fields) {
  fields("count", Count);
  fields("min", Min);
  fields("max", Max);
  fields("stdev", Stdev);
  fields("avg", Avg);
}

void MetricSegments::Describe(Engine::Fields& fields) {
  // In a schema the first use of MetricStats spells out its fields, and the later ones just call
  // it by name.
  fields("outbound", Outbound);
  fields("inbound", Inbound);
  fields("roundtrip", Roundtrip);
}

// The 64-bit timestamps become "long" and the 32-bit sequence numbers "int", so changing a
// member's width changes the schema too.
void Probe::Describe(Engine::Fields& fields) {
  fields("type", Type);
  fields("clientTimestamp", ClientTimestamp);
  fields("clientSeq", ClientSeq);
  fields("serverTimestamp", ServerTimestamp);
  fields("serverSeq", ServerSeq);
  fields("probeId", ProbeId);
}

void NetworkProbe::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("connection", Connection);
  fields("host", Host);
  fields("hostIpAddress", HostIpAddress);
  fields("probeProtocol", ProbeProtocol);
  fields("region", Region);
  fields("provider", Provider);
  // As the first use of MetricSegments, latency carries its definition in the schema; jitter and
  // packetLost then refer to it by name. Reordering these lines moves the definition.
  fields("latency", Latency);
  fields("jitter", Jitter);
  fields("packetLost", PacketLost);
  fields("probes", Probes);
}

// There is no header to describe, so the schema has these two fields only.
void Install::Describe(Engine::Fields& fields) {
  fields("source", Source);
  fields("eventJson", EventJson);
}

void Webhook::Describe(Engine::Fields& fields) {
  fields("method", Method);
  fields("path", Path);
  // A request without a query has to say so with an explicit null, since Required leaves the field
  // without a default.
  fields("query", Query, Engine::Required{});
  fields("protocol", Protocol);
  fields("headers", Headers);
  // Bytes is written as Avro "bytes", not as an array of integers.
  fields("body", Body);
}

}  // namespace Kestova::Analytics
