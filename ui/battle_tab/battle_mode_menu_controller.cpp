#include "ui/battle_tab/battle_mode_menu_controller.h"

#include "core/util/localize.h"
#include "creatures/cards/card_parts.h"
#include "engine/interface/automatic_layout.h"
#include "events/game_state_events.h"
#include "session/main_menu_scene.h"
#include "session/player/player_save.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr float TAB_WIDTH = 488, TAB_HEIGHT = 90, GAP = 16, MARGIN = 44;

}  // namespace

void BattleModeMenuController::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_background", _background);
  fields("_pvpBattleRoot", _pvpBattleRoot);
  fields("_campaignRoot", _campaignRoot);
  fields("_pvpTab", _pvpTab);
  fields("_campaignTab", _campaignTab);
  fields("_campaignBadge", _campaignBadge);
  fields("_tabs", _tabs, Engine::OnSameObject{});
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
  _campaignBadge->PutOn(*_campaignTab, {CallToActionId::CampaignPlayReminder});
}

void BattleModeMenuController::OnEnabled() {
  SetLabel(*_pvpTab, Localize("IDS_BATTLE_TAB_ARENA"));
  SetLabel(*_campaignTab, Localize("IDS_BATTLE_TAB_CAMPAIGN"));
  _tabs->MaySelect = [](GameModeSubMenu menu) {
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
  _tabs->Select(Navigation_Persistent_Datas::Instance().BattleModeSubMenuToOpen);
  CampaignPage::RemindOfMissions();
}

// Links from elsewhere name the page. Who can't fight other players yet finds the campaign.
void BattleModeMenuController::OnSceneSelected(const std::string& entryPoint) {
  if (!PlayerSave::Instance().IsPvpUnlocked()) return _tabs->Select(GameModeSubMenu::Campaign);
  if (entryPoint == "CampaignTabStart") _tabs->Select(GameModeSubMenu::Campaign);
  if (entryPoint == "PvPBattlesTabStart") _tabs->Select(GameModeSubMenu::PvpBattles);
}

}  // namespace Zal
