#include "social/championship/popup_alliance_championship.h"

#include <algorithm>

#include "base/values/text.h"
#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/framework/running_game.h"
#include "events/battle_tab_events.h"
#include "events/championship_events.h"
#include "events/chat_events.h"
#include "events/friend_events.h"
#include "session/time/network_timer.h"
#include "social/alliance/guild_provider.h"
#include "social/known_names.h"
#include "social/leaderboards/open_leaderboard.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/popup_head.h"
#include "ui/widgets/scrolled_list.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr float MARGIN = 44, WIDTH = 992, GAP = 20, LINE = 56, ACTIONS = 96;
constexpr float TIME = HEAD_BOTTOM + GAP, POINTS = TIME + LINE + GAP, BAR = POINTS + LINE + GAP,
                TIERS = BAR + 40 + GAP, BUTTONS = TIERS + ChampionshipTierTile::HEIGHT + GAP,
                LIST = BUTTONS + ACTIONS + GAP;

}  // namespace

void PopupAllianceChampionship::Open() {
  if (!GuildProvider::Instance().HasGuild()) return;
  if (AllianceChampionshipManager::Current()) return void(PopupManager::Instance().Show(POPUP_ID));
  ToasterNotificationCenter::Instance().Post("IDS_CHAMPIONSHIP_TOOLTIP");
}

void PopupAllianceChampionship::Describe(Fields& fields) {
  fields("_background", _background);
  fields("_title", _title);
  fields("_hint", _hint);
  fields("_timerText", _timerText);
  fields("_scoreText", _scoreText);
  fields("_scoreBar", _scoreBar);
  fields("_tiers", _tiers);
  fields("_collectButton", _collectButton);
  fields("_rankingButton", _rankingButton);
  fields("_formerButton", _formerButton);
  fields("_tournamentsButton", _tournamentsButton);
  fields("_scrollRect", _scrollRect);
  fields("_closeButton", _closeButton);
}

void PopupAllianceChampionship::ArrangeTemplate() {
  PlaceHead(*_title, *_closeButton);
  PlaceFromTop(*_timerText, MARGIN, TIME, {WIDTH, LINE});
  PlaceFromTop(*_hint, MARGIN, TIME, {WIDTH, LINE});
  PlaceFromTop(*_scoreText, MARGIN, POINTS, {WIDTH, LINE});
  for (const auto& text : {_hint, _scoreText}) text->Alignment = Engine::TextAlignment::Centre;
  _scoreText->FontSize = 40;
  _scoreText->IsBold = true;
  PlaceFromTop(*_scoreBar, MARGIN, BAR, {WIDTH, 40});
  PlaceFromTop(Engine::RectOf(*_tiers), MARGIN, TIERS, {WIDTH, ChampionshipTierTile::HEIGHT});
  // Side by side with others, buttons of a screen would be tiles with symbols.
  Engine::SceneObject& links = Owner().AddChild("Links");
  Engine::RectOf(links).Stretch();
  for (const auto& button : {_rankingButton, _formerButton})
    button->Owner().SetParent(&links, Engine::KeepPlace::Local);
  PlaceFromTop(*_rankingButton, MARGIN, BUTTONS, {(WIDTH - GAP) / 2, ACTIONS});
  PlaceFromTop(*_formerButton, MARGIN + (WIDTH + GAP) / 2, BUTTONS, {(WIDTH - GAP) / 2, ACTIONS});
  for (const auto& button : {_collectButton, _tournamentsButton}) PlacePart(*button, {190, MARGIN, 700, 110});
  Engine::RectTransform& list = Engine::RectOf(*_scrollRect);
  list.Stretch();
  list.SetOffsetMin({MARGIN, MARGIN + 110 + GAP});
  list.SetOffsetMax({-MARGIN, -LIST});
  _scrollRect->ScrollsHorizontally = false;
}

void PopupAllianceChampionship::OnCreated() { _container = BeginAtTop(*_scrollRect); }

void PopupAllianceChampionship::OnEnabled() {
  Popup::OnEnabled();
  _isFormer = false;
  _timerText->SetPreTextLocId("IDS_ALLIANCE_SEASON_ENDS");
  CloseOnClick(_closeButton);
  SetLabel(*_collectButton, Localize("IDS_COLLECT"));
  SetLabel(*_rankingButton, Localize("IDS_CHAMPIONSHIP_RANKING"));
  SetLabel(*_tournamentsButton, Localize("IDS_TOURNAMENTS"));
  _listeners.Add(_collectButton->Clicked, [this] { Start(Collect()); });
  _listeners.Add(_rankingButton->Clicked, [this] {
    const bool isOver = _championship->IsChampionshipOver(NetworkTimer::GetServerTime());
    OpenAllianceLeaderboard(ScoreId(), Localize("IDS_CHAMPIONSHIP_ALLIANCE"),
                            _isFormer ? ChampionshipTime::Former
                            : isOver  ? ChampionshipTime::Over
                                      : ChampionshipTime::Running);
  });
  _listeners.Add(_formerButton->Clicked, [this] {
    _isFormer = !_isFormer;
    Refresh();
  });
  _listeners.Add(_tournamentsButton->Clicked, [] {
    PopupManager::Instance().CloseAllPopup();  // their list may lie below
    EventDelegate::FireOpenTournamentMenu();
  });
  _listeners.Add(_timerText->Callback, this, &PopupAllianceChampionship::Refresh);
  _listeners.Add(AllianceChampionshipManager::Instance().Changed, this, &PopupAllianceChampionship::Refresh);
  _listeners.Add(EventDelegate::GuildInformationChanged, this, &PopupAllianceChampionship::Refresh);
  _listeners.Add(EventDelegate::ChatMissingInfoFetched, this, &PopupAllianceChampionship::Refresh);
  _listeners.Add(EventDelegate::PresenceStatusChanged, [this](int64_t, PresenceStatus) { Refresh(); });
  Refresh();
}

int64_t PopupAllianceChampionship::ScoreId() const {
  return _isFormer ? _championship->PreviousLeaderboardId : _championship->CurrentLeaderboardId;
}

void PopupAllianceChampionship::Refresh() {
  AllianceChampionshipManager& manager = AllianceChampionshipManager::Instance();
  _championship = AllianceChampionshipManager::Current();
  // It is over and collected, or the player was removed from his alliance.
  if (!_championship || !GuildProvider::Instance().HasGuild()) return ClosePopup();
  manager.RefreshStanding(ScoreId());
  const Standing* const standing = manager.FindStanding(ScoreId());
  const int64_t points = standing ? standing->Points.TotalScore : 0;
  _title->SetText(Localize(_isFormer ? "IDS_CHAMPIONSHIP_FORMER" : "IDS_CHAMPIONSHIP_ALLIANCE"));
  SetLabel(*_formerButton, Localize(_isFormer ? "IDS_CHAMPIONSHIP_PRESENT" : "IDS_CHAMPIONSHIP_FORMER"));
  ShowTime();
  _scoreBar->Owner().SetActive(!_isFormer);
  if (_isFormer) {
    ShowFormer(standing);
  } else {
    ShowPoints(points);
    ShowTiers(points);
  }
  ShowContributors(standing);
  const bool canCollect = !_isFormer && AllianceChampionshipManager::CanCollect(*_championship);
  _collectButton->Owner().SetActive(canCollect);
  _tournamentsButton->Owner().SetActive(!canCollect);
}

void PopupAllianceChampionship::ShowTime() {
  const int64_t left =
      _championship->GetTournamentEndDate().ToUnixMilliseconds() - NetworkTimer::GetServerTime();
  const bool isRunning = !_isFormer && left > 0;
  _timerText->Owner().SetActive(isRunning);
  _hint->Owner().SetActive(!isRunning);
  _hint->SetText(Localize("IDS_CHAMPIONSHIP_OVER"));
  if (!isRunning) return;
  _timerText->NetTimer.SetEndIn(left, TimeUnit::Millisecond);
  _timerText->StartTimer();
}

void PopupAllianceChampionship::ShowPoints(int64_t points) {
  const auto tiers = _championship->GetChampionshipTierBracket();
  _points.Show(*this, ScoreId(), points, [this, tiers](int64_t shown) {
    _scoreText->SetText(
        Localize("IDS_CHAMPIONSHIP_POINTS", {TextOfNumber(shown), tiers->GetTierIndex(shown) + 1}));
    _scoreBar->SetNormalisedValue(tiers->GetShareOfNextTier(shown));
  });
}

// What the alliance had reached in the end, and what each member could collect for it.
void PopupAllianceChampionship::ShowFormer(const Standing* standing) {
  const int64_t points = standing ? standing->Points.TotalScore : 0;
  const int32_t tier = standing ? standing->Points.ExpectedTierLevel : -1;
  _points.Show(*this, ScoreId(), points, [this, tier](int64_t shown) {
    _scoreText->SetText(tier < 0 ? Localize("IDS_CHAMPIONSHIP_FORMER_POINTS", {TextOfNumber(shown)})
                                 : Localize("IDS_CHAMPIONSHIP_POINTS", {TextOfNumber(shown), tier + 1}));
  });
  std::vector<Ptr<RewardIncubatorV2Data>> reward;
  if (tier >= 0)
    reward.push_back(
        DataLink<RewardData>(standing->Points.ExpectedRewardGuid).GetNoWarning().As<RewardIncubatorV2Data>());
  std::erase(reward, nullptr);
  _tiles.Show(reward, [tier](ChampionshipTierTile& tile, const Ptr<RewardIncubatorV2Data>& won) {
    constexpr float MIDDLE = (WIDTH - ChampionshipTierTile::WIDTH) / 2;
    PlacePart(tile, {MIDDLE, 0, ChampionshipTierTile::WIDTH, ChampionshipTierTile::HEIGHT});
    tile.Show(won, Localize("IDS_AEP_TIER_STATIC") + " " + std::to_string(tier + 1), true);
  });
  if (standing && reward.empty()) _hint->SetText(Localize("IDS_CHAMPIONSHIP_FORMER_NO_REWARD"));
}

void PopupAllianceChampionship::ShowTiers(int64_t points) {
  const auto tiers = _championship->GetChampionshipTierBracket();
  std::vector<size_t> places(tiers->TierBracketList.size());
  for (size_t i = 0; i < places.size(); i++) places[i] = i;
  const float step = (WIDTH - ChampionshipTierTile::WIDTH) / std::max(float(places.size()) - 1, 1.0f);
  _tiles.Show(places, [&](ChampionshipTierTile& tile, size_t place) {
    PlacePart(tile, {float(place) * step, 0, ChampionshipTierTile::WIDTH, ChampionshipTierTile::HEIGHT});
    const int64_t needed = tiers->TierBracketList[place];
    tile.Show(_championship->GetReward(int32_t(place)), TextOfNumber(needed), points >= needed);
  });
}

// Members by their points, and then what those have brought who have left. Equal ones go by their names.
void PopupAllianceChampionship::ShowContributors(const Standing* standing) {
  std::vector<std::pair<int64_t, int64_t>> members;
  const auto orderOf = [](const std::pair<int64_t, int64_t>& member) {
    return std::pair(-member.first, Orvex::ToLower(KnownNames::Instance().Of(member.second)));
  };
  int64_t others = 0;
  std::map<int64_t, int64_t> points;
  if (standing)
    for (const auto& one : standing->Points.Contributors.All) points[one.Account] = one.Points;
  for (const int64_t account : GuildProvider::Instance().AccountIds()) points.try_emplace(account, 0);
  for (const auto& [account, each] : points) {
    if (GuildProvider::Instance().IsInGuild(account)) {
      members.emplace_back(each, account);
    } else {
      others += each;
    }
  }
  std::ranges::stable_sort(members, {}, orderOf);
  if (others > 0) members.emplace_back(others, 0);
  float top = 0;
  int32_t rank = 0;
  _rows.Show(members, [&](ContributorRow& row, const std::pair<int64_t, int64_t>& member) {
    const auto& [each, account] = member;
    PlaceFromTop(row, 0, top, {ContributorRow::WIDTH, ContributorRow::HEIGHT});
    top += ContributorRow::HEIGHT + 8;
    const bool isPlayer = account == RunningGame::Current().AccountId();
    const std::string name = account == 0 ? Localize("IDS_NON_MEMBER")
                             : isPlayer   ? Localize("IDS_YOU")
                                          : KnownNames::Instance().Of(account);
    row.Show({.Account = account, .Rank = account == 0 ? 0 : ++rank, .Name = name, .Points = each});
  });
  _scrollRect->Content->SetSizeDelta({0, top});
}

Engine::Routine PopupAllianceChampionship::Collect() {
  const InputBlock wait("Championship reward being claimed");
  CollectAllianceReward_Request request;
  request.AllianceId = _championship->TrackingId;
  request.ScoreId = _championship->CurrentLeaderboardId;
  const auto answer = co_await Ask(request);
  if (HasSucceeded(answer)) co_return;
  const std::string reason = answer ? answer->Result : "";
  if (reason == CommandResults::WAITING_FOR_ASYNC_RESPONSE) co_return;  // it comes by itself
  // There is nothing for him any more.
  if (reason == CommandResults::REWARD_ALREADY_COLLECTED || reason == CommandResults::REWARD_NOT_ELIGIBLE)
    AllianceChampionshipManager::Instance().OnCollected(request, -1);
  EventDelegate::FireCollectAllianceChampionshipRewardFailed(reason);
  ToasterNotificationCenter::Instance().Post(reason == CommandResults::REWARD_NOT_ELIGIBLE
                                                 ? "IDS_ERROR_CHAMPIONSHIP_REWARD_COLLECT_DESC"
                                                 : "IDS_CHAMPIONSHIP_NOT_COLLECTED");
}

}  // namespace Zal
