#include "backend/messages/reliable_messages.h"

#include <algorithm>
#include <set>

#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/session.h"
#include "commands/session/reliable_direct_message.h"

namespace Backend {

using namespace Zal;

namespace {

const auto TIME_TO_CONFIRM = Orvex::TimeSpan::FromHours(1);

// The id of a message is the time at which it was given, or a little more.
struct Outbox {
  int64_t LastId = 0;
  std::vector<Ptr<ReliableDirectMessageData>> Messages;
};
struct Outboxes {
  std::map<int64_t, Outbox> ByAccount;
  bool IsWatched = false;
};

// News that nobody has heard yet, the oldest first.
struct WaitingNews {
  static constexpr const char* KIND = "waiting_news";
  static constexpr size_t MOST = 20;
  static constexpr int64_t LONGEST = int64_t(3) * 24 * 3600 * 1000;

  struct News : DeviceNotice {
    void Describe(Engine::Fields& fields) {
      fields("data", Data);
      fields("about", About);
      fields("since", Since);
      DeviceNotice::Describe(fields);
    }
    std::string Data, About;
    int64_t Since = 0;
  };
  void Describe(Engine::Fields& fields) { fields("news", All); }
  std::vector<News> All;
};

Outbox& OutboxOf(const Account& player) { return player.World.Live<Outboxes>().ByAccount[player.Id]; }

// Players who have left confirm nothing any more.
void ForgetOldOnes(World& world) {
  Outboxes& outboxes = world.Live<Outboxes>();
  if (std::exchange(outboxes.IsWatched, true)) return;
  world.Clock.After(TIME_TO_CONFIRM, [&world, &outboxes] {
    const int64_t oldest = (world.Clock.Now() - TIME_TO_CONFIRM).ToUnixMilliseconds();
    for (auto& [_, box] : outboxes.ByAccount)
      std::erase_if(box.Messages, [oldest](const auto& message) { return message->Id <= oldest; });
    std::erase_if(outboxes.ByAccount, [oldest](const auto& box) { return box.second.LastId <= oldest; });
    outboxes.IsWatched = false;
    if (!outboxes.ByAccount.empty()) ForgetOldOnes(world);
  });
}

void Keep(const Account& player, const OrvexNet::SfcServerEvent& event) {
  Outbox& outbox = OutboxOf(player);
  const auto message = New<ReliableDirectMessageData>();
  // Clients remember the ids: they must be new even after the server has begun anew.
  outbox.LastId = std::max(outbox.LastId + 1, player.World.Clock.Time());
  message->Id = outbox.LastId;
  message->Key = OrvexNet::MessageRegistry::Instance().DeclarationOf(typeid(event)).Id;
  message->Message = OrvexNet::SfcSerializer::ToMap(event);
  outbox.Messages.push_back(message);
  ForgetOldOnes(player.World);
}

void KeepWhatHasWaited(const Account& player) {
  const std::string owner = std::to_string(player.Id);
  const WaitingNews* const waiting = player.World.States.Find<WaitingNews>(owner);
  if (!waiting) return;
  for (const WaitingNews::News& news : waiting->All) {
    if (news.Since + WaitingNews::LONGEST < player.World.Clock.Time()) continue;
    SocialNotification notification;
    notification.Data = news.Data;
    notification.Notice = news;
    notification.HasWaited = true;
    Keep(player, notification);
  }
  player.World.States.Remove<WaitingNews>(owner);
}

void TellMessages(Session& session, const ReliableDirectMessageRequest& request,
                  ReliableDirectMessageResponse& answer) {
  KeepWhatHasWaited(*session.Player);
  Outbox& outbox = OutboxOf(*session.Player);
  const std::set<int64_t> confirmed(request.Acknowledged.begin(), request.Acknowledged.end());
  std::erase_if(outbox.Messages, [&](const auto& message) { return confirmed.contains(message->Id); });
  answer.Messages = outbox.Messages;
  answer.Acknowledged = request.Acknowledged;
}

}  // namespace

void PushReliably(const Account& player, const OrvexNet::SfcServerEvent& event) {
  Keep(player, event);
  player.Push(*OutboxOf(player).Messages.back());
}

void Ring(const Account& player, SocialNotification news, const DeviceNotice& notice, const Ringing& how) {
  if (IsCompanion(player.Id)) return;
  news.Notice = notice;
  if (player.World.FindSession(player.Id) && !how.WaitsForNextGame) return PushReliably(player, news);
  std::vector<WaitingNews::News>& waiting =
      player.World.States.Get<WaitingNews>(std::to_string(player.Id)).All;
  std::erase_if(waiting, [&news](const auto& known) { return known.Data == news.Data; });
  if (waiting.size() == WaitingNews::MOST) waiting.erase(waiting.begin());
  waiting.push_back({notice, news.Data, how.About, player.World.Clock.Time()});
}

void StopRinging(const Account& player, const std::string& about) {
  if (WaitingNews* const waiting = player.World.States.Find<WaitingNews>(std::to_string(player.Id)))
    std::erase_if(waiting->All, [&about](const auto& news) { return news.About == about; });
}

void ForgetReliableMessages(const Account& player, std::string_view command) {
  std::erase_if(OutboxOf(player).Messages,
                [command](const auto& message) { return command.empty() || message->Key == command; });
}

const Area RELIABLE_MESSAGES([](CommandTable& commands) {
  commands.Add<ReliableDirectMessageRequest>(&TellMessages);
});

}  // namespace Backend
