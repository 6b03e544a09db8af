#include "ui/tournaments/popup_tournament_detail.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "commands/tournaments/tournament_creature.h"
#include "commands/tournaments/tournament_save.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "creatures/cards/creature_ways.h"
#include "creatures/cards/other_icon_controllers.h"
#include "data/manager/data_manager.h"
#include "data/records/settings/game_mode_static_data.h"
#include "engine/interface/layout_element.h"
#include "events/battle_tab_events.h"
#include "events/team_selection_events.h"
#include "features/matchmaking/matchmaking_commands.h"
#include "features/navigation/navigation_steps.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/player_save.h"
#include "social/leaderboards/leaderboard_provider.h"
#include "social/leaderboards/open_leaderboard.h"
#include "ui/popups/announcements/tournament_popups.h"
#include "ui/popups/popup_manager.h"
#include "ui/tournaments/popup_edit_team.h"
#include "ui/tournaments/popup_event_reward_list.h"
#include "ui/tournaments/popup_tournament_list.h"
#include "ui/tournaments/popup_tournament_rules_details.h"
#include "ui/tournaments/reward_tier.h"
#include "ui/tournaments/tournament_team.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/hold_event_trigger.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;

namespace {

constexpr int32_t TEAM_SIZE = 8;
constexpr float LINE = 820;  // the dialog's width within its margins
constexpr float HEAD = 84, LEVEL = 36;
constexpr const char* LEVEL_NAME = "Level";

// As the ranking has it, which is newer than the save; 0 for who has none.
int64_t RankIn(const ITournamentEvent& tournament) {
  const LeaderboardEntry entry =
      LeaderboardProvider::IsValid()
          ? LeaderboardProvider::Instance().GetPlayerEntry(tournament.CurrentLeaderboardId)
          : LeaderboardEntry();
  return entry.IsRanked() ? entry.Rank
                          : PlayerSave::Instance().Get<TournamentSave>().GetPlayerRank(tournament.TrackingId);
}

// Some begin with a score of their own.
void ShowStartingScore(const ITournamentEvent& tournament, int64_t score, int64_t alliancePoints) {
  using Popup = PopupTournamentStartingScore;
  const auto arena = DataManager::Instance().GetMyAccountCurrentArenaData();
  const auto parameters = New<Parameters>();
  parameters->addParam(Popup::CURRENT_TROPHY, PlayerSave::Instance().PlayerStatus->Trophies);
  parameters->addParam(Popup::CURRENT_ARENA, arena ? arena->LocalizedKeyName : "");
  parameters->addParam(Popup::STARTING_SCORE, score);
  parameters->addParam(Popup::STARTING_AP, alliancePoints);
  parameters->addParam(Popup::BACKGROUND_IMAGE, tournament.GetSettings().TournamentBigImage);
  Popup::OpenPopup(parameters);
}

}  // namespace

void PopupTournamentDetail::OpenPopup(const Engine::Ptr<Parameters>& parameters) {
  if (parameters && parameters->hasParam(TOURNAMENT_EVENT))
    return PopupManager::Instance().Show(POPUP_ID, parameters);
  LogWrapper::LogError("Missing parameters TOURNAMENT_EVENT");
  LogWrapper::Log("Cant Open PopupTournamentDetailPopup INVALID parameters");
}

void PopupTournamentDetail::OpenFor(const Engine::Ptr<ITournamentEvent>& tournament) {
  const auto parameters = New<Parameters>();
  parameters->addParam(TOURNAMENT_EVENT, tournament);
  OpenPopup(parameters);
}

void PopupTournamentDetail::GoToRunning(const DataLink<TournamentData>& meant) {
  const TournamentEventManager& all = TournamentEventManager::Instance();
  auto tournaments = all.GetAllActiveTournaments(TournamentType::SpecialEvent);
  if (const Engine::Ptr<ITournamentData> record = meant.GetNoWarning())
    std::erase_if(tournaments, [&](const auto& each) { return each->GetTournamentData() != record; });
  const auto running = TournamentEventManager::GetEarliestTournamentEnd(tournaments);
  if (!running || !PlayerSave::Instance().IsTournamentEnabled()) return TournamentPopupNavigation::Perform();
  BattleTabNavigationHelper::Perform();
  OpenFor(running);
}

void PopupTournamentDetail::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_picture", _picture);
  fields("_timerText", _timerText);
  fields("_standing", _standing);
  fields("_allianceBonus", _allianceBonus);
  fields("_description", _description);
  fields("_carousel", _carousel);
  fields("_rules", _rules);
  fields("_team", _team, Engine::Count{TEAM_SIZE});
  fields("_errorMessage", _errorMessage);
  fields("_editButton", _editButton);
  fields("_rulesDescriptionButton", _rulesDescriptionButton);
  fields("_rewardListButton", _rewardListButton);
  fields("_leaderboardButton", _leaderboardButton);
  fields("_startButton", _startButton);
  fields("_closeButton", _closeButton);
}

// Eight heads fit in a row, so that the whole dialog fits on the screen. The standing, the rules and the prizes have a line
// each: the team isn't among what one can win.
void PopupTournamentDetail::ArrangeTemplate() {
  for (Engine::SceneObject* line : {&_standing->Owner(), &_rules->Owner(), &_carousel->Owner()})
    line->Add<Engine::LayoutElement>().PreferredWidth = LINE;
  _carousel->SetCaptionWidth(LINE);
  // Beside the heading, where it takes no room.
  _picture->Owner().SetParent(&_title->Owner(), Engine::KeepPlace::Local);
  PutPart(_picture->Owner(), {-LINE / 2 + 40, 0}, {92, 92});
  for (const auto& head : _team) {
    head->Owner().Add<Engine::LayoutElement>().Prefer({HEAD, HEAD + LEVEL});
    head->Owner().Add<HoldEventTrigger>();
    auto& level = head->Owner().AddChild(LEVEL_NAME).Add<Text>();
    PutPart(level.Owner(), {0, -HEAD / 2}, {HEAD, LEVEL});
    StyleLabel(level, 30, Engine::TextAlignment::Centre);
    level.IsBold = true;
  }
}

void PopupTournamentDetail::OnEnabled() {
  Popup::OnEnabled();
  SetLabel(*_editButton, Localize("IDS_TOURNAMENT_EDIT_TEAM"));
  SetLabel(*_rulesDescriptionButton, Localize("IDS_TOURNAMENT_RULES"));
  SetLabel(*_rewardListButton, Localize("IDS_TOURNAMENT_REWARDS_TITLE"));
  SetLabel(*_leaderboardButton, Localize("IDS_LEADERBOARD"));
  CloseOnClick(_closeButton, &PopupTournamentListController::Open);
  SetBackAction([this] { CloseThen(&PopupTournamentListController::Open); });
  _listeners.Add(_startButton->Clicked, [this] {
    if (const Action action = _action) action();
  });
  _listeners.Add(_editButton->Clicked, [this] { PopupEditTeam::OpenFor(_tournamentEvent); });
  _listeners.Add(_rulesDescriptionButton->Clicked, [this] { OpenRules(); });
  _listeners.Add(_rewardListButton->Clicked, [this] { PopupEventRewardList::OpenFor(_tournamentEvent); });
  _listeners.Add(_leaderboardButton->Clicked, [this] { OpenLeaderboard(_tournamentEvent); });
  _listeners.Add(_timerText->Callback, [this] {
    Refresh();
    RefreshRanking();  // it begins, ends, or has been computed
  });
  _listeners.Add(EventDelegate::TeamEdited, this, &PopupTournamentDetail::Refresh);
  _listeners.Add(EventDelegate::TournamentLoaded, this, &PopupTournamentDetail::Refresh);
  _listeners.Add(EventDelegate::TournamentSubscribed,
                 [this](const Engine::Ptr<ITournamentEvent>& entered, int64_t score, int64_t points) {
                   Refresh();
                   if (entered == _tournamentEvent && score > 0) ShowStartingScore(*entered, score, points);
                 });
}

void PopupTournamentDetail::SetPopupParameters(const Parameters& parameters) {
  _tournamentEvent = parameters.getParam(TOURNAMENT_EVENT);
  const TournamentSettings& settings = _tournamentEvent->GetSettings();
  _title->SetText(Localize(settings.TournamentTitle));
  _description->SetText(settings.TournamentDescription.empty() ? ""
                                                               : Localize(settings.TournamentDescription));
  _picture->Owner().SetActive(!settings.TournamentImage.empty());
  if (!settings.TournamentImage.empty()) _picture->LoadFromCdn(settings.TournamentImage);
  AskForRank();
  Refresh();
  if (!_tournamentEvent->IsOver()) {
    ExplainMilestoneFlooring(_tournamentEvent->GetHighestMilestoneCreatureLevelAllowed(),
                             TournamentTeam(*_tournamentEvent).GetCreatures());
  }
}

void PopupTournamentDetail::AskForRank() {
  if (!LeaderboardProvider::IsValid() || _tournamentEvent->CurrentLeaderboardId < 1) return;
  const auto ranks = LeaderboardProvider::Instance().Get(_tournamentEvent->CurrentLeaderboardId);
  _listeners.Add(ranks->Refreshed, this, &PopupTournamentDetail::ShowStanding);
  RefreshRanking();
}

void PopupTournamentDetail::RefreshRanking() {
  if (!_tournamentEvent || !LeaderboardProvider::IsValid() || _tournamentEvent->CurrentLeaderboardId < 1)
    return;
  LeaderboardProvider::Instance().Get(_tournamentEvent->CurrentLeaderboardId)->Refresh(true);
}

void PopupTournamentDetail::Refresh() {
  if (!_tournamentEvent) return;
  const TournamentTeam team(*_tournamentEvent);
  ShowStanding();
  _allianceBonus->Show(*_tournamentEvent);
  ShowTime();
  ShowTeam(team);
  ShowAction(team);
}

void PopupTournamentDetail::ShowStanding() {
  const auto& save = PlayerSave::Instance().Get<TournamentSave>();
  const int64_t score = save.GetPlayerScore(*_tournamentEvent), rank = RankIn(*_tournamentEvent);
  const std::string place = rank < 1 ? "---" : std::to_string(rank);
  _standing->SetText(Localize("IDS_TOURNAMENT_STANDING", {score, place}));
  _carousel->SetupRewardPreview(*_tournamentEvent, GetScoreForRewards(*_tournamentEvent), rank);
}

// Until the opening, the close, or the ranks.
void PopupTournamentDetail::ShowTime() {
  const int64_t now = NetworkTimer::GetServerTime();
  const ITournamentEvent& tournament = *_tournamentEvent;
  const bool isOpen = now >= tournament.GetTournamentOpenTimeInMillisec();
  const int64_t next = !isOpen                ? tournament.GetTournamentOpenTimeInMillisec()
                       : !tournament.IsOver() ? tournament.GetTournamentCloseTimeInMillisec()
                                              : tournament.GetTournamentCloseTimeInMillisec() +
                                                    ITournamentEvent::COMPUTING_DELTA_TIME;
  _timerText->StopTimer();
  _timerText->Owner().SetActive(next > now);
  if (next <= now) return;
  _timerText->SetPreTextLocId(!isOpen                ? "IDS_STARTS_IN"
                              : !tournament.IsOver() ? "IDS_EXPIRES_IN"
                                                     : "IDS_COMPUT_RESULT");
  _timerText->NetTimer.SetEndIn(next - now, TimeUnit::Millisecond);
  _timerText->StartTimer();
}

void PopupTournamentDetail::ShowTeam(const TournamentTeam& team) {
  std::vector<BattleRestrictionView::Rule> rules = team.GetRules();
  for (const auto& adjustment : GetAdjustments()) rules.push_back(adjustment);
  _rules->SetupShortView(rules, [&team](const auto& rule) { return team.IsMet(rule); });
  const auto& creatures = team.GetCreatures();
  _teamListeners.Clear();
  for (size_t place = 0; place < _team.size(); place++) {
    _team[place]->Owner().SetActive(place < creatures.size());
    if (place >= creatures.size()) continue;
    _team[place]->ShowCreature(*creatures[place]->Data);
    const auto fighter = AsInTournament(*creatures[place], *_tournamentEvent);
    _team[place]->Owner().FindChild(LEVEL_NAME)->Get<Text>()->SetText(std::to_string(fighter->Level));
    _teamListeners.Add(_team[place]->Owner().Get<HoldEventTrigger>()->Tapped,
                       [fighter] { CreatureWays::ShowTooltip(fighter); });
    _team[place]->SetAlpha(team.IsInvalid(*creatures[place]) ? 0.4f : 1);
  }
  const std::string fault = _tournamentEvent->IsOver() ? "" : team.GetFault();
  _errorMessage->Owner().SetActive(!fault.empty());
  _errorMessage->SetText(fault);
  _editButton->SetInteractable(!_tournamentEvent->IsOver());
}

std::vector<BattleRestrictionView::Rule> PopupTournamentDetail::GetAdjustments() const {
  const auto mode = DataManager::Instance().GetGameModeStaticData(GameMode::Tournament);
  if (!mode || !_tournamentEvent->GetLevelRestriction()) return {};
  const auto level = New<SetLevelData>();
  level->LevelAdjustment = mode->CreatureLevelAdjustment;
  return {level};
}

void PopupTournamentDetail::OpenRules() const {
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupTournamentRulesDetails::TOURNAMENT_RULES, _tournamentEvent->GetAllRules());
  parameters->addParam(PopupTournamentRulesDetails::TOURNAMENT_ADJUSTMENT, GetAdjustments());
  PopupTournamentRulesDetails::OpenPopup(parameters);
}

// --- What the player can do

void PopupTournamentDetail::SetAction(const std::string& label, Action action) {
  _action = std::move(action);
  SetLabel(*_startButton, label);
  _startButton->SetInteractable(bool(_action));
}

void PopupTournamentDetail::ShowAction(const TournamentTeam& team) {
  const auto tournament = _tournamentEvent;
  TournamentEventManager& tournaments = TournamentEventManager::Instance();
  if (tournament->IsOver()) {
    const bool canCollect = tournament->IsSubscribed() && !tournament->HasCollectedReward();
    if (!canCollect) return SetAction(Localize("IDS_ENDED"), nullptr);
    const bool isReady = tournament->IsRankCalculationDone(NetworkTimer::GetServerTime());
    return SetAction(Localize("IDS_COLLECT"), isReady ? Action([this, tournament, &tournaments] {
                       tournaments.TryToCollectTournamentRewards(*tournament);
                       ClosePopup();
                     })
                                                      : nullptr);
  }
  const bool canPlay = tournament->IsRunning() && team.IsValid();
  if (tournament->IsSubscribed())
    return SetAction(Localize("IDS_BATTLE"), canPlay ? Action([this] { StartBattle(); }) : nullptr);
  const auto data = tournament->GetTournamentData();
  const auto cost = data ? data->GetCost() : nullptr;
  const bool canEnter = canPlay && (!cost || cost->CanBuy());
  SetAction(Localize("IDS_TOURNAMENT_ENTER") + (cost ? "  " + cost->GetCostString() : ""),
            canEnter
                ? Action([tournament, &tournaments] { tournaments.TryToSubscribeToTournament(*tournament); })
                : nullptr);
}

// Who may not fight yet is told so, and can go on using the popup.
void PopupTournamentDetail::StartBattle() {
  if (!PlayerSave::Instance().IsPvpUnlocked())
    return ToasterNotificationCenter::Instance().Post("IDS_TOASTER_TTE_PVP_NOT_UNLOCKED");
  MatchController& match = MatchController::Instance();
  match.Settings.GameMode = GameMode::Tournament;
  match.EventId = _tournamentEvent->TrackingId;
  ClosePopup();
  AskForMatchmaking();
}

}  // namespace Zal
