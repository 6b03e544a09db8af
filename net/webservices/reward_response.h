// What servers say of a reward link that a player wants to redeem.
#pragma once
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
