// What the player holds of each resource: the server's latest totals, and what the client itself has counted since, such
// as rewards. Resources are named by the backend's ids, such as SorvelResourceType::Softcash. Main thread only.
#pragma once
#include <cstdint>
#include <unordered_map>
#include <vector>

#include "commands/player/type_amount.h"
#include "core/singleton/singleton.h"

namespace Zal {

class ResourceManager : public Singleton<ResourceManager> {
 public:
  int64_t GetCurrencyAmount(int32_t currencyType) const;
  // Common and golden ones: a drone flies with either.
  int64_t CountDarts() const;
  // Takes over new totals, and tells which ones. The others stay. Creatures know their DNA before anybody hears of
  // it.
  void SetCurrencies(const std::vector<TypeAmount>& currencies);
  // The same for what the player has just paid or exchanged: an open sheet shows anew what he can afford. Nothing happens
  // without totals.
  void TakeOverPayment(const std::vector<TypeAmount>& totals);
  // Nobody is told.
  void ClearRessources() { _resources.clear(); }

  // Ask the server for more or less of some resources; only developers get more. Amounts change with its answer.
  void AddCurrencies(const std::vector<TypeAmount>& increases) { SendChanges(increases, {}); }
  void RemoveCurrencies(const std::vector<TypeAmount>& decreases) { SendChanges({}, decreases); }

 private:
  static void SendChanges(const std::vector<TypeAmount>& increases, const std::vector<TypeAmount>& decreases);

  std::unordered_map<int32_t, int64_t> _resources;
};

}  // namespace Zal
