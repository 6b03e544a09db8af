// Under which names, with which pictures and in which alliances many players are shown, as in lists and rankings. What the
// server has told is good for a quarter of an hour, also after the game has begun anew. Main thread only.
//
//   const auto asked = PublicProfiles::Get(accounts);
//   const PublicProfiles::ByAccount profiles = co_await asked;    // without those whom the server didn't tell
#pragma once
#include <map>
#include <vector>

#include "commands/social/gamer_info.h"
#include "core/singleton/singleton.h"
#include "engine/tasks/task.h"
#include "net/services/alliance_info.h"

namespace Zal {

struct PublicProfile {
  static constexpr int64_t EXPIRATION_DELAY = 900'000;
  void Describe(Engine::Fields& fields);

  int64_t AccountId = 0;
  std::string GamerId;
  int64_t IconId = 0;
  int64_t GuildId = 0;  // 0 for who is in none
  std::string GuildAlias;
  int64_t GuildIconId = 0;
  int64_t ExpirationTimestamp = 0;  // by the server's time, in milliseconds
};

class PublicProfiles : public Singleton<PublicProfiles> {
 public:
  using ByAccount = std::map<int64_t, PublicProfile>;
  static Engine::Task<ByAccount> Get(std::vector<int64_t> accounts);

 private:
  // Those of the account that plays on this device.
  void Load();
  void Save() const;
  static Engine::Task<> Fetch(std::vector<int64_t> accounts);

  int64_t _owner = 0;
  ByAccount _known;
};

}  // namespace Zal
