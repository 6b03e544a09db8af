// What a player holds of each resource, DNA included, by the backend's ids. Costs and rewards go through a
// Payout (backend/rewards/payout.h), which tells the client, too.
#pragma once
#include <map>
#include <vector>

#include "commands/player/type_amount.h"
#include "data/records/resources/sorvel_resource_type.h"

namespace Backend {

struct Resources {
  static constexpr const char* KIND = "resources";
  void Begin();
  void Describe(Engine::Fields& fields) { fields("amounts", Amounts); }

  int64_t Of(int32_t typeId) const;
  int64_t Of(Zal::SorvelResourceType type) const { return Of(static_cast<int32_t>(type)); }
  std::vector<Zal::TypeAmount> All() const;

  std::map<int32_t, int64_t> Amounts;
};

}  // namespace Backend
