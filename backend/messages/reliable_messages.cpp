/*
 * Keeps news for players who are away, and repeats messages until the client confirms them. Ring
 * pushes to who has a session, and otherwise stores the news by account in the world's states.
 * When the game asks for its messages, TellMessages moves stored news to the outbox, takes out
 * what was confirmed and answers with the rest. The functions that forget or stop something work
 * on one of these two stores each.
 */
#include "backend/messages/reliable_messages.h"

#include <algorithm>
#include <set>

#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/outbox.h"
#include "backend/framework/session.h"
#include "base/values/units_of_time.h"
#include "commands/framework/command_ids.h"

namespace Backend {

using namespace Zal;

namespace {

// News that nobody has heard yet, the oldest first.
struct WaitingNews {
  static constexpr const char* KIND = "waiting_news";
  static constexpr size_t MOST = 20;
  static constexpr int64_t LONGEST = 3 * Orvex::MS_PER_DAY;

  struct News : DeviceNotice {
    void Describe(Engine::Fields& fields) {
      fields("data", Data);
      fields("about", About);
      fields("since", Since);
      // The notice's own fields are saved beside those of the news, as it has to ring again later.
      DeviceNotice::Describe(fields);
    }
    std::string Data, About;
    int64_t Since = 0;
  };
  void Describe(Engine::Fields& fields) { fields("news", All); }
  std::vector<News> All;
};

void KeepWhatHasWaited(const Account& player) {
  const std::string owner = std::to_string(player.Id);
  const WaitingNews* const waiting = player.World.States.Find<WaitingNews>(owner);
  if (!waiting) return;
  for (const WaitingNews::News& news : waiting->All) {
    // News of exactly three days are still told, anything older is dropped: what came at hour 0
    // counts until hour 72.
    if (news.Since + WaitingNews::LONGEST < player.World.Clock.Time()) continue;
    SocialNotification notification;
    notification.Data = news.Data;
    notification.Notice = news;
    notification.HasWaited = true;
    OutboxOf(player).Keep(player.World, CommandIds::SOCIAL_NOTIFICATION,
                          OrvexNet::SfcSerializer::ToMap(notification));
  }
  // From here on the outbox repeats them. If they stayed, the next request would add them again.
  // The pointer from above must not be used after this.
  player.World.States.Remove<WaitingNews>(owner);
}

void TellMessages(Session& session, const ReliableDirectMessageRequest& request,
                  ReliableDirectMessageResponse& answer) {
  // Comes first, so that news that waited are already part of this answer.
  KeepWhatHasWaited(*session.Player);
  Outbox& outbox = OutboxOf(*session.Player);
  outbox.Clean(session.World->Clock.Time());
  const std::set<int64_t> confirmed(request.Acknowledged.begin(), request.Acknowledged.end());
  // Ids that aren't in the outbox have no effect, so a client may confirm the same message twice.
  std::erase_if(outbox.Messages,
                [&](const Outbox::Message& message) { return confirmed.contains(message.Data->Id); });
  for (const Outbox::Message& message : outbox.Messages) answer.Messages.push_back(message.Data);
  answer.Acknowledged = request.Acknowledged;
}

}  // namespace

void Ring(const Account& player, SocialNotification news, const DeviceNotice& notice, const Ringing& how) {
  if (IsCompanion(player.Id)) return;
  news.Notice = notice;
  // With WaitsUntilAsked the news are stored even if he has a session.
  if (player.World.FindSession(player.Id) && !how.WaitsUntilAsked) return player.Push(news);
  std::vector<WaitingNews::News>& waiting =
      player.World.States.Get<WaitingNews>(std::to_string(player.Id)).All;
  // The same news again replace the earlier ones: they move to the end, with the new notice,
  // subject and time.
  std::erase_if(waiting, [&news](const auto& known) { return known.Data == news.Data; });
  // One is added at a time, so comparing for equality is enough to stay within 20. The oldest
  // stands in front and makes room.
  if (waiting.size() == WaitingNews::MOST) waiting.erase(waiting.begin());
  waiting.push_back({notice, news.Data, how.About, player.World.Clock.Time()});
}

void StopRinging(const Account& player, const std::string& about) {
  // Reaches news that still wait, not those already in the outbox. An empty subject matches all
  // news that were stored without one.
  if (WaitingNews* const waiting = player.World.States.Find<WaitingNews>(std::to_string(player.Id)))
    std::erase_if(waiting->All, [&about](const auto& news) { return news.About == about; });
}

void ForgetReliableMessages(const Account& player, std::string_view command) {
  std::erase_if(OutboxOf(player).Messages, [command](const Outbox::Message& message) {
    // Compares the whole key; an empty command matches every message.
    return command.empty() || message.Data->Key == command;
  });
}

void ForgetMessagesAbout(const Account& player, const std::string& about) {
  std::erase_if(OutboxOf(player).Messages,
                [&about](const Outbox::Message& message) { return message.About == about; });
}

const Area RELIABLE_MESSAGES([](CommandTable& commands) {
  commands.Add<ReliableDirectMessageRequest>(&TellMessages);
});

}  // namespace Backend
