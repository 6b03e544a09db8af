// What some requirements count from what the player has, whatever he did for it: his level, his creatures, his coins.
#pragma once
#include <map>
#include <optional>

#include "backend/framework/account.h"
#include "data/records/features/requirement_data.h"

namespace Backend {

// None for a requirement that counts what he does.
std::optional<int64_t> PresentAmount(Account& player, const Zal::RequirementData& requirement);
// What he did before the goal began, where the requirement asks for that, too; else 0.
int64_t EarlierAmount(Account& player, const Zal::RequirementData& requirement);

// Since his first day.
struct Lifetime {
  static constexpr const char* KIND = "lifetime";
  void Describe(Engine::Fields& fields) {
    fields("collected", Collected);
    fields("spent", Spent);
    fields("steps", PassSteps);
  }
  std::map<int32_t, int64_t> Collected, Spent;  // by the resource's number
  int64_t PassSteps = 0;
};

}  // namespace Backend
