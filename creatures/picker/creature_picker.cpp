#include "creatures/picker/creature_picker.h"

#include <algorithm>

#include "commands/creatures/clamped_creature.h"
#include "core/util/localize.h"
#include "creatures/cards/creature_ways.h"
#include "creatures/cards/sorting_roster_controller.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/collection_events.h"
#include "events/team_selection_events.h"
#include "session/player/player_save.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

using Engine::Ptr;

namespace {

constexpr float GAP = 16, MARGIN = 28;
// Of a level that rules have lowered.
constexpr Engine::Colour CLAMPED_LEVEL = Engine::Hex(0xFF8D27), LEVEL = Engine::Hex(0xFFFFFF);

}  // namespace

// --- One creature

void CreaturePickerCard::Describe(Engine::Fields& fields) {
  fields("_card", _card, Engine::OnSameObject{});
  fields("_levelText", _levelText);
  fields("_note", _note);
  fields("_offerGround", _offerGround);
  fields("_offer", _offer);
}

void CreaturePickerCard::ArrangeTemplate() {
  PlacePart(*_levelText, {CreatureCard::WIDTH - 72, CreatureCard::HEIGHT - 56, 60, 44});
  StyleLabel(*_levelText, 32, Engine::TextAlignment::Right);
  constexpr float MARK = 48;  // below the level
  PlacePart(*_card->TimeActiveIcon, {CreatureCard::WIDTH - 62, CreatureCard::HEIGHT - 110, MARK, MARK});
  // Above what darkens the card.
  constexpr float RULE = 96;
  PlacePart(*_card->TeamRuleIcon,
            {(CreatureCard::WIDTH - RULE) / 2, (CreatureCard::HEIGHT - RULE) / 2, RULE, RULE});
  _card->TeamRuleIcon->Owner().SetSiblingIndex(_card->Restriction->Owner().SiblingIndex());
  PlacePart(*_note, {8, 70, CreatureCard::WIDTH - 16, CreatureCard::HEIGHT - 130});
  StyleLabel(*_note, 34, Engine::TextAlignment::Centre);
  const Engine::Rectangle banner{8, 64, CreatureCard::WIDTH - 16, 42};
  PlacePart(*_offerGround, banner);
  MakeSurface(*_offerGround, Engine::Hex(0x4FB02F));
  PlacePart(*_offer, banner);
  StyleLabel(*_offer, 28, Engine::TextAlignment::Centre);
  _offerGround->Owner().SetActive(false);
}

void CreaturePickerCard::Show(const Ptr<Creature>& creature, RosterSortingType sorting, bool showsClass) {
  _creature = creature;
  _card->Restriction->Owner().SetActive(false);
  _card->TeamRuleIcon->Owner().SetActive(false);
  _note->SetText("");
  Offer("");
  const CreatureStaticData& species = *creature->Data;
  const bool isOwned = PlayerSave::Instance().IsCreatureOwned(species);
  _card->ShowSpecies(species, isOwned ? CardLook::Owned : CardLook::NotOwned);
  _card->ShowLine(CreatureCard::Line::Text);
  _card->TextBar->Refresh(*creature, sorting);
  _levelText->SetText(creature->Level > 0 ? std::to_string(creature->Level) : "");
  _levelText->Colour = IsCreatureLevelClamped(*creature) ? CLAMPED_LEVEL : LEVEL;
  _card->ClassIcon->SetCreatureClass(species.CreatureClass(),
                                     showsClass || sorting == RosterSortingType::Class);
  ShowTimeActive(sorting == RosterSortingType::TimeActive);
  _card->TapAndHold->Setup(
      [this] {
        if (OnTapped) OnTapped();
      },
      [this] {
        if (_creature) CreatureWays::ShowTooltip(_creature);
      });
}

void CreaturePickerCard::Forbid(const std::string& why) {
  _card->Restriction->Owner().SetActive(true);
  _note->SetText(why);
}

void CreaturePickerCard::Offer(const std::string& what) {
  _offerGround->Owner().SetActive(!what.empty());
  _offer->SetText(what);
}

void CreaturePickerCard::ShowTimeActive(bool isShown) {
  const auto period = isShown ? RunningGame::Current().MostActivePeriod(*_creature->Data) : std::nullopt;
  const bool isKnown = period && *period != TimePeriodInGeo::Rarely && *period != TimePeriodInGeo::Undefined;
  if (isKnown) return _card->TimeActiveIcon->SetTimeActive(*period, true);
  _card->TimeActiveIcon->SetActive(false);
}

void CreaturePickerCard::Clear() {
  _creature = nullptr;
  _card->ClearPortrait();
  _card->ShowLine(CreatureCard::Line::None);
  _card->ClassIcon->SetActive(false);
  _card->TimeActiveIcon->SetActive(false);
  _levelText->SetText("");
  _note->SetText("");
  Offer("");
}

// --- The list

void CreaturePicker::Describe(Engine::Fields& fields) {
  fields("_order", _order);
  fields("_creatures", _list);
  fields("_message", _message);
}

void CreaturePicker::ArrangeTemplate() {
  _list->UseCells<CreaturePickerCard>();
  _order->Place(MARGIN, 0, 1080 - 2 * MARGIN);
  PlaceFromTop(*_message, 90, 240, {900, 160});
  StyleLabel(*_message, 36, Engine::TextAlignment::Centre);
  // The list lies on the screen's ground, and not on a plate of its own.
  auto& ground = Owner().Add<Engine::Image>();
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
  FillBelow(*_list, OrderButtons::HEIGHT + GAP);
}

void CreaturePicker::OnEnabled() {
  _listeners.Add(_list->IndexVisibilityChanged, this, &CreaturePicker::ShowCard);
  _listeners.Add(_order->Filters().Changed, this, &CreaturePicker::Refresh);
  _listeners.Add(_order->Filters().Changed, &EventDelegate::FirePopupFilterValueChangedEvent);
  _listeners.Add(EventDelegate::SortingMethodChanged, this, &CreaturePicker::SortBy);
  Refresh();
}

void CreaturePicker::Show(std::vector<Section> sections) {
  _sections = std::move(sections);
  Refresh();
}

void CreaturePicker::Refresh() {
  _order->Show(_sorting);
  const CreatureSorter::Keys keys = SortingRosterController::KeysFor(_sorting);
  size_t offered = 0, shown = 0;
  int32_t filtered = 0;  // the last section that follows the filters
  bool hasOthers = false;
  _shown.clear();
  for (const Section& section : _sections) {
    Creatures creatures =
        section.KeepsOrder ? section.Creatures : _order->Filters().FilterCreatures(section.Creatures);
    if (!section.KeepsOrder) {
      std::ranges::stable_sort(creatures, [keys](const Ptr<Creature>& a, const Ptr<Creature>& b) {
        return CreatureSorter::Compare(*a->Data, *b->Data, keys) < 0;
      });
      if (section.Rank) {
        std::ranges::stable_sort(
            creatures, {}, [&section](const Ptr<Creature>& creature) { return section.Rank(*creature); });
      }
      offered += section.Creatures.size();
      shown += creatures.size();
      filtered = static_cast<int32_t>(_shown.size());
    } else {
      hasOthers |= !creatures.empty();
    }
    const auto place = static_cast<int32_t>(_shown.size());
    ShowTitle(place, section, creatures.empty());
    if (_folded.contains(section.Title)) creatures.clear();
    _list->SetCount(place, static_cast<int32_t>(creatures.size()));
    _shown.push_back(std::move(creatures));
  }
  _order->Owner().SetActive(offered > 0);
  // Below the cards of other sections, it takes the place of the title.
  const std::string message = offered > 0 && shown == 0 ? Localize("IDS_MARKER_FILTER_ERROR_MESSAGE") : "";
  _message->SetText(hasOthers ? "" : message);
  if (hasOthers && !message.empty()) _list->SetTitle(filtered, message);
  _list->UpdateVisibility(true);
  LookChanged.Raise();
}

void CreaturePicker::ShowTitle(int32_t place, const Section& section, bool isEmpty) {
  const char* const arrow = !section.Folds                    ? ""
                            : _folded.contains(section.Title) ? "<sprite=unfold> "
                                                              : "<sprite=fold> ";
  _list->SetTitle(place, isEmpty ? "" : arrow + section.Title);
  Engine::SceneObject& title = _list->Title(place).Owner();
  if (section.Folds && !title.Get<Engine::Button>())
    title.Add<Engine::Button>().Clicked.Add([this, place] { ToggleSection(place); });
}

void CreaturePicker::ToggleSection(int32_t place) {
  const std::string& title = _sections.at(static_cast<size_t>(place)).Title;
  if (_folded.erase(title) == 0) _folded.insert(title);
  Refresh();
}

void CreaturePicker::ShowCard(int32_t section, int32_t index, VirtualElementView& element) {
  if (!element.HasCell() || !element.IsVisible) return;
  CreaturePickerCard& card = *element.Cell().Get<CreaturePickerCard>();
  card.Show(_shown.at(static_cast<size_t>(section)).at(static_cast<size_t>(index)), _sorting,
            IsFilteringByClass());
  card.OnTapped = [this, &card] {
    const Ptr<Creature> creature = card.GetCreature();
    EventDelegate::FireRosterCardClickedEvent(creature->CreatureDataId);
    Picked.Raise(creature);
  };
  card.Card().Glow->Owner().SetActive(card.GetCreature()->CreatureDataId == _chosen);
  if (OnCardShown) OnCardShown(card);
}

void CreaturePicker::MarkChosen(const Ptr<Creature>& creature) {
  _chosen = creature ? creature->CreatureDataId : "";
  for (const auto& card : _list->Owner().GetAllBelow<CreaturePickerCard>())
    card->Card().Glow->Owner().SetActive(card->GetCreature() &&
                                         card->GetCreature()->CreatureDataId == _chosen);
}

Engine::Ref<CreaturePickerCard> CreaturePicker::FindCard(const std::string& species) const {
  for (const auto& card : _list->Owner().GetAllBelow<CreaturePickerCard>()) {
    if (card->GetCreature() && card->GetCreature()->CreatureDataId == species) return card;
  }
  return nullptr;
}

}  // namespace Zal
