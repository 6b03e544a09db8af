// What servers say of a reward link that a player wants to redeem.
#pragma once
#include <array>
#include <cstdint>

#include "engine/fields/fields.h"

namespace OrvexNet {

enum class RewardResponse : int32_t {
  Success,
  InvalidCode,
  AlreadyRedeemedCode,
  DisabledCode,
  EarlyCodeRedemption,
  LateCodeRedemption,
  BlockRedemptionMaxedOut,
  CodeRedemptionMaxedOut,
  AccountRedemptionMaxedOut
};
constexpr std::array<Engine::EnumerationName, 9> REWARD_RESPONSES = {
    {{0, "S"}, {1, "N"}, {2, "R"}, {3, "D"}, {4, "E"}, {5, "L"}, {6, "B"}, {7, "C"}, {8, "A"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(RewardResponse) { return REWARD_RESPONSES; }

// A resource that the link has given.
struct RewardRessource {
  void Describe(Engine::Fields& fields) {
    fields("t", Type);
    fields("a", Amount);
  }

  int64_t Type = 0;  // as ResourceTypeData::TypeId
  int64_t Amount = 0;
};

}  // namespace OrvexNet
