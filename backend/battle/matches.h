// All running matches of a server, and what players haven't read yet of their ends.
#pragma once
#include <map>
#include <memory>

#include "backend/battle/match.h"

namespace Backend {

// The end of his last match, until the player has seen it.
struct UnreadMatchEnd {
  static constexpr const char* KIND = "match_end";
  void Describe(Engine::Fields& fields) { fields("me", End, Engine::Optional{}); }
  OrvexNet::GameServerMap End;  // empty when he has read it
};

class Matches {
 public:
  // The one in which he is, or none.
  std::shared_ptr<Match> Find(const Account& player) const;
  std::shared_ptr<Match> Find(const std::string& loopId) const;
  // Invites the players.
  std::shared_ptr<Match> Begin(World& world, MatchSetup setup);
  // The server ends.
  void PlayOutAll();

 private:
  std::map<std::string, std::shared_ptr<Match>> _byLoop;
};

inline Matches& MatchesOf(World& world) { return world.Live<Matches>(); }

}  // namespace Backend
