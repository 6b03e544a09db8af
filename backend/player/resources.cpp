/*
 * Holds a player's amounts by resource id, sets those he begins with, and answers the shared
 * question for an amount from the same map, so that whoever asks gets the same number.
 */
#include "backend/player/resources.h"

#include "backend/framework/account.h"
#include "backend/framework/area.h"

namespace Backend {

// With what a new player begins.
void Resources::Begin() {
  Amounts[int32_t(Zal::SorvelResourceType::Hardcash)] = 50;
  Amounts[int32_t(Zal::SorvelResourceType::Softcash)] = 1000;
  Amounts[int32_t(Zal::SorvelResourceType::Dart)] = 100;
}

// Looks without inserting, so asking for a resource that he never had gives 0 and leaves no entry
// behind.
int64_t Resources::Of(int32_t typeId) const {
  const auto place = Amounts.find(typeId);
  return place == Amounts.end() ? 0 : place->second;
}

std::vector<Zal::TypeAmount> Resources::All() const {
  std::vector<Zal::TypeAmount> all;
  for (const auto& [typeId, amount] : Amounts) {
    all.emplace_back();
    all.back().ResourceType = typeId;
    all.back().ResourceAmount = amount;
  }
  return all;
}

const Area RESOURCE_ANSWERS([](Answers& answers) {
  answers.ResourceAmount = [](Account& player, int32_t typeId) { return player.Get<Resources>().Of(typeId); };
});

}  // namespace Backend
