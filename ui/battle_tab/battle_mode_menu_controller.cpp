#include "ui/battle_tab/battle_mode_menu_controller.h"

#include "core/util/localize.h"
#include "engine/interface/automatic_layout.h"
#include "engine/interface/label.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "features/battle_incubators/battle_incubator_timer.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/main_menu_sequencer.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr float TAB_WIDTH = 320, TAB_HEIGHT = 90, GAP = 16, MARGIN = 44;

// What goes on there stands below the page's name.
void LabelTab(const Engine::Toggle& tab, const char* name, const std::string& state) {
  SetLabel(tab, Localize(name) + (state.empty() ? "" : "\n<size=70%>" + state + "</size>"));
}

// The bottom bar says it, too, whichever page opens.
std::string DescribeArena() {
  const std::optional<int64_t> left = BattleIncubatorTimer::SecondsUntilReady();
  return left && *left < 1 ? Localize("IDS_COLLECT") : "";
}

GameState StateOf(GameModeSubMenu menu) {
  switch (menu) {
    case GameModeSubMenu::Campaign:
      return GameState::CampaignMap;
    case GameModeSubMenu::Tour:
      return GameState::TourMap;
    default:
      return GameState::MainMenu;
  }
}

}  // namespace

void BattleModeMenuController::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_background", _background);
  fields("_pvpBattleRoot", _pvpBattleRoot);
  fields("_campaignRoot", _campaignRoot);
  fields("_tourRoot", _tourRoot);
  fields("_pvpTab", _pvpTab);
  fields("_campaignTab", _campaignTab);
  fields("_tourTab", _tourTab);
  fields("_campaignBadge", _campaignBadge);
  fields("_campaignReminderBadge", _campaignReminderBadge);
  fields("_campaignBadges", _campaignBadges, Engine::OnSameObject{});
  fields("_tabs", _tabs, Engine::OnSameObject{});
  fields("_loadingGate", _loadingGate);
}

void BattleModeMenuController::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("Menu");
  const auto addPage = [this](GameModeSubMenu menu, Engine::Toggle& tab, Engine::Component& page, int place) {
    _tabs->AddTab(menu, tab, page.Owner());
    Engine::RectTransform& rectangle = Engine::RectOf(page);
    rectangle.SetAnchors({0, Engine::BOTTOM_BAR_SHARE}, {1, 1 - Engine::TOP_BAR_SHARE});
    rectangle.SetOffsetMin({0, 0});
    rectangle.SetOffsetMax({0, -TAB_HEIGHT - 2 * GAP});
    PlacePart(tab, {0, 0, TAB_WIDTH, TAB_HEIGHT});
    Engine::RectTransform& bar = Engine::RectOf(tab);
    bar.SetAnchors({0, 1 - Engine::TOP_BAR_SHARE}, {0, 1 - Engine::TOP_BAR_SHARE});
    bar.SetAnchoredPosition({MARGIN + (TAB_WIDTH + GAP) * float(place), -GAP - TAB_HEIGHT});
  };
  addPage(GameModeSubMenu::PvpBattles, *_pvpTab, *_pvpBattleRoot, 0);
  addPage(GameModeSubMenu::Campaign, *_campaignTab, *_campaignRoot, 1);
  addPage(GameModeSubMenu::Tour, *_tourTab, *_tourRoot, 2);
  _campaignBadge->PutOn(*_campaignTab, {CallToActionId::CampaignAlert});
  _campaignReminderBadge->PutOn(*_campaignTab, {CallToActionId::CampaignPlayReminder});
  _campaignBadges->BadgesList = {_campaignBadge, _campaignReminderBadge};
  // Below the tabs and the page, so that the player can turn back.
  Engine::RectOf(*_loadingGate).Stretch();
  _loadingGate->Owner().SetSiblingIndex(1);
}

void BattleModeMenuController::OnEnabled() {
  _tabs->MaySelect = [](GameModeSubMenu menu) {
    const std::string obstacle = menu == GameModeSubMenu::Tour ? TourTabController::GetObstacle() : "";
    if (!obstacle.empty()) ToasterNotificationCenter::Instance().PostLocalizedText(obstacle);
    if (!obstacle.empty()) return false;
    const bool isLocked = menu == GameModeSubMenu::PvpBattles && !PlayerSave::Instance().IsPvpUnlocked();
    if (isLocked) ToasterNotificationCenter::Instance().Post("IDS_TOASTER_TTE_PVP_NOT_UNLOCKED");
    return !isLocked;
  };
  _listeners.Add(_tabs->Selected, [](GameModeSubMenu menu) {
    Navigation_Persistent_Datas::Instance().BattleModeSubMenuToOpen = menu;
  });
  _listeners.Add(EventDelegate::SceneSelected,
                 [this](MainMenuScene scene, bool, const std::string& entryPoint) {
                   if (scene == MainMenuScene::Battle) OnSceneSelected(entryPoint);
                 });
  _listeners.Add(EventDelegate::BattleMenuBackButtonPressedEvent, this, &BattleModeMenuController::GoBack);
  _tabs->Select(Navigation_Persistent_Datas::Instance().BattleModeSubMenuToOpen);
  CampaignPage::RemindOfMissions();
  _description = Start(DescribeTabs());
}

void BattleModeMenuController::OnDisabled() { _description.Stop(); }

// Whether a clutch is ready, how far he is in the campaign, and whether there is a tour and how long, is to be seen
// before the tap.
Engine::Routine BattleModeMenuController::DescribeTabs() {
  while (true) {
    LabelTab(*_pvpTab, "IDS_BATTLE_TAB_ARENA", DescribeArena());
    LabelTab(*_campaignTab, "IDS_BATTLE_TAB_CAMPAIGN", CampaignPage::DescribeState());
    LabelTab(*_tourTab, "IDS_BATTLE_TAB_TOUR", TourTabController::DescribeState());
    co_await Engine::Seconds(1);
  }
}

// A map opens once the main menu has shown the player all that it has for him.
void BattleModeMenuController::OnFrame() {
  LeaveEndedTour();
  GameStateController& game = GameStateController::Instance();
  const GameState wanted = StateOf(_tabs->Current()), now = game.GetState();
  _background->Owner().SetActive(wanted == GameState::MainMenu);
  const bool isBetweenPages =
      now == GameState::MainMenu || now == GameState::CampaignMap || now == GameState::TourMap;
  if (now == wanted || !isBetweenPages || MainMenuSequencer::IsUnderWay()) return;
  if (wanted == GameState::MainMenu) {
    GameStateController::GoToRadar(false).Forget();
  } else {
    game.ChangeState(wanted);
  }
}

void BattleModeMenuController::LeaveEndedTour() {
  if (_tabs->Current() != GameModeSubMenu::Tour || TourTabController::GetObstacle().empty()) return;
  const bool canFightPlayers = PlayerSave::Instance().IsPvpUnlocked();
  _tabs->Select(canFightPlayers ? GameModeSubMenu::PvpBattles : GameModeSubMenu::Campaign);
}

void BattleModeMenuController::GoBack() {
  if (PlayerSave::Instance().IsPvpUnlocked()) return _tabs->Select(GameModeSubMenu::PvpBattles);
  EventDelegate::FireOpenMainMenu(MainMenuScene::Radar, "");
}

// Links from elsewhere name the page. Who can't fight other players yet finds the campaign.
void BattleModeMenuController::OnSceneSelected(const std::string& entryPoint) {
  if (!PlayerSave::Instance().IsPvpUnlocked()) return _tabs->Select(GameModeSubMenu::Campaign);
  if (entryPoint == "CampaignTabStart") _tabs->Select(GameModeSubMenu::Campaign);
  if (entryPoint == "PvPBattlesTabStart") _tabs->Select(GameModeSubMenu::PvpBattles);
  if (entryPoint != "TourTabStart") return;
  const std::string obstacle = TourTabController::GetObstacle();
  if (obstacle.empty()) return _tabs->Select(GameModeSubMenu::Tour);
  ToasterNotificationCenter::Instance().PostLocalizedText(obstacle);
}

}  // namespace Zal
