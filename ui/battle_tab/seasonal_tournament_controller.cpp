#include "ui/battle_tab/seasonal_tournament_controller.h"

#include "battle/match/match_controller.h"
#include "commands/framework/command_ids.h"
#include "commands/player/type_amount.h"
#include "commands/rewards/reward.h"
#include "core/util/localize.h"
#include "creatures/cards/card_parts.h"
#include "data/framework/assets_manager.h"
#include "data/records/settings/game_settings_configuration.h"
#include "events/battle_tab_events.h"
#include "events/command_events.h"
#include "features/live_events/brawl_event_manager.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/player_save.h"
#include "ui/battle_tab/full_rewards_warning.h"
#include "ui/popups/popup_manager.h"
#include "ui/team_selection/brawl_initialize_strategy.h"
#include "ui/team_selection/start_brawl.h"
#include "ui/tournaments/popup_event_reward_list.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;
using Team = std::vector<std::string>;

namespace {

constexpr auto SEASON = TournamentType::Seasonal;
constexpr int64_t DAY = 24 * 3'600'000;

bool s_hasFoughtInThisSession = false;

}  // namespace

void SeasonalTournamentController::Describe(Engine::Fields& fields) {
  fields("_currentSeasonTimer", _currentSeasonTimer);
  fields("_infoButton", _infoButton);
  fields("_modes", _modes, Engine::LeftEmpty{});
}

void SeasonalTournamentController::ArrangeTemplate() {
  PlacePart(*_currentSeasonTimer, {0, 0, WIDTH - HEIGHT - 8, HEIGHT});
  PlacePart(*_infoButton, {WIDTH - HEIGHT, 0, HEIGHT, HEIGHT});
  StyleLabel(*_currentSeasonTimer->Text, 32, Engine::TextAlignment::Left);
}

void SeasonalTournamentController::OnEnabled() {
  const auto refresh = [this](const auto&...) { Refresh(); };
  _listeners.Add(_currentSeasonTimer->Callback, refresh);
  _listeners.Add(_infoButton->Clicked, [this] {
    if (_seasonalTournamentEvent) PopupEventRewardList::OpenFor(_seasonalTournamentEvent);
  });
  _listeners.Add(EventDelegate::TournamentRewardRedeemed, refresh);
  _listeners.Add(EventDelegate::TournamentLoaded, refresh);
  _listeners.Add(EventDelegate::TournamentSubscribed, refresh);
  _listeners.Add(EventDelegate::TournamentEventStarted, refresh);
  _listeners.Add(EventDelegate::BrawlCrestConvertedEvent, [](const Ptr<TypeAmount>& crests,
                                                             const std::vector<Ptr<Reward>>& rewards) {
    if (rewards.empty()) return;
    ToasterNotificationCenter::Instance().PostLocalizedText(
        Localize("IDS_BRAWL_CRESTS_CONVERTED", {crests->ResourceAmount, rewards.front()->GetRewardAmount()}));
  });
  _listeners.Add(EventDelegate::BattleModeDropdownActiveEntryChangedEvent,
                 [this](const BattleModeDropdownController::Entry& entry) {
                   RemindOfBattles(entry->GameMode);
                   Refresh();
                 });
}

void SeasonalTournamentController::RefreshSeasonalVisual(StartBattleButtonController& button,
                                                         std::function<void()> startBattle) {
  _button = button;
  _startBattle = std::move(startBattle);
  Refresh();
}

// --- The season

void SeasonalTournamentController::Refresh() {
  TournamentEventManager& seasons = TournamentEventManager::Instance();
  if (_seasonalTournamentEvent && !_seasonalTournamentEvent->Actual.IsActive())
    seasons.RemoveTournamentEventFromListUponExpire(_seasonalTournamentEvent);
  const auto ended = seasons.GetEarliestTournamentNotCollected(SEASON);
  const auto running = ended ? nullptr : seasons.GetEarliestTournamentSubscribed(SEASON);
  auto next = ended || running ? nullptr : seasons.GetEarliestTournamentNotSubscribed(SEASON);
  if (next && !next->IsRunning()) next = nullptr;
  _seasonalTournamentEvent = ended ? ended : running ? running : next;
  ShowTime();
  if (!_button) return;
  const auto set = [this](const char* text, std::function<void()> action) {
    _button->SetText(text);
    _button->SetCallBack(std::move(action));
  };
  const bool isBrawl = _modes && _modes->IsBrawlSelected();
  if (ended && !isBrawl) {
    const bool isReady = ended->IsRankCalculationDone(NetworkTimer::GetServerTime());
    if (isReady)
      return set("IDS_COLLECT", [&seasons, ended] { seasons.TryToCollectTournamentRewards(*ended); });
  }
  if (next && !isBrawl)
    return set("IDS_NEW_SEASON", [&seasons, next] { seasons.TryToSubscribeToTournament(*next); });
  set("IDS_BATTLE", [this] { StartBattle(); });
}

void SeasonalTournamentController::ShowTime() {
  Timer& timer = *_currentSeasonTimer;
  timer.StopTimer();
  _infoButton->Owner().SetActive(bool(_seasonalTournamentEvent));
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

// A badge for those who haven't fought for some days.
void SeasonalTournamentController::RemindOfBattles(GameMode mode) const {
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  const int64_t last =
      PlayerSave::Instance().PlayerStatus->GetLastPlayedTimestampForGameMode(GameMode::Seasonal);
  const int32_t days = settings ? settings->PvpPlayReminderDelay : 0;
  const bool isLongAgo = days > 0 && NetworkTimer::GetServerTime() - last >= days * DAY;
  mode == GameMode::Seasonal && !s_hasFoughtInThisSession && isLongAgo
      ? CallToActionHelper::DispatchPvpPlayReminder()
      : CallToActionHelper::RemovePvpPlayReminder();
}

// --- Battles

void SeasonalTournamentController::PrepareBattle() const {
  MatchController& match = MatchController::Instance();
  const bool isInSeason = _seasonalTournamentEvent && _seasonalTournamentEvent->IsRunning() &&
                          _seasonalTournamentEvent->IsSubscribed();
  match.Settings.GameMode = isInSeason ? GameMode::Seasonal : GameMode::Pvp_Legacy;
  if (isInSeason) match.EventId = _seasonalTournamentEvent->TrackingId;
}

void SeasonalTournamentController::StartBattle() {
  if (_modes && _modes->IsBrawlSelected()) return StartBrawlBattleFlow();
  s_hasFoughtInThisSession = true;
  CallToActionHelper::RemovePvpPlayReminder();
  if (_startBattle) WarnOfFullRewards(_startBattle);
}

// Whoever doesn't know brawls yet reads what they are first.
void SeasonalTournamentController::StartBrawlBattleFlow() {
  const auto brawl = BrawlEventManager::Instance().GetEarliestRunningBrawlEvent();
  if (!brawl) return;
  // A new season of brawls exchanges the crests of the old one. The player needn't wait for that.
  const auto conversion = GlimraEventManager::Instance().GetActiveEvent<BrawlCrestConversionEvent>();
  if (conversion &&
      conversion->TrackingId != PlayerSave::Instance().PlayerStatus->BrawlCrestConversionEventId)
    EventDelegate::OnExecuteDefaultCommand(CommandIds::BRAWL_CREST_CONVERSION);
  if (PlayerSave::Instance().PlayerStatus->HasSeenBrawlInfoPopup) return StartBrawl(brawl);
  EventDelegate::OnExecuteDefaultCommand(CommandIds::SET_HAS_SEEN_BRAWL_INFO);
  BrawlInitializeStrategy(brawl).OnInfoButtonClicked();
}

}  // namespace Zal
