#include "creatures/roster/edit_mode.h"

#include "content/audio/audio_manager.h"
#include "core/util/localize.h"
#include "creatures/roster/edit_wish.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/label.h"
#include "engine/interface/text.h"
#include "engine/scene/world.h"
#include "events/collection_events.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

using Icon = Engine::Ref<CreatureIconRosterController>;

void EditMode::Describe(Engine::Fields& fields) {
  fields("_editButton", _editButton);
  fields("_doneButton", _doneButton);
  fields("_scrollRect", _scrollRect, Engine::LeftEmpty{});
}

void EditMode::OnEnabled() {
  SetLabel(*_editButton, Localize("IDS_EDIT"));
  SetLabel(*_doneButton, Localize("IDS_DONE"));
  _listeners.Add(_editButton->Clicked, this, &EditMode::EnterEditMode);
  _listeners.Add(_doneButton->Clicked, [this] { ExitEditMode(true); });
  _listeners.Add(EventDelegate::ReloadRosterEvent, this, &EditMode::CheckEditButtonVisibility);
  _listeners.Add(EventDelegate::SnapToElement, [this](int32_t page, const std::string&) {
    if (page != MainMenuIndexes::ROSTER_INDEX) Leave();
  });
  _listeners.Add(EventDelegate::ToggleTeamSectionChanged, this, &EditMode::Leave);
  _listeners.Add(EventDelegate::HighlightIcon, this, &EditMode::OnHighlightIcon);
  _listeners.Add(EventDelegate::CancelSwap, this, &EditMode::OnCancelSwap);
  _listeners.Add(EventDelegate::StartSwapSwap, this, &EditMode::OnStartSwap);
  _listeners.Add(EventDelegate::OnSearchByNameEvent, [this] { AllowScrolling(true); });
  _listeners.Add(EventDelegate::SceneSelected, this, &EditMode::OnSceneSelected);
  CheckEditButtonVisibility();
}

void EditMode::OnDisabled() {
  if (_editMode) ExitEditMode(false);
}

void EditMode::CheckEditButtonVisibility() {
  const auto& team = RosterGlobalState::Instance().RosterCreatureDeck;
  const bool canChange = team && PlayerSave::Instance().OwnedCreatures().size() > team->CreatureList.size();
  _editButton->Owner().SetActive(!_editMode && canChange);
  _doneButton->Owner().SetActive(_editMode);
}

void EditMode::AllowScrolling(bool isAllowed) {
  if (!_scrollRect) return;
  if (!isAllowed) _scrollRect->SetVerticalPosition(1);
  _scrollRect->StopMovement();
  _scrollRect->ScrollsVertically = isAllowed;
}

// --- In and out

void EditMode::EnterEditMode() {
  if (std::exchange(_editMode, true)) return;
  RosterGlobalState::Instance().IsEditing = true;
  _open = OpenPanel(nullptr, [this] { ExitEditMode(true); });
  CheckEditButtonVisibility();
  EventDelegate::OnEnterEditMode();
  AllowScrolling(SwapIconController::HasTeamRoom());
}

// Whoever has nobody to exchange sees his team as ever.
void EditMode::OnSceneSelected(MainMenuScene page, bool isSwitched, const std::string& /*entryPointName*/) {
  if (page != MainMenuScene::Roster || !isSwitched) return;
  if (!GetWorld().Get<TeamEditWish>().Take()) return;
  if (_editButton->Owner().IsActive()) EnterEditMode();
}

void EditMode::ExitEditMode(bool triggerAnim) {
  _editMode = false;
  _open = {};
  _swapOut = nullptr;
  RosterGlobalState::Instance().IsEditing = false;
  AllowScrolling(true);
  CheckEditButtonVisibility();
  UpdateDeckServer();
  EventDelegate::OnExitEditMode(triggerAnim);
}

void EditMode::Leave() {
  if (!_editMode) return;
  ExitEditMode(false);
  EventDelegate::FireReloadRosterEvent();
}

void EditMode::UpdateDeckServer() {
  if (std::exchange(_deckDirtyFlag, false)) PlayerSave::Instance().UpdateDeckOnServer();
}

// --- Swaps

void EditMode::OnHighlightIcon(const Icon& icon) {
  _swapOut = icon->StaticData;
  _swapOutIcon = icon;
  AllowScrolling(true);
  AudioManager::Instance().PlayGenericUiTapSound();
}

void EditMode::OnCancelSwap() {
  _swapOut = nullptr;
  if (_editMode) AllowScrolling(SwapIconController::HasTeamRoom());
}

// Every card may move on by one place.
void EditMode::Join(const CreatureStaticData& species) {
  const auto joining = PlayerSave::Instance().GetOwnedCreature(species);
  const auto& team = RosterGlobalState::Instance().RosterCreatureDeck;
  if (!joining || !SwapIconController::HasTeamRoom() || team->Contains(joining->CreatureDataId)) return;
  team->CreatureList.push_back(joining->CreatureDataId);
  _deckDirtyFlag = true;
  EventDelegate::FireReloadRosterEvent();
  AudioManager::Instance().PlayPointIncreaseSound();
  AllowScrolling(SwapIconController::HasTeamRoom());
}

void EditMode::OnStartSwap(const Icon& icon) {
  const Engine::Ptr<CreatureStaticData> out = std::exchange(_swapOut, nullptr);
  if (!out) return Join(*icon->StaticData);
  const Engine::Ptr<CreatureStaticData> in = icon->StaticData;
  const auto& team = RosterGlobalState::Instance().RosterCreatureDeck;
  const PlayerSave& player = PlayerSave::Instance();
  const auto leaving = player.GetOwnedCreature(*out), joining = player.GetOwnedCreature(*in);
  if (!leaving || !joining || !team) return;
  _deckDirtyFlag |= team->SwapCreature(joining->CreatureDataId, leaving->CreatureDataId);
  // Out of view, its card may have gone to another creature.
  const Icon leavingIcon = _swapOutIcon && _swapOutIcon->StaticData == out ? _swapOutIcon : Icon();
  EventDelegate::OnSwapOutIcons(icon, leavingIcon);
  EventDelegate::OnSwapInIcons(icon, leavingIcon);
  EventDelegate::OnEndSwap(leavingIcon, icon);
  AudioManager::Instance().PlayPointIncreaseSound();
  AllowScrolling(SwapIconController::HasTeamRoom());
}

}  // namespace Zal
