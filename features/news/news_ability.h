// An ability that the news tell of: what it does, and what makes the creature use it.
#pragma once
#include "creatures/abilities/ability_model.h"
#include "features/news/news_components.h"

namespace Zal {

struct NewsAbility {
  explicit NewsAbility(const GlimraComponentAbility& component);

  Ptr<AbilityModel> Model;  // none when the game doesn't have the ability
  std::string Name, Description;
};

}  // namespace Zal
