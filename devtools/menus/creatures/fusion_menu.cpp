#include "devtools/menus/creatures/fusion_menu.h"

#include <algorithm>

#include "base/values/text.h"
#include "commands/roster/fuse_creatures.h"
#include "core/logging/log_wrapper.h"
#include "creatures/sheet/actions/fusion_debug_values.h"
#include "creatures/sheet/hybrid_creation.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/recipe.h"
#include "data/records/resources/resource_kinds.h"
#include "devtools/framework/cheat.h"
#include "events/collection_events.h"
#include "events/creature_upgrade_events.h"
#include "events/debug_menu_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/operation_uid_generator.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

// --- How fusions look

std::vector<DebugOption> HybridOptions() {
  std::vector<DebugOption> options;
  for (const auto& [guid, recipe] : DataManager::Instance().Data.Recipe.Dictionary()) {
    const auto hybrid = recipe->Result.GetNoWarning();
    if (hybrid && !hybrid->DevName.empty()) options.push_back({hybrid->DevName, guid});
  }
  std::ranges::sort(options, {}, [](const DebugOption& option) { return Orvex::ToLower(option.Text); });
  return options;
}

void AnnounceHybrid(const std::string& recipe) {
  PopupHybridCreation::Open(DataManager::Instance().Data.Recipe.Find(recipe));
  EventDelegate::FireCloseDebugMenu();
}

// At most one kind of dry run is on.
void SetDryRun(bool& value, bool& other, bool isOn) {
  value = isOn;
  if (isOn) other = false;
}

// --- The hybrid of the open sheet

// What a fusion takes of one resource.
struct Cost {
  std::string Label;
  int64_t Each = 0, Held = 0;
};

int64_t Held(const Ptr<ResourceTypeData>& resource) {
  return resource ? ResourceManager::Instance().GetCurrencyAmount(resource->TypeId) : 0;
}

std::vector<Cost> CostsOf(const Recipe& recipe) {
  std::vector<Cost> costs;
  for (const auto& link : {recipe.Ingredient1, recipe.Ingredient2}) {
    const auto species = link.GetOrDefault();
    costs.push_back({species->DevName + " DNA", recipe.GetDnaCostToUseCreatureInFusion(*species),
                     Held(species->DnaResourceData.GetNoWarning())});
  }
  costs.push_back({"Coins", recipe.Result.GetOrDefault()->Rarity()->FusionCost,
                   Held(recipe.CashCurrency.GetNoWarning())});
  return costs;
}

int64_t MostTimes(const std::vector<Cost>& costs) {
  int64_t most = std::numeric_limits<int64_t>::max();
  for (const Cost& cost : costs) most = std::min(most, cost.Each > 0 ? cost.Held / cost.Each : 0);
  return most;
}

struct Fusions {
  int64_t Times = 1;
  // What came of the last ones.
  Ptr<MultiFusionCreature_Response> Result;
};

// Those that have no DNA left for their next level aren't pointed out any more.
void ForgetBadges(const Recipe& recipe) {
  for (const auto& link : {recipe.Ingredient1, recipe.Ingredient2}) {
    const auto ingredient = PlayerSave::Instance().GetOwnedCreature(link.Guid);
    if (ingredient && !ingredient->IsEvolveReady()) CallToActionHelper::RemoveEvolveCreature(*ingredient);
  }
}

void OnFused(const Recipe& recipe, const MultiFusionCreature_Response& answer) {
  const bool hasNoRoom = answer.Result == CommandResults::DNA_REACH_LIMIT && answer.FinalFusionTime == 0;
  if (answer.Result != CommandResults::OK && !hasNoRoom) {
    LogWrapper::LogErrorFormat("serverResponse NOT OK: {0}", answer.Result);
    return EventDelegate::FireConversionFlowEndedEvent();
  }
  if (hasNoRoom) LogWrapper::LogError("Reached the DNA limit, won't do multi-fusion");
  ForgetBadges(recipe);
  EventDelegate::FireMultiFusionSuccessEvent();
  EventDelegate::FireReloadRosterEvent();
  EventDelegate::OnDebugRefreshCharacterSheet();
}

// The menu may be closed before the answer comes: it keeps what it shows in a place of its own.
using Kept = Ptr<Fusions>;

void Fuse(const Ptr<Recipe>& recipe, const Kept& kept) {
  MultiFusionCreature_Request request;
  request.CreatureUID = recipe->Result.Guid;
  request.FusionTimes = kept->Times;
  request.Bypass_Checks = true;
  request.OperationUID = OperationUidGenerator::GetOperationUID();
  const auto asked = SendCheat(request);
  asked.WhenDone([asked, recipe, kept] {
    const Ptr<MultiFusionCreature_Response> answer = asked.Result();
    if (!answer) return EventDelegate::FireConversionFlowEndedEvent();
    kept->Result = answer;
    OnFused(*recipe, *answer);
  });
}

void ListResult(DebugMenu& menu, const MultiFusionCreature_Response& result) {
  const MultiFusionTierData total = result.GetHighestTierAndDnaTotalData();
  menu.Heading("Result");
  menu.Value("Fusions made", std::to_string(result.FinalFusionTime));
  menu.Value("Highest tier", std::to_string(total.Tier));
  menu.Value("DNA", std::to_string(total.DnaAmount));
  menu.Value("Experience", std::to_string(result.Experience));
}

}  // namespace

void ShowFusionMenu(DebugMenu& menu) {
  using Values = FusionDebugValues;
  menu.Switch("Dry run, success", Values::DryRunSuccess,
              [](bool isOn) { SetDryRun(Values::DryRunSuccess, Values::DryRunFailure, isOn); });
  menu.Switch("Dry run, failure", Values::DryRunFailure,
              [](bool isOn) { SetDryRun(Values::DryRunFailure, Values::DryRunSuccess, isOn); });
  menu.Switch("Always the same tier", Values::IsVfxTierEnabled,
              [](bool isOn) { Values::IsVfxTierEnabled = isOn; });
  menu.Choice("Tier", {"Tier_01", "Tier_02", "Tier_03", "FusionResult"}, size_t(Values::VfxTier),
              [](size_t tier) { Values::VfxTier = BigWinVfxTier(tier); });
  menu.Choice("Announce a hybrid", "[None]", &HybridOptions, &AnnounceHybrid);
}

void ShowMultiFusionMenu(DebugMenu& menu) {
  Kept& kept = menu.Keep<Kept>();
  if (!kept) kept = New<Fusions>();
  const auto recipe = CharacterSheetModel::IsValid() ? CharacterSheetModel::Instance().Recipe : nullptr;
  if (!recipe) return menu.Value("Hybrid", "None: open the sheet of one");
  const std::vector<Cost> costs = CostsOf(*recipe);
  const int64_t most = MostTimes(costs), fewest = std::min<int64_t>(most, 1);
  kept->Times = std::clamp(kept->Times, fewest, most);
  const auto choose = [kept, fewest, most](int64_t times) {
    kept->Times = std::clamp(times, fewest, most);
    kept->Result = nullptr;
  };
  menu.Value("Hybrid", recipe->Result.GetOrDefault()->DevName);
  menu.Number("Fusions", kept->Times, choose);
  menu.Buttons({{"MIN", [choose, fewest] { choose(fewest); }}, {"MAX", [choose, most] { choose(most); }}});
  for (const Cost& cost : costs)
    menu.Value(cost.Label, std::to_string(kept->Times * cost.Each) + " of " + std::to_string(cost.Held));
  menu.Button("Fuse", [recipe, kept] { Fuse(recipe, kept); });
  if (kept->Result) ListResult(menu, *kept->Result);
}

}  // namespace Zal
