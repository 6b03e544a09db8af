// What a player is told of one of his accounts, to choose between two of them.
#pragma once
#include <string>

#include "engine/fields/fields.h"

namespace Zal {

class AccountDetails : public Engine::Object {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("lld", LastLoginDate);
    fields("lvl", PlayerLvl);
    fields("dinos", DinoAmount);
    fields("hc", HardCash);
    fields("sc", SoftCash);
    fields("ck", CustomerKey);
  }

  int64_t LastLoginDate = 0;  // milliseconds since 1970
  int32_t PlayerLvl = 0;
  int32_t DinoAmount = 0;  // creatures in the collection
  int64_t HardCash = 0;
  int64_t SoftCash = 0;
  std::string CustomerKey;  // tells accounts apart; shown to the player, too
  std::string PlayerName;   // who asks for the rest adds it
};

}  // namespace Zal
