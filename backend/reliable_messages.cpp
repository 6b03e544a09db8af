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

struct Outbox {
  int64_t LastId = 0;
  std::vector<Ptr<ReliableDirectMessageData>> Messages;
};
struct Outboxes {
  std::map<int64_t, Outbox> ByAccount;
};

Outbox& OutboxOf(const Account& player) { return player.World.Live<Outboxes>().ByAccount[player.Id]; }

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
  player.Push("j.rdma", *message);
}

void ForgetReliableMessages(const Account& player) { OutboxOf(player).Messages.clear(); }

const Area RELIABLE_MESSAGES([](CommandTable& commands) {
  commands.Add<ReliableDirectMessageRequest>(&TellMessages);
});

}  // namespace Backend
