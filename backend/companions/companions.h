// Players whom the computer plays, so that one person finds company on the map. Each has an account like everybody, with
// a name and creatures, and mostly acts through the players' own commands:
//
//   Companion rowan(world, 0);
//   rowan.Ask(request);                            // answered as any player would be
//   if (IsCompanion(member.AccountId)) …
//
// They are never online: what the server pushes to them, nobody hears. To be made where the server acts, and not kept.
#pragma once
#include <optional>

#include "backend/framework/command_table.h"

namespace Backend {

inline constexpr int64_t FIRST_COMPANION = 1001, COMPANION_COUNT = 8;
constexpr bool IsCompanion(int64_t account) {
  return account >= FIRST_COMPANION && account < FIRST_COMPANION + COMPANION_COUNT;
}

// What he is called, with four digits, as all players.
std::string NameOfCompanion(int64_t account);
// About how many he has, so that there is an order among them: the first one is the best.
int32_t TrophiesOfCompanion(int64_t account);

// Anybody, also one of them who hasn't begun to play. None for an account that nobody has.
Engine::Ptr<Account> FindPerson(World& world, int64_t account);

// Two of them are the player's friends in an outside network, too, where they have these ids.
std::vector<std::string> OutsideIds();
std::optional<int64_t> FindByOutsideId(const std::string& id);

class Companion {
 public:
  // By his number, which counts from 0. He begins to play when he is first needed.
  Companion(World& world, int64_t number);

  Account& Player() const { return *_session->Player; }

  template <class Request>
  typename Request::ResponseType Ask(Request request) {
    // Each is a new one, and not an earlier one that comes again.
    if constexpr (std::derived_from<Request, Zal::ICriticalRequest>)
      request.KeyTimeStamp = _session->World->Random.Next(1, INT32_MAX);
    const std::string& id = OrvexNet::MessageRegistry::Instance().DeclarationOf(typeid(Request)).Id;
    typename Request::ResponseType response;
    OrvexNet::SfcSerializer::InitializeObject(response, Run(id, *OrvexNet::SfcSerializer::ToMap(request)));
    return response;
  }

 private:
  GameServerMap Run(const std::string& id, const GameServerMap& request) const;

  Engine::Ptr<Session> _session;
};

}  // namespace Backend
