// How many players and alliances are shown, as in lists and rankings: their names and pictures. What the server has told is
// good for a while, also after the game has begun anew. Main thread only.
//
//   const PublicProfiles::ById players = co_await PublicProfiles::GetPlayers(accounts);  // without those whom the server didn't tell
//
// The player himself is always asked for anew.
#pragma once
#include <array>
#include <map>
#include <string>
#include <vector>

#include "core/singleton/singleton.h"
#include "engine/fields/fields.h"
#include "engine/tasks/task.h"

namespace OrvexNet {
enum class WithoutLine;
}

namespace Zal {

struct PublicProfile {
  void Describe(Engine::Fields& fields);

  int64_t Id = 0;
  std::string Name;  // a player's with "#" and digits
  int64_t IconId = 0;
  // Of a player: his alliance, or none.
  int64_t GuildId = 0;
  std::string GuildAlias;
  int32_t MemberCount = 0;          // of an alliance; 0 when it has ended
  int64_t ExpirationTimestamp = 0;  // by the server's time, in milliseconds
};

class PublicProfiles : public Singleton<PublicProfiles> {
 public:
  using ById = std::map<int64_t, PublicProfile>;
  static Engine::Task<ById> GetPlayers(std::vector<int64_t> accounts);
  // For whoever can't go on before the answer: without a line, he goes on at once with those who are known.
  static Engine::Task<ById> GetPlayersAtOnce(std::vector<int64_t> accounts);
  static Engine::Task<ById> GetGuilds(std::vector<int64_t> guilds);
  // He has come into an alliance, or left one: the next one comes from the server.
  void ForgetPlayer(int64_t account) { _known[static_cast<size_t>(Kind::Player)].erase(account); }

 private:
  enum class Kind { Player, Guild };
  using Told = Engine::Task<std::vector<PublicProfile>>;

  static Engine::Task<ById> Get(Kind kind, std::vector<int64_t> ids, OrvexNet::WithoutLine forUnknown);
  static Told AskForPlayers(std::vector<int64_t> accounts, OrvexNet::WithoutLine question);
  static Told AskForGuilds(std::vector<int64_t> guilds, OrvexNet::WithoutLine question);

  // Those that the account on this device has seen.
  void OnInitialize() override;
  void Save(Kind kind) const;
  static std::string KeyOf(Kind kind);

  std::array<ById, 2> _known;
};

}  // namespace Zal
