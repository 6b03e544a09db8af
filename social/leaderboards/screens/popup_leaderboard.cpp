#include "social/leaderboards/screens/popup_leaderboard.h"

#include "analytics/hub/analytics_utilities.h"
#include "core/util/localize.h"
#include "core/util/sprite_constant.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/battle_configuration.h"
#include "events/battle_result_events.h"
#include "events/leaderboard_events.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/player_save.h"
#include "social/alliance/guild_provider.h"
#include "social/friendships/friend_provider.h"
#include "social/leaderboards/leaderboard_provider.h"
#include "ui/tournaments/popup_event_reward_list.h"
#include "ui/tournaments/reward_tier.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/popup_head.h"

namespace Zal {

namespace {

constexpr float MARGIN = 44, GAP = 16, WIDTH = 1080 - 2 * MARGIN;
// Distances from the screen's upper edge.
constexpr float TIME = HEAD_BOTTOM, REWARDS = TIME + 52, REWARDS_HEIGHT = 230, REWARDS_SCALE = 0.66f,
                TABS_TOP = REWARDS + REWARDS_HEIGHT + GAP, TABS_HEIGHT = 96;

constexpr std::pair<const char*, const char*> TAB_NAMES[] = {
    {"_allTab", "IDS_LEADERBOARD_ALL"},
    {"_friendsTab", "IDS_FRIENDS"},
    {"_allianceTab", "IDS_GUILD"},
    {"_lastSeasonTab", "IDS_LEADERBOARD_LAST_SEASON"}};

bool IsSeason(const ITournamentEvent& tournament) { return tournament.GetType() == TournamentType::Seasonal; }

}  // namespace

void PopupLeaderboard::Describe(Fields& fields) {
  fields("_background", _background);
  fields("_picture", _picture);
  fields("_title", _title);
  fields("_timerText", _timerText);
  fields("_carousel", _carousel);
  fields("_rewardListButton", _rewardListButton);
  fields("_closeButton", _closeButton);
  for (size_t i = 0; i < TABS; i++) fields(TAB_NAMES[i].first, _toggles[i]);
  fields("_tabs", _tabs, Engine::OnSameObject{});
  fields("_list", _list);
}

void PopupLeaderboard::ArrangeTemplate() {
  PlaceFromTop(*_picture, MARGIN, HEAD_TOP, {HEAD_BUTTON, HEAD_BUTTON});
  PlaceHead(*_title, *_closeButton);
  PlaceFromTop(*_timerText, MARGIN, TIME, {WIDTH, 44});
  const Engine::Vector2 unscaled{(WIDTH - 260) / REWARDS_SCALE, REWARDS_HEIGHT / REWARDS_SCALE};
  PlaceFromTop(*_carousel, MARGIN, REWARDS + REWARDS_HEIGHT - unscaled.Y, unscaled);  // it shrinks downwards
  _carousel->Owner().LocalScale = {REWARDS_SCALE, REWARDS_SCALE, 1};
  _carousel->SetCaptionSize(30 / REWARDS_SCALE);
  PlaceFromTop(*_rewardListButton, 1080 - MARGIN - 240, REWARDS + 65, {240, 100});
  const float width = (WIDTH - GAP * (TABS - 1)) / TABS;
  for (size_t i = 0; i < TABS; i++) {
    PlaceFromTop(*_toggles[i], MARGIN + float(i) * (width + GAP), TABS_TOP, {width, TABS_HEIGHT});
    _tabs->AddTab(static_cast<Tab>(i), *_toggles[i]);
  }
}

void PopupLeaderboard::OnEnabled() {
  Popup::OnEnabled();
  for (size_t i = 0; i < TABS; i++) SetLabel(*_toggles[i], Localize(TAB_NAMES[i].second));
  SetLabel(*_rewardListButton, Localize("IDS_TOURNAMENT_REWARDS_TITLE"));
  CloseOnClick(_closeButton);
  _listeners.Add(_rewardListButton->Clicked, [this] { PopupEventRewardList::OpenFor(_tournament); });
  _listeners.Add(_tabs->Selected, this, &PopupLeaderboard::ShowTab);
  // What is over changes no more.
  _listeners.Add(_timerText->Callback, [this] {
    ShowTime();
    ShowTab(_tabs->Current());
  });
}

void PopupLeaderboard::OnDisabled() {
  ReportOpened();
  _following.Clear();
  EventDelegate::FireLeaderboardClosed();
}

void PopupLeaderboard::SetPopupParameters(const Parameters& parameters) {
  _tournament = parameters.getParam(LeaderboardPopups::TOURNAMENT_EVENT);
  _championship = parameters.getParam(LeaderboardPopups::CHAMPIONSHIP_ID);
  _championshipTime = parameters.getParam(LeaderboardPopups::CHAMPIONSHIP_TIME);
  if (_tournament) EventDelegate::FireRefreshLeaderboardEvent(_tournament->TrackingId);
  const bool isSeason = _tournament && IsSeason(*_tournament);
  const auto title = _tournament ? Localize(_tournament->GetSettings().TournamentTitle)
                                 : parameters.getParam(LeaderboardPopups::TITLE);
  _title->SetText(title.empty() ? Localize("IDS_LEADERBOARD") : title);
  for (const auto& toggle : _toggles) toggle->Owner().SetActive(isSeason);
  _toggles[size_t(Tab::LastSeason)]->Owner().SetActive(isSeason && _tournament->PreviousLeaderboardId > 0);
  _carousel->Owner().SetActive(bool(_tournament));
  _rewardListButton->Owner().SetActive(bool(_tournament));
  FillBelow(*_list, isSeason ? TABS_TOP + TABS_HEIGHT + GAP : _tournament ? TABS_TOP : REWARDS);
  Engine::RectOf(*_list).SetOffsetMin({MARGIN, GAP});
  Engine::RectOf(*_list).SetOffsetMax({-MARGIN, Engine::RectOf(*_list).OffsetMax().Y});
  const std::string picture = _tournament ? _tournament->GetSettings().TournamentImage : "";
  _picture->Owner().SetActive(!picture.empty());
  if (!picture.empty()) _picture->LoadFromCdn(picture);
  ShowTime();
  ShowTab(_tabs->Current());
}

void PopupLeaderboard::ShowTime() {
  const int64_t left =
      _tournament ? _tournament->GetTournamentCloseTimeInMillisec() - NetworkTimer::GetServerTime() : 0;
  _timerText->Owner().SetActive(left > 0);
  if (left <= 0) return;
  _timerText->SetPreTextLocId("IDS_EXPIRES_IN");
  _timerText->NetTimer.SetEndIn(left, TimeUnit::Millisecond);
  _timerText->StartTimer();
}

LeaderboardContent PopupLeaderboard::MakeContent(int64_t leaderboard) const {
  LeaderboardProvider& provider = LeaderboardProvider::Instance();
  if (!_tournament)
    return {.Leaderboard = provider.Get(leaderboard, LeaderboardType::Guild),
            .IsFinal = _championshipTime != ChampionshipTime::Running};
  const bool isCurrent = leaderboard == _tournament->CurrentLeaderboardId;
  LeaderboardContent content{.Leaderboard = provider.Get(leaderboard),
                             .IsFinal = !isCurrent || _tournament->IsOver()};
  content.ScoreSymbol =
      std::string(IsSeason(*_tournament) ? SpriteConstant::SPRITE_7_TROPHY : SpriteConstant::SPRITE_MEDAL) +
      " ";
  if (const auto data = _tournament->GetTournamentData(); data && !IsSeason(*_tournament))
    content.Medal = data->GetMedalIcon();
  if (!IsSeason(*_tournament) || !TournamentEventManager::Instance().IsEliteArenaEnabled()) return content;
  content.IsElite = [](const LeaderboardEntry& standing) {
    return DataManager::Instance().MeetsEliteArenaRequirements(standing.Score, standing.Rank);
  };
  // Who is in the elite arena sees how the others there have fought.
  if (!isCurrent || _tournament->EliteArenaWinLossLeaderboardId < 1 ||
      !TournamentEventManager::Instance().IsSubscribedToEliteArena() ||
      !content.IsElite(provider.GetPlayerEntry(leaderboard)))
    return content;
  content.EliteBattles = provider.Get(_tournament->EliteArenaWinLossLeaderboardId);
  if (const auto battles = GetConfiguration<BattleConfiguration>())
    content.FirstPageSize = battles->EliteArenaLeaderboardPlayerCount;
  return content;
}

void PopupLeaderboard::ShowTab(Tab tab) {
  if (!_tournament && _championship == 0) return;
  const bool isLast = tab == Tab::LastSeason;
  if (isLast != _isLastSeason) ReportOpened();
  _isLastSeason = isLast;
  _following.Clear();
  const LeaderboardContent content = MakeContent(!_tournament ? _championship
                                                 : isLast     ? _tournament->PreviousLeaderboardId
                                                              : _tournament->CurrentLeaderboardId);
  if (tab == Tab::Friends) {
    _list->ShowAmong(FriendProvider::Instance().GetAccountIds(FriendProvider::FriendshipStatus::Confirmed),
                     content);
  } else if (tab == Tab::Alliance) {
    _list->ShowAmong(GuildProvider::Instance().AccountIds(), content);
  } else {
    _list->Show(content);
  }
  if (!_tournament) return;
  _following.Add(content.Leaderboard->Refreshed, [this] { ShowReward(); });
  ShowReward();
}

void PopupLeaderboard::ShowReward() {
  const int64_t rank = LeaderboardProvider::Instance().GetPlayerEntry(_tournament->CurrentLeaderboardId).Rank;
  _carousel->SetupRewardPreview(*_tournament, GetScoreForRewards(*_tournament), rank);
}

// Whose profiles the player has opened in the season that he leaves.
void PopupLeaderboard::ReportOpened() {
  if (!_tournament && _championship == 0) return;
  std::vector<std::string> ids, ranks;
  for (const auto& [account, rank] : _list->TakeOpened()) {
    ids.push_back(std::to_string(account));
    ranks.push_back(std::to_string(rank));
  }
  const char* const type =
      !_tournament ? _championshipTime == ChampionshipTime::Former ? "previous_alliance" : "alliance"
      : !IsSeason(*_tournament) ? "live_ops"
      : _isLastSeason           ? "previous_regular"
                                : "regular";
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::LeaderboardOpen,
                               {{"leader_ids", ids}, {"leader_ranks", ranks}, {"leaderboard_type", type}});
}

}  // namespace Zal
