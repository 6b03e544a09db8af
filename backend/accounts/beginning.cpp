#include "backend/accounts/beginning.h"

#include "analytics/hub/tracking_words.h"
#include "backend/framework/rules.h"
#include "backend/player/creatures.h"
#include "backend/player/ftue.h"
#include "backend/player/resources.h"
#include "backend/player/status.h"
#include "backend/tracking/resource_report.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_max_level_config.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_type_data.h"

namespace Backend {

using namespace Zal;

namespace {

// What a screen still shows in full.
constexpr int64_t RICH = 1'000'000;

// With whom a new player can go to his first battles: as many as an arena asks for.
constexpr const char* FIRST_TEAM[] = {"mossback", "briarkin", "duskhopper", "puddlefang"};

void GiveCreatures(Creatures& creatures, int32_t level) {
  for (const auto& [guid, species] : GetTable<CreatureStaticData>()) {
    const int32_t baseLevel = species->Rarity()->BaseLevel;
    if (species->IsPlayable() && baseLevel <= level)
      creatures.Add(guid, std::min(level, CreatureMaxLevelConfig::GetMaxLevel(species)));
  }
}

}  // namespace

void Begin(Account& player, const Beginning& beginning) {
  const Rules rules(player);
  const ResourceReport report(player);
  player.Get<Resources>();
  player.Get<Status>().FirstLoginDate = player.World.Clock.Time();
  if (beginning.IsFirstDay && beginning.Level == 1) {
    player.Get<Ftue>().Restart(player.World);
  } else if (beginning.Level > 1) {
    player.Get<Status>().SetLevel(beginning.Level);
    GiveCreatures(player.Get<Creatures>(), beginning.Level);
  } else if (beginning.HasTeam) {
    for (const char* const species : FIRST_TEAM) player.Get<Creatures>().Add(species, 1);
  }
  if (beginning.Fortune == Fortune::Rich) {
    for (const auto& [_, resource] : GetTable<ResourceTypeData>())
      player.Get<Resources>().Amounts[resource->TypeId] = std::min(resource->GetGameplayMax(), RICH);
  }
  player.Did(beginning);
  report.TellClient({TrackingContextType::NewAccount, TrackingSubContextType::NewAccount, "CreateAccount",
                     "na", TrackingEconomicChangeType::Gameplay});
}

}  // namespace Backend
