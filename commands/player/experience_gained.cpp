#include "commands/player/experience_gained.h"

#include "engine/fields/fields.h"

namespace Zal {

void ExperienceGained::Describe(Engine::Fields& fields) {
  fields("exp", Experience, Engine::Optional{});
  fields("lvlup", LevelUpCount, Engine::Optional{});
  fields("newexp", NewExperience, Engine::Optional{});
  fields("playst", PlayerStatus, Engine::Optional{});
}

}  // namespace Zal
