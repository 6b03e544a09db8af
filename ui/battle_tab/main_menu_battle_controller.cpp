#include "ui/battle_tab/main_menu_battle_controller.h"

#include "battle/match/match_controller.h"
#include "core/util/localize.h"
#include "creatures/cards/card_parts.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "events/battle_tab_events.h"
#include "events/player_events.h"
#include "features/navigation/navigation_controller.h"
#include "session/login/login_manager.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

using Engine::New;

namespace {

constexpr int32_t TEAM_SIZE = 8, COLUMNS = 4;
constexpr float WIDTH = 1080, MARGIN = 44, GAP = 16;

// Distances from the page's upper edge.
constexpr float ARENA = 24, ARENA_HEIGHT = 250, TEAM_TITLE = ARENA + ARENA_HEIGHT + 28,
                TEAM = TEAM_TITLE + 64, BUTTON = TEAM + 2 * (CreatureCard::HEIGHT + GAP) + 24,
                BUTTON_HEIGHT = 190, BANNER = BUTTON + BUTTON_HEIGHT + 74,
                INCUBATORS = BANNER + PvpIncubatorCostReductionController::HEIGHT + GAP,
                DAILY_INCUBATOR = INCUBATORS + BattleIncubatorController::HEIGHT + GAP;

}  // namespace

void MainMenuBattleController::Describe(Engine::Fields& fields) {
  fields("_plate", _plate);
  fields("_arenaIcon", _arenaIcon);
  fields("_arenaName", _arenaName);
  fields("_trophies", _trophies);
  fields("_infoButton", _infoButton);
  fields("_teamTitle", _teamTitle);
  fields("_team", _team, Engine::Count{TEAM_SIZE});
  fields("_battleButtonController", _battleButtonController);
  fields("_hint", _hint);
  fields("_incubatorBanner", _incubatorBanner);
  fields("_incubators", _incubators);
  fields("_dailyIncubator", _dailyIncubator);
  fields("_season", _season);
  fields("_tournaments", _tournaments);
  fields("_modes", _modes);
  fields("_watchButton", _watchButton);
}

void MainMenuBattleController::ArrangeTemplate() {
  PlaceFromTop(*_plate, MARGIN, ARENA, {WIDTH - 2 * MARGIN, ARENA_HEIGHT});
  MakeSurface(*_plate, Engine::Hex(0x33475F));
  PlaceFromTop(*_arenaIcon, MARGIN + 30, ARENA + 30, {190, 190});
  PlaceFromTop(*_arenaName, MARGIN + 250, ARENA + 46, {700, 70});
  PlaceFromTop(*_trophies, MARGIN + 250, ARENA + 132, {400, 60});
  PlaceFromTop(*_infoButton, WIDTH - MARGIN - 120, ARENA + 24, {96, 96});
  PlaceFromTop(*_teamTitle, MARGIN, TEAM_TITLE, {570, 50});
  StyleLabel(*_arenaName, 54, Engine::TextAlignment::Left);
  StyleLabel(*_trophies, 42, Engine::TextAlignment::Left);
  StyleLabel(*_teamTitle, 38, Engine::TextAlignment::Left);
  const float left = (WIDTH - COLUMNS * CreatureCard::WIDTH - (COLUMNS - 1) * GAP) / 2;
  for (size_t place = 0; place < _team.size(); place++) {
    const auto column = float(place % COLUMNS), row = float(place / COLUMNS);
    PlaceFromTop(*_team[place], left + column * (CreatureCard::WIDTH + GAP),
                 TEAM + row * (CreatureCard::HEIGHT + GAP), {CreatureCard::WIDTH, CreatureCard::HEIGHT});
  }
  PlaceFromTop(*_battleButtonController, 240, BUTTON, {600, BUTTON_HEIGHT});
  PlaceFromTop(*_hint, MARGIN, BUTTON + BUTTON_HEIGHT + GAP, {WIDTH - 2 * MARGIN, 50});
  StyleLabel(*_hint, 32, Engine::TextAlignment::Centre);
  const auto placeIncubators = [](const auto& part, float top, float height) {
    PlaceFromTop(*part, MARGIN, top, {WIDTH - 2 * MARGIN, height});
  };
  placeIncubators(_incubatorBanner, BANNER, PvpIncubatorCostReductionController::HEIGHT);
  placeIncubators(_incubators, INCUBATORS, BattleIncubatorController::HEIGHT);
  placeIncubators(_dailyIncubator, DAILY_INCUBATOR, DailyBattleIncubatorController::HEIGHT);
  using Season = SeasonalTournamentController;
  using Tournaments = TournamentListButtonController;
  PlaceFromTop(*_season, MARGIN + 250, ARENA + 188, {Season::WIDTH, Season::HEIGHT});
  PlaceFromTop(*_tournaments, WIDTH - MARGIN - 20 - Tournaments::WIDTH, ARENA + 140,
               {Tournaments::WIDTH, Tournaments::HEIGHT});
  PlaceFromTop(*_modes, WIDTH - MARGIN - 400, TEAM_TITLE - 8, {400, 60});
  _season->Use(*_modes);
  PlaceFromTop(*_watchButton, MARGIN, BUTTON + 40, {180, 110});
}

bool MainMenuBattleController::IsArenaUnlockFlowNeeded() {
  const auto arena = DataManager::Instance().GetMyAccountCurrentArenaData();
  const PlayerSave& save = PlayerSave::Instance();
  return arena && save.IsPvpUnlocked() && save.PlayerStatus->UnlockedRewardArena < arena->TypeId;
}

// --- What the page shows

void MainMenuBattleController::OnEnabled() {
  _combatAlreadyClicked = false;
  EventDelegate::FireCombatButtonState(false);
  EventDelegate::FireMainMenuBattleEnabledEvent();
  _teamTitle->SetText(Localize("IDS_BATTLE_TEAM"));
  SetLabel(*_watchButton, Localize("IDS_REPLAY_WATCH"));
  _listeners.Add(_watchButton->Clicked, [] { NavigationController::Instance().LaunchLastReplay(); });
  const auto showTeam = [this] {
    ShowTeam();
    SetupVisual();
  };
  _listeners.Add(EventDelegate::PlayerTrophiesChangedEvent, [this] { UpdateArenaText(); });
  _listeners.Add(_infoButton->Clicked, [] { GameStateController::GoToArenaInfo(IsArenaUnlockFlowNeeded()); });
  _listeners.Add(EventDelegate::UnlockedEvent, [this](const auto&...) { SetupVisual(); });
  for (const auto& slot : _team) {
    slot->OnTapped = [] {
      ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::ROSTER_INDEX, "battle_team");
    };
  }
  UpdateArenaText();
  showTeam();
}

void MainMenuBattleController::UpdateArenaText() {
  _trophies->SetText(Localize("IDS_CURRENT_SCORE") + ":  <size=150%><sprite=7></size> <color=#f8d048>" +
                     std::to_string(PlayerSave::Instance().PlayerStatus->Trophies));
  if (const auto arena = DataManager::Instance().GetMyAccountCurrentArenaData())
    _arenaName->SetText(Localize(arena->LocalizedKeyName));
}

void MainMenuBattleController::ShowTeam() {
  const auto team = PlayerSave::Instance().GetCreaturesInDeck(CreatureDeckContextId::PVP);
  for (size_t place = 0; place < _team.size(); place++) {
    if (place < team.size()) {
      _team[place]->ShowCreature(team[place], RosterSortingType::Default, false);
    } else {
      _team[place]->ShowEmpty("+");
    }
  }
}

void MainMenuBattleController::SetupVisual() {
  _battleButtonController->Reset();
  const bool isTeamLargeEnough = DataManager::Instance().HasEnoughCreatureToFightInMode(GameMode::Pvp_Legacy);
  _hint->SetText(isTeamLargeEnough ? "" : Localize("IDS_BATTLE_TEAM_TOO_SMALL"));
  if (!isTeamLargeEnough) return;
  _battleButtonController->SetButtonEnable(true);
  _battleButtonController->SetButtonInteractible(PlayerSave::Instance().IsPvpUnlocked());
  _season->RefreshSeasonalVisual(*_battleButtonController, [this] { OnAskForMatchmaking(); });
}

// --- Into the battle

void MainMenuBattleController::OnAskForMatchmaking() {
  if (LoginManager::Instance().IsAutoReloginInProgress || std::exchange(_combatAlreadyClicked, true)) return;
  _season->PrepareBattle();
  EventDelegate::OnAskForMatchMaking(New<Parameters>());
  EventDelegate::FireCombatButtonState(true);
}

}  // namespace Zal
