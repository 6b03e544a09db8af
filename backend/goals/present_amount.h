// What some requirements count from what the player has, whatever he did for it: his level, his creatures, his coins.
#pragma once
#include <map>
#include <optional>

#include "backend/framework/account.h"
#include "data/records/features/requirement_data.h"
#include "net/protocol/game_server_map.h"

namespace Backend {

// None for a requirement that counts what he does.
std::optional<int64_t> PresentAmount(Account& player, const Zal::RequirementData& requirement);
// Begins with what he did before, where the requirement asks for that, too; else with nothing.
void BeginWithEarlier(Account& player, const Zal::RequirementData& requirement,
                      OrvexNet::GameServerMap& progress);

// Since his first day.
struct Lifetime {
  static constexpr const char* KIND = "lifetime";
  void Describe(Engine::Fields& fields) {
    fields("collected", Collected);
    fields("spent", Spent);
    fields("steps", PassSteps);
    fields("steps in one pass", StepsInOnePass, Engine::Optional{});
  }
  std::map<int32_t, int64_t> Collected, Spent;  // by the resource's number
  int64_t PassSteps = 0;
  OrvexNet::GameServerMap StepsInOnePass;  // the progress of a goal that asks for them
};

}  // namespace Backend
