// Under which name other players know an account: the one that he has chosen, with four digits that nobody else has with
// this name. Until then, he is known by one that the server gives him.
#pragma once
#include <optional>

#include "backend/framework/account.h"
#include "commands/social/gamer_info.h"
#include "engine/fields/fields.h"

namespace Backend {

struct GamerName {
  static constexpr const char* KIND = "gamer_name";
  void Describe(Engine::Fields& fields);

  std::string GamerId;    // none as long as he hasn't chosen
  std::string Requested;  // one that has yet to be looked at
  int32_t Looks = 0;      // how often he has asked what became of it
  bool IsRefused = false;
  int64_t IconId = 0;
  int32_t ChangesLeft = 10;

  // Keeps the name, with digits that are free, until it is decided. Answers false when there are none.
  bool Request(Account& player, const std::string& alias);
  // Decides when he asks for the second time, as people would who look at names.
  void LookAtRequested(Account& player);
};

Zal::GamerInfo GamerInfoOf(const Account& player);
// Who has chosen this name, in any case, also before it is decided; none for those that the server gave.
std::optional<int64_t> FindByGamerId(World& world, const std::string& gamerId);

}  // namespace Backend
