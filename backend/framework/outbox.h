// What players were told and haven't confirmed yet: Account::Push fills it, and backend/messages/reliable_messages.cpp tells it
// again, for an hour at most. Lasts only as long as the server.
//
//   player.Push(message);                                   // who was away for a moment hears it when he is back
//   Push(player, vote, {TimeSpan::FromMinutes(2), "vote"});  // for as long as it is of use to him
//   Mention(player, emote);                                 // only if he is there
#pragma once
#include <string>
#include <vector>

#include "backend/framework/account.h"
#include "commands/session/reliable_direct_message.h"

namespace Backend {

// How long it matters to somebody who is away.
struct Delivery {
  Orvex::TimeSpan For = Orvex::TimeSpan::FromHours(1);  // at most
  // What is said later about the same takes its place, as a challenge's end that of the challenge.
  std::string About = {};
};

void Push(const Account& player, const OrvexNet::SfcServerEvent& event, const Delivery& delivery);
// For what is said in passing, as emotes are, and what can't be answered later.
void Mention(const Account& player, const OrvexNet::SfcServerEvent& event);

struct Outbox {
  struct Message {
    Engine::Ptr<Zal::ReliableDirectMessageData> Data;
    int64_t End = 0;  // from when on it is of no use
    std::string About = {};
  };
  // The id of a message is the time at which it was given, or a little more.
  int64_t LastId = 0;
  std::vector<Message> Messages;

  // Answers the message in its envelope, as it travels.
  const Zal::ReliableDirectMessageData& Keep(World& world, const std::string& command,
                                             const Engine::Ptr<OrvexNet::GameServerMap>& message,
                                             const Delivery& delivery = {});
  // Without what is of no use any more.
  void Clean(int64_t now);
};

Outbox& OutboxOf(const Account& player);

}  // namespace Backend
