#include "ui/tournaments/popup_edit_team.h"

#include <algorithm>

#include "commands/tournaments/tournament_creature.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/util/localize.h"
#include "creatures/cards/other_icon_controllers.h"
#include "creatures/stats/creature_helper.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/core/contains.h"
#include "engine/rendering/sprite.h"
#include "events/collection_events.h"
#include "events/team_selection_events.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/popup_head.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr float MARGIN = 44, GAP = 16, DONE_HEIGHT = 110;
constexpr size_t TEAM_SIZE = CreatureDeck::MAX_CREATURE_PER_DECK, COLUMNS = 4;

// Distances from the screen's upper edge.
constexpr float HINT = HEAD_BOTTOM + GAP, TEAM = HINT + 96,
                ROSTER = TEAM + 2 * (CreatureCard::HEIGHT + GAP) + GAP;

// How he has sorted the creatures last, for any tournament.
struct TeamEditorOrder {
  RosterSortingType Sorting = RosterSortingType::Default;
};

bool IsResting(const Creature& creature) {
  return RunningGame::Current().IsInSanctuary(creature.CreatureDataId);
}

std::vector<std::string> SpeciesOf(const TournamentTeam::Creatures& team) {
  std::vector<std::string> species;
  for (const auto& creature : team) species.push_back(creature->CreatureDataId);
  return species;
}

}  // namespace

void PopupEditTeam::OpenFor(const Engine::Ptr<ITournamentEvent>& tournament) {
  if (tournament->IsOver()) return;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(TOURNAMENT_EVENT, tournament);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupEditTeam::Describe(Fields& fields) {
  fields("_background", _background);
  fields("_title", _title);
  fields("_hint", _hint);
  fields("_slots", _slots, Engine::Count{TEAM_SIZE});
  fields("_picker", _picker);
  fields("_doneButton", _doneButton);
  fields("_closeButton", _closeButton);
  fields("_sortingMenu", _sortingMenu);
  fields("_filterMenu", _filterMenu);
}

void PopupEditTeam::ArrangeTemplate() {
  PlaceHead(*_title, *_closeButton);
  PlaceFromTop(*_hint, MARGIN, HINT, {992, 80});
  StyleLabel(*_hint, 32, Engine::TextAlignment::Centre);
  _hint->Wraps = true;
  for (size_t place = 0; place < _slots.size(); place++) {
    const auto column = static_cast<float>(place % COLUMNS), row = static_cast<float>(place / COLUMNS);
    PlaceFromTop(*_slots[place], MARGIN + column * (CreatureCard::WIDTH + GAP),
                 TEAM + row * (CreatureCard::HEIGHT + GAP), {CreatureCard::WIDTH, CreatureCard::HEIGHT});
  }
  _picker->MakeSections(1);
  _picker->SetMenus(*_sortingMenu, *_filterMenu);
  FillBelow(*_picker, ROSTER);
  Engine::RectOf(*_picker).SetOffsetMin({0, DONE_HEIGHT + 3 * GAP});
  PlacePart(*_doneButton, {270, 1.5f * GAP, 540, DONE_HEIGHT});
}

void PopupEditTeam::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_TOURNAMENT_EDIT_TEAM"));
  SetLabel(*_doneButton, Localize("IDS_DONE"));
  CloseOnClick(_closeButton);
  _listeners.Add(_doneButton->Clicked, this, &PopupEditTeam::OnValidateTeam);
  _listeners.Add(_picker->Picked, this, &PopupEditTeam::Pick);
  _listeners.Add(_picker->LookChanged, this, &PopupEditTeam::ShowTeam);
  _listeners.Add(EventDelegate::SortingMethodChanged,
                 [this](RosterSortingType sorting) { GetWorld().Get<TeamEditorOrder>().Sorting = sorting; });
  _picker->OnCardShown = [this](CreaturePickerCard& card) { MarkCard(card); };
  for (size_t place = 0; place < _slots.size(); place++)
    _slots[place]->OnTapped = [this, place] { SelectSlot(place); };
}

void PopupEditTeam::SetPopupParameters(const Parameters& parameters) {
  _tournamentEvent = parameters.getParam(TOURNAMENT_EVENT);
  _picker->SortBy(GetWorld().Get<TeamEditorOrder>().Sorting);
  const TournamentTeam team(*_tournamentEvent);
  _team = team.GetCreatures();
  // The first one who has to go, or the first free place.
  const auto wrong = std::ranges::find_if(_team, [&team](const auto& one) { return team.IsInvalid(*one); });
  const auto place = static_cast<size_t>(wrong - _team.begin());
  SelectSlot(place < TEAM_SIZE ? place : 0);
  LoadRuleIcons();
}

void PopupEditTeam::LoadRuleIcons() {
  for (const auto& rule : _tournamentEvent->GetTeamRules()) {
    const auto icon = rule.As<IBaseTournamentData>()->Icon();
    if (!icon) continue;
    AssetBundleManager::Instance().AwaitAsset<Engine::Sprite>(
        *this, *icon, [this, rule](const Engine::Asset& asset, const std::string&) {
          _teamRuleIcons[rule.Get()] = asset.As<Engine::Sprite>();
          ShowRoster();
        });
  }
}

// --- The team

void PopupEditTeam::SelectSlot(size_t place) {
  // Free places are filled in their order.
  _selected = std::min(place, _team.size());
  ShowTeam();
  ShowRoster();
}

// The cards show creatures as they fight here.
void PopupEditTeam::Pick(const Engine::Ptr<Creature>& fighter) {
  const auto creature = PlayerSave::Instance().GetOwnedCreature(fighter->CreatureDataId);
  if (!creature || IsInTeam(*creature)) return;
  if (IsResting(*creature)) return ToasterNotificationCenter::Instance().Post("IDS_CREATURE_IN_SANCTUARY");
  if (FindProhibitingRule(*creature))
    return ToasterNotificationCenter::Instance().Post("IDS_TOURNRESTRIC_GENERAL_ERROR");
  if (_selected < _team.size()) {
    _team[_selected] = creature;
  } else {
    _team.push_back(creature);
  }
  SelectSlot(_team.size() < TEAM_SIZE ? _team.size() : _selected);
  ExplainMilestoneFlooring(_tournamentEvent->GetHighestMilestoneCreatureLevelAllowed(), {creature});
}

void PopupEditTeam::ShowTeam() {
  if (!_tournamentEvent) return;
  const TournamentTeam team(*_tournamentEvent, _team);
  for (size_t place = 0; place < _slots.size(); place++) {
    CreatureSlot& slot = *_slots[place];
    slot.SetSelected(place == _selected);
    if (place >= _team.size()) {
      slot.ShowEmpty(CreatureSlot::PLUS);
      continue;
    }
    slot.ShowCreature(AsInTournament(*_team[place], *_tournamentEvent), _picker->Sorting(),
                      _picker->IsFilteringByClass());
    slot.Card().Restriction->Owner().SetActive(team.IsInvalid(*_team[place]));
  }
  const std::string fault = team.GetFault();
  _hint->SetText(fault.empty() ? Localize("IDS_TOURNAMENT_TEAM_FITS") : fault);
}

// --- Who could join

bool PopupEditTeam::IsInTeam(const Creature& creature) const {
  return Engine::Contains(_team, creature.CreatureDataId, &Creature::CreatureDataId);
}

// Who has joined keeps his card, or others would come under the finger that taps the next one.
void PopupEditTeam::ShowRoster() {
  Creatures eligible = PlayerSave::Instance().OwnedCreatures();
  const auto rules = _tournamentEvent->GetRules();
  std::erase_if(eligible, [&](const auto& creature) {
    return std::ranges::any_of(rules, [&](const auto& rule) { return !rule->IsCreatureValid(*creature); });
  });
  for (auto& creature : eligible) creature = AsInTournament(*creature, *_tournamentEvent);
  _picker->Show({{.Title = "", .Creatures = std::move(eligible), .Rank = [this](const Creature& fighter) {
                    return RankOf(fighter);
                  }}});
}

int32_t PopupEditTeam::RankOf(const Creature& fighter) const {
  if (!_tournamentEvent->GetLevelRestriction()) return 0;
  const auto stats = [&fighter] { return CreatureHelper::CalculateStats(fighter); };
  switch (_picker->Sorting()) {
    case RosterSortingType::Attack:
      return -static_cast<int32_t>(stats().AttackStat.Attack);
    case RosterSortingType::Health:
      return -static_cast<int32_t>(stats().HealthStat.Total);
    case RosterSortingType::Speed:
      return -static_cast<int32_t>(stats().SpeedStat.Speed);
    case RosterSortingType::Level:
    case RosterSortingType::Default:
      return -fighter.Data->Rarity()->OrderingPriority;  // all have the same level
    default:
      return 0;
  }
}

Ptr<ITournamentTeamRuleData> PopupEditTeam::FindProhibitingRule(const Creature& creature) const {
  std::vector<Engine::Ptr<CreatureStaticData>> team;
  for (const auto& member : _team) team.push_back(member->Data);
  const auto selected = _selected < team.size() ? team[_selected] : nullptr;
  for (const auto& rule : _tournamentEvent->GetTeamRules())
    if (!rule->GetProhibitedCreatures(team, selected, {creature.Data}).empty()) return rule;
  return nullptr;
}

void PopupEditTeam::MarkCard(CreaturePickerCard& card) const {
  if (!card.GetCreature() || !_tournamentEvent) return;
  const bool isResting = IsResting(*card.GetCreature());
  card.Card().SanctuaryIcon->Owner().SetActive(isResting);
  if (IsInTeam(*card.GetCreature())) return card.Forbid(Localize("IDS_TEAMSELECT_JOINED"));
  const auto rule = isResting ? nullptr : FindProhibitingRule(*card.GetCreature());
  card.Card().Restriction->Owner().SetActive(isResting || rule);
  const auto icon = _teamRuleIcons.find(rule.Get());
  const bool isIconThere = icon != _teamRuleIcons.end() && icon->second;
  card.Card().TeamRuleIcon->Owner().SetActive(isIconThere);
  if (isIconThere) card.Card().TeamRuleIcon->Sprite = icon->second;
}

void PopupEditTeam::OnValidateTeam() {
  PlayerSave& save = PlayerSave::Instance();
  const auto deck = save.GetCreatureDeck(CreatureDeckContextId::TOURNAMENT, _tournamentEvent->TrackingId);
  const std::vector<std::string> species = SpeciesOf(_team);
  ClosePopup();
  if (deck->CreatureList == species) return;
  deck->CreatureList = species;
  save.UpdateDeckOnServer();
  EventDelegate::FireReloadRosterEvent();
  EventDelegate::FireTeamEdited();
}

}  // namespace Zal
