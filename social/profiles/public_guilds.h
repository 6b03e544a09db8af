// Which names, pictures and sizes alliances have, as rankings show them. What the server has told is good for a day, also
// after the game has begun anew. Main thread only.
//
//   const auto asked = PublicGuilds::Get(ids);
//   const PublicGuilds::ById guilds = co_await asked;    // without those that the server didn't tell
#pragma once
#include <map>
#include <vector>

#include "core/singleton/singleton.h"
#include "engine/fields/fields.h"
#include "engine/tasks/task.h"

namespace Zal {

struct PublicGuild {
  static constexpr int64_t EXPIRATION_DELAY = 86'400'000;
  void Describe(Engine::Fields& fields);

  int64_t GuildId = 0;
  bool IsValid = false;  // otherwise it has ended
  std::string GuildAlias;
  int64_t GuildIconId = 0;
  int32_t NbrMembers = 0;
  int64_t ExpirationTimestamp = 0;  // by the server's time, in milliseconds
};

class PublicGuilds : public Singleton<PublicGuilds> {
 public:
  using ById = std::map<int64_t, PublicGuild>;
  static Engine::Task<ById> Get(std::vector<int64_t> guilds);

 private:
  // Those that the account on this device has seen.
  void Load();
  void Save() const;
  static Engine::Task<> Fetch(std::vector<int64_t> guilds);

  int64_t _owner = 0;
  ById _known;
};

}  // namespace Zal
