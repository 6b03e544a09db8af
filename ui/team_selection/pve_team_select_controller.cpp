#include "ui/team_selection/pve_team_select_controller.h"

#include <algorithm>

#include "base/values/text.h"
#include "commands/live_events/forced_creatures.h"
#include "core/util/localize.h"
#include "creatures/cards/creature_ways.h"
#include "creatures/cards/dino_card_health_state.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/core/contains.h"
#include "engine/interface/layout_group.h"
#include "events/battle_tab_events.h"
#include "events/campaign_events.h"
#include "events/collection_events.h"
#include "events/match_events.h"
#include "events/team_selection_events.h"
#include "session/player/player_save.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/team_selection/battle_rules.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/popup_head.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr float MARGIN = 44, GAP = 16, START_HEIGHT = 110;
constexpr float SIZE = 0.8f, CARD = CreatureCard::HEIGHT * SIZE, VERSUS = 64;
constexpr int32_t USUAL_COUNT = 4;
constexpr size_t ROWS = 2;  // of a team in a brawl

// Distances from the screen's upper edge.
constexpr float OPPONENTS = HEAD_BOTTOM + 80, TEAM = OPPONENTS + CARD + VERSUS, RULES = TEAM + CARD + GAP,
                RULES_HEIGHT = 120, ROSTER = RULES + RULES_HEIGHT + GAP;

// It stays until the game ends.
struct ChosenSorting {
  RosterSortingType Type = RosterSortingType::Default;
};

// Whom he has chosen for each battle since he last fought: they are in their places when he comes back to it. His team changes
// only when he fights.
struct HalfChosenTeams {
  std::map<std::string, std::vector<std::string>> ByBattle;
};

bool IsInSanctuary(const Creature& creature) {
  return RunningGame::Current().IsInSanctuary(creature.CreatureDataId);
}

void Toast(const std::string& text) { ToasterNotificationCenter::Instance().Post(text); }

}  // namespace

void PveTeamSelectController::Describe(Fields& fields) {
  fields("_background", _background);
  fields("_title", _title);
  fields("_description", _description);
  fields("_opponentRow", _opponentRow);
  fields("_versus", _versus);
  fields("_playerRow", _playerRow);
  fields("_rowNames", _rowNames, Engine::Count{ROWS});
  fields("_rowPerks", _rowPerks, Engine::Count{ROWS});
  fields("_restrictionsViewer", _restrictionsViewer);
  fields("_picker", _picker);
  fields("_hint", _hint);
  fields("_stage", _stage);
  fields("_infoButton", _infoButton);
  fields("_closeButton", _closeButton);
  fields("_startButton", _startButton);
  fields("_sortingMenu", _sortingMenu);
  fields("_filterMenu", _filterMenu);
  fields("_iconTemplate", _iconTemplate);
}

void PveTeamSelectController::ArrangeTemplate() {
  for (const auto& [row, top] : {std::pair(_opponentRow, OPPONENTS), std::pair(_playerRow, TEAM)}) {
    auto& group = row->Add<Engine::HorizontalLayoutGroup>();
    group.Spacing = GAP;
    group.ChildAlignment = Engine::TextAlignment::Top;
    row->LocalScale = {SIZE, SIZE, 1};
    PlaceFromTop(group, MARGIN, top + CARD - CreatureCard::HEIGHT, {992 / SIZE, CreatureCard::HEIGHT});
  }
  PlaceHead(*_title, *_closeButton, 2 * (HEAD_BUTTON + GAP));
  PlaceFromTop(*_infoButton, 1080 - MARGIN - 2 * HEAD_BUTTON - GAP, HEAD_TOP, {HEAD_BUTTON, HEAD_BUTTON});
  PlaceFromTop(*_description, MARGIN, HEAD_BOTTOM + GAP, {992, 44});
  PlaceFromTop(*_versus, MARGIN, TEAM - VERSUS, {992, VERSUS});
  PlaceFromTop(*_stage, MARGIN, ROSTER + 120, {992, 960});
  PlaceFromTop(*_restrictionsViewer, MARGIN, RULES, {992, RULES_HEIGHT});
  PlaceFromTop(*_hint, MARGIN, ROSTER, {992, 200});
  // Each above the places of its row; there are no opponents to be seen then.
  for (size_t i = 0; i < ROWS; i++) {
    const float middle = MARGIN + 992 * (float(i) + 0.5f) / ROWS;
    PlaceFromTop(*_rowNames[i], middle - 240, OPPONENTS, {480, 48});
    PlaceFromTop(*_rowPerks[i], middle - BrawlPerkView::SIDE / 2, OPPONENTS + 56,
                 {BrawlPerkView::SIDE, BrawlPerkView::SIDE});
    StyleLabel(*_rowNames[i], 32, Engine::TextAlignment::Centre);
  }
  StyleLabel(*_description, 32, Engine::TextAlignment::Centre);
  StyleLabel(*_hint, 36, Engine::TextAlignment::Centre);
  _hint->Wraps = true;
  StyleLabel(*_versus, 48, Engine::TextAlignment::Centre);
  _versus->Colour = Engine::Hex(0xFFC94D);
  _picker->MakeSections(2);
  _picker->SetMenus(*_sortingMenu, *_filterMenu);
  FillBelow(*_picker, ROSTER);
  Engine::RectOf(*_picker).SetOffsetMin({0, START_HEIGHT + 3 * GAP});
  PlacePart(*_startButton, {270, 1.5f * GAP, 540, START_HEIGHT});
}

// --- Opening

void PveTeamSelectController::OnEnabled() {
  Popup::OnEnabled();
  SetLabel(*_startButton, Localize("IDS_BATTLE"));
  _listeners.Add(_closeButton->Clicked, this, &PveTeamSelectController::OnClickCloseButton);
  _listeners.Add(_startButton->Clicked, this, &PveTeamSelectController::OnClickStartChallenge);
  _listeners.Add(_infoButton->Clicked, [this] {
    if (_initStrategy) _initStrategy->OnInfoButtonClicked();
  });
  _listeners.Add(_picker->Picked, this, &PveTeamSelectController::OnRosterCardClicked);
  _listeners.Add(EventDelegate::SortingMethodChanged,
                 [this](RosterSortingType sorting) { GetWorld().Get<ChosenSorting>().Type = sorting; });
  _listeners.Add(_picker->LookChanged, [this] {
    for (const Icon& slot : _playerSlots)
      slot->UpdateVisual(_picker->Sorting(), _picker->IsFilteringByClass());
  });
  _listeners.Add(EventDelegate::PrepareBattleLoadingEvent, this, &PveTeamSelectController::ClosePopup);
  _listeners.Add(EventDelegate::ForceExitMatchmaking, this, &PveTeamSelectController::OnNotStarted);
  _listeners.Add(EventDelegate::MatchCreationCanceled, [this](const std::string&) { OnNotStarted(); });
  _listeners.Add(EventDelegate::UseCreatureForPveTeamEvent, [this] {
    _takesThemAsTheyAre = true;
    Place(std::exchange(_offered, nullptr));
  });
  const auto restored = [this](bool hasSucceeded, const std::string&) { OnCreatureRestored(hasSucceeded); };
  _listeners.Add(EventDelegate::TourCreatureRestoreEvent, restored);
  _listeners.Add(EventDelegate::IOTCreatureRestoreEvent, restored);
  SetBackAction([this] { OnClickCloseButton(); });
  _picker->OnCardShown = [this](CreaturePickerCard& card) { MarkCard(card); };
}

void PveTeamSelectController::SetPopupParameters(const Parameters& parameters) {
  _initStrategy = parameters.getParam(PveInitializeStrategy::PVE_INITIALIZATION_STRATEGY);
  if (!_initStrategy) return;
  _startAction = parameters.getParam(START_ACTION);
  _keepAction = parameters.getParam(KEEP_ACTION);
  _title->SetText(_initStrategy->GetEventTitle());
  _description->SetText(_initStrategy->GetEventDescription());
  _creatures = _initStrategy->GetEligibleCreatures();
  _unknown = _initStrategy->GetUndiscoveredCreatures();
  const auto count = parameters.getParam(MAX_PLAYER_COUNT);
  const auto& chosen = GetWorld().Get<HalfChosenTeams>().ByBattle;
  const auto half = chosen.find(_initStrategy->GetId());
  const auto lastTeam = half == chosen.end() ? parameters.getParam(CREATURE_LIST) : half->second;
  _picker->SortBy(GetWorld().Get<ChosenSorting>().Type);
  ShowBattleRules(lastTeam);
  MakeOpponentSlots();
  ShowRowPerks();
  MakePlayerSlots(count < 1 ? USUAL_COUNT : count, lastTeam);
  RememberWhoIsLeftOut(lastTeam);
  SelectNextAvailableSlot();
  OnTeamChanged();
}

void PveTeamSelectController::ShowBattleRules(const std::vector<std::string>& lastTeam) {
  const auto battle = _initStrategy->GetBattleData();
  if (!battle) return;
  std::vector<std::string> lines = DescribeRules(*battle), missing;
  if (_initStrategy->HasListOfCreatures()) lines.push_back(Localize("IDS_RULE_ONLY_THESE"));
  for (const std::string& species : lastTeam) {
    const auto own = PlayerSave::Instance().GetOwnedCreature(species);
    const bool isAllowed =
        Engine::Contains(_creatures, species, [](const auto& one) { return one->CreatureDataId; });
    if (own && !isAllowed) missing.push_back(Localize(own->Data->LocalizedKeyName));
  }
  if (!missing.empty()) lines.push_back(Localize("IDS_RULE_LEFT_OUT", {Orvex::Join(missing, ", ")}));
  _restrictionsViewer->SetBattleRules(std::move(lines));
}

void PveTeamSelectController::MakeOpponentSlots() {
  for (const Ptr<Creature>& creature : _initStrategy->GetOpponentTeam()) {
    TeamSelectIcon& icon = Engine::Instantiate(_iconTemplate, _opponentRow.Get());
    icon.IsOpponent = true;
    icon.OnTapped = [creature] { CreatureWays::ShowTooltip(creature); };
    icon.ShowsHealth = _initStrategy->ShowsHealth();
    icon.AssignCreature(creature);
  }
  _versus->SetText(_initStrategy->GetOpponentTeam().empty() ? "" : Localize("IDS_BATTLE_VERSUS"));
}

void PveTeamSelectController::ShowRowPerks() {
  constexpr const char* NAMES[ROWS] = {"IDS_4V4_ROWPERK_FRONT_TITLE", "IDS_4V4_ROWPERK_REAR_TITLE"};
  const auto perks = _initStrategy->GetRowPerks();
  for (size_t i = 0; i < ROWS; i++) {
    const bool isThere = i < perks.size();
    _rowPerks[i]->Owner().SetActive(isThere);
    _rowNames[i]->SetText(isThere ? Localize(NAMES[i]) : "");
    if (isThere) _rowPerks[i]->SetupBrawlPerkIcon(perks[i]);
  }
}

// Of the last team, those return who still fit.
void PveTeamSelectController::MakePlayerSlots(int32_t count, const std::vector<std::string>& lastTeam) {
  const PveInitializeStrategy::Slots rules = _initStrategy->GetPlayerSlots();
  for (int32_t i = 0; i < count; i++) {
    const auto place = static_cast<size_t>(i);
    TeamSelectIcon& icon = Engine::Instantiate(_iconTemplate, _playerRow.Get());
    if (place < rules.size() && rules[place]) {
      icon.Restrictions = SlotValidator(rules[place]->GetConstraints());
      icon.Recommendations = SlotValidator(rules[place]->GetRecommendations());
    }
    icon.ShowsHealth = _initStrategy->ShowsHealth();
    const auto forced = place < rules.size() && rules[place] ? ForcedCreatureOf(*rules[place]) : nullptr;
    if (forced) {
      icon.IsLent = true;
      icon.OnTapped = [] { Toast("IDS_TEAMSELECT_LENT"); };
      icon.AssignCreature(forced);
      _playerSlots.push_back(icon);
      continue;
    }
    icon.SetNumber(i + 1);
    icon.OnTapped = [this, i] { OnTeamCardClicked(i); };
    icon.OnRemoved = [this, i] { OnCreatureRemoved(i); };
    const auto last = place < lastTeam.size() ? std::ranges::find(
                                                    _creatures, lastTeam[place],
                                                    [](const auto& own) { return own->CreatureDataId; })
                                              : _creatures.end();
    const bool isThere = last != _creatures.end() && !IsCreatureInTeam(lastTeam[place]);
    if (isThere && IsCreatureAvailable(icon.Restrictions.GetCreatureValidity(*last, WrongLevel::IsInvalid)))
      icon.AssignCreature(*last);
    _playerSlots.push_back(icon);
  }
}

// --- The team

PveTeamSelectController::Icon PveTeamSelectController::SelectedSlot() const {
  return _selectedIndex < 0 ? nullptr : _playerSlots[static_cast<size_t>(_selectedIndex)];
}

void PveTeamSelectController::SelectSlot(int32_t index) {
  _selectedIndex = index;
  for (size_t i = 0; i < _playerSlots.size(); i++) _playerSlots[i]->SetSelected(std::cmp_equal(i, index));
  ShowRoster();
}

void PveTeamSelectController::OnTeamCardClicked(int32_t index) {
  EventDelegate::FireTeamCardClickedEvent(index);
  if (index == _selectedIndex) {
    const Icon slot = SelectedSlot();
    if (!slot->GetCreature() && HasCreatureFor(*slot)) Toast("IDS_ED_CHOOSE_CREATURE");
    return;
  }
  SelectSlot(index);
  const std::string name = _initStrategy->GetPlaceName(index);
  if (!name.empty()) Toast(name);
}

// From the selected one on.
void PveTeamSelectController::SelectNextAvailableSlot() {
  const auto count = static_cast<int32_t>(_playerSlots.size());
  for (int32_t step = 1; step <= count; step++) {
    const int32_t index = (_selectedIndex + step) % count;
    if (!_playerSlots[static_cast<size_t>(index)]->GetCreature()) return SelectSlot(index);
  }
  SelectSlot(-1);
}

bool PveTeamSelectController::IsCreatureInTeam(const std::string& species) const {
  return std::ranges::any_of(_playerSlots, [&species](const Icon& slot) { return slot->Holds(species); });
}

void PveTeamSelectController::OnCreatureRestored(bool hasSucceeded) {
  if (!hasSucceeded || !_initStrategy) return;
  _creatures = _initStrategy->GetEligibleCreatures();
  OnTeamChanged();
  ShowRoster();
}

void PveTeamSelectController::OnRosterCardClicked(const Ptr<Creature>& creature) {
  const Icon slot = SelectedSlot();
  if (!slot || IsCreatureInTeam(creature->CreatureDataId)) return;
  if (IsUnknown(creature)) return Toast("IDS_TOASTER_TTE_COLLECT_DNA");
  if (IsInSanctuary(*creature)) return Toast("IDS_CREATURE_IN_SANCTUARY");
  if (creature->IsFallen()) {
    if (!_initStrategy->GetRestoreCost(*creature)) return Toast("IDS_TEAMSELECT_FALLEN");
    return _initStrategy->HandleRestoreClick(creature);
  }
  const int32_t level = slot->Restrictions.GetRequiredLevel();
  const CreatureValidity validity = slot->Restrictions.GetCreatureValidity(creature, WrongLevel::IsInvalid);
  const bool canJoin = creature->Level > 0 && validity.IsCreatureValid && validity.IsLevelValid;
  if (!(canJoin && _takesThemAsTheyAre) && _initStrategy->ShouldShowCta(*creature, level)) {
    _offered = creature;
    return _initStrategy->HandleCTACreateOrEvolveClick(*creature);
  }
  if (!validity.IsLevelValid) {
    const int64_t missing = creature->GetMissingDnaForSpecificLevel(level);
    if (missing < 1) return Toast("IDS_FTUE_MISSION_WARNING_POPUP_EVOLVECREATURE");
    return ToasterNotificationCenter::Instance().PostLocalizedText(
        Localize("IDS_FTUE_MISSION_WARNING_POPUP_COLLECTDNA", {missing}));
  }
  Place(creature);
}

void PveTeamSelectController::Place(const Ptr<Creature>& creature) {
  const Icon slot = SelectedSlot();
  if (!slot || !creature) return;
  const CreatureValidity validity = slot->Restrictions.GetCreatureValidity(creature, WrongLevel::IsInvalid);
  if (!validity.IsCreatureValid || !validity.IsLevelValid) return Toast("IDS_TEAMSELECT_DOES_NOT_FIT");
  slot->AssignCreature(creature);
  RememberChoice();
  SelectNextAvailableSlot();
  OnTeamChanged();
}

void PveTeamSelectController::OnCreatureRemoved(int32_t index) {
  const Icon slot = _playerSlots[static_cast<size_t>(index)];
  const Ptr<Creature> removed = slot->GetCreature();
  slot->UnassignCreature();
  RememberChoice();
  EventDelegate::FireTeamSelectCreatureRemovedEvent(index, removed);
  SelectSlot(index);
  OnTeamChanged();
}

void PveTeamSelectController::OnTeamChanged() {
  const bool canStart = CanStartFight();
  const bool hasOpenPlace =
      std::ranges::any_of(_playerSlots, [](const Icon& slot) { return !slot->GetCreature(); });
  _startButton->SetInteractable(canStart);
  SetLabel(*_startButton, Localize(canStart || !hasOpenPlace ? "IDS_BATTLE" : "IDS_TEAMSELECT_FILL_PLACES"));
  for (const Icon& slot : _playerSlots) slot->SetFillable(slot->GetCreature() || HasCreatureFor(*slot));
  PointAtEmptyPlace();
  EventDelegate::FireOnTeamChangedEvent();
}

void PveTeamSelectController::RememberChoice() const {
  const std::string id = _initStrategy->GetId();
  if (!id.empty()) GetWorld().Get<HalfChosenTeams>().ByBattle[id] = TeamToKeep();
}

void PveTeamSelectController::PointAtEmptyPlace() {
  const auto empty = std::ranges::find_if(
      _playerSlots, [this](const Icon& slot) { return !slot->GetCreature() && HasCreatureFor(*slot); });
  for (auto slot = _playerSlots.begin(); slot != _playerSlots.end(); ++slot)
    (*slot)->SetArrowActive(slot == empty);
}

std::vector<std::string> PveTeamSelectController::GetTeam() const {
  std::vector<std::string> team;
  for (const Icon& slot : _playerSlots)
    team.push_back(slot->GetCreature() && !slot->IsLent ? slot->GetCreature()->CreatureDataId : "");
  return team;
}

void PveTeamSelectController::RememberWhoIsLeftOut(const std::vector<std::string>& lastTeam) {
  _leftOut = lastTeam;
  for (size_t i = 0; i < _leftOut.size(); i++) {
    const bool isBack =
        i < _playerSlots.size() && !_playerSlots[i]->IsLent && _playerSlots[i]->Holds(_leftOut[i]);
    if (isBack || !PlayerSave::Instance().IsCreatureOwned(_leftOut[i])) _leftOut[i].clear();
  }
}

// Unless the player has chosen somebody else for the place.
std::vector<std::string> PveTeamSelectController::TeamToKeep() const {
  std::vector<std::string> team = GetTeam();
  team.resize(std::max(team.size(), _leftOut.size()));
  for (size_t i = 0; i < _leftOut.size(); i++)
    if (team[i].empty() && !Engine::Contains(team, _leftOut[i])) team[i] = _leftOut[i];
  return team;
}

// --- The creatures to choose from

bool PveTeamSelectController::IsCreatureAvailable(const CreatureValidity& validity) const {
  return validity.IsCreatureValid && validity.IsLevelValid && !IsInSanctuary(*validity.Creature) &&
         !validity.Creature->IsFallen() && !IsCreatureInTeam(validity.Creature->CreatureDataId);
}

bool PveTeamSelectController::HasCreatureFor(const TeamSelectIcon& slot) const {
  return std::ranges::any_of(_creatures, [&](const Ptr<Creature>& creature) {
    return IsCreatureAvailable(slot.Restrictions.GetCreatureValidity(creature, WrongLevel::IsInvalid));
  });
}

// One who fits but for his level, or stands in another place already, isn't missing.
RestrictionsViewer::Lack PveTeamSelectController::FindLack(const TeamSelectIcon& slot) const {
  using enum RestrictionsViewer::Lack;
  if (slot.GetCreature() || HasCreatureFor(slot)) return Nothing;
  const bool hasFitting = std::ranges::any_of(_creatures, [&slot](const Ptr<Creature>& creature) {
    return slot.Restrictions.GetCreatureValidity(creature, WrongLevel::IsValid).IsCreatureValid;
  });
  return hasFitting ? Level : Everything;
}

// A place that recommends nobody in particular keeps those of the others, so that the list stays as it is while he chooses.
const SlotValidator& PveTeamSelectController::RecommendationsFor(const TeamSelectIcon& slot) const {
  if (!slot.Recommendations.IsEmpty()) return slot.Recommendations;
  const auto other = std::ranges::find_if(
      _playerSlots, [](const Icon& one) { return !one->IsLent && !one->Recommendations.IsEmpty(); });
  return other == _playerSlots.end() ? slot.Recommendations : (*other)->Recommendations;
}

// Who could join at once comes first, then who could with the DNA that the player has. Who has joined keeps his card, or
// others would come under the finger that taps the next one.
void PveTeamSelectController::ShowRoster() {
  const Icon slot = SelectedSlot();
  Creatures recommended, others;
  bool isAnybodyLeft = slot && !_unknown.empty();
  for (const Ptr<Creature>& creature : slot ? _creatures : Creatures()) {
    if (!slot->Restrictions.GetCreatureValidity(creature, WrongLevel::IsValid).IsCreatureValid) continue;
    isAnybodyLeft |= !IsCreatureInTeam(creature->CreatureDataId);
    const SlotValidator& wanted = RecommendationsFor(*slot);
    const bool isAdvised =
        !wanted.IsEmpty() && wanted.GetCreatureValidity(creature, WrongLevel::IsInvalid).IsCreatureValid;
    (isAdvised ? recommended : others).push_back(creature);
  }
  const auto rank = [slot](const Creature& creature) {
    const auto itself = PlayerSave::Instance().GetCreature(creature.CreatureDataId);
    if (!slot || !itself) return 3;
    if (creature.IsFallen()) return 2;
    if (slot->Restrictions.GetCreatureValidity(itself, WrongLevel::IsInvalid).IsLevelValid) return 0;
    return itself->HasEnoughDnaToEvolveToLevel(slot->Restrictions.GetRequiredLevel()) ? 1 : 2;
  };
  if (slot) std::ranges::copy(_unknown, std::back_inserter(others));
  // Above the cards of those who have joined.
  const std::string nobodyElse = isAnybodyLeft ? "" : Localize("IDS_TEAMSELECT_EMPTY_SLOT_TIP");
  const std::string otherTitle = !recommended.empty()  ? Localize("IDS_TEAMSELECT_OTHERS")
                                 : !nobodyElse.empty() ? nobodyElse
                                                       : GetAdvice(*slot);
  _picker->Show({{.Title = isAnybodyLeft ? Localize("IDS_TEAMSELECT_RECOMMENDED") : nobodyElse,
                  .Creatures = recommended,
                  .Rank = rank},
                 {.Title = otherTitle, .Creatures = others, .Rank = rank}});
  Creatures team;
  if (!slot) std::ranges::transform(_playerSlots, std::back_inserter(team), &TeamSelectIcon::GetCreature);
  _stage->Show(team, _initStrategy->GetOpponentTeam(), _initStrategy->GetArena());
  if (slot) {
    _restrictionsViewer->Show(slot->Restrictions, slot->Recommendations, FindLack(*slot),
                              slot->GetCreature());
  } else {
    _restrictionsViewer->Hide();
  }
  ShowHint(recommended.empty() && others.empty());
}

std::string PveTeamSelectController::GetAdvice(const TeamSelectIcon& slot) const {
  if (slot.GetCreature() || HasCreatureFor(slot)) return "";
  const int32_t level = slot.Restrictions.GetRequiredLevel();
  bool canCreate = false, canRaise = false;
  for (const Ptr<Creature>& creature : _creatures) {
    const CreatureValidity validity = slot.Restrictions.GetCreatureValidity(creature, WrongLevel::IsValid);
    const bool isReady = validity.IsCreatureValid && !validity.IsLevelValid && !IsInSanctuary(*creature) &&
                         creature->HasEnoughDnaToEvolveToLevel(level);
    if (!isReady) continue;
    const bool isNew = !PlayerSave::Instance().IsCreatureOwned(*creature->Data);
    (isNew && creature->Data->Rarity()->BaseLevel >= level ? canCreate : canRaise) = true;
  }
  return canCreate  ? Localize("IDS_FTUE_MISSION_CALLTOACTION_CREATE")
         : canRaise ? Localize("IDS_FTUE_MISSION_CALLTOACTION_EVOLVE")
                    : "";
}

void PveTeamSelectController::ShowHint(bool isListEmpty) {
  const Icon slot = SelectedSlot();
  if (!slot)
    return _hint->SetText(Localize("IDS_TEAMSELECT_EDIT_TEAM_TIP") + "\n<size=80%>" +
                          Localize("IDS_TEAMSELECT_VIEW_CREATURE_TIP") + "</size>");
  _hint->SetText(isListEmpty ? Localize("IDS_FTUE_MISSION_WARNING_CREATECREATURE") : "");
}

void PveTeamSelectController::MarkCard(CreaturePickerCard& card) const {
  const Icon slot = SelectedSlot();
  const Ptr<Creature>& creature = card.GetCreature();
  if (!slot || !creature) return;
  MarkHealth(card, *creature);
  if (IsUnknown(creature)) {
    card.Card().ShowSpecies(*creature->Data, CardLook::Unknown);
    return card.Card().ShowLine(CreatureCard::Line::None);
  }
  slot->Restrictions.ShowSortedStat(card.Card(), *creature, _picker->Sorting());
  const bool isResting = IsInSanctuary(*creature);
  const bool isLevelValid =
      slot->Restrictions.GetCreatureValidity(creature, WrongLevel::IsInvalid).IsLevelValid;
  card.Card().SanctuaryIcon->Owner().SetActive(isResting);
  if (IsCreatureInTeam(creature->CreatureDataId)) return card.Forbid(Localize("IDS_TEAMSELECT_JOINED"));
  card.Card().Restriction->Owner().SetActive(isResting || !isLevelValid);
  const bool isHurt = !creature->CreatureHpState->IsHealthy();
  if (isResting || isHurt || !_initStrategy->ShouldShowCta(*creature, slot->Restrictions.GetRequiredLevel()))
    return;
  card.Offer(Localize(!PlayerSave::Instance().IsCreatureOwned(*creature->Data) ? "IDS_CREATE"
                      : creature->IsEvolveReady()                              ? "IDS_EVOLVE"
                                                                               : "IDS_SHEET_ENHANCEMENTS"));
}

// The healthy ones need no bar.
void PveTeamSelectController::MarkHealth(CreaturePickerCard& card, const Creature& creature) const {
  const CreatureHpState& state = *creature.CreatureHpState;
  if (!_initStrategy->ShowsHealth() || state.IsHealthy()) return DinoCardHealthState::TakeFrom(card.Owner());
  const auto cost = state.IsDead ? _initStrategy->GetRestoreCost(creature) : nullptr;
  DinoCardHealthState& health = DinoCardHealthState::PutOn(card.Owner());
  // Who rests there comes home first. The mark that says so has the place of the other ones.
  if (IsInSanctuary(creature)) return health.Show(CreatureHealth::Of(creature, &state));
  health.Show(creature, state, bool(cost));
  if (!cost) return;
  health.HideBar();  // the price stands there
  card.Offer(cost->GetCostString(creature.Data->Rarity()->OrderingPriority));
}

// --- Leaving

void PveTeamSelectController::OnClickStartChallenge() {
  if (!CanStartFight()) return;
  const std::string warning = _initStrategy->GetSmallTeamWarning();
  const bool hasMore = std::ranges::any_of(
      _playerSlots, [this](const Icon& slot) { return !slot->GetCreature() && HasCreatureFor(*slot); });
  if (warning.empty() || !hasMore) return StartChallenge();
  PopupConfirmation::Ask({.Title = Localize("IDS_CONDITIONAL_OFFER_CONFIRM_TITLE"),
                          .Message = warning,
                          .Confirm = {this, [this] { StartChallenge(); }},
                          .ConfirmText = Localize("IDS_BATTLE"),
                          .DenyText = Localize("IDS_BACK")});
}

void PveTeamSelectController::StartChallenge() {
  _isStarting = true;
  _match.Begin([this] { OnNotStarted(); });
  _startButton->SetInteractable(false);
  _closeButton->SetInteractable(false);
  EventDelegate::FireOnStartPveTeamSelectController(GetTeam());
  GetWorld().Get<HalfChosenTeams>() = {};
  _keepAction(TeamToKeep());
  _startAction(GetTeam());
}

void PveTeamSelectController::OnNotStarted() {
  _isStarting = false;
  _match.End();
  _closeButton->SetInteractable(true);
  OnTeamChanged();
}

void PveTeamSelectController::OnClickCloseButton() {
  if (_isStarting) return;
  const std::vector<std::string> team = GetTeam();
  if (_initStrategy && !_initStrategy->SharesTeam()) _keepAction(TeamToKeep());
  ClosePopup();
  EventDelegate::FireOnCancelPveTeamSelectController(team);
  EventDelegate::FirePopupTeamSelectionClosedEvent();
  EventDelegate::FireTriggerNormalAnimationState();
}

}  // namespace Zal
