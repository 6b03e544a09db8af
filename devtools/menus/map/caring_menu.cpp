#include "devtools/menus/map/caring_menu.h"

#include <set>

#include "base/values/units_of_time.h"
#include "commands/account/get_player_status.h"
#include "commands/framework/ask.h"
#include "commands/sanctuaries/caring_rules.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "features/sanctuaries/scene/sanctuary_dino_point_controller.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "session/time/time_util.h"
#include "social/gamer_id_provider.h"

namespace Zal {

namespace {

struct CaringMenuState {
  bool IsUpToDate = false;  // the server was asked since the menu was opened, and since a time was over
  std::set<CaringType> Refilling;
  int64_t Owner = 0;
  std::shared_ptr<std::string> OwnerName;  // his account until it is known
};

// The sanctuary answers at once; none when the player looks after nobody.
Engine::Ref<SanctuaryDinoPointController> SelectedCreature() {
  Engine::Ref<SanctuaryDinoPointController> selected;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::NotifySelectedSanctuaryCreature,
                [&selected](const Engine::Ref<SanctuaryDinoPointController>& point) { selected = point; });
  EventDelegate::FireRequestSelectedSanctuaryCreature();
  return selected;
}

void ShowOwner(DebugMenu& menu, int64_t account, CaringMenuState& state) {
  if (std::exchange(state.Owner, account) != account) {
    const auto name = state.OwnerName = std::make_shared<std::string>(std::to_string(account));
    const auto asked = GamerIdProvider::Instance().GetGamerIds(std::vector<int64_t>(1, account));
    asked.WhenDone([asked, name, account] {
      const GamerInfos& known = asked.Result();
      if (const auto owner = known.find(account); owner != known.end())
        *name = GamerIdProvider::GetPseudoFromGamerId(owner->second.GamerId);
    });
  }
  menu.Value("Owner", *state.OwnerName);
}

// Milliseconds until the need is whole again.
int64_t TimeToRefill(const SanctuaryDinoObject& dino, CaringType kind) {
  const auto& needs = PlayerSave::Instance().PlayerStatus->ProvidedCaringNeeds;
  const auto* const need = CaringRules::FindNeed(needs, dino.CreatureId, dino.CreatureOwnerId, kind);
  const auto limits = GetConfiguration<CaringDiminishingValuesConfig>();
  if (!need || !limits) return 0;
  const int64_t end = need->LastActionTimestamp + limits->RefillTimeInMinutes * Orvex::MS_PER_MINUTE;
  return std::max<int64_t>(end - NetworkTimer::GetServerTime(), 0);
}

void ListCare(DebugMenu& menu, const SanctuaryDinoObject& dino, CaringMenuState& state) {
  const auto& needs = PlayerSave::Instance().PlayerStatus->ProvidedCaringNeeds;
  const auto visited = SanctuaryManager::Instance().SanctuaryInVisit;
  const int32_t level = SanctuaryManager::GetSanctuaryLevel(visited);
  const auto all = CaringRules::DnaOfAllCare(needs, level, &dino);
  constexpr std::pair<CaringType, const char*> KINDS[] = {
      {CaringType::Food, "Food"}, {CaringType::Interaction, "Interaction"}, {CaringType::Play, "Play"}};
  for (const auto& [kind, name] : KINDS) {
    std::string dna;
    for (const int64_t amount : all.at(kind)) dna += (dna.empty() ? "" : ", ") + std::to_string(amount);
    menu.Value(std::string(name) + " DNA", dna);
    const int64_t left = TimeToRefill(dino, kind);
    menu.Value(std::string(name) + " refill", TimeUtil::GetTimerText(int32_t(left / 1000), TimeUnit::Second));
    // The server knows what is new.
    if (left > 0)
      state.Refilling.insert(kind);
    else if (state.Refilling.erase(kind) > 0)
      state.IsUpToDate = false;
  }
}

}  // namespace

void ShowCaringMenu(DebugMenu& menu) {
  CaringMenuState& state = menu.Keep<CaringMenuState>();
  if (!std::exchange(state.IsUpToDate, true)) Ask(GetPlayerStatus_Request()).Forget();
  const auto point = SelectedCreature();
  const Ptr<SanctuaryDinoObject> dino = point ? point->GetSanctuaryDinoObject() : nullptr;
  const Ptr<CreatureStaticData> species = dino ? dino->Species() : nullptr;
  if (!species) return menu.Value("Creature", "Select a creature in the sanctuary.");
  menu.Value("Creature", Localize(species->LocalizedKeyName));
  ShowOwner(menu, dino->CreatureOwnerId, state);
  menu.Value("Meta score", std::to_string(dino->CreatureMetaScore));
  menu.Value("Sanctuary points", std::to_string(CaringRules::PointsOfCare(*dino)));
  ListCare(menu, *dino, state);
}

}  // namespace Zal
