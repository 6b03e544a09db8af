#include "social/championship/championship_widget.h"

#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "session/time/network_timer.h"
#include "social/alliance/guild_provider.h"
#include "social/championship/popup_alliance_championship.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

void ChampionshipWidget::Describe(Engine::Fields& fields) {
  fields("_surface", _surface);
  fields("_name", _name);
  fields("_remaining", _timerText);
  fields("_points", _points);
  fields("_next", _next);
  fields("_reward", _reward);
  fields("_scoreBar", _scoreBar);
  fields("_championshipButton", _championshipButton);
}

namespace {

constexpr float MARGIN = 24, PICTURE = 110, LEFT = MARGIN + PICTURE + 16, TEXTS = 386, POINTS = 100;

}  // namespace

void ChampionshipWidget::ArrangeTemplate() {
  constexpr float BUTTON = 220;
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  MakeSurface(*_surface, Engine::Hex(0x5A4A22));
  PlacePart(*_surface, {0, 0, WIDTH, HEIGHT});
  PlaceFromTop(*_reward, MARGIN, 20, {PICTURE, PICTURE});
  PlaceFromTop(*_name, LEFT, 12, {TEXTS, 48});
  PlaceFromTop(*_timerText, LEFT, 60, {TEXTS, 38});
  PlaceFromTop(*_points, LEFT, POINTS, {TEXTS, 40});
  PlaceFromTop(*_next, MARGIN, 174, {WIDTH - 2 * MARGIN, 40});
  PlaceFromTop(*_scoreBar, MARGIN, 146, {WIDTH - 2 * MARGIN, 24});
  PlaceFromTop(*_championshipButton, WIDTH - BUTTON - MARGIN, 28, {BUTTON, 88});
  StyleLabel(*_name, 36, Engine::TextAlignment::Left);
  StyleLabel(*_timerText->Text, 30, Engine::TextAlignment::Left);
  StyleLabel(*_points, 30, Engine::TextAlignment::Left);
  StyleLabel(*_next, 28, Engine::TextAlignment::Left);
  _name->IsBold = true;
}

void ChampionshipWidget::OnEnabled() {
  _timerText->SetPreTextLocId("IDS_ALLIANCE_SEASON_ENDS");
  _listeners.Add(_championshipButton->Clicked, &ChampionshipWidget::Open);
  _listeners.Add(_timerText->Callback, this, &ChampionshipWidget::Refresh);
  if (AllianceChampionshipManager::IsValid())
    _listeners.Add(AllianceChampionshipManager::Instance().Changed, this, &ChampionshipWidget::Refresh);
}

void ChampionshipWidget::Refresh() {
  const bool isReady = AllianceChampionshipManager::IsValid() && GuildProvider::IsValid();
  const auto championship = isReady ? AllianceChampionshipManager::Current() : nullptr;
  const bool hasGuild = isReady && GuildProvider::Instance().HasGuild();
  const int64_t left =
      championship ? championship->GetTournamentEndDate().ToUnixMilliseconds() - NetworkTimer::GetServerTime()
                   : 0;
  const bool isRunning = left > 0;
  Owner().SetActive(championship && (isRunning || hasGuild));
  if (!Owner().IsActive()) return;
  _name->SetText(Localize("IDS_CHAMPIONSHIP_ALLIANCE"));
  const bool canCollect = AllianceChampionshipManager::CanCollect(*championship);
  SetLabel(*_championshipButton, Localize(!hasGuild    ? "IDS_CHAMPIONSHIP_FIND"
                                          : canCollect ? "IDS_COLLECT"
                                                       : "IDS_DETAILS"));
  _timerText->StopTimer();
  if (isRunning) {
    _timerText->NetTimer.SetEndIn(left, TimeUnit::Millisecond);
    _timerText->StartTimer();
  } else {
    _timerText->Text->SetText(Localize("IDS_CHAMPIONSHIP_OVER"));
  }
  _scoreBar->Owner().SetActive(hasGuild);
  // Without points to show, there is room for two lines.
  _points->Wraps = !hasGuild;
  PlaceFromTop(*_points, LEFT, POINTS, {TEXTS, hasGuild ? 40.f : 110.f});
  if (hasGuild) return ShowPoints(*championship);
  _points->SetText(Localize("IDS_SUGGESTED_ALLIANCES"));
  _next->SetText("");
  ShowReward(championship->GetReward(INT32_MAX));  // the best that he misses
}

void ChampionshipWidget::ShowPoints(const IAllianceChampionshipEvent& championship) {
  AllianceChampionshipManager& manager = AllianceChampionshipManager::Instance();
  manager.RefreshStanding(championship.CurrentLeaderboardId);
  const int64_t id = championship.CurrentLeaderboardId;
  const auto* const standing = manager.FindStanding(id);
  const int64_t points = standing ? standing->Points.TotalScore : 0;
  const auto tiers = championship.GetChampionshipTierBracket();
  const int64_t missing = tiers->GetPointsOfNextTier(points) - points;
  const int32_t tier = tiers->GetTierIndex(points);
  const bool isOver = championship.IsChampionshipOver(NetworkTimer::GetServerTime());
  // What nobody has told yet is no gain.
  _score.Show(*this, standing ? id : 0, points, [this, tiers](int64_t shown) { WritePoints(*tiers, shown); });
  _next->SetText(missing > 0 && !isOver ? Localize("IDS_ALLIANCE_NEXT_REWARD", {TextOfNumber(missing)}) : "");
  ShowReward(championship.GetReward(isOver ? tier : tiers->GetNextTierIndex(tier)));
}

// On its way up, it may reach another tier.
void ChampionshipWidget::WritePoints(const AllianceChampionshipData& tiers, int64_t points) {
  const int32_t tier = tiers.GetTierIndex(points);
  _points->SetText(Localize("IDS_CHAMPIONSHIP_POINTS", {TextOfNumber(points), tier + 1}));
  _scoreBar->SetNormalisedValue(tiers.GetShareOfNextTier(points));
  if (std::exchange(_tier, tier) < tier && _score.IsRunning()) Start(Pulse(_reward->Owner(), 0.9f, 0.3f));
}

void ChampionshipWidget::ShowReward(const Engine::Ptr<RewardIncubatorV2Data>& reward) {
  _reward->Owner().SetActive(bool(reward));
  if (reward) _reward->LoadRewardPreviewImage(reward);
}

void ChampionshipWidget::Open() {
  if (GuildProvider::Instance().HasGuild()) return PopupAllianceChampionship::Open();
  PopupManager::Instance().CloseAllPopup();
  if (ScrollRectSnap::IsValid())
    ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::SOCIAL_INDEX, "GuildHub");
}

}  // namespace Zal
