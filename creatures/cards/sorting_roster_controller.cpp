#include "creatures/cards/sorting_roster_controller.h"

#include <algorithm>

#include "data/records/creatures/creature_static_data.h"
#include "events/collection_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"

namespace Zal {

using Engine::Ptr;
using Engine::Ref;
using Engine::SceneObject;

namespace {

struct SortedCard {
  SceneObject* Object;
  Ref<ISortingRosterIcon> Icon;
};

std::vector<SortedCard> CardsIn(const SceneObject& section) {
  std::vector<SortedCard> cards;
  for (SceneObject* child : section.Children()) {
    const auto icon = child->GetBelow<ISortingRosterIcon>(Engine::Search::All);
    if (icon && icon->GetStaticData()) cards.push_back({child, icon});
  }
  return cards;
}

void Arrange(const std::vector<SortedCard>& cards) {
  for (size_t i = 0; i < cards.size(); i++) cards[i].Object->SetSiblingIndex(i);
}

}  // namespace

void SortingRosterController::Describe(Engine::Fields& fields) {
  fields("_sectionRect", _sectionRect, Engine::LeftEmpty{});
  fields("_sortingMode", Mode);
  fields("_sorting", CurrentSortingType);
}

std::string SortingRosterController::GetLocIdForSortingType(SortingType type) {
  switch (type) {
    case SortingType::Default:
      return "IDS_SORT_ROSTER_BY_DEFAULT";
    case SortingType::Name:
      return "IDS_SORT_ROSTER_BY_NAME";
    case SortingType::Rarity:
      return "IDS_SORT_ROSTER_BY_RARITY";
    case SortingType::Level:
      return "IDS_SORT_ROSTER_BY_LEVEL";
    case SortingType::Speed:
      return "IDS_SORT_ROSTER_BY_SPEED";
    case SortingType::Health:
      return "IDS_SORT_ROSTER_BY_HEALTH";
    case SortingType::Attack:
      return "IDS_SORT_ROSTER_BY_ATTACK";
    case SortingType::Class:
      return "IDS_SORT_ROSTER_BY_CLASS";
    case SortingType::TimeActive:
      return "IDS_ACTIVE_TIME";
    default:
      return "";
  }
}

CreatureSorter::Keys SortingRosterController::KeysFor(SortingType type) {
  switch (type) {
    case SortingType::Name:
      return CreatureSorter::BY_NAME;
    case SortingType::Rarity:
      return CreatureSorter::BY_RARITY;
    case SortingType::DnaAmount:
      return CreatureSorter::BY_DNA;
    case SortingType::Level:
      return CreatureSorter::BY_LEVEL;
    case SortingType::Speed:
      return CreatureSorter::BY_SPEED;
    case SortingType::Health:
      return CreatureSorter::BY_HEALTH;
    case SortingType::Attack:
      return CreatureSorter::BY_ATTACK;
    case SortingType::Class:
      return CreatureSorter::BY_CLASS;
    case SortingType::TimeActive:
      return CreatureSorter::BY_TIME_ACTIVE;
    default:
      return CreatureSorter::BY_DEFAULT;
  }
}

void SortingRosterController::OnEnabled() {
  _listeners.Add(EventDelegate::SortingMethodChanged, this, &SortingRosterController::OnSortByMethod);
  _listeners.Add(EventDelegate::ForceSorting, this, &SortingRosterController::SortCreatureIcons);
}

void SortingRosterController::OnSortByMethod(SortingType type) {
  if (std::exchange(CurrentSortingType, type) != type) EventDelegate::FireReloadRosterEvent();
}

// --- Sorting

void SortingRosterController::SortCreatureIcons() {
  if (!_sectionRect) return;
  switch (Mode) {
    case SortingMode::Collection:
      return SortBy(KeysFor(CurrentSortingType));
    case SortingMode::Undiscover:
      return SortBy(CreatureSorter::NOT_COLLECTED);
    case SortingMode::Team:
      return SortAsInTeam();
    default:
      return SortByState();
  }
}

void SortingRosterController::SortBy(CreatureSorter::Keys keys) {
  std::vector<SortedCard> cards = CardsIn(*_sectionRect);
  std::vector<Ptr<CreatureStaticData>> species;
  for (const SortedCard& card : cards) species.push_back(card.Icon->GetStaticData());
  CreatureSorter::Sort(species, keys);
  std::unordered_map<const CreatureStaticData*, size_t> places;
  for (size_t i = 0; i < species.size(); i++) places.emplace(species[i].Get(), i);
  std::ranges::stable_sort(
      cards, {}, [&places](const SortedCard& card) { return places.at(card.Icon->GetStaticData().Get()); });
  Arrange(cards);
}

void SortingRosterController::SortAsInTeam() {
  const Ptr<CreatureDeck>& team = RosterGlobalState::Instance().RosterCreatureDeck;
  if (!team) return;
  size_t place = 0;
  for (const Ptr<Creature>& creature : PlayerSave::Instance().GetCreaturesInDeck(*team)) {
    for (const SortedCard& card : CardsIn(*_sectionRect)) {
      if (card.Icon->GetStaticData() != creature->Data) continue;
      card.Object->SetSiblingIndex(place);
      break;
    }
    place++;
  }
}

void SortingRosterController::SortByState() {
  std::vector<SortedCard> cards = CardsIn(*_sectionRect);
  std::ranges::stable_sort(cards, {}, [](const SortedCard& card) {
    return std::pair(card.Icon->GetSortingPriority(), card.Icon->GetStaticData()->SortingOrder);
  });
  Arrange(cards);
}

}  // namespace Zal
