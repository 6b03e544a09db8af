// The mails that the server keeps for a player. Features send them, with what the client's mailbox reads of a
// mail's content:
//
//   SendMail(player, {{"type", 81}, {"title", "IDS_..."}, {"id", "reward_coins"}, {"a", 5}});
#pragma once
#include <vector>

#include "backend/framework/account.h"
#include "base/values/time.h"
#include "net/services/in_game_messages.h"

namespace Backend {

struct Mailbox {
  static constexpr const char* KIND = "mailbox";
  void Describe(Engine::Fields& fields) {
    fields("next", NextId);
    fields("mails", Mails);
  }
  // None when there is no such mail, or when its time is over.
  Engine::Ptr<OrvexNet::InGameMessage> Find(int64_t id, int64_t now) const;

  int64_t NextId = 4;  // the client gives 1 to 3 to mails of its own
  std::vector<Engine::Ptr<OrvexNet::InGameMessage>> Mails;
};

void SendMail(Account& player, OrvexNet::GameServerMap content,
              Orvex::TimeSpan expiresAfter = Orvex::TimeSpan::FromDays(30));

}  // namespace Backend
