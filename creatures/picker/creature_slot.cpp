#include "creatures/picker/creature_slot.h"

#include "creatures/cards/creature_ways.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr Engine::Colour EMPTY = Engine::Hex(0x14273F), CHOSEN = Engine::Hex(0x2B5B8C),
                         RIM = Engine::Hex(0x7F9CBD), CHOSEN_RIM = Engine::Hex(0xFFC94D);
constexpr float MARK = 60;

}  // namespace

void CreatureSlot::Describe(Engine::Fields& fields) {
  fields("_plate", _plate, Engine::OnSameObject{});
  fields("_button", _button, Engine::OnSameObject{});
  fields("_rim", _rim);
  fields("_text", _text);
  fields("_card", _card);
  fields("_removeButton", _removeButton);
}

void CreatureSlot::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({CreatureCard::WIDTH, CreatureCard::HEIGHT});
  PlacePart(*_text, {12, 12, CreatureCard::WIDTH - 24, CreatureCard::HEIGHT - 24});
  PlacePart(*_card, {0, 0, CreatureCard::WIDTH, CreatureCard::HEIGHT});
  StyleLabel(*_text, 36, Engine::TextAlignment::Centre);
  _text->Wraps = true;
  PlacePart(*_rim, {4, 4, CreatureCard::WIDTH - 8, CreatureCard::HEIGHT - 8});
  MakeSurface(*_plate, EMPTY);
  _plate->IsRaycastTarget = true;
  _card->Owner().SetActive(false);
  PlacePart(*_removeButton, {CreatureCard::WIDTH - MARK, CreatureCard::HEIGHT - MARK, MARK, MARK});
  _removeButton->Owner().SetActive(false);
}

void CreatureSlot::OnEnabled() {
  SetLabel(*_removeButton, "×");
  _listeners.Add(_button->Clicked, this, &CreatureSlot::Tap);
  _listeners.Add(_removeButton->Clicked, [this] {
    if (const auto remove = OnRemoved) remove();
  });
  ShowSelection();
}

void CreatureSlot::ShowCreature(const Engine::Ptr<Creature>& creature, RosterSortingType sorting,
                                bool showsClass) {
  _card->Owner().SetActive(true);
  _card->Show(creature, sorting, showsClass);
  _card->OnTapped = [this] { Tap(); };
  _removeButton->Owner().SetActive(bool(OnRemoved));
  _rim->Owner().SetActive(false);
  _text->SetText("");
}

void CreatureSlot::ShowTheirCreature(const Engine::Ptr<Creature>& creature) {
  ShowCreature(creature, RosterSortingType::Default, false);
  // It isn't greyed for those who don't have one, and wears its own skin.
  Card().ShowSpecies(*creature->Data, CardLook::Owned, creature->Data->GetCreatureSkinIcon(creature->SkinId));
  _card->OnTapped = [this, creature] { OnTapped ? OnTapped() : CreatureWays::ShowTooltip(creature); };
}

void CreatureSlot::ShowEmpty(const std::string& text) {
  if (_card->GetCreature()) _card->Clear();
  _card->Owner().SetActive(false);
  _removeButton->Owner().SetActive(false);
  _rim->Owner().SetActive(true);
  _text->SetText(text);
}

void CreatureSlot::SetLine(const std::string& text) {
  Card().ShowLine(CreatureCard::Line::Level);
  Card().LevelText->SetText(text);
}

void CreatureSlot::SetSelected(bool isSelected) {
  _isSelected = isSelected;
  ShowSelection();
}

void CreatureSlot::ShowSelection() {
  _plate->Colour = _isSelected ? CHOSEN : EMPTY;
  _rim->Colour = _isSelected ? CHOSEN_RIM : RIM;
  Card().Glow->Owner().SetActive(_isSelected);
}

}  // namespace Zal
