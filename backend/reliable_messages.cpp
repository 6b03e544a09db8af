#include "backend/reliable_messages.h"

#include <algorithm>
#include <set>

#include "backend/area.h"
#include "backend/command_table.h"
#include "backend/session.h"
#include "commands/framework/command_ids.h"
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

void TellMessages(Session& session, const ReliableDirectMessageRequest& request,
                  ReliableDirectMessageResponse& answer) {
  Outbox& outbox = OutboxOf(*session.Player);
  const std::set<int64_t> confirmed(request.Acknowledged.begin(), request.Acknowledged.end());
  std::erase_if(outbox.Messages, [&](const auto& message) { return confirmed.contains(message->Id); });
  answer.Messages = outbox.Messages;
  answer.Acknowledged = request.Acknowledged;
}

}  // namespace

void PushReliably(const Account& player, const std::string& command, const OrvexNet::SfcServerEvent& event) {
  Outbox& outbox = OutboxOf(player);
  const auto message = New<ReliableDirectMessageData>();
  // Clients remember the ids: they must be new even after the server has begun anew.
  outbox.LastId = std::max(outbox.LastId + 1, player.World.Clock.Time());
  message->Id = outbox.LastId;
  message->Key = command;
  message->Message = OrvexNet::SfcSerializer::ToMap(event);
  outbox.Messages.push_back(message);
  ForgetOldOnes(player.World);
  player.Push("j.rdma", *message);
}

void ForgetReliableMessages(const Account& player, std::string_view command) {
  std::erase_if(OutboxOf(player).Messages,
                [command](const auto& message) { return command.empty() || message->Key == command; });
}

const Area RELIABLE_MESSAGES([](CommandTable& commands) {
  commands.Add<ReliableDirectMessageRequest>(&TellMessages);
});

}  // namespace Backend
