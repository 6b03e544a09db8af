#include "creatures/roster/roster_section_controller.h"

#include <algorithm>

#include "analytics/hub/performance_trace.h"
#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "creatures/cards/sorting_roster_controller.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/label.h"
#include "engine/interface/toggle_group.h"
#include "events/collection_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::Ptr;

namespace {

constexpr const char* CARDS_TRACE = "Roster.CreateCreatureIcon";
constexpr float TOOL_HEIGHT = 84, GAP = 16, MARGIN = 28;
constexpr float HEADER = 2 * (TOOL_HEIGHT + GAP);

const char* KeyOfTitle(RosterSection section) {
  switch (section) {
    case RosterSection::Create:
      return "IDS_ROSTER_CREATE";
    case RosterSection::Collection:
      return "IDS_ROSTER_COLLECTION";
    default:
      return "IDS_ROSTER_NOT_COLLECTED";
  }
}

// In monitoring, players with about as many creatures are compared.
std::string RangeOf(size_t creatures) {
  size_t low = 0;
  for (const size_t high : {10, 20, 50, 100, 200, 300, 400, 500}) {
    if (creatures < high) return Orvex::Format(">={0} & <{1}", low, high);
    low = high;
  }
  return Orvex::Format(">={0}", low);
}

// Why the player can't have a team for friendly battles yet, or none.
const char* FriendlyTeamLock() {
  const PlayerSave& player = PlayerSave::Instance();
  if (player.OwnedCreatures().size() <= CreatureDeck::MAX_CREATURE_PER_DECK) return "IDS_FRIENDLYTEAM_LOCKED";
  return player.IsPvpUnlocked() ? nullptr : "IDS_FRIENDLYTEAM_NO_BATTLES";
}

}  // namespace

void RosterSectionController::Describe(Engine::Fields& fields) {
  fields("_creatures", _creatures);
  fields("_scrollSlider", _scrollSlider);
  fields("_search", _search);
  fields("_order", _order);
  fields("_editMode", _editMode);
  fields("_pvpDeckTab", _pvpDeckTab);
  fields("_friendlyDeckTab", _friendlyDeckTab);
  fields("_counterText", _counterText);
  fields("_discountBanner", _discountBanner);
}

void RosterSectionController::ArrangeTemplate() {
  _creatures->MakeRoots(std::size(SECTIONS));
  _creatures->UseCells<CreatureIconRosterController>();
  for (int32_t i = 0; i < _creatures->RootCount(); i++) _creatures->Title(i).FontSize = 44;
  _search->SetFilterController(_order->Filters());
  _editMode->SetScrollRect(*_creatures);
  auto& decks = _pvpDeckTab->Owner().Add<Engine::ToggleGroup>();
  _pvpDeckTab->Group = _friendlyDeckTab->Group = decks;
  _pvpDeckTab->SetIsOnSilently(true);

  constexpr float SECOND = TOOL_HEIGHT + GAP;
  PlaceFromTop(*_search, MARGIN, 0, {654, TOOL_HEIGHT});
  PlaceFromTop(*_counterText, 698, 0, {154, TOOL_HEIGHT});
  _order->Place(1052 - OrderButtons::NARROWEST, 0, OrderButtons::NARROWEST);
  PlaceFromTop(*_pvpDeckTab, MARGIN, SECOND, {374, TOOL_HEIGHT});
  PlaceFromTop(*_friendlyDeckTab, 418, SECOND, {374, TOOL_HEIGHT});
  PlaceFromTop(*_editMode, 810, SECOND, {242, TOOL_HEIGHT});
  StyleLabel(*_counterText, 34, Engine::TextAlignment::Centre);
  // The page lies on the screen's ground, and not on a plate of its own.
  auto& ground = Owner().Add<Engine::Image>();
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
  PlaceFromTop(*_discountBanner, MARGIN, HEADER, {1024, CreatureCostReductionBanner::HEIGHT});
  FillBelow(*_creatures, HEADER);
  constexpr float SLIDER_WIDTH = 44;
  Engine::RectTransform& slider = Engine::RectOf(*_scrollSlider);
  slider.SetAnchors({1, 0}, {1, 1});
  slider.SetOffsetMin({-SLIDER_WIDTH, GAP});
  slider.SetOffsetMax({0, -HEADER});
  _scrollSlider->Follow(*_creatures);
}

// --- Life

void RosterSectionController::OnCreated() {
  UseDeck(CreatureDeckContextId::PVP);
  // He has tapped his battle team, and may have looked at the other one last.
  _listeners.Add(EventDelegate::ForceEditMode, [this] {
    _pvpDeckTab->SetIsOnSilently(true);
    _friendlyDeckTab->SetIsOnSilently(false);
    UseDeck(CreatureDeckContextId::PVP);
  });
}

void RosterSectionController::OnFirstFrame() {
  // The title of what can be created folds it.
  auto& button = _creatures->Title(CREATE).Owner().Add<Engine::Button>();
  button.Transition = Engine::Transition::None;
  button.Clicked.Add({this, &RosterSectionController::OnCollapseButtonClick});
  RosterGlobalState::Instance().HasBeenStarted = true;
}

// Below the banner, when there is something to say.
void RosterSectionController::PlaceCreatures(bool hasBanner) {
  FillBelow(*_creatures, HEADER + (hasBanner ? CreatureCostReductionBanner::HEIGHT + GAP : 0));
}

void RosterSectionController::OnEnabled() {
  const size_t creatures = PlayerSave::Instance().AllCreatures().size();
  PerformanceTrace::Attributes player = PerformanceTrace::Player();
  player.emplace_back("num_creatures", RangeOf(creatures));
  PerformanceTrace::Start("UI", CARDS_TRACE, player);
  _isTimed = true;
  RosterGlobalState::Instance().IsRosterActive = true;
  SetLabel(*_pvpDeckTab, Localize("IDS_TEAMSELECT_PVP"));
  const auto reload = [this] { Reload(); };
  const auto becomeStale = [this] { _isStale = true; };
  _listeners.Add(_creatures->IndexVisibilityChanged, this, &RosterSectionController::ShowCard);
  _listeners.Add(_order->Filters().Changed, reload);
  _listeners.Add(_search->RosterSearchChangedEvent, reload);
  _listeners.Add(_pvpDeckTab->Changed, [this](bool isOn) {
    if (isOn) UseDeck(CreatureDeckContextId::PVP);
  });
  _listeners.Add(_friendlyDeckTab->Changed, [this](bool isOn) {
    if (isOn) UseDeck(CreatureDeckContextId::FRIENDLYBATTLE);
  });
  _listeners.Add(EventDelegate::SortingMethodChanged, this, &RosterSectionController::OnSortingMethodChanged);
  _listeners.Add(EventDelegate::ReloadRosterEvent, becomeStale);
  _listeners.Add(EventDelegate::ForceSorting, becomeStale);
  _listeners.Add(EventDelegate::CurrenciesChanged, [this](const auto&) { _isStale = true; });
  _listeners.Add(EventDelegate::UnlockedEvent, [this](const auto&...) { _isStale = true; });
  _listeners.Add(EventDelegate::EnterEditMode, reload);
  _listeners.Add(EventDelegate::ExitEditMode, [this](bool) { Reload(); });
  _listeners.Add(EventDelegate::EndSwap, this, &RosterSectionController::OnEndSwap);
  _listeners.Add(EventDelegate::RosterScrollToSection, this, &RosterSectionController::ScrollTo);
  _listeners.Add(EventDelegate::RosterSnapToSection,
                 [this](RosterSection section) { Start(SnapTo(section)); });
  using Discounts = CreatureCostReductionManager;
  PlaceCreatures(Discounts::GetUpdate().IsValid());
  if (Discounts::IsValid()) {
    _listeners.Add(Discounts::Instance().OnCreatureCostReductionUpdate, [this](const auto& discounts) {
      PlaceCreatures(discounts.IsValid());
      _isStale = true;
    });
  }
  Reload();
}

void RosterSectionController::OnFrame() {
  if (_isStale) Reload();
  // A finger is stronger.
  if (_scrolling.IsRunning() && _creatures->IsDragged()) {
    _scrolling.Stop();
    EventDelegate::FireRosterSectionScrollDone();
  }
  if (!std::exchange(_isTimed, false)) return;
  // Those that aren't in sight have a place, but no card.
  int64_t places = 0;
  for (const auto& list : _lists) places += std::ssize(list);
  const int64_t cards = std::ssize(GetCurrentlyActiveIconControllers());
  PerformanceTrace::Stop(CARDS_TRACE,
                         {{"num_emptyicon_created", std::to_string(std::max<int64_t>(places - cards, 0))},
                          {"num_icon_created", std::to_string(cards)},
                          {"interrupted", "False"}});
}

void RosterSectionController::OnDisabled() {
  PerformanceTrace::Stop(CARDS_TRACE, {{"interrupted", "True"}});
  RosterGlobalState::Instance().IsRosterActive = false;
}

void RosterSectionController::OnDestroyed() {
  RosterGlobalState& roster = RosterGlobalState::Instance();
  roster.Sorting = RosterSortingType::Default;
  roster.HasBeenStarted = false;
}

// --- What is shown

bool RosterSectionController::IsShown(const CreatureStaticData& species, RosterSection section) const {
  if (section == RosterSection::Team) return true;
  if (RosterGlobalState::Instance().IsEditing && section != RosterSection::Collection) return false;
  return !_order->Filters().IsFiltered(species) && _search->IsNameMatched(species);
}

void RosterSectionController::Reload() {
  _isStale = false;
  RosterGlobalState::Instance().IsFilteringByClass = _order->Filters().IsFilteringByClass();
  FillAllSections();
  SortAllSections();
  ShowSections();
  UpdateMiscUi();
}

void RosterSectionController::FillAllSections() {
  for (auto& list : _lists) list.clear();
  _hasHidden = {};
  _totalCreatureCount = 0;
  for (const auto& [_, species] : GetTable<CreatureStaticData>()) {
    if (!species->IsPlayable()) continue;
    _totalCreatureCount++;
    const RosterSection section = CreatureIconRosterController::GetSectionForCreature(*species);
    const auto place = static_cast<size_t>(std::ranges::find(SECTIONS, section) - std::begin(SECTIONS));
    _hasHidden[place] |= _order->Filters().IsFiltered(*species) || !_search->IsNameMatched(*species);
    if (IsShown(*species, section)) _lists[place].push_back(species);
  }
}

void RosterSectionController::SortAllSections() {
  const RosterGlobalState& roster = RosterGlobalState::Instance();
  if (roster.RosterCreatureDeck) {
    std::vector<Ptr<ICreature>> deck;
    for (const auto& member : PlayerSave::Instance().GetCreaturesInDeck(*roster.RosterCreatureDeck))
      deck.push_back(member);
    std::ranges::sort(_lists[0], [&deck](const Species& a, const Species& b) {
      return CreatureSorter::CompareInDeck(deck, *a, *b) < 0;
    });
  }
  CreatureSorter::Sort(_lists[CREATE], CreatureSorter::NOT_COLLECTED);
  CreatureSorter::Sort(_lists[2], SortingRosterController::KeysFor(roster.Sorting));
  CreatureSorter::Sort(_lists[3], CreatureSorter::NOT_COLLECTED);
}

// An empty section has no title, unless the player's filters or his search have emptied it.
std::string RosterSectionController::TitleOf(int32_t section) const {
  const bool isNarrowed = _order->Filters().IsFilteringEnabled() || _search->IsSearching();
  // The tabs above say which team it is.
  if (SECTIONS[section] == RosterSection::Team) {
    const bool isEditing = RosterGlobalState::Instance().IsEditing;
    if (!isEditing && PlayerSave::Instance().IsPvpUnlocked()) return "";
    return "<size=34>" +
           (isEditing ? Localize(SwapIconController::HasTeamRoom() ? "IDS_EDIT_HINT_ROOM" : "IDS_EDIT_HINT")
                      : "<sprite=lock> " + Localize("IDS_TOASTER_TTE_PVP_NOT_UNLOCKED")) +
           "</size>";
  }
  const std::vector<Species>& list = _lists[static_cast<size_t>(section)];
  std::string title = Localize(KeyOfTitle(SECTIONS[section]));
  if (list.empty()) {
    // It may stand in the team.
    const bool mayBeAbove = _search->IsSearching() || SECTIONS[section] == RosterSection::Collection;
    const bool isAbove = mayBeAbove && std::ranges::any_of(_lists[0], [this](const Species& member) {
                           return !_order->Filters().IsFiltered(*member) && _search->IsNameMatched(*member);
                         });
    const bool isHidden =
        !RosterGlobalState::Instance().IsEditing && _hasHidden[static_cast<size_t>(section)];
    const bool says =
        !isAbove && (isHidden || (isNarrowed && SECTIONS[section] == RosterSection::Collection));
    return says ? title + "\n<size=34>" + Localize("IDS_ROSTER_NO_MATCH") + "</size>" : "";
  }
  if (section != CREATE) return title;
  return (RosterGlobalState::Instance().IsCreateSectionCollapsed ? "<sprite=unfold> " : "<sprite=fold> ") +
         title;
}

void RosterSectionController::ShowSections() {
  const bool isCollapsed = RosterGlobalState::Instance().IsCreateSectionCollapsed;
  for (int32_t i = 0; i < _creatures->RootCount(); i++) {
    _creatures->SetTitle(i, TitleOf(i));
    const size_t count = i == CREATE && isCollapsed ? 0 : _lists[static_cast<size_t>(i)].size();
    _creatures->SetCount(i, static_cast<int32_t>(count));
  }
  _creatures->UpdateVisibility(true);
}

void RosterSectionController::ShowCard(int32_t section, int32_t index, VirtualElementView& element) {
  if (!element.HasCell()) return;
  CreatureIconRosterController& card = *element.Cell().Get<CreatureIconRosterController>();
  if (!element.IsVisible) return card.OnPooled();
  card.Initialize(_lists.at(static_cast<size_t>(section)).at(static_cast<size_t>(index)));
  if (RosterGlobalState::Instance().IsEditing) {
    card.Swap()->OnEnterEditMode();
    card.Swap()->RefreshHighlight(_editMode->SwapOut());
  } else {
    card.Swap()->OnExitEditMode();
  }
}

// Both settle in their new places, wherever their cards are now.
void RosterSectionController::OnEndSwap(const Card& out, const Card& in) {
  const auto leaving = out ? out->StaticData : nullptr, joining = in ? in->StaticData : nullptr;
  Reload();
  for (const Card& card : GetCurrentlyActiveIconControllers()) {
    if (leaving && card->StaticData == leaving) card->Swap()->SwapToCollection();
    if (joining && card->StaticData == joining) card->Swap()->SwapToTeam();
  }
}

std::vector<Engine::Ref<CreatureIconRosterController>>
RosterSectionController::GetCurrentlyActiveIconControllers() const {
  return _creatures->Owner().GetAllBelow<CreatureIconRosterController>();
}

void RosterSectionController::UpdateMiscUi() {
  const size_t owned = PlayerSave::Instance().OwnedCreatures().size();
  _counterText->SetText(Orvex::Format("{0}/{1}", owned, _totalCreatureCount));
  SetLabel(*_friendlyDeckTab,
           (FriendlyTeamLock() ? "<sprite=lock> " : "") + Localize("IDS_TEAMSELECT_FRIENDLY"));
  // The other team waits until this one is done.
  const bool canChange = !RosterGlobalState::Instance().IsEditing;
  for (const auto& tab : {_pvpDeckTab, _friendlyDeckTab}) {
    tab->SetInteractable(canChange || tab->IsOn());
    tab->Sibling<Engine::CanvasGroup>().Alpha = tab->IsInteractable() ? 1 : 0.5f;
  }
  _order->Show(RosterGlobalState::Instance().Sorting);
  _order->SetInteractable(!_search->IsOpen());
}

// --- What the player chooses

void RosterSectionController::OnSortingMethodChanged(RosterSortingType type) {
  if (std::exchange(RosterGlobalState::Instance().Sorting, type) != type) Reload();
}

void RosterSectionController::OnCollapseButtonClick() {
  bool& isCollapsed = RosterGlobalState::Instance().IsCreateSectionCollapsed;
  isCollapsed = !isCollapsed;
  ShowSections();
  EventDelegate::FireRosterCreateSectionCollapsed(isCollapsed);
}

void RosterSectionController::UseDeck(CreatureDeckContextId context) {
  PlayerSave& player = PlayerSave::Instance();
  RosterGlobalState& roster = RosterGlobalState::Instance();
  const bool isFriendly = context == CreatureDeckContextId::FRIENDLYBATTLE;
  const char* const lock = isFriendly ? FriendlyTeamLock() : nullptr;
  if (lock) ToasterNotificationCenter::Instance().Post(lock);
  if (lock || roster.IsEditing) {
    // What is in use stays lit.
    (isFriendly ? _pvpDeckTab : _friendlyDeckTab)->SetIsOnSilently(true);
    return;
  }
  roster.RosterCreatureDeck = player.GetCreatureDeck(context);
  _isStale = true;
  _creatures->SetVerticalPosition(1);  // where the team stands
}

// --- Scrolling

// Whoever has nothing in a section sees his team instead.
float RosterSectionController::PlaceOf(int32_t section) const {
  if (section == 0 || _creatures->Title(section).GetText().empty()) return 0;
  constexpr float ABOVE = 12;
  const float top = Engine::RectOf(_creatures->Title(section)).WorldRectangle().Top();
  const float place = _creatures->Content->WorldRectangle().Top() - top - ABOVE;
  return Engine::Clamp(place, 0,
                       std::max(_creatures->Content->Height() - _creatures->Viewport().Height(), 0.0f));
}

void RosterSectionController::ScrollTo(RosterSection section, float duration, EasingType easing) {
  const auto* const place = std::ranges::find(SECTIONS, section);
  if (place == std::end(SECTIONS)) {
    LogWrapper::LogErrorFormat(
        "RosterSectionController.BeginAutoScrollToSection - Value {0} is not a valid snap-to target",
        static_cast<int32_t>(section));
    return EventDelegate::FireRosterSectionScrollDone();
  }
  const float from = _creatures->Content->AnchoredPosition().Y;
  const float to = PlaceOf(static_cast<int32_t>(place - std::begin(SECTIONS)));
  _scrolling.Stop();
  _creatures->StopMovement();
  _scrolling = Start(Animate(duration, TweenUtil::GetEasingFunction(easing), [=, this](float progress) {
    _creatures->Content->SetAnchoredY(from + (to - from) * progress);
    if (progress == 1) EventDelegate::FireRosterSectionScrollDone();
  }));
}

// Whoever asks may have just opened the page.
Engine::Routine RosterSectionController::SnapTo(RosterSection section) {
  const bool isCollapsed = RosterGlobalState::Instance().IsCreateSectionCollapsed;
  if (section == RosterSection::Create && isCollapsed) OnCollapseButtonClick();
  co_await Engine::Seconds(1);
  const auto* const place = std::ranges::find(SECTIONS, section);
  if (place == std::end(SECTIONS)) {
    LogWrapper::LogErrorFormat(
        "RosterSectionController.SnapScrollRectToSection - Value {0} is not a valid snap-to target",
        static_cast<int32_t>(section));
  } else {
    _creatures->Content->SetAnchoredY(PlaceOf(static_cast<int32_t>(place - std::begin(SECTIONS))));
  }
  EventDelegate::FireRosterSectionSnapDone();
}

}  // namespace Zal
