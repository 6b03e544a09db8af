#include "creatures/cards/icon_states.h"

#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "events/creature_sheet_events.h"
#include "session/player/player_save.h"

namespace Zal {

using Engine::Ptr;

namespace {

using Line = CreatureCard::Line;

}  // namespace

// --- Owned

bool OwnedIconState::isValid(const CreatureStaticData& data, const Parameters&) const {
  return PlayerSave::Instance().IsCreatureOwned(data);
}

void OwnedIconState::Enter(const Ptr<CreatureStaticData>& data, const Ptr<Parameters>& additional) {
  _creature = PlayerSave::Instance().GetOwnedCreature(*data);
  // Other states of the card show the same skin.
  if (_creature) additional->addParam(SKIN, _creature->SkinId);
  IconStateBase::Enter(data, additional);
  _card->ClassIcon->SetCreatureClass(data->CreatureClass(), false);
  Refresh();
  _listeners.Clear();
  _listeners.Add(EventDelegate::SkinChange, this, &OwnedIconState::OnSkinChange);
  _listeners.Add(EventDelegate::CreatureAttributeStatLevelChanged, this,
                 &OwnedIconState::OnOmegaCreatureAttributeStatChanged);
}

void OwnedIconState::Refresh() {
  _creature = OwnedCreature();
  if (!_creature) return;
  const RosterGlobalState& roster = RosterGlobalState::Instance();
  const bool showsText = roster.Sorting == RosterSortingType::Name || IsStat(roster.Sorting);
  _card->ShowLine(showsText ? Line::Text : Line::Exp);
  if (showsText) {
    _card->TextBar->Refresh(*_creature, roster.Sorting);
  } else {
    _card->ExpBar->Refresh(*_creature);
  }
  // While a team is edited, taps choose who changes places.
  if (!roster.IsEditing) BindButton();
}

void OwnedIconState::Exit() {
  _listeners.Clear();
  ClearCard();
}

void OwnedIconState::TempUpdateExpBar(int64_t dna) {
  _card->ShowLine(Line::Exp);
  if (!_creature) return;
  _card->ExpBar->Refresh(*_creature);  // in some orders, the card has shown another line so far
  _card->ExpBar->SetExpRatio(dna);
}

void OwnedIconState::OnSkinChange(const Ptr<CreatureStaticData>& species, const std::string& /*skinId*/) {
  if (species == _data) Enter(Ptr<CreatureStaticData>(species), Engine::New<Parameters>());
}

void OwnedIconState::OnOmegaCreatureAttributeStatChanged(const std::string& creatureId) {
  if (_creature && _creature->CreatureDataId == creatureId) Refresh();
}

// --- Discovered

bool DiscoveredIconState::isValid(const CreatureStaticData& data, const Parameters&) const {
  return PlayerSave::Instance().IsCreatureDiscovered(data);
}

void DiscoveredIconState::Enter(const Ptr<CreatureStaticData>& data, const Ptr<Parameters>& additional) {
  IconStateBase::Enter(data, additional);
  _card->ClassIcon->SetCreatureClass(data->CreatureClass(), false);
  BindButton();
  Refresh();
}

void DiscoveredIconState::Refresh() {
  const Ptr<Creature> creature = _data ? PlayerSave::Instance().GetDiscoveredCreature(*_data) : nullptr;
  if (!creature) return;
  const RosterSortingType sorting = RosterGlobalState::Instance().Sorting;
  const bool showsName = sorting == RosterSortingType::Name;
  _card->ShowLine(showsName ? Line::Text : Line::Exp);
  if (showsName) {
    _card->TextBar->Refresh(*creature, sorting);
  } else {
    _card->ExpBar->Refresh(*creature);
  }
  _card->HybridIcon->Owner().SetActive(_data->IsHybrid());
  _card->Glow->Owner().SetActive(creature->Dna >= _data->Rarity()->UnlockDnaAmount);
}

// --- Undiscovered

void UndiscoveredIconState::Enter(const Ptr<CreatureStaticData>& data, const Ptr<Parameters>&) {
  _data = data;
  _card->ShowSpecies(*data, CardLook::Unknown);
  ClearButton();
}

// --- Met on the map

void FlyByIconState::Enter(const Ptr<CreatureStaticData>& data, const Ptr<Parameters>& additional) {
  IconStateBase::Enter(data, additional);
  Refresh();
}

void FlyByIconState::Refresh() {
  UpdateDnaBar();
  BindButton();
}

void FlyByIconState::Exit() {
  _card->ShowLine(Line::None);
  ClearButton();
}

void FlyByIconState::UpdateDnaBar() {
  const Ptr<Creature> creature = OwnedCreature();
  _card->ShowLine(creature ? Line::Exp : Line::None);
  if (!creature) return;
  _card->ExpBar->Refresh(*creature);
  DnaSlider& slider = _card->ExpBar->Slider();
  if (_data->Rarity()->GetEvoTable(creature->Level + 1)) {
    _card->ExpBar->SetExpRatio(creature->Dna);
  } else {
    constexpr Engine::Colour YELLOW{1, 0.92156863f, 0.015686275f, 1};
    slider.SetDnaRatio(ShortDnaText(creature->Dna, _data->DnaResource()->GetVisualMax()) + "/ MAX");
    slider.SetDnaSliderValue(1);
    slider.SetTextColor(YELLOW);
    _card->ExpBar->ResetAnimation();
  }
  slider.SetLevel(std::to_string(creature->Level));
}

// --- In a profile

void ProfileIconState::Enter(const Ptr<CreatureStaticData>& data, const Ptr<Parameters>& additional) {
  const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature(*data);
  if (creature && additional->getParam(SKIN).empty()) {
    additional->setParam(SKIN, creature->SkinId);
  }
  IconStateBase::Enter(data, additional);
  _card->ShowLine(Line::Level);
  if (additional->hasParam(LEVEL)) {
    _card->LevelText->SetText(std::to_string(additional->getParam(LEVEL)));
  } else if (creature) {
    _card->LevelText->SetText(std::to_string(creature->Level));
  }
  BindButton();
}

void ProfileIconState::Exit() {
  _card->ShowLine(Line::None);
  ClearButton();
}

}  // namespace Zal
