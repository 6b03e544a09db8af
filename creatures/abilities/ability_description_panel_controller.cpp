/*
 * Shows a list of abilities as tabs, with the title, description and buttons of the selected one.
 * Each Init sets where the abilities come from and starts at the first tab; ShowAbilities then
 * fills the tabs, and UpdateView fills the rest for the ability at _current. Pressing another tab
 * moves _current and runs UpdateView again. For a unit that allows it, the panel also announces a
 * preview of the selected active ability, and takes that back when the panel is disabled or the
 * battle moves on.
 */
#include "creatures/abilities/ability_description_panel_controller.h"

#include "base/values/text.h"
#include "commands/creatures/creature.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "creatures/abilities/popup_ability_description_glossary.h"
#include "engine/interface/canvas.h"
#include "engine/interface/label.h"
#include "events/battle_choice_events.h"
#include "events/battle_playback_events.h"
#include "events/creature_sheet_events.h"
#include "events/match_events.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

void AbilityDescriptionPanelController::Describe(Fields& fields) {
  constexpr int MAX_TABS = 8;
  fields("_group", _group, Engine::OnSameObject{});
  fields("_tabs", _tabs, Engine::Count{MAX_TABS});
  fields("_abilityTitle", _abilityTitle);
  fields("_infoButton", _infoButton);
  fields("_description", _description);
  fields("_upgradeButton", _upgradeButton);
}

void AbilityDescriptionPanelController::ArrangeTemplate() {
  // One shared group ties the tabs together, so that they act as a single choice.
  for (const auto& tab : _tabs) tab->Tab().Group = _group;
  GatherParts(*this);
}

void AbilityDescriptionPanelController::OnEnabled() {
  for (size_t tab = 0; tab < _tabs.size(); tab++) {
    // The index is captured by value, because the loop's variable is gone by the time a tab is
    // pressed.
    _listeners.Add(_tabs[tab]->Tab().Changed, [this, tab](bool isOn) { OnToggled(tab, isOn); });
  }
  _listeners.Add(_infoButton->Clicked, this, &AbilityDescriptionPanelController::OnInfoButtonClicked);
  _listeners.Add(_upgradeButton->Clicked, this, &AbilityDescriptionPanelController::OnTrackButtonClicked);
  _listeners.Add(EventDelegate::MatchPhaseActionChoiceEnter, this,
                 &AbilityDescriptionPanelController::ClosePreview);
  _listeners.Add(EventDelegate::FinishedCatchingUpEvent, this,
                 &AbilityDescriptionPanelController::ClosePreview);
  _listeners.Add(EventDelegate::RemoveUnitFromBoardCompletedEvent, [this](const auto&) { ClosePreview(); });
}

// Without this, a preview opened from the panel would outlast it.
void AbilityDescriptionPanelController::OnDisabled() { ClosePreview(); }

// --- Whose abilities

void AbilityDescriptionPanelController::Init(const Ptr<Creature>& creature,
                                             const AbilityPanelOptions& options) {
  _options = options;
  _creature = creature;
  // An empty unit has no CanPreview, so OpenPreview does nothing for abilities shown outside a
  // battle.
  _unit = {};
  Begin(std::make_shared<AbilityModelProvider>(*creature, options.Display));
}

void AbilityDescriptionPanelController::Init(const Ptr<CreatureStaticData>& species,
                                             const AbilityPanelOptions& options) {
  _options = options;
  _creature = nullptr;
  _unit = {};
  Begin(std::make_shared<AbilityModelProvider>(species, options.Display));
}

void AbilityDescriptionPanelController::Init(std::shared_ptr<const AbilityModelProvider> provider,
                                             const AbilityPanelUnit& unit) {
  _creature = nullptr;
  _unit = unit;
  // Has to come before OpenPreview, which reads the ability list and the selection that are set up
  // here.
  Begin(std::move(provider));
  OpenPreview();
}

// Takes a finished list. With neither creature nor provider, a later Refresh shows the same list
// again.
void AbilityDescriptionPanelController::Init(std::vector<Ptr<AbilityModel>> abilityModels) {
  _creature = nullptr;
  _unit = {};
  _provider = nullptr;
  _current = 0;
  _abilities = std::move(abilityModels);
  ShowAbilities();
}

void AbilityDescriptionPanelController::Begin(std::shared_ptr<const AbilityModelProvider> provider) {
  _current = 0;
  _provider = std::move(provider);
  RefreshAbilityDescriptions();
}

// Unlike Init, keeps the selected tab. The provider was built from the creature as it was, so a
// new one is made from the player's current copy. A creature the player doesn't own stays as it
// was given.
void AbilityDescriptionPanelController::Refresh() {
  if (_creature) {
    const Ptr<Creature> owned = PlayerSave::Instance().GetOwnedCreature(_creature->CreatureDataId);
    if (owned) _creature = owned;
    _provider = std::make_shared<AbilityModelProvider>(*_creature, _options.Display);
  }
  RefreshAbilityDescriptions();
}

void AbilityDescriptionPanelController::RefreshAbilityDescriptions() {
  // Without a provider the list handed to Init stays in place.
  if (_provider) _abilities = GetAbilities(*_provider);
  ShowAbilities();
}

void AbilityDescriptionPanelController::Reset() {
  _current = 0;
  _abilities.clear();
  _provider = nullptr;
  Owner().SetActive(false);
}

// --- What is seen

void AbilityDescriptionPanelController::ShowAbilities() {
  // A panel with nothing to show hides itself, and comes back with the next list that isn't empty.
  Owner().SetActive(!_abilities.empty());
  if (_abilities.size() > _tabs.size()) {
    LogWrapper::LogError("Cannot initialize ability because there is not enough tabs for it.");
    // The surplus is dropped so that each index into the abilities also has a tab.
    _abilities.resize(_tabs.size());
  }
  if (_abilities.empty()) return;
  // A refresh may bring fewer abilities: with the third tab selected and two left, the selection
  // moves from 2 to 1. The return above keeps the subtraction from wrapping below zero.
  _current = std::min(_current, _abilities.size() - 1);
  for (size_t i = 0; i < _tabs.size(); i++) {
    const bool isUsed = i < _abilities.size();
    _tabs[i]->Owner().SetActive(isUsed);
    if (isUsed) _tabs[i]->Init(*_abilities[i], _creature);
  }
  // Silently, since Changed would otherwise call OnToggled while the panel is still being filled.
  _tabs[_current]->Tab().SetIsOnSilently(true);
  UpdateView();
}

void AbilityDescriptionPanelController::OnToggled(size_t tab, bool isOn) {
  // A change of tab also reports the one that goes off, which is ignored here. So is a press on
  // the tab already shown, which would announce its preview again.
  if (!isOn || tab == _current || tab >= _abilities.size()) return;
  _current = tab;
  UpdateView();
  OpenPreview();
}

void AbilityDescriptionPanelController::UpdateView() {
  const AbilityModel& ability = *_abilities[_current];
  _abilityTitle->SetText(ability.GetLocalizedAbilityName());
  _description->SetModel(*ability.DescriptionModel);
  // The glossary is offered only for a model that carries an ability item.
  _infoButton->Owner().SetActive(bool(ability.AbilityItem));
  UpdateState();
}

// The way to what the creature doesn't have yet.
void AbilityDescriptionPanelController::UpdateState() {
  // Kept in a member because OnTrackButtonClicked later sends its index.
  _lockedDetails = FindLockedDetails(_creature, *_abilities[_current]);
  const MilestoneState state = _lockedDetails.State;
  const bool isLocked = state == MilestoneState::CREATURELEVEL_LOCKED;
  const bool canUnlock = state == MilestoneState::UNLOCKED || state == MilestoneState::MILESTONE_LOCKED;
  // With a level still missing, the button appears even where the track can't be opened; it then
  // can't be pressed and only tells the level. The other two states show it only where it leads
  // somewhere.
  _upgradeButton->Owner().SetActive(isLocked || (canUnlock && _options.CanOpenMilestoneTrack));
  _upgradeButton->SetInteractable(_options.CanOpenMilestoneTrack);
  const auto level = _lockedDetails.CreatureLevelRequirement;
  SetLabel(*_upgradeButton, isLocked ? Orvex::ToUpper(Localize("IDS_UNLOCKS_AT_LEVEL", {level}))
                                     : Localize("IDS_ABILITY_UNLOCK"));
}

// --- What the player presses

void AbilityDescriptionPanelController::OnInfoButtonClicked() {
  constexpr std::string_view GLOSSARY = PopupAbilityDescriptionGlossary::POPUP_ID;
  if (PopupManager::Instance().IsPopupOpen(GLOSSARY)) return;
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupAbilityDescriptionGlossary::ABILITY_MODEL_KEY, _abilities[_current]);
  // Some popups with such a panel lie over others.
  const auto canvas = Owner().GetAbove<Engine::Canvas>();
  // The glossary goes at least on the popup layer, and higher if this panel's own canvas lies
  // higher, or it would open behind the panel.
  const int32_t layer =
      std::max(Engine::SortingLayer::Find("Popup").Id, canvas ? canvas->SortingLayerId() : 0);
  parameters->addParam(PopupParameters::OVERRIDE_SORTING_LAYER, Engine::SortingLayer::Find(layer).Name);
  PopupManager::Instance().Show(GLOSSARY, parameters);
}

void AbilityDescriptionPanelController::OnTrackButtonClicked() {
  EventDelegate::FireOpenMilestoneTrackButtonClickEvent(_lockedDetails.Index);
}

// --- In a battle

void AbilityDescriptionPanelController::OpenPreview() {
  // CanPreview may be unset, so it is tested before it is called. It is asked each time, so the
  // answer may change during a battle.
  if (_abilities.empty() || !_unit.CanPreview || !_unit.CanPreview()) return;
  const Ptr<AbilityModel>& ability = _abilities[_current];
  if (ability->IsPassive()) return;
  // Remembers that an opening was announced, so that ClosePreview sends its event only after one.
  _isPreviewOpen = true;
  EventDelegate::FireOpponentAbilityPreviewEvent(ability, _unit.UnitId, static_cast<int32_t>(_current));
}

void AbilityDescriptionPanelController::ClosePreview() {
  // Several events and OnDisabled may all ask to close. The flag is cleared before the event goes
  // out, so one opening is closed once, even if a listener calls back in here.
  if (std::exchange(_isPreviewOpen, false)) EventDelegate::FireCloseOpponentAbilityPreviewEvent();
}

}  // namespace Zal
