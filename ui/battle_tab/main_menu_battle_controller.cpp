#include "ui/battle_tab/main_menu_battle_controller.h"

#include "battle/match/match_controller.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "engine/interface/label.h"
#include "events/battle_tab_events.h"
#include "events/collection_events.h"
#include "events/game_state_events.h"
#include "events/incubator_events.h"
#include "events/main_menu_scene.h"
#include "events/player_events.h"
#include "events/reward_events.h"
#include "events/session_events.h"
#include "events/shell_events.h"
#include "events/team_selection_events.h"
#include "features/live_events/brawl_event_manager.h"
#include "features/navigation/navigation_controller.h"
#include "session/player/player_save.h"
#include "ui/arenas/arena_info_unlock_controller.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/main_menu/main_menu_sequencer.h"
#include "ui/main_menu/top_bar_buttons.h"
#include "ui/popups/announcements/arena_info_popup.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/collection_way.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/movements.h"

namespace Zal {

namespace {

// Once, when arenas with rules of their own begin to matter to him.
void TellOfFloors() {
  if (RunningGame::Current().IsTutorialComplete()) ArenaInfoPopUpTrigger::OpenInfoPopUpFirstTime();
}

void OnTrophiesChanged() {
  if (ArenaUnlockFlow::IsDue()) return EventDelegate::FireTriggerArenaUnlockFlow();
  if (!ArenaUnlockFlow::IsNeeded()) TellOfFloors();
}

bool IsAtBattles() { return ScrollRectSnap::IsAt(MainMenuIndexes::BATTLE_INDEX); }

constexpr float LEFT = 44, WIDTH = 992, GAP = 16, HALF = (WIDTH - GAP) / 2;
// The battle's button, and what stands beside it.
constexpr float ROW = BrawlNotification::HEIGHT, SIDE = BrawlNotification::WIDTH;

}  // namespace

void MainMenuBattleController::Describe(Engine::Fields& fields) {
  fields("_arena", _arena);
  fields("_tournament", _tournament);
  fields("_season", _season);
  fields("_crests", _crests);
  fields("_tournaments", _tournaments);
  fields("_teamTitle", _teamTitle);
  fields("_modes", _modes);
  fields("_team", _team);
  fields("_watchButton", _watchButton);
  fields("_battleButtonController", _battleButtonController);
  fields("_brawl", _brawl);
  fields("_hint", _hint);
  fields("_incubatorBanner", _incubatorBanner);
  fields("_incubators", _incubators);
  fields("_dailyIncubator", _dailyIncubator);
}

void MainMenuBattleController::ArrangeTemplate() {
  const auto place = [](const Engine::Component& part, float left, float width, float height) {
    PlaceFromTop(part, LEFT + left, 0, {width, height});
  };
  place(*_arena, -LEFT, ArenaPanel::WIDTH, ArenaPanel::HEIGHT);
  PlaceFromTop(*_tournament, LEFT, 8, {OpenTournamentButton::WIDTH, OpenTournamentButton::HEIGHT});
  place(*_season, 0, HALF, SeasonalTournamentController::HEIGHT);
  place(*_crests, 0, HALF, BrawlCrestHudController::HEIGHT);
  place(*_tournaments, HALF + GAP, HALF, TournamentListButtonController::HEIGHT);
  place(*_teamTitle, 0, HALF, 60);
  place(*_modes, HALF + GAP, HALF, 60);
  place(*_team, 0, WIDTH, BattleTeamPanel::HEIGHT);
  place(*_watchButton, 0, SIDE, ROW);
  place(*_battleButtonController, SIDE + GAP, WIDTH - 2 * (SIDE + GAP), ROW);
  place(*_brawl, WIDTH - SIDE, SIDE, ROW);
  place(*_hint, 0, WIDTH, PvpIncubatorCostReductionController::HEIGHT);
  place(*_incubatorBanner, 0, WIDTH, PvpIncubatorCostReductionController::HEIGHT);
  place(*_incubators, 0, WIDTH, BattleIncubatorController::HEIGHT);
  place(*_dailyIncubator, 0, WIDTH, DailyBattleIncubatorController::HEIGHT);

  StyleLabel(*_teamTitle, 38, Engine::TextAlignment::Left);
  StyleLabel(*_hint, 32, Engine::TextAlignment::Centre);
  _season->Use(*_modes);
}

// Rows stand below one another. What has nothing to show takes no room.
void MainMenuBattleController::OnLateFrame() {
  float top = 0;
  const auto row = [&top](float height, std::initializer_list<const Engine::Component*> parts) {
    for (const Engine::Component* part : parts) {
      Engine::RectTransform& place = Engine::RectOf(*part);
      place.SetAnchoredY(-top - place.Height());
    }
    top += height + GAP;
  };
  const bool isBrawl = _crests->Owner().IsActive();
  row(ArenaPanel::HEIGHT, {&*_arena});
  if (isBrawl || _season->IsShown() || _tournaments->IsShown())
    row(SeasonalTournamentController::HEIGHT, {&*_season, &*_crests, &*_tournaments});
  row(60, {&*_teamTitle, &*_modes});
  row(isBrawl ? CreatureCard::HEIGHT : BattleTeamPanel::HEIGHT, {&*_team});
  row(ROW, {&*_watchButton, &*_battleButtonController, &*_brawl});
  if (_incubatorBanner->IsShown() || !_hint->GetText().empty())
    row(PvpIncubatorCostReductionController::HEIGHT, {&*_hint, &*_incubatorBanner});
  row(BattleIncubatorController::HEIGHT, {&*_incubators});
  row(DailyBattleIncubatorController::HEIGHT, {&*_dailyIncubator});
}

void MainMenuBattleController::OnEnabled() {
  _teamTitle->SetText(Localize("IDS_BATTLE_TEAM"));
  SetLabel(*_watchButton, Localize("IDS_REPLAY_WATCH"));
  _watchButton->Owner().SetActive(!PlayerSave::Instance().PlayerStatus->LastPlayedGameModeTimestamp.empty());
  _listeners.Add(_watchButton->Clicked, [this] {
    // He comes back to this page, wherever he has fought last.
    if (const auto mode = _modes->ActiveDropdownEntry())
      MatchController::Instance().Settings.PreviousGameMode = mode->GameMode;
    NavigationController::Instance().LaunchLastReplay();
  });
  _listeners.Add(_brawl->Tapped, [this] {
    if (!_modes->IsBrawlSelected()) return _season->EnterBrawl();
    Start(ReturnToArena());
  });
  _listeners.Add(_team->Tapped, [this] {
    if (_modes->IsBrawlSelected()) return _season->EnterBrawl();
    EventDelegate::FireForceEditMode();
    GoToCollection(CollectibleTeamTab::MyTeam, "battle_team");
  });
  const auto showMode = [this](const auto&...) { ShowMode(); };
  _listeners.Add(EventDelegate::BattleModeDropdownActiveEntryChangedEvent, showMode);
  LiveEvents<BrawlEvent>::Follow(_listeners, [this] { ShowMode(); });
  _listeners.Add(EventDelegate::PopupTeamSelectionClosedEvent, this, &MainMenuBattleController::ShowMode);
  _listeners.Add(EventDelegate::PlayerTrophiesChangedEvent, &OnTrophiesChanged);
  _listeners.Add(EventDelegate::RewardCollectFinished, &TellOfFloors);
  _listeners.Add(EventDelegate::SceneSelected, [this](MainMenuScene scene, bool, const std::string&) {
    if (scene == MainMenuScene::Battle && IsActiveAndEnabled()) Start(Welcome());
  });
  if (IsAtBattles()) Start(Welcome());
  _listeners.Add(EventDelegate::UnlockedEvent, [this](const auto&...) { SetupVisual(); });
  _listeners.Add(EventDelegate::DailyBattleIncubatorPrePointFlying, [this] {
    constexpr float SECONDS = 0.3f, GROWTH = 0.06f;
    Start(Pulse(_battleButtonController->Owner(), SECONDS, GROWTH));
  });
  _listeners.Add(EventDelegate::UserTryingToReconnect,
                 [this](const auto&...) { _battleButtonController->Reset(); });
  _listeners.Add(EventDelegate::UserReconnected, [this](const auto&...) { SetupVisual(); });
  ShowMode();
  SetupVisual();
  EventDelegate::FireCombatButtonState(false);
  EventDelegate::FireMainMenuBattleEnabledEvent();
}

void MainMenuBattleController::OnDisabled() {
  EventDelegate::FireSetTopBarLayout(TopBarLayout::Currencies, nullptr);
}

// The team takes the button's place, where a quick second tap would open it.
Engine::Routine MainMenuBattleController::ReturnToArena() {
  const InputBlock wait("Arena being shown");
  _modes->SetMode(GameMode::Seasonal);
  co_await Engine::NextFrame();  // which can come late
  co_await Engine::UnscaledSeconds(0.4);
}

// Once the menu has shown him what else there is.
Engine::Routine MainMenuBattleController::Welcome() {
  co_await Engine::NextFrame();  // he may be led on to the campaign at once
  co_await Engine::Until(
      [] { return !MainMenuSequencer::IsUnderWay() && !PopupManager::Instance().IsPopupOpen(); });
  if (IsAtBattles() && !ArenaUnlockFlow::IsNeeded()) TellOfFloors();
}

void MainMenuBattleController::ShowMode() {
  const bool isBrawl = _modes->IsBrawlSelected();
  const auto brawl = isBrawl ? BrawlEventManager::GetEarliestRunningBrawlEvent() : nullptr;
  _arena->Show(isBrawl);
  _team->Show(brawl);
  _battleButtonController->ShowEnd(brawl);
  _crests->Owner().SetActive(isBrawl);
  _brawl->Refresh(isBrawl);
  PlaceBattleButton();
  EventDelegate::FireSetTopBarLayout(isBrawl ? TopBarLayout::BrawlCurrencies : TopBarLayout::Currencies,
                                     nullptr);
}

// With something on one side only, it takes the other side as well.
void MainMenuBattleController::PlaceBattleButton() {
  const bool hasLeft = _watchButton->Owner().IsActive(), hasRight = _brawl->Owner().IsActive();
  const float left = hasLeft || !hasRight ? SIDE + GAP : 0, right = hasRight || !hasLeft ? SIDE + GAP : 0;
  Engine::RectTransform& place = Engine::RectOf(*_battleButtonController);
  place.SetAnchoredPosition({LEFT + left, place.AnchoredPosition().Y});
  place.SetSize({WIDTH - left - right, place.Size().Y});
}

void MainMenuBattleController::SetupVisual() {
  _battleButtonController->Reset();
  const bool isTeamLargeEnough = DataManager::Instance().HasEnoughCreatureToFightInMode(GameMode::Pvp_Legacy);
  _hint->SetText(isTeamLargeEnough ? "" : Localize("IDS_BATTLE_TEAM_TOO_SMALL"));
  if (!isTeamLargeEnough) return;
  _battleButtonController->SetButtonEnable(true);
  const auto lowest = DataManager::Instance().GetArenaData(1).As<ArenaStaticData>();
  const bool isInArena = !lowest || PlayerSave::Instance().PlayerStatus->Trophies >= lowest->TrophiesNeeded;
  _battleButtonController->SetButtonInteractible(isInArena && PlayerSave::Instance().IsPvpUnlocked());
  _season->RefreshSeasonalVisual(*_battleButtonController);
}

}  // namespace Zal
