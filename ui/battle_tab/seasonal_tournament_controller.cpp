#include "ui/battle_tab/seasonal_tournament_controller.h"

#include "battle/match/match_controller.h"
#include "commands/tournaments/tournament_save.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/settings/game_settings_configuration.h"
#include "events/battle_tab_events.h"
#include "features/matchmaking/matchmaking_commands.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/player_save.h"
#include "social/leaderboards/open_leaderboard.h"
#include "ui/battle_tab/full_rewards_warning.h"
#include "ui/battle_tab/play_reminder.h"
#include "ui/tournaments/popup_event_reward_list.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr auto SEASON = TournamentType::Seasonal;
constexpr const char* MORE = "  ›";  // a tap shows everybody's places

}  // namespace

void SeasonalTournamentController::Describe(Engine::Fields& fields) {
  fields("_plate", _plate, Engine::OnSameObject{});
  fields("_group", _group, Engine::OnSameObject{});
  fields("_leaderboardButton", _leaderboardButton);
  fields("_currentSeasonTimer", _currentSeasonTimer);
  fields("_standing", _standing);
  fields("_rewardsInfoButton", _rewardsInfoButton);
  fields("_modes", _modes, Engine::LeftEmpty{});
}

void SeasonalTournamentController::ArrangeTemplate() {
  constexpr float MARGIN = 20, BUTTON = 80;
  MakeSurface(*_plate, Engine::Hex(0x33475F));
  PlacePart(*_leaderboardButton, {0, 0, WIDTH, HEIGHT});
  _leaderboardButton->Owner().Add<Engine::Image>().SetAlpha(0);
  _leaderboardButton->Owner().AddChild("Label").Add<Engine::Text>().SetText(
      "");  // what lies over it says enough
  _currentSeasonTimer->Text->IsRaycastTarget = _standing->IsRaycastTarget = false;
  PlacePart(*_currentSeasonTimer, {MARGIN, HEIGHT / 2, WIDTH - BUTTON - 3 * MARGIN, HEIGHT / 2 - 8});
  PlacePart(*_standing, {MARGIN, 8, WIDTH - BUTTON - 3 * MARGIN, HEIGHT / 2 - 8});
  PlacePart(*_rewardsInfoButton, {WIDTH - MARGIN - BUTTON, (HEIGHT - BUTTON) / 2, BUTTON, BUTTON});
  StyleLabel(*_currentSeasonTimer->Text, 28, Engine::TextAlignment::Left);
  StyleLabel(*_standing, 32, Engine::TextAlignment::Left);
}

void SeasonalTournamentController::OnEnabled() {
  const auto refresh = [this](const auto&...) { Refresh(); };
  _listeners.Add(_currentSeasonTimer->Callback, refresh);
  _listeners.Add(_rewardsInfoButton->Clicked, [this] {
    if (_seasonalTournamentEvent) PopupEventRewardList::OpenFor(_seasonalTournamentEvent);
  });
  _listeners.Add(_leaderboardButton->Clicked, [this] { OpenLeaderboard(SeasonOfRanking()); });
  _listeners.Add(EventDelegate::TournamentRewardRedeemed, refresh);
  _listeners.Add(EventDelegate::TournamentLoaded, refresh);
  _listeners.Add(EventDelegate::TournamentSubscribed, refresh);
  _listeners.Add(EventDelegate::TournamentsChanged, refresh);
  _listeners.Add(EventDelegate::BattleModeDropdownActiveEntryChangedEvent,
                 [this](const BattleModeDropdownController::Entry& entry) {
                   RemindOfBattles(entry->GameMode);
                   Refresh();
                 });
}

void SeasonalTournamentController::RefreshSeasonalVisual(StartBattleButtonController& button) {
  _button = button;
  Refresh();
}

// --- The season

void SeasonalTournamentController::Refresh() {
  TournamentEventManager& seasons = TournamentEventManager::Instance();
  const auto ended = seasons.GetEarliestTournamentNotCollected(SEASON);
  const auto running = ended ? nullptr : seasons.GetEarliestTournamentSubscribed(SEASON);
  auto next = ended || running ? nullptr : seasons.GetEarliestTournamentNotSubscribed(SEASON);
  if (next && !next->IsRunning()) next = nullptr;
  _seasonalTournamentEvent = ended ? ended : running ? running : next;
  const bool isBrawl = _modes && _modes->IsBrawlSelected();
  ShowTime();
  ShowStanding();
  const bool isShown = !isBrawl && (_seasonalTournamentEvent || !_standing->GetText().empty());
  _group->Alpha = isShown ? 1 : 0;
  _group->SetInteractable(isShown);
  if (!_button) return;
  const auto set = [this](const char* text, std::function<void()> action) {
    _button->SetText(text);
    _button->SetCallBack(std::move(action));
  };
  if (ended && !isBrawl) {
    const bool isReady = ended->IsRankCalculationDone(NetworkTimer::GetServerTime());
    if (isReady)
      return set("IDS_COLLECT", [&seasons, ended] { seasons.TryToCollectTournamentRewards(*ended); });
  }
  if (next && !isBrawl)
    return set("IDS_NEW_SEASON", [&seasons, next] { seasons.TryToSubscribeToTournament(*next); });
  set(isBrawl ? "IDS_4V4" : "IDS_BATTLE", [this] { StartBattle(); });
}

void SeasonalTournamentController::ShowTime() {
  Timer& timer = *_currentSeasonTimer;
  timer.StopTimer();
  _rewardsInfoButton->Owner().SetActive(bool(_seasonalTournamentEvent));
  if (!_seasonalTournamentEvent) return timer.Text->SetText(Localize("IDS_SEASON_NO_SEASON"));
  const int64_t now = NetworkTimer::GetServerTime();
  const int64_t close = _seasonalTournamentEvent->GetTournamentCloseTimeInMillisec();
  const bool isOver = now >= close;
  const int64_t next = isOver ? close + ITournamentEvent::COMPUTING_DELTA_TIME : close;
  if (next <= now) return timer.Text->SetText(Localize("IDS_SEASON_ENDED"));
  timer.SetPreTextLocId(isOver ? "IDS_COMPUT_RESULT" : "IDS_SEASON_ENDS_IN");
  timer.NetTimer.SetEndIn(next - now, TimeUnit::Millisecond);
  timer.StartTimer();
}

Engine::Ptr<ITournamentEvent> SeasonalTournamentController::SeasonOfRanking() const {
  if (_seasonalTournamentEvent) return _seasonalTournamentEvent;
  Engine::Ptr<ITournamentEvent> last;
  for (const auto& season : TournamentEventManager::Instance().GetTournaments(SEASON)) {
    const bool isLater =
        !last || season->GetTournamentCloseTimeInMillisec() > last->GetTournamentCloseTimeInMillisec();
    if (season->IsOver() && isLater) last = season;
  }
  return last;
}

// The score by which the season ranks; between seasons, the best that the player reached in the last one.
void SeasonalTournamentController::ShowStanding() {
  const auto season = SeasonOfRanking();
  if (!season) return _standing->SetText("");
  const auto& save = PlayerSave::Instance().Get<TournamentSave>();
  const std::string& id = season->TrackingId;
  if (save.GetBattleCount(id) < 1) return _standing->SetText(Localize("IDS_SEASON_NOT_RANKED") + MORE);
  const bool showsBest = !_seasonalTournamentEvent || season->GetSettings().UseHighScoreForRank;
  const int64_t score = showsBest ? save.GetPlayerHighScore(id) : save.GetPlayerCurrentScore(id);
  _standing->SetText(Localize(showsBest ? "IDS_HIGH_SCORE" : "IDS_CURRENT_SCORE") + ": " +
                     std::to_string(score) + MORE);
}

// A badge for those who haven't fought for some days.
void SeasonalTournamentController::RemindOfBattles(GameMode mode) const {
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  const bool isLongAgo = IsReminderDue(GameMode::Seasonal, settings ? settings->PvpPlayReminderDelay : 0);
  if (mode == GameMode::Seasonal && isLongAgo) {
    CallToActionHelper::DispatchPvpPlayReminder();
  } else {
    CallToActionHelper::RemovePvpPlayReminder();
  }
}

// --- Battles

void SeasonalTournamentController::StartBattle() {
  if (_modes && _modes->IsBrawlSelected()) return EnterBrawl();
  GetWorld().Get<VisitedModes>().All.insert(GameMode::Seasonal);
  CallToActionHelper::RemovePvpPlayReminder();
  WarnOfFullRewards({this, [this] { LookForOpponent(); }});
}

// Without a season, too.
void SeasonalTournamentController::LookForOpponent() {
  MatchController& match = MatchController::Instance();
  const bool isInSeason = _seasonalTournamentEvent && _seasonalTournamentEvent->IsRunning() &&
                          _seasonalTournamentEvent->IsSubscribed();
  match.Settings.GameMode = isInSeason ? GameMode::Seasonal : GameMode::Pvp_Legacy;
  if (isInSeason) match.EventId = _seasonalTournamentEvent->TrackingId;
  AskForMatchmaking();
}

}  // namespace Zal
