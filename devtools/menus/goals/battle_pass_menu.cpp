#include "commands/battle_pass/battle_pass_messages.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/events/battle_pass_config.h"
#include "data/records/events/perk_data.h"
#include "devtools/menus/goals/goal_entries.h"
#include "devtools/menus/goals/goal_menus.h"
#include "events/debug_menu_events.h"
#include "features/battle_pass/battle_pass_manager.h"
#include "features/battle_pass/popup_pass_tracks.h"
#include "features/live_events/live_events.h"

namespace Zal {

namespace {

struct Chosen {
  int64_t StepsToBuy = 1;
  DebugMenu::TableState Steps;
};

void Adjust(int64_t steps, int64_t points) {
  Cheat_AdjustBattlePassProgress_Request request;
  request.StepDelta = static_cast<int32_t>(steps);
  request.ExperienceDelta = static_cast<int32_t>(points);
  SendCheat(request).Forget();
}

void ListProgress(DebugMenu& menu, const BattlePassSave& save, const BattlePassEvent& season) {
  menu.Value("Season", Localize(season.SeasonNameLoc));
  menu.Value("Level at its start", std::to_string(save.PlayerInitialLevel));
  menu.Value("Steps", std::to_string(season.GetStepCount()));
  menu.Number("Current step", save.CurrentStepIndex,
              [step = save.CurrentStepIndex](int64_t wanted) { Adjust(wanted - step, 0); });
  // Below 0, the last point of the step before.
  const int64_t before = save.CurrentStepIndex > 0 ? season.GetPointsNeeded(save.CurrentStepIndex - 1) : 0;
  menu.Number("Experience", save.Experience,
              [points = save.Experience, before](int64_t wanted) {
                if (wanted >= 0 || before == 0) {
                  Adjust(0, wanted - points);
                } else {
                  Adjust(-1, before - 1 - points);
                }
              },
              {-10, -1, 1, 10});
  menu.Button("Reset pass", [] {
    BattlePassManager::ForgetInvitation();
    SendCheat(Cheat_ResetBattlePassProgress_Request()).Forget();
  });
}

// --- What is bought

template <class Request>
void SetOwned(bool isOwned) {
  Request request;
  request.IsPassOwned = isOwned;
  SendCheat(request).Forget();
}

void ListPurchases(DebugMenu& menu, const BattlePassSave& save, Chosen& chosen) {
  menu.Switch("Premium pass", save.PlayerOwnsPass, &SetOwned<Cheat_SetPaidBattlePassOwnership_Request>);
  menu.Switch("Grand premium pass", save.PlayerOwnsGrandPremiumPass,
              &SetOwned<Cheat_SetGrandPremiumBattlePassOwnership_Request>);
  menu.Button("Buy a pass", [] {
    EventDelegate::FireClickCloseDebugMenu();
    PopupPassTracks::Open();
  });
  const auto config = GetConfiguration<BattlePassConfig>();
  if (config && config->CostPerStep) menu.Value("A step costs", config->CostPerStep->GetCostString());
  menu.Number("Steps to buy", chosen.StepsToBuy,
              [&chosen](int64_t steps) { chosen.StepsToBuy = std::max<int64_t>(steps, 1); });
  menu.Button("Buy steps", [steps = chosen.StepsToBuy] {
    PurchaseBattlePassStep_Request request;
    request.StepPurchaseAmount = static_cast<int32_t>(steps);
    SendCheat(request).Forget();
  });
  std::string perks;
  for (const std::string& guid : save.ActivePerks)
    if (const auto perk = DataLink<BattlePassBonusExperiencePerkData>(guid).GetNoWarning())
      perks += (perks.empty() ? "+" : "\n+") + std::to_string(perk->PercentageBonus) + "% experience";
  menu.Value("Perks", perks.empty() ? "none" : perks);
}

// --- Rewards

std::string StateOf(const BattlePassSave& save, const BattlePassEvent& season, int32_t step,
                    PassTrack track) {
  return !season.GetReward(step, int32_t(track)) ? "-"
         : step >= save.CurrentStepIndex         ? "locked"
         : save.HasCollected(step, track)        ? "collected"
                                                 : "available";
}

void Collect(const std::string& step, PassTrack track) {
  CollectBattlePassReward_Request request;
  request.RewardTrack = track;
  request.RewardIndex = std::stoi(step);
  SendCheat(request).Forget();
}

void ListRewards(DebugMenu& menu, const BattlePassSave& save, const BattlePassEvent& season, Chosen& chosen) {
  std::vector<DebugMenu::Line> lines;
  for (int32_t step = 0; step < season.GetStepCount(); step++)
    lines.push_back({std::to_string(step),
                     {std::to_string(step), StateOf(save, season, step, PassTrack::Free),
                      StateOf(save, season, step, PassTrack::Paid)}});
  if (const std::string step = chosen.Steps.Chosen; !step.empty())
    menu.Buttons({{"Collect free " + step, [step] { Collect(step, PassTrack::Free); }},
                  {"Collect paid " + step, [step] { Collect(step, PassTrack::Paid); }}});
  menu.Table(chosen.Steps, {"Step", "Free", "Paid"}, std::move(lines));
}

}  // namespace

void ShowBattlePassMenu(DebugMenu& menu) {
  // Also the one in which he has done nothing yet.
  const auto season = LiveEvents<BattlePassEvent>::Current();
  if (!season) return menu.Value("Season", "none");
  Chosen& chosen = menu.Keep<Chosen>();
  const BattlePassSave& save = BattlePassManager::Save();
  ListProgress(menu, save, *season);
  ListPurchases(menu, save, chosen);
  ListRewards(menu, save, *season, chosen);
}

}  // namespace Zal
