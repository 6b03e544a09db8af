#include "features/isles/popup_isle_creatures.h"

#include "core/util/localize.h"
#include "creatures/cards/creature_ways.h"
#include "data/framework/running_game.h"
#include "events/campaign_events.h"
#include "features/isles/isle_of_trial_manager.h"
#include "features/isles/isle_revival.h"
#include "features/isles/popup_isle_info.h"
#include "features/live_events/live_events.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

void Toast(const char* text) { ToasterNotificationCenter::Instance().Post(text); }

}  // namespace

void PopupIsleCreatures::Describe(Fields& fields) {
  PopupFighters::Describe(fields);
  fields("_infoButton", _infoButton);
}

void PopupIsleCreatures::ArrangeTemplate() {
  Arrange(PopupTag::IsleOfTrials);
  PlaceInfo(*_infoButton);
}

void PopupIsleCreatures::OnEnabled() {
  PopupFighters::OnEnabled();
  _listeners.Add(_infoButton->Clicked, [] { PopupIsleInfo::Open(IsleInfoPanel::Creatures); });
  _listeners.Add(EventDelegate::IOTSaveRetrieved, [this](const auto&) { Show(); });
  Show();
}

void PopupIsleCreatures::Show() {
  const Isle isle = IsleOfTrialManager::Instance().Current();
  if (!isle.IsThere()) return ClosePopup();
  const auto known = isle.GetCreatures();
  ShowHead(Localize(isle.Data().LocTitle),
           Localize(known.empty() ? "IDS_ISLE_NO_CREATURES" : "IDS_ISLE_CREATURES_DESC"),
           LiveEvents<IsleOfTrialsEvent>::Current());
  _banner->ShowStandIn("isle");
  ShowFighters(Localize("IDS_TOUR_INFO"), known, isle.GetUndiscoveredCreatures());
}

// Nobody pays for one that has nothing left to do here.
Ptr<IResourceCost> PopupIsleCreatures::GetRestoreCost(const Creature& creature) const {
  const Isle isle = IsleOfTrialManager::Instance().Current();
  return isle.IsThere() && isle.HasBattleFor(creature) ? isle.GetRestoreCost(creature) : nullptr;
}

void PopupIsleCreatures::OnRosterCardClicked(const Ptr<Creature>& creature) {
  if (IsUnknown(*creature)) return Toast("IDS_TOASTER_TTE_COLLECT_DNA");
  if (creature->CreatureHpState->IsDead) {
    if (RunningGame::Current().IsInSanctuary(creature->CreatureDataId))
      return Toast("IDS_CREATURE_IN_SANCTUARY");
    if (!GetRestoreCost(*creature)) return Toast("IDS_TEAMSELECT_FALLEN");
    return IsleRevival::Offer(IsleOfTrialManager::Instance().Current(), creature);
  }
  if (!CanGrow(*creature)) return CreatureWays::ShowTooltip(creature->Data);
  const bool isNew = creature->IsLockedAndUnlockReady();
  const auto leave = [species = creature->Data] {
    IsleOfTrialManager::Instance().GoToCollection(species, CharacterSheetSection::None);
  };
  PopupConfirmation::Ask(
      {.Title = Localize("IDS_GO_TO_COLLECTION_TITLE"),
       .Message = Localize(isNew ? "IDS_TOASTER_CREATE_CREATURE" : "IDS_TOASTER_EVOLVE_CREATURE"),
       .Confirm = Always(leave),
       .ConfirmText = Localize("IDS_GO_TO_COLLECTION"),
       .DenyText = Localize("IDS_BACK"),
       .Tag = PopupTag::IsleOfTrials});
}

}  // namespace Zal
