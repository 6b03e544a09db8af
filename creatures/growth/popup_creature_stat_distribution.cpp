#include "creatures/growth/popup_creature_stat_distribution.h"

#include "base/values/text.h"
#include "commands/framework/ask.h"
#include "commands/roster/stat_points.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/logging/log_wrapper.h"
#include "core/params/callback.h"
#include "core/prefs/dont_show_again_cache.h"
#include "core/util/localize.h"
#include "creatures/growth/popup_growth_info.h"
#include "creatures/growth/stat_questions.h"
#include "creatures/growth/up_sale.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_attributes_distribution_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/scene/routine.h"
#include "events/creature_sheet_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;
using Keys = StatQuestionParameters;
using Rules = CreatureStatDistributionHelper;

namespace {

constexpr float SHOWING_TIME = 0.6f;  // in which the bars reach their new heights

bool IsAutoAssignOff() { return RunningGame::Current().IsSwitchedOff("omega_stat_auto_assign"); }

Ptr<Creature> FindCreature(const std::string& id) {
  const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature(id);
  return creature && creature->Data && creature->Data->Distribution.GetNoWarning() ? creature : nullptr;
}

std::string NameOf(EAttributeType stat) {
  return std::string(std::ranges::find(Rules::ORDERED_STATS, stat, &Rules::Stat::Type)->Name);
}

}  // namespace

void PopupCreatureStatDistribution::OpenPopup(const Ptr<Parameters>& parameters) {
  if (!parameters || !FindCreature(parameters->getParam(Keys::CREATURE_ID))) {
    return LogWrapper::Log("Cant Open PopupCreatureStatDistribution Popup INVALID parameters");
  }
  EventDelegate::OnHideBottomHud(BLOCKER_ID);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupCreatureStatDistribution::OpenFor(const Creature& creature) {
  const auto parameters = New<Parameters>();
  parameters->addParam(Keys::CREATURE_ID, creature.CreatureDataId);
  parameters->addParam(PopupParameters::OVERRIDE_SORTING_LAYER, "MenuOverlay");
  OpenPopup(parameters);
}

void PopupCreatureStatDistribution::Describe(Fields& fields) {
  fields("_creatureName", _creatureName);
  fields("_creatureLevel", _creatureLevel);
  fields("_information", _information);
  fields("_availablePoints", _availablePoints);
  fields("_graph", _graph);
  fields("_bars", _bars, Engine::Count{Rules::ORDERED_STATS.size()});
  fields("_autoAssignToggle", _autoAssignToggle);
  fields("_autoAssignButton", _autoAssignButton);
  fields("_resetButton", _resetButton);
  fields("_confirmButton", _confirmButton);
  fields("_infoButton", _infoButton);
  fields("_closeButton", _closeButton);
}

void PopupCreatureStatDistribution::ArrangeTemplate() {
  for (const auto& bar : _bars) bar->Owner().SetParent(&_graph->Owner(), Engine::KeepPlace::Local);
}

void PopupCreatureStatDistribution::SetPopupParameters(const Parameters& parameters) {
  const Ptr<Creature> creature = FindCreature(parameters.getParam(Keys::CREATURE_ID));
  _distribution.emplace(creature);
  _creatureName->SetText(Localize(creature->Data->LocalizedKeyName));
  _creatureLevel->SetText(Localize("IDS_LEVEL_DYNAMIC", {creature->Level}));
  for (size_t i = 0; i < _bars.size(); i++) {
    _bars[i]->Initialize(Rules::ORDERED_STATS[i].Type, *_distribution);
    _listeners.Add(_bars[i]->Changed, this, &PopupCreatureStatDistribution::Refresh);
  }
  Refresh();
}

void PopupCreatureStatDistribution::OnEnabled() {
  using Self = PopupCreatureStatDistribution;
  Popup::OnEnabled();
  _listeners.Add(_closeButton->Clicked, this, &Self::AskToLeave);
  SetBackAction([this] { AskToLeave(); });
  _listeners.Add(_confirmButton->Clicked, this, &Self::Confirm);
  _listeners.Add(_resetButton->Clicked, this, &Self::AskForReset);
  _listeners.Add(_autoAssignButton->Clicked, this, &Self::Spread);
  _listeners.Add(_autoAssignToggle->Changed, [this](bool) { ToggleAutoAssign(); });
  _listeners.Add(_infoButton->Clicked, [] { PopupGrowthInfo::Open(PopupGrowthInfo::OMEGA_ID); });
  _listeners.Add(EventDelegate::SetCreatureStatLevels, [this] { _wait = InputBlock("Stats being changed"); });
  _listeners.Add(EventDelegate::CreatureAttributeStatLevelChanged, this, &Self::OnConfirmed);
  _listeners.Add(EventDelegate::CreatureAttributeResetAll, this, &Self::OnReset);
  _listeners.Add(EventDelegate::CreatureAutoAssignUpdatedEvent, this, &Self::ShowAutoAssign);
  _listeners.Add(EventDelegate::LeaveStatIncreaseScreen, this, &Self::Leave);
}

void PopupCreatureStatDistribution::OnDisabled() {
  _wait = {};
  EventDelegate::OnShowBottomHud(BLOCKER_ID);
}

Engine::Routine PopupCreatureStatDistribution::UnlockWhenShown(void (*tellEnd)()) {
  co_await Engine::Seconds(SHOWING_TIME);
  tellEnd();
  _wait = {};
}

// --- What is shown

std::vector<Ptr<ResourceCost>> PopupCreatureStatDistribution::ResetCost() const {
  const auto costs =
      _distribution->GetCreature().Data->Distribution.Get()->TokenCostPerPointSpent.GetNoWarning();
  return costs ? costs->ResetAllCost : std::vector<Ptr<ResourceCost>>();
}

void PopupCreatureStatDistribution::Refresh() {
  const int32_t available = _distribution->AvailableStatTokens();
  const bool hasChanges = _distribution->HasChanges();
  if (!hasChanges) _hasSpread = false;  // he has taken it back
  _availablePoints->SetText(Orvex::ToText(available));
  _confirmButton->Owner().SetActive(hasChanges || available > 0);
  _confirmButton->SetInteractable(hasChanges);
  std::string price;
  for (const auto& cost : _distribution->TotalCost()) price += " " + cost->GetCostString();
  SetLabel(*_confirmButton,
           hasChanges ? Localize("IDS_LOBBY_CONFIRM") + price : Localize("IDS_INCREASE_STATS"));
  const auto resetCost = ResetCost();
  _resetButton->SetInteractable(_distribution->HasConfirmedLevels());
  SetLabel(*_resetButton,
           Localize("IDS_RESET_STATS") + (resetCost.empty() ? "" : " " + resetCost.front()->GetCostString()));
  for (const auto& bar : _bars) bar->Refresh();
  ShowAutoAssign();
}

void PopupCreatureStatDistribution::ShowAutoAssign() {
  const bool canAssign = !IsAutoAssignOff();
  const bool isOn = canAssign && _distribution->GetCreature().AutoAssignEnabled;
  _autoAssignButton->Owner().SetActive(canAssign);
  _autoAssignButton->SetInteractable(!isOn);
  SetLabel(*_autoAssignButton, Localize("IDS_BUTTON_AUTOASSIGN"));
  _autoAssignToggle->Owner().SetActive(canAssign);
  _autoAssignToggle->SetInteractable(true);
  _autoAssignToggle->SetIsOnSilently(isOn);
  SetLabel(*_autoAssignToggle, Localize("IDS_AUTOASSIGN_FUTURE"));
  _availablePoints->Owner().SetActive(!isOn);
  _information->SetText(Localize(isOn ? "IDS_BUTTON_AUTOASSIGNON" : "IDS_BRAND_STAT_UPGRADE_TOKEN"));
}

// --- Confirming, and taking back

void PopupCreatureStatDistribution::Confirm() {
  if (!_distribution->HasChanges()) return;
  if (!std::ranges::all_of(_distribution->TotalCost(), [](const auto& cost) { return cost->CanBuy(); })) {
    return ToasterNotificationCenter::Instance().Post("IDS_NOT_ENOUGH_RESOURCE");
  }
  SetCreatureStatsLevel_Request request;
  request.CreatureUniqueID = _distribution->GetCreature().CreatureDataId;
  for (const auto& [stat, offset] : _distribution->LevelOffsets())
    request.StatOffsetsMap[NameOf(stat)] = offset;
  request.IsSpread = std::exchange(_hasSpread, false);
  EventDelegate::FireSetCreatureStatLevels();
  Ask(request).Forget();
}

// Also after a refusal: then the changes are gone, and the creature is as it was.
void PopupCreatureStatDistribution::TakeOver(const std::string& creatureId) {
  if (creatureId != _distribution->GetCreature().CreatureDataId) return;
  const Rules::StatLevels before = _distribution->ConfirmedLevels();
  _distribution->Begin(FindCreature(creatureId));
  if (_distribution->ConfirmedLevels() != before)
    AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Stats_Up"));
}

void PopupCreatureStatDistribution::OnConfirmed(const std::string& creatureId) {
  TakeOver(creatureId);
  Refresh();
  _unlocking = Start(UnlockWhenShown(&EventDelegate::FireSetLevelsAnimationDone));
}

void PopupCreatureStatDistribution::AskForReset() {
  const auto costs = ResetCost();
  if (!UpSale::CanPayOrOffer(costs, {TrackingContextType::Lab, TrackingSubContextType::OmegaStatsReset}))
    return;
  const auto parameters = New<Parameters>();
  parameters->addParam(Keys::CREATURE_ID, _distribution->GetCreature().CreatureDataId);
  parameters->addParam(Keys::RESET_COST_TEXT, costs.empty() ? "" : costs.front()->GetCostString());
  PopupManager::Instance().Show(PopupResetAllStatConfirm::POPUP_ID, parameters);
}

// The former distribution becomes a change that the player can confirm, change or drop.
void PopupCreatureStatDistribution::OnReset(const std::string& creatureId) {
  const Rules::StatLevels before = _distribution->ConfirmedLevels();
  TakeOver(creatureId);
  if (!_distribution->HasConfirmedLevels()) _distribution->Restore(before);
  Refresh();
  _unlocking = Start(UnlockWhenShown(&EventDelegate::FireResetStatLevelAnimationDoneEvent));
}

// --- Leaving it to the game

void PopupCreatureStatDistribution::Spread() {
  if (_distribution->AvailableStatTokens() > 0) {
    _hasSpread = true;
    _distribution->AutoAssign();
    return Refresh();
  }
  const auto parameters = New<Parameters>();
  parameters->addParam(Keys::CONFIRM, {this, [this] { SpreadAnew(); }});
  if (_distribution->HasChanges()) {
    return PopupManager::Instance().Show(PopupAutoAssignAssignedPointsConfirm::POPUP_ID, parameters);
  }
  if (!_distribution->HasConfirmedLevels()) return;
  parameters->addParam(Keys::CREATURE, FindCreature(_distribution->GetCreature().CreatureDataId));
  parameters->addParam(Keys::RESET_COST, ResetCost());
  PopupManager::Instance().Show(PopupAutoAssignLockedConfirm::POPUP_ID, parameters);
}

void PopupCreatureStatDistribution::SpreadAnew() {
  _distribution->Begin(FindCreature(_distribution->GetCreature().CreatureDataId));
  Refresh();
  Spread();
}

void PopupCreatureStatDistribution::ToggleAutoAssign() {
  const bool isOn = !_distribution->GetCreature().AutoAssignEnabled;
  _autoAssignToggle->SetInteractable(false);
  if (DontShowAgainCache::HasEntry(DontShowAgainCache::OMEGA_STAT_AUTO_ASSIGN_TOGGLE_CONFIRM)) {
    return SetAutoAssign(isOn);
  }
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupToggleAutoAssignConfirm::AUTO_ASSIGN_ON, isOn);
  parameters->addParam(Keys::CONFIRM, {this, [this, isOn] { SetAutoAssign(isOn); }});
  parameters->addParam(Keys::CANCEL, {this, [this] { ShowAutoAssign(); }});
  PopupManager::Instance().Show(PopupToggleAutoAssignConfirm::POPUP_ID, parameters);
}

void PopupCreatureStatDistribution::SetAutoAssign(bool isOn) {
  if (isOn && _distribution->AvailableStatTokens() > 0) Spread();
  SetCreatureAutoAssign_Request request;
  request.CreatureUniqueID = _distribution->GetCreature().CreatureDataId;
  request.AutoAssignEnabled = isOn;
  Ask(request).Forget();
}

// --- Leaving

void PopupCreatureStatDistribution::AskToLeave() {
  const bool mustAsk = _distribution->HasChanges() &&
                       !DontShowAgainCache::HasEntry(DontShowAgainCache::OMEGA_STAT_LEAVE_CONFIRM);
  if (mustAsk) {
    PopupManager::Instance().Show(PopupLeaveStatIncrease::POPUP_ID);
  } else {
    Leave();
  }
}

void PopupCreatureStatDistribution::Leave() {
  // The server would spend the tokens that the player has just left unspent.
  if (_distribution->GetCreature().AutoAssignEnabled && _distribution->HasChanges()) SetAutoAssign(false);
  ClosePopup();
  EventDelegate::FirePopupStatDistributionClosed();
}

}  // namespace Zal
