// An amount of one resource. In most answers of commands it is the player's new total.
#pragma once
#include <cstdint>

#include "engine/fields/fields.h"

namespace Zal {

class TypeAmount {
 public:
  void Describe(Engine::Fields& fields) {
    fields("t", ResourceType);
    fields("a", ResourceAmount);
  }

  int64_t ResourceType = 0;  // the backend's id, such as SorvelResourceType::Softcash
  int64_t ResourceAmount = 0;
};

}  // namespace Zal
