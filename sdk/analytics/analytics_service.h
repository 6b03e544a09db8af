// Tells the maker's collector what players do. Events go out in the player's present session, and are kept while the
// collector is away, also beyond the end of the game. Main thread only.
//
//   AnalyticsService::Service().Send(AppPopup{.PopupId = "store", .Source = AppPopupSource::Game});
//
// The header and whatever depends on the moment, such as the player's state, are filled in when the event is sent.
#pragma once
#include "engine/core/listeners.h"
#include "sdk/analytics/analytics_identifiers.h"
#include "sdk/analytics/analytics_sender.h"
#include "sdk/analytics/geo_distance_embedder.h"
#include "sdk/analytics/records/account_events.h"
#include "sdk/analytics/records/avro_schema.h"
#include "sdk/analytics/records/avro_writer.h"
#include "sdk/analytics/records/game_events.h"
#include "sdk/analytics/records/purchase_events.h"

namespace Kestova {
class ICommonService;
}

namespace Kestova::Analytics {

// Whoever makes the next world hands it on: World::Share and Set.
struct ContinuedSession {
  Uuid Id;
};

class AnalyticsService {
 public:
  using CustomData = std::map<std::string, std::string>;

  // Changes nothing when there is one already. The session begins at once.
  static void Init(AnalyticsSettings settings, AnalyticsCallbacks callbacks);
  // The one of the running game; throws InvalidOperation before Init.
  static AnalyticsService& Service();

  AnalyticsService(ICommonService& common, AnalyticsSettings settings, AnalyticsCallbacks callbacks);
  ~AnalyticsService();

  // Answers the event's identifier, by which later events can refer to it. What can't be sent, because something is
  // missing that such events always have, is told in the log.
  template <class Record>
  Uuid Send(Record record, const CustomData& data = {}) {
    return Send(std::move(record), data, _settings.AppBuild);
  }

  // While it isn't wanted, no event is made, and those that wait stay here.
  void SetWanted(bool isWanted);

  // --- The application's life
  // The game is loaded, and knows its player.
  void AppInitialized();
  // It loads anew: the next world's service goes on with this session (ContinuedSession).
  void AppReloading();
  void AppForeground();
  void AppBackground();

  // --- The player's choices
  void SetAgeState(std::optional<AgeClass> ageClass, std::optional<AgeClass> previousAgeClass);
  void SendCompliance(std::vector<ComplianceOptionChoice> choices) {
    Send(Compliance{.Choices = std::move(choices)}, _callbacks.SessionStartCustomData());
  }
  // The device is known only by this name from now on, and the collector forgets from where its events come. If the game
  // is loaded and in front, a session of its own begins. An empty name ends that.
  void SetRestrictedDeviceId(const std::string& id, std::optional<AgeClass> ageClass,
                             std::optional<AgeClass> previousAgeClass);
  // Then nobody learns how to send him messages.
  void SetPushNotificationsRestricted(bool isRestricted) { _arePushNotificationsRestricted = isRestricted; }

  AnalyticsIdentifiers& Identifiers() { return _identifiers; }
  const Uuid& SessionUuid() const { return _session; }

  // For the player's state: where he is, so that others can tell only how far he has gone since.
  GeoDistanceEmbeddedPoint EmbedGeoDistancePoint(const Coordinate& point) const {
    return {_embedder.Digest(), _embedder.Embed(point)};
  }

  AnalyticsStatus Status;
  // Hears the subject ("AnalyticsEvent.AppInit-value"), the bytes and the number of the schema of each event.
  Engine::Event<const std::string&, const Bytes&, int32_t> EventSent;

 private:
  template <class Record>
  Uuid Send(Record record, const CustomData& data, std::optional<AppBuild> build);
  // The session's own events, but for the first AppInit, leave out of which build the game is.
  template <class Record>
  void SendWithoutBuild(Record record, const CustomData& data = {}) {
    Send(std::move(record), data, std::nullopt);
  }
  struct DeviceFacts {
    int32_t TimezoneMinutes;
    std::string Family, Model, OperatingSystem, Locale;
  };
  static DeviceFacts GetDeviceFacts();
  std::map<std::string, std::string> LibraryVersions() const;

  void Initialize();
  void CheckSession();
  void TellAge(std::optional<AgeClass> ageClass, std::optional<AgeClass> previousAgeClass);
  void ProtectChild(bool isChild);
  void MaskAddress() { _sender.MaskIpAddress = _isChild || _isDeviceRestricted; }
  EventHeader MakeHeader(const CustomData& data) const;
  template <class Record>
  void FillIn(Record& record);
  template <class Record>
  void FollowUp(const Record& record);
  void Deliver(int32_t schemaId, const std::type_info& type, Bytes bytes);
  void SendClientErrors();
  // For those who have the log at the level Debug for the category "Kestova.AnalyticsSdk.AvroAnalytics".
  static void LogEvent(Engine::Value record);
  void LogFailure(const std::type_info& type) const;

  ICommonService& _common;
  const AnalyticsSettings _settings;
  const AnalyticsCallbacks _callbacks;
  AnalyticsIdentifiers _identifiers;
  const GeoDistanceEmbedder _embedder;
  MessageStore _store;
  MessageBoxQueue _queue;
  AnalyticsSender _sender;
  Engine::Listeners _listeners;

  Uuid _session;
  int64_t _foregroundTime = 0;
  std::optional<int64_t> _backgroundTime;
  bool _isChild = false, _isDeviceRestricted = false;
  bool _isInitialized = false, _isInBackground = true, _arePushNotificationsRestricted = false;
  // Rounds refer to what the player had before them, other events to what he has.
  Uuid _lastItemAction, _lastItemActionBeforeRound;
  struct ClientError {
    int64_t Time;
    std::string Message, StackTrace;
  };
  std::vector<ClientError> _clientErrors;
};

template <class Record>
Uuid AnalyticsService::Send(Record record, const CustomData& data, std::optional<AppBuild> build) {
  if (_sender.IsPaused) return {};
  try {
    // An event of something earlier says when that was.
    const int64_t earlier = record.Header.ClientEpochMs;
    record.Header = MakeHeader(data);
    record.Header.AppBuild = build;
    if (earlier != 0) record.Header.ClientEpochMs = earlier;
    FillIn(record);
    LogEvent({&record, Engine::TypeOf<Record>()});
    Deliver(Record::SCHEMA_ID, typeid(Record), AvroWriter::Write(record));
    FollowUp(record);
  } catch (const std::exception&) {
    LogFailure(typeid(Record));
  }
  return record.Header.EventUUID;
}

template <class Record>
void AnalyticsService::FillIn(Record& record) {
  const auto set = [](auto& field, auto value) {
    if constexpr (requires { field = value; }) {
      field = std::move(value);
    } else if (value) {
      field = std::move(*value);
    }
  };
  if constexpr (requires { record.PlayerState; }) record.PlayerState = _callbacks.PlayerState();
  if constexpr (requires { record.Balances; }) set(record.Balances, _callbacks.GameBalances());
  if constexpr (requires { record.Identifiers; }) record.Identifiers = _identifiers.Identifiers();
  if constexpr (requires { record.AdvertisingId; }) record.AdvertisingId = _identifiers.AdvertisingId();
  if constexpr (requires { record.PreBalanceUUID; }) {
    const Uuid& link = std::is_same_v<Record, RoundEnd> ? _lastItemActionBeforeRound : _lastItemAction;
    if (link.HasValue()) record.PreBalanceUUID = link;
  }
  if constexpr (requires { record.CurrentTZOffsetMinutes; }) {
    const DeviceFacts facts = GetDeviceFacts();
    record.CurrentTZOffsetMinutes = facts.TimezoneMinutes;
    record.DeviceFamily = facts.Family;
    record.DeviceModel = facts.Model;
    record.Os = facts.OperatingSystem;
    record.Locale = facts.Locale;
    record.Connection = _isInitialized ? _callbacks.ConnectionType() : ConnectionType::Offline;
    record.LibraryVersions = LibraryVersions();
  }
}

template <class Record>
void AnalyticsService::FollowUp(const Record& record) {
  if constexpr (std::is_same_v<Record, ItemAction>) {
    _lastItemAction = record.Header.EventUUID;
    if (!_lastItemActionBeforeRound.HasValue()) _lastItemActionBeforeRound = _lastItemAction;
  }
  if constexpr (std::is_same_v<Record, RoundStart>) _lastItemActionBeforeRound = _lastItemAction;
  // What must not get lost goes out at once.
  if constexpr (std::is_same_v<Record, AppInit> || std::is_same_v<Record, Transaction> ||
                std::is_same_v<Record, AppBackgrounded>)
    _sender.PrepareMessageBox();
  if constexpr (std::is_same_v<Record, AppForegroundedAndInit>)
    if (_settings.LegacyAppInit) _sender.PrepareMessageBox();
  if constexpr (!std::is_same_v<Record, AnalyticsClientError>) SendClientErrors();
}

}  // namespace Kestova::Analytics
