#include "core/setup/setup.h"

#include <algorithm>

#include "base/values/units_of_time.h"
#include "commands/framework/define_command.h"
#include "commands/isles/isle_messages.h"
#include "commands/map/drone_messages.h"
#include "core/setup/definitions.h"
#include "core/util/localize.h"
#include "creatures/stats/restores.h"
#include "data/framework/assets_manager.h"
#include "data/records/map/isle_data.h"
#include "events/campaign_events.h"
#include "events/cheat_events.h"
#include "features/inventory/resource_popups.h"
#include "features/isles/isle_dialogs.h"
#include "features/isles/isle_hud.h"
#include "features/isles/isle_map.h"
#include "features/isles/isle_music.h"
#include "features/isles/isle_of_trial_manager.h"
#include "features/isles/isle_of_trials_state.h"
#include "features/isles/isle_tickets.h"
#include "features/isles/popup_isle_celebration.h"
#include "features/isles/popup_isle_creatures.h"
#include "features/isles/popup_isle_difficulty.h"
#include "features/isles/popup_isle_info.h"
#include "features/isles/popup_isle_new_tickets.h"
#include "features/isles/popup_isle_objective.h"
#include "features/isles/popup_isle_pool.h"
#include "features/rewards/collect.h"
#include "features/unlocks/feature_use.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/player/start_up_saves.h"
#include "session/time/network_timer.h"
#include "store/catalogue/store_manager.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/popup_templates.h"
#include "ui/widgets/timer.h"

namespace Zal {

namespace {

IOTSave& Save() { return PlayerSave::Instance().Get<IOTSave>(); }
void TellOthers() { EventDelegate::FireIOTSaveRetrieved(New<IOTSave>(Save())); }

void TakeOver(const IOTSave_Response& answer) {
  if (answer.Save) PlayerSave::Instance().Set(*answer.Save);
  TellOthers();
}

// What has been told around one place.
void TakeOver(const IOTSaveDialogProgress_Response& answer) {
  if (answer.FtueDialogsSeen) Save().FtueDialogsSeen = *answer.FtueDialogsSeen;
  const IOTNodeProgression* const told =
      answer.Progression ? answer.Progression->GetNodeProgression(answer.NodeId) : nullptr;
  if (!told) return;
  IsleProgression* const isle =
      Save().GetIsleProgression(answer.Progression->IOTEventId, answer.Progression->IsleGuid);
  IOTNodeProgression* const node = isle ? isle->GetNodeProgression(answer.NodeId) : nullptr;
  if (node) node->TriggersSeen = told->TriggersSeen;
}

void TakeOver(const IOTUpdateNarrative_Response& answer) {
  IsleProgression* const isle = answer.Progression ? Save().GetIsleProgression(answer.Progression->IOTEventId,
                                                                               answer.Progression->IsleGuid)
                                                   : nullptr;
  if (isle) isle->IsNarrativeEnabled = answer.Progression->IsNarrativeEnabled;
  EventDelegate::FireCheatUpdateIOTSaveEvent(New<IOTSave>(Save()));
}

void TakeOver(const IOTRestoreCreature_Response& answer) {
  if (!answer.NewResourceValues.empty()) ResourceManager::Instance().SetCurrencies(answer.NewResourceValues);
  IsleProgression* const isle = Save().GetIsleProgression(answer.IOTEventId, answer.IsleId);
  CreatureHpState* const state = isle ? isle->DeadCreatureMap.Find(answer.CreatureGuid) : nullptr;
  if (state) Heal(*state);
  TellOthers();
  EventDelegate::FireIOTCreatureRestoreEvent(true, answer.CreatureGuid);
}

// When the server refuses, the pool has revived nobody.
void TakeOverPool(const IOTCompleteReviveNode_Request& request, const Ptr<IOTSave_Response>& answer) {
  if (!answer) return;
  const bool hasSucceeded = HasSucceeded(answer);
  if (hasSucceeded) TakeOver(*answer);
  EventDelegate::FireIOTCompleteReviveNodeEvent(
      hasSucceeded, request.IsleNodeId, hasSucceeded ? request.CreatureGuidList : std::vector<std::string>());
}

// The player takes what he has won once he is back on the isle.
void TakeOver(const Ptr<IOTDroneCompleted_Response>& answer) {
  if (!answer) return;
  if (!HasSucceeded(answer)) return EventDelegate::FireIOTDroneCompletedEvent(false, "", {});
  if (answer->Save) PlayerSave::Instance().Set(*answer->Save);
  RewardAnswer won = *answer;
  LeaveOutMissedDarts(won.ModifiedResources, answer->TotalMissedResourceDarts);
  RewardCollectController::Instance().QueueRewards(CollectionOf(won).Rewards, answer->MissedRewardId);
  EventDelegate::FireIOTDroneCompletedEvent(answer->PlayerWon, answer->NodeGuid,
                                            answer->RequiredNodesToUnlock);
}

std::optional<int64_t> CountTicketsToBuy(const std::string& item) {
  for (const Isle& isle : Isle::FindAll())
    if (isle.Data().TicketUpsellStoreItem.Guid == item) return isle.CountPurchasesLeft();
  return std::nullopt;
}

// --- What the map says of them

bool HasFreshTickets(const Isle& isle) { return !isle.Progress().HasSeenLastTicketReset && !isle.IsPassed(); }

// How soon they close, or what is new there. Its colour says in any case that something is.
std::string CaptionOfIsles() {
  const std::vector<Isle> isles = Isle::FindAll();
  if (isles.empty()) return "";
  const int64_t left = isles.front().EndTime() - NetworkTimer::GetServerTime();
  if (left > 0 && left < Orvex::MS_PER_WEEK)
    return Timer::GetFormattedString(Orvex::TimeSpan::FromMilliseconds(left), Localize("IDS_EXPIRES_IN"));
  if (std::ranges::any_of(isles, &IsleDialogs::IsNew)) return Localize("IDS_NEW");
  const auto fresh = std::ranges::find_if(isles, &HasFreshTickets);
  return fresh == isles.end() ? "" : "<sprite=ticket> " + IsleTickets::Describe(*fresh);
}
bool HaveIslesNews() {
  return std::ranges::any_of(
      Isle::FindAll(), [](const Isle& isle) { return IsleDialogs::IsNew(isle) || HasFreshTickets(isle); });
}

}  // namespace

const Setup ISLES([](Engine::World& world) {
  DefineCommand<GetIOTSave_Request>(world, &TakeOver);
  DefineCommand<IOTRestoreCreature_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineCommand<IOTCompleteReviveNode_Request>(world, &TakeOverPool,
                                               {.WaitsForAnswer = true, .Refused = Refusal::Shown});
  DefineCommand<IOTDroneStart_Request>(world);
  DefineCommand<IOTDroneCompleted_Request>(world, &TakeOver, {.Refused = Refusal::Explained});
  DefineCommand<IOTSaveDialogProgress_Request>(world, &TakeOver);
  DefineCommand<IOTUpdateNarrative_Request>(world, &TakeOver);
  DefineCommand<IOTUpdateTicketResetSeen_Request>(world, &TakeOver);
  DefineCommand<IOTSetPopupStartEndTimer_Request>(world, &TakeOver);
  FetchAtStartUp<GetIOTSave_Request>(world);
  DefineManager<IsleOfTrialManager>(world);
  DefineMainMenuStep<IsleOfTrialsState>(world);
  DefinePopup<PopupIsleObjective>(world);
  DefinePopup<PopupIsleDifficulty>(world);
  DefinePopup<PopupIsleCelebration>(world);
  DefinePopup<PopupIsleInfo>(world);
  DefinePopup<PopupIsleNewTickets>(world);
  DefineScreenPopup<PopupIsleCreatures>(world);
  DefineScreenPopup<PopupIslePool>(world);
  for (const char* const scene : IsleMap::SCENES)
    DefineScene<IsleMap, IsleHud, IsleMusic, IsleAmbience>(world, scene);
  world.Get<StoreRules>().CountLeft = &CountTicketsToBuy;
  world.Get<WayToIsles>() = {&IsleOfTrialManager::IsActive, [] { IsleOfTrialManager::Instance().Choose(); }};
  for (const Unlockable isles : {Unlockable::NormalIsleOfTrials, Unlockable::HardIsleOfTrials})
    DefineUse(world, isles, [] { return bool(LiveEvents<IsleOfTrialsEvent>::Current()); });
  DefineMapButton(world, MapButtonPlace::Event,
                  {.TextKey = "IDS_ISLES_BUTTON",
                   .Open = [] { IsleOfTrialManager::Instance().Choose(); },
                   .IsThere = &IsleOfTrialManager::IsActive,
                   .Caption = &CaptionOfIsles,
                   .IsUrgent = &HaveIslesNews});
});

}  // namespace Zal
