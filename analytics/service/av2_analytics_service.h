// Tells the maker's analytics (sdk/analytics) what the game reports: each report that a setup lists (analytics/reports)
// becomes an event. The status service can switch it off; then nothing is collected. Main thread.
#pragma once
#include "analytics/hub/analytics_service.h"
#include "analytics/service/answer_queue.h"
#include "engine/core/listeners.h"
#include "platform/consent/compliance_state.h"
#include "sdk/analytics/analytics_service.h"

namespace Zal {

class AV2AnalyticsService : public AnalyticsService {
 public:
  // By which the status service switches it off.
  static constexpr const char* SERVICE_NAME = "KESTOVAAV2";

  // Begins when the kit's common service is there; changes nothing when it has begun.
  static void Begin();
  AV2AnalyticsService();

  static bool IsEnabledByServer();
  // Of the player at the moment; none without a kit.
  static std::optional<Orvex::Guid> SessionId();
  // None while it is off, or hasn't started.
  static Kestova::Analytics::AnalyticsService* Kit();

  ServiceKind Kind() const override { return ServiceKind::AV2; }
  void LogEvent(const std::string& eventName, const EventDelegate::Properties& properties) override;

  // Sends an event, and answers by which identifier others may refer to it. How far the player is waits until he is known.
  template <class Record>
  Kestova::Analytics::Uuid Send(Record record, const std::map<std::string, std::string>& customData) {
    if constexpr (std::is_same_v<Record, Kestova::Analytics::GameProgress>) {
      if (!*_isPlayerKnown) {
        _early.push_back([this, record, customData] { Send(record, customData); });
        return {};
      }
    }
    auto* const kit = Kit();
    return kit ? kit->Send(std::move(record), customData) : Kestova::Analytics::Uuid();
  }

  // --- What belongs to an answer of the server (answer_queue.h)
  using CustomData = AnswerQueue::CustomData;
  void Queue(Kestova::Analytics::ItemAction action, CustomData customData) {
    _answer.Add(std::move(action), std::move(customData));
  }
  void Queue(Kestova::Analytics::Transaction transaction, CustomData customData) {
    _answer.Add(std::move(transaction), std::move(customData));
  }
  // Refers to the change that the answer brought.
  template <class Record>
    requires requires(Record record) { record.ItemActionUUID; }
  void Queue(Record record, CustomData customData) {
    _answer.Follow([this, record, customData](const Kestova::Analytics::Uuid& change) mutable {
      if (change.HasValue()) record.ItemActionUUID = change;
      Send(record, customData);
    });
  }
  // For what is reported once the answer has been taken over: the latest change of what the player has.
  const Kestova::Analytics::Uuid& LatestChange() const { return _answer.LatestChange(); }

 private:
  // The kit takes the player's facts from its callbacks, and his names from TellIdentifiers.
  void SetUserID(const std::string&) override {}
  void SetUserProperty(const std::string&, const std::any&) override {}
  void SetOnceUserProperty(const std::string&, const std::any&) override {}
  void AddUserProperty(const std::string&, int32_t) override {}

  // As soon as the player has agreed to the terms, and it is known whether it is wanted, and how old he is: that counts from the
  // first event on.
  void StartKit();
  // The status service may change its mind.
  void FollowStatus();
  void FollowGame();
  void TellIdentifiers();
  void TellChoices();
  void TellFirstSessionOfDay();
  void TellExperiments();

  Engine::Listeners _listeners;
  AnswerQueue _answer;
  // The kit may ask when this is gone.
  const std::shared_ptr<bool> _isPlayerKnown = std::make_shared<bool>(false);
  std::vector<std::function<void()>> _early;
  // What the server has told during the start-up, by its answers.
  std::vector<std::vector<std::pair<std::string, EventDelegate::Properties>>> _earlyAnswers;
  std::optional<Kestova::AgeClass> _toldAge;
  std::optional<Kestova::PermissionValue> _toldSharing;
  // Answers may come when this is gone.
  const std::shared_ptr<bool> _life = std::make_shared<bool>();
};

}  // namespace Zal
