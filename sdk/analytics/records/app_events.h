// Reports of the application itself: its start, errors, settings, popups and performance.
#pragma once
#include "sdk/analytics/records/player_context.h"

namespace Kestova::Analytics {

// NamesOf pairs names with values by position, so a new enumerator has to go into both lists at
// the same place. This holds for each enumeration here.
enum class AppInitTimeline { LoadStart, LoadEnd };
std::span<const Engine::EnumerationName> NamesOf(AppInitTimeline);
enum class AppOpenMethod { Standard, LocalNotification, PushNotification, URL };
std::span<const Engine::EnumerationName> NamesOf(AppOpenMethod);
enum class ConnectionType { Local, Mobile, Offline };
std::span<const Engine::EnumerationName> NamesOf(ConnectionType);
enum class AppPopupSource { CRM, Game };
std::span<const Engine::EnumerationName> NamesOf(AppPopupSource);
enum class AppPopupAction { Ok, Cancel, Close, Custom };
std::span<const Engine::EnumerationName> NamesOf(AppPopupAction);
enum class Orientation { Portrait, Landscape, Both };
std::span<const Engine::EnumerationName> NamesOf(Orientation);
enum class PerformanceMetric { FrameRate, LoadingTime };
std::span<const Engine::EnumerationName> NamesOf(PerformanceMetric);
enum class ProbeEventType { Outbound, Inbound, ConnectionTimeout, ReadTimeout };
std::span<const Engine::EnumerationName> NamesOf(ProbeEventType);

// A point in the loading of the application.
struct AppInit {
  // FindAvroSchema finds the event by this number, so no other event in its list may have the same
  // one.
  static constexpr int32_t SCHEMA_ID = 1213;

  EventHeader Header = {};
  // Not optional, so an event whose timeline was left unset reports LoadStart, the enumerator with
  // value 0.
  AppInitTimeline Timeline = {};
  // Null and an empty list are different values here: the first says nothing about identifiers,
  // the second says that there are none.
  std::optional<std::vector<Identifier>> Identifiers = {};

  void Describe(Engine::Fields& fields);
};

// The application came to the foreground.
struct AppForegroundedAndInit {
  static constexpr int32_t SCHEMA_ID = 1212;

  EventHeader Header = {};
  // A plain list, unlike in AppInit: it can be empty but not null.
  std::vector<Identifier> Identifiers = {};
  GameBalances Balances = {};
  AppOpenMethod OpenMethod = {};
  // The type needs its namespace because the member has the same name and would otherwise hide it
  // within the struct.
  std::optional<Analytics::PlayerState> PlayerState = {};
  std::optional<std::string> OpenInfo = {};
  // Null means that no offset is given; 0 is an offset in its own right.
  std::optional<int32_t> CurrentTZOffsetMinutes = {};
  std::optional<std::string> DeviceFamily = {};
  std::optional<std::string> DeviceModel = {};
  // An unset connection is null here, whereas in NetworkProbe, where the member isn't optional, it
  // counts as Local.
  std::optional<ConnectionType> Connection = {};
  std::optional<std::map<std::string, std::string>> LibraryVersions = {};
  std::optional<std::string> Locale = {};
  std::optional<std::string> Os = {};
  std::optional<std::string> BrowserName = {};
  std::optional<std::string> PushNotificationToken = {};

  void Describe(Engine::Fields& fields);
};

// The application went to the background.
struct AppBackgrounded {
  // PropertyOf knows this type by its name and marks its schema as internal, so a new name for the
  // struct has to be entered there as well. AnalyticsClientError and Webhook are in the same
  // position.
  static constexpr int32_t SCHEMA_ID = 1210;

  EventHeader Header = {};
  std::vector<Identifier> Identifiers = {};
  GameBalances Balances = {};
  std::optional<Analytics::PlayerState> PlayerState = {};
  // At 32 bits this holds up to 2,147,483,647 ms, about 24.8 days.
  std::optional<int32_t> SessionDurationMS = {};
  std::optional<int32_t> CurrentTZOffsetMinutes = {};
  std::optional<std::string> DeviceFamily = {};
  std::optional<std::string> DeviceModel = {};
  std::optional<ConnectionType> Connection = {};
  std::optional<std::map<std::string, std::string>> LibraryVersions = {};
  std::optional<std::string> Locale = {};
  std::optional<std::string> Os = {};
  std::optional<std::string> BrowserName = {};

  void Describe(Engine::Fields& fields);
};

// An error in the game.
struct AppError {
  static constexpr int32_t SCHEMA_ID = 1211;

  EventHeader Header = {};
  std::string ErrorId = {};
  std::optional<std::string> ErrorDescription = {};
  std::optional<Analytics::PlayerState> PlayerState = {};

  void Describe(Engine::Fields& fields);
};

// An error inside the analytics client itself.
struct AnalyticsClientError {
  static constexpr int32_t SCHEMA_ID = 1208;

  EventHeader Header = {};
  std::optional<std::string> ErrorDescription = {};
  std::optional<std::string> StackTrace = {};

  void Describe(Engine::Fields& fields);
};

// A popup shown to the player and the player's answer to it.
struct AppPopup {
  static constexpr int32_t SCHEMA_ID = 1214;

  EventHeader Header = {};
  std::string PopupId = {};
  AppPopupSource Source = {};
  // Left unset, this reports Ok, so the caller has to set it for a popup that was cancelled or
  // closed.
  AppPopupAction Action = {};
  // Not tied to Action: both are described as they stand, and a Custom action may go out with null
  // here.
  std::optional<std::string> CustomAction = {};
  std::optional<Analytics::PlayerState> PlayerState = {};

  void Describe(Engine::Fields& fields);
};

// A change of the game's settings.
struct AppSettings {
  static constexpr int32_t SCHEMA_ID = 1215;

  EventHeader Header = {};
  std::optional<Analytics::Orientation> Orientation = {};
  // Null leaves a setting unsaid, while 0 is a real volume, just as false is a real answer for
  // NotificationsEnabled.
  std::optional<int32_t> MusicVolume = {};
  std::optional<int32_t> SfxVolume = {};
  std::optional<bool> NotificationsEnabled = {};
  std::optional<std::string> InGameSelectedLanguage = {};
  std::optional<std::map<std::string, std::string>> CustomSettings = {};

  void Describe(Engine::Fields& fields);
};

// A measured performance figure of the game missed its expected value.
struct GameLowPerformance {
  static constexpr int32_t SCHEMA_ID = 1230;

  EventHeader Header = {};
  PerformanceMetric IssueMetric = {};
  // Both figures are whole numbers, so a fraction is lost on assignment: 59.94 becomes 59. The
  // record holds no unit; IssueMetric is the only hint of what was measured.
  int32_t ExpectedValue = 0;
  int32_t ActualValue = 0;
  std::optional<Analytics::PlayerState> PlayerState = {};
  std::optional<std::string> Description = {};

  void Describe(Engine::Fields& fields);
};

// Statistics of a series of measurements.
struct MetricStats {
  // Each figure may be missing by itself, and a count of 0 is not the same as null.
  std::optional<int32_t> Count = {};
  std::optional<float> Min = {};
  std::optional<float> Max = {};
  std::optional<float> Stdev = {};
  std::optional<float> Avg = {};

  void Describe(Engine::Fields& fields);
};

// One measure, per segment of the path.
struct MetricSegments {
  std::optional<MetricStats> Outbound = {};
  std::optional<MetricStats> Inbound = {};
  // Held as given; it isn't worked out from Outbound and Inbound.
  std::optional<MetricStats> Roundtrip = {};

  void Describe(Engine::Fields& fields);
};

// One probe message.
struct Probe {
  ProbeEventType Type = {};
  int64_t ClientTimestamp = 0;
  int32_t ClientSeq = 0;
  // Null stands for the lack of a server figure, which keeps 0 free as a real value.
  std::optional<int64_t> ServerTimestamp = {};
  std::optional<int32_t> ServerSeq = {};
  std::optional<std::string> ProbeId = {};

  void Describe(Engine::Fields& fields);
};

// The result of probing the network path to one host.
struct NetworkProbe {
  static constexpr int32_t SCHEMA_ID = 1238;

  EventHeader Header = {};
  ConnectionType Connection = {};
  std::string Host = {};
  std::optional<std::string> HostIpAddress = {};
  std::string ProbeProtocol = {};
  std::optional<std::string> Region = {};
  std::optional<std::string> Provider = {};
  std::optional<MetricSegments> Latency = {};
  std::optional<MetricSegments> Jitter = {};
  std::optional<MetricSegments> PacketLost = {};
  std::optional<std::vector<Probe>> Probes = {};

  void Describe(Engine::Fields& fields);
};

// An installation as reported by an install source.
struct Install {
  static constexpr int32_t SCHEMA_ID = 581;

  std::string Source = {};
  // Goes out as one string; the JSON inside is not parsed or checked here.
  std::string EventJson = {};

  void Describe(Engine::Fields& fields);
};

// An HTTP request received by a web hook.
struct Webhook {
  static constexpr int32_t SCHEMA_ID = 611;

  std::string Method = {};
  std::string Path = {};
  std::optional<std::string> Query = {};
  std::string Protocol = {};
  // A map holds one value per name, so a header that occurs twice in a request has to be merged by
  // the caller. Names that differ in case are separate keys.
  std::map<std::string, std::string> Headers = {};
  Bytes Body = {};

  void Describe(Engine::Fields& fields);
};

}  // namespace Kestova::Analytics
