#include "creatures/roster/skins_roster.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "creatures/cards/creature_ways.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/badges/call_to_action_dispatcher.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::Ptr;

// --- One skin

void SkinIconController::Describe(Engine::Fields& fields) {
  fields("_card", _card, Engine::OnSameObject{});
  fields("_newNotification", _newNotification);
}

void SkinIconController::Show(const Ptr<CreatureStaticData>& creature, const Ptr<CreatureSkinData>& skin) {
  _creatureData = creature;
  _skinData = skin;
  const PlayerSave& player = PlayerSave::Instance();
  const bool isKnown = player.IsCreatureDiscovered(*creature);
  const bool isCollected = player.CollectibleSave.IsCollectibleOwned(skin->Id);
  _card->ShowSpecies(*creature,
                     !isKnown      ? CardLook::Unknown
                     : isCollected ? CardLook::Owned
                                   : CardLook::Locked,
                     creature->GetCreatureSkinIcon(skin->Id));
  _card->ShowLine(isKnown ? CreatureCard::Line::Level : CreatureCard::Line::None);
  _card->LevelText->FontSize = 24;
  _card->LevelText->SetText(Localize(skin->LocalizedName));
  _newNotification->Owner().SetActive(CallToActionDispatcher::Instance().HasAction(skin->Id));
  _card->TapAndHold->Setup([this] { OnTapped(); }, nullptr);
}

void SkinIconController::OnTapped() {
  const PlayerSave& player = PlayerSave::Instance();
  ToasterNotificationCenter& toasters = ToasterNotificationCenter::Instance();
  const Ptr<Creature> creature = player.GetCreature(*_creatureData);
  if (!player.CollectibleSave.IsCollectibleOwned(_skinData->Id)) {
    return toasters.Post(creature ? _skinData->UnlockLocalization
                                  : "IDS_SKIN_ERROR_NOTDISCOVERED_NOTCOLLECTED");
  }
  if (!creature) return;  // it keeps its name
  if (player.IsCreatureOwned(*_creatureData) || creature->IsUnlockReady()) {
    return CreatureWays::OpenSheet(_creatureData);
  }
  const std::string name = Localize(_creatureData->LocalizedKeyName);
  toasters.PostLocalizedText(Localize("IDS_SKIN_ERROR_DISCOVERED_COLLECTED", {name}));
  CallToActionHelper::ClearMessage(_skinData->Id);
  _newNotification->Owner().SetActive(false);
}

// --- All of them

void SkinsRosterSectionController::Describe(Engine::Fields& fields) {
  fields("_skins", _skins);
  fields("_nothingHere", _nothingHere);
}

void SkinsRosterSectionController::ArrangeTemplate() {
  _skins->MakeRoots(static_cast<int32_t>(_lists.size()));
  _skins->UseCells<SkinIconController>();
  for (int32_t i = 0; i < _skins->RootCount(); i++) _skins->Title(i).FontSize = 44;
  _skins->Rect().Stretch();
  _nothingHere->PlaceAtFoot();
}

void SkinsRosterSectionController::OnEnabled() {
  const auto reload = [this] { Reload(); };
  _listeners.Add(_skins->IndexVisibilityChanged, this, &SkinsRosterSectionController::ShowCard);
  _listeners.Add(EventDelegate::ReloadSkinRoster, reload);
  _listeners.Add(EventDelegate::UnlockFlowEndedEvent, reload);
  Reload();
}

void SkinsRosterSectionController::Reload() {
  for (Skins& list : _lists) list.clear();
  DataManager& data = DataManager::Instance();
  for (const Ptr<CreatureSkinData>& skin : data.GetValidCreatureSkins()) {
    const bool isOwned = PlayerSave::Instance().CollectibleSave.IsCollectibleOwned(skin->Id);
    if (data.GetCreatureFromSkin(*skin)) _lists[isOwned ? 0 : 1].push_back(skin);
  }
  const size_t collected = _lists[0].size(), all = collected + _lists[1].size();
  _skins->SetTitle(0, Orvex::Format("{0} {1}/{2}", Localize("IDS_SKINS_COLLECTED"), collected, all));
  constexpr size_t ROOM = 8;  // two rows of cards above it
  if (collected > 0 || all > ROOM)
    _nothingHere->Hide();
  else
    _nothingHere->Say({"IDS_SKINS_NONE_COLLECTED", "IDS_STORE_GO",
                       [] { EventDelegate::OnSnapToElement(MainMenuIndexes::STORE_INDEX, "BottomBar"); }});
  _skins->SetTitle(1, _lists[1].empty() ? "" : Localize("IDS_ROSTER_NOT_COLLECTED"));
  for (size_t i = 0; i < _lists.size(); i++) {
    _skins->SetCount(static_cast<int32_t>(i), static_cast<int32_t>(_lists[i].size()));
  }
  _skins->UpdateVisibility(true);
}

void SkinsRosterSectionController::ShowCard(int32_t section, int32_t index, VirtualElementView& element) {
  if (!element.IsVisible) return;
  const Ptr<CreatureSkinData>& skin = _lists.at(static_cast<size_t>(section)).at(static_cast<size_t>(index));
  element.Cell().Get<SkinIconController>()->Show(DataManager::Instance().GetCreatureFromSkin(*skin), skin);
}

}  // namespace Zal
