#include "creatures/roster/roster_screen.h"

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/interface/automatic_layout.h"
#include "engine/interface/label.h"
#include "engine/interface/toggle_group.h"
#include "events/collection_events.h"
#include "events/creature_upgrade_events.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "ui/main_menu/unfinished_work.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr float TAB_WIDTH = 244, TAB_HEIGHT = 84, GAP = 16, MARGIN = 28;

// Between the bars of the main menu, less a margin at the top.
void PlacePage(const Engine::Component& page, float top) {
  Engine::RectTransform& rectangle = Engine::RectOf(page);
  rectangle.SetAnchors({0, Engine::BOTTOM_BAR_SHARE}, {1, 1 - Engine::TOP_BAR_SHARE});
  rectangle.SetOffsetMin({0, 0});
  rectangle.SetOffsetMax({0, -top});
}

void PlaceTab(const Engine::Component& tab, int place) {
  PlacePart(tab, {0, 0, TAB_WIDTH, TAB_HEIGHT});
  Engine::RectTransform& rectangle = Engine::RectOf(tab);
  rectangle.SetAnchors({0, 1 - Engine::TOP_BAR_SHARE}, {0, 1 - Engine::TOP_BAR_SHARE});
  rectangle.SetAnchoredPosition({MARGIN + (TAB_WIDTH + GAP) * float(place), -GAP - TAB_HEIGHT});
}

}  // namespace

void CollectibleTeamToggleController::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_background", _background);
  fields("_myTeamPage", _myTeamPage);
  fields("_mySkinsPage", _mySkinsPage);
  fields("_myEmotesPage", _myEmotesPage);
  fields("_recyclingPage", _recyclingPage);
  fields("_myTeamTab", _myTeamTab);
  fields("_mySkinsTab", _mySkinsTab);
  fields("_myEmotesTab", _myEmotesTab);
  fields("_recyclingTab", _recyclingTab);
  fields("_myTeamBadge", _myTeamBadge);
  fields("_mySkinsBadge", _mySkinsBadge);
  fields("_myEmotesBadge", _myEmotesBadge);
  fields("_recyclingBadge", _recyclingBadge);
  fields("_tabs", _tabs, Engine::OnSameObject{});
  fields("_sortingMenu", _sortingMenu);
  fields("_filterMenu", _filterMenu);
  fields("_recyclingSortingMenu", _recyclingSortingMenu);
  fields("_recyclingFilterMenu", _recyclingFilterMenu);
  fields("_recycleTooltip", _recycleTooltip);
}

void CollectibleTeamToggleController::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("Menu");
  _tabs->AddTab(Tab::MyTeam, *_myTeamTab, _myTeamPage->Owner());
  _myTeamPage->SetMenus(*_sortingMenu, *_filterMenu);
  _tabs->AddTab(Tab::MySkins, *_mySkinsTab, _mySkinsPage->Owner());
  _tabs->AddTab(Tab::MyEmotes, *_myEmotesTab, _myEmotesPage->Owner());
  PlacePage(*_myEmotesPage, TAB_HEIGHT + 2 * GAP);
  PlaceTab(*_myEmotesTab, 2);
  _myEmotesBadge->PutOn(*_myEmotesTab, {CallToActionId::EmoteRoster});
  _tabs->AddTab(Tab::Recycling, *_recyclingTab, _recyclingPage->Owner());
  _recyclingPage->SetTooltip(*_recycleTooltip);
  _recyclingPage->SetMenus(*_recyclingSortingMenu, *_recyclingFilterMenu);
  _recycleTooltip->Owner().SetActive(false);
  PlacePage(*_recyclingPage, TAB_HEIGHT + 2 * GAP);
  PlaceTab(*_recyclingTab, 3);
  _recyclingBadge->PutOn(*_recyclingTab, {CallToActionId::Recycle});
  PlacePage(*_myTeamPage, TAB_HEIGHT + 2 * GAP);
  PlacePage(*_mySkinsPage, TAB_HEIGHT + 2 * GAP);
  PlaceTab(*_myTeamTab, 0);
  PlaceTab(*_mySkinsTab, 1);
  _myTeamBadge->PutOn(*_myTeamTab, {CallToActionId::CreatureRoster});
  _mySkinsBadge->PutOn(*_mySkinsTab, {CallToActionId::SkinRoster});
}

void CollectibleTeamToggleController::OnEnabled() {
  SetLabel(*_myTeamTab, Localize("IDS_TAB_CREATURES"));
  SetLabel(*_mySkinsTab, Localize("IDS_TAB_SKINS"));
  _mySkinsTab->Owner().SetActive(!RunningGame::Current().AreSkinsSwitchedOff());
  SetLabel(*_recyclingTab, Localize("IDS_TAB_RECYCLING"));
  SetLabel(*_myEmotesTab, Localize("IDS_TAB_EMOTES"));
  ShowRecyclingTab();
  // The server opens the tab to those whose creatures have grown enough.
  _listeners.Add(EventDelegate::CreatureEvolvedEvent, [this](const auto&) { ShowRecyclingTab(); });
  _listeners.Add(EventDelegate::CreatureUnlockedEvent, [this](const auto&) { ShowRecyclingTab(); });
  _tabs->MaySelect = [this](Tab next) { return MayLeave(next); };
  _listeners.Add(_tabs->Selected, this, &CollectibleTeamToggleController::OnSelected);
  _listeners.Add(EventDelegate::CollectibleTeamTabSelected, this,
                 &CollectibleTeamToggleController::ToggleTab);
  // Whoever leads him here says to which tab, also when he stands at another one.
  const auto showWanted = [this] {
    _tabs->Select(Navigation_Persistent_Datas::Instance().CollectibleTeamTabToOpen);
  };
  _listeners.Add(EventDelegate::SceneSelected,
                 [showWanted](MainMenuScene page, bool isSwitched, const std::string&) {
                   if (page == MainMenuScene::Roster && !isSwitched) showWanted();
                 });
  showWanted();
}

void CollectibleTeamToggleController::ShowRecyclingTab() {
  _recyclingTab->Owner().SetActive(PlayerSave::Instance().PlayerStatus->CanSeeRecombine);
}

void CollectibleTeamToggleController::ToggleTab(Tab tab) {
  if (RunningGame::Current().IsTutorialComplete()) _tabs->Select(tab);
}

void CollectibleTeamToggleController::OnSelected(Tab tab) {
  Navigation_Persistent_Datas::Instance().CollectibleTeamTabToOpen = tab;
  EventDelegate::FireToggleTeamSectionChanged();
  EventDelegate::FireCollectibleTeamTabSelected(tab);
}

// DNA in the tank goes back when the player leaves, so he is asked first.
bool CollectibleTeamToggleController::MayLeave(Tab next) {
  if (!RunningGame::Current().IsTutorialComplete()) return false;
  return next == Tab::Recycling || !UnfinishedWork::AsksFirst({this, [this, next] { _tabs->Select(next); }});
}

}  // namespace Zal
