/*
 * Tells players about events and keeps what they were told, so that it can be told again. Push
 * waits until the state is saved, then files the message in the account's Outbox and sends it if
 * there is a session; Mention sends at once and keeps nothing. The boxes lie in the world's live
 * state by account, and a timer clears them for as long as there are any.
 */
#include "backend/framework/outbox.h"

#include <algorithm>

#include "backend/framework/session.h"
#include "net/protocol/message_registry.h"
#include "net/protocol/sfc_serializer.h"

namespace Backend {

using Engine::Ptr;

namespace {

// Both the longest life of a message and the pause between two sweeps.
const auto TIME_TO_CONFIRM = Orvex::TimeSpan::FromHours(1);

struct Outboxes {
  std::map<int64_t, Outbox> ByAccount;
  bool IsWatched = false;
};

// Players who have left confirm nothing any more.
void ForgetOldOnes(World& world) {
  Outboxes& outboxes = world.Live<Outboxes>();
  if (std::exchange(outboxes.IsWatched, true)) return;
  world.Clock.After(TIME_TO_CONFIRM, [&world, &outboxes] {
    const int64_t oldest = (world.Clock.Now() - TIME_TO_CONFIRM).ToUnixMilliseconds();
    for (auto& [_, box] : outboxes.ByAccount) box.Clean(world.Clock.Time());
    // An id is never less than the time it was given, so a box whose last one is an hour old holds
    // only ended messages. A new box for that account starts from the clock, and thus above the
    // forgotten ids.
    std::erase_if(outboxes.ByAccount, [oldest](const auto& box) { return box.second.LastId <= oldest; });
    // Must come before the next call, which would otherwise take the timer as set and return.
    outboxes.IsWatched = false;
    if (!outboxes.ByAccount.empty()) ForgetOldOnes(world);
  });
}

}  // namespace

const Zal::ReliableDirectMessageData& Outbox::Keep(World& world, const std::string& command,
                                                   const Ptr<OrvexNet::GameServerMap>& message,
                                                   const Delivery& delivery) {
  const int64_t now = world.Clock.Time();
  if (!delivery.About.empty())
    std::erase_if(Messages, [&delivery](const Message& known) { return known.About == delivery.About; });
  const auto data = Engine::New<Zal::ReliableDirectMessageData>();
  // Clients remember the ids: they must be new even after the server has begun anew.
  LastId = std::max(LastId + 1, now);
  // Two messages at 5000 get 5000 and 5001; the next at 6000 gets 6000.
  data->Id = LastId;
  data->Key = command;
  data->Message = message;
  // Two minutes end 120000 ms from now; three hours are cut to one.
  const auto length = std::min(delivery.For.TotalMilliseconds(), TIME_TO_CONFIRM.TotalMilliseconds());
  Messages.push_back({data, now + static_cast<int64_t>(length), delivery.About});
  ForgetOldOnes(world);
  return *data;
}

void Outbox::Clean(int64_t now) {
  std::erase_if(Messages, [now](const Message& message) { return message.End <= now; });
}

// Makes an empty box at first use. The reference outlasts other accounts' insertions, but not the
// sweep that erases the box.
Outbox& OutboxOf(const Account& player) { return player.World.Live<Outboxes>().ByAccount[player.Id]; }

void Push(const Account& player, const OrvexNet::SfcServerEvent& event, const Delivery& delivery) {
  const std::string& command = OrvexNet::MessageRegistry::Instance().DeclarationOf(typeid(event)).Id;
  // The event is turned into a map now and the account is kept by its id, since both references
  // may be gone when this runs.
  player.World.States.WhenSaved([&world = player.World, id = player.Id, command,
                                 message = OrvexNet::SfcSerializer::ToMap(event), delivery] {
    const Account player(world, id);
    const auto& kept = OutboxOf(player).Keep(world, command, message, delivery);
    if (const Ptr<Session> session = world.FindSession(id)) session->Push(kept);
  });
}

void Account::Push(const OrvexNet::SfcServerEvent& event) const { Backend::Push(*this, event, {}); }

void Mention(const Account& player, const OrvexNet::SfcServerEvent& event) {
  if (const Ptr<Session> session = player.World.FindSession(player.Id)) session->Push(event);
}

}  // namespace Backend
