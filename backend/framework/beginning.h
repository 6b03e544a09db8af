// How new players begin. Usually with a small team and the game's own gifts; for tests, and for whoever wants to
// see the later game, as if they had played for long.
#pragma once
#include <cstdint>

namespace Backend {

enum class Fortune { Usual, Rich };

// Also the deed that tells of a new player (backend/framework/deeds.h): a feature that should show the later game, too,
// gives him its own things.
struct Beginning {
  // From 2 on, he has all creatures that players of this level can have.
  int32_t Level = 1;
  // The rich have as much of each resource as play can bring.
  Backend::Fortune Fortune = Fortune::Usual;
  // At level 1: the creatures with whom he can fight at once. Tests mostly want somebody who has nothing.
  bool HasTeam = true;
  // At level 1: he has nothing yet, and the tutorial lies before him.
  bool IsFirstDay = false;
};

// A deed: the player begins anew. Features forget what he did in them:
//
//   deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Mailbox>(); });
struct ProfileReset {};

}  // namespace Backend
