#include "ui/tournaments/popup_event_reward_list.h"

#include "commands/tournaments/tournament_save.h"
#include "core/util/localize.h"
#include "engine/interface/dialog_body.h"
#include "engine/interface/layout_group.h"
#include "engine/scene/template.h"
#include "events/battle_tab_events.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/tournaments/reward_tier.h"
#include "ui/widgets/movements.h"

namespace Zal {

void PopupEventRewardList::OpenFor(const Engine::Ptr<ITournamentEvent>& tournament) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(TOURNAMENT_EVENT, tournament);
  parameters->addParam(PLAYER_TOURNAMENT_RANK,
                       PlayerSave::Instance().Get<TournamentSave>().GetPlayerRank(tournament->TrackingId));
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupEventRewardList::Describe(Fields& fields) {
  fields("_title", _rewardTitle);
  fields("_seasonTab", _seasonTab);
  fields("_eliteTab", _eliteTab);
  fields("_tabs", _tabs, Engine::OnSameObject{});
  fields("_rewardList", _rewardList);
  fields("_eliteList", _eliteList);
  fields("_closeButton", _closeButton);
}

void PopupEventRewardList::ArrangeTemplate() {
  _tabs->AddTab(Tab::Season, *_seasonTab, _rewardList);
  _tabs->AddTab(Tab::EliteArena, *_eliteTab, _eliteList);
  // Each place has a line of its own, however little it brings, and its title stands nearer to it than to the one above.
  for (Engine::SceneObject* list : {_rewardList.Get(), _eliteList.Get()}) {
    auto& column = list->Add<Engine::VerticalLayoutGroup>();
    column.Spacing = 72;
    column.ChildAlignment = Engine::TextAlignment::Top;
  }
}

void PopupEventRewardList::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _listeners.Add(_tabs->Selected, [this](Tab tab) {
    Start(ScrollToOwnCell());
    EventDelegate::FireEventRewardListTabSelectedEvent(tab);
  });
  ShowTabs(false);
}

void PopupEventRewardList::ShowTabs(bool hasElitePrizes) {
  SetLabel(*_seasonTab, Localize("IDS_SEASON_REWARDS_TAB"));
  SetLabel(*_eliteTab, Localize("IDS_ARENA_ELITE"));
  _seasonTab->Owner().SetActive(hasElitePrizes);
  _eliteTab->Owner().SetActive(hasElitePrizes);
}

void PopupEventRewardList::SetPopupParameters(const Parameters& parameters) {
  const auto tournament = parameters.getParam(TOURNAMENT_EVENT);
  if (!tournament) return;
  const bool isSeason = tournament->GetType() == TournamentType::Seasonal;
  _rewardTitle->SetText(Localize(isSeason ? "IDS_SEASON_REWARDS_TITLE" : "IDS_TOURNAMENT_REWARDS_TITLE"));
  const auto data = tournament->GetTournamentData();
  const auto prizes = data ? data->GetPrizeBrackets() : nullptr;
  if (!prizes) return;
  const auto rank = parameters.getParam(PLAYER_TOURNAMENT_RANK);
  const int32_t tier = GetRewardTier(*tournament, rank);
  _ownCell = AddBrackets(*prizes, tier, *_rewardList);
  CelebrateNewPlace(*tournament, tier);
  const auto elite = GetElitePrizes(*tournament);
  if (elite) _ownEliteCell = AddBrackets(*elite, GetEliteRewardTier(*tournament, rank), *_eliteList);
  ShowTabs(bool(elite));
  Start(ScrollToOwnCell());
}

void PopupEventRewardList::CelebrateNewPlace(const ITournamentEvent& tournament, int32_t tier) {
  auto& save = PlayerSave::Instance().Get<TournamentSave>();
  if (!_ownCell || save.GetPreviousRewardTier(tournament.TrackingId) == tier) return;
  save.SaveOrUpdatePreviousRewardTier(tournament.TrackingId, tier);
  Start(Pulse(_ownCell->Owner(), 0.6f, 0.08f));
}

Engine::Routine PopupEventRewardList::ScrollToOwnCell() {
  co_await Engine::NextFrame();
  co_await Engine::NextFrame();
  const Ref<Engine::DialogBody> body = Owner().GetBelow<Engine::DialogBody>();
  if (!body) co_return;
  const Ref<RewardListCell> own = _tabs->Current() == Tab::EliteArena ? _ownEliteCell : _ownCell;
  if (!own) co_return body->SetVerticalPosition(1);
  const Engine::Rectangle list = body->Content->WorldRectangle(), view = body->Viewport().WorldRectangle(),
                          cell = Engine::RectOf(*own).WorldRectangle();
  const float hidden = list.Height - view.Height;
  if (hidden <= 0) co_return;
  const float above = list.Top() - (cell.Y + cell.Height / 2) - view.Height / 2;
  body->SetVerticalPosition(1 - Engine::Clamp01(above / hidden));
}

Ref<RewardListCell> PopupEventRewardList::AddBrackets(const IPrizeBracketList& prizes, int32_t tier,
                                                      Engine::SceneObject& list) {
  Ref<RewardListCell> own;
  int32_t place = 0;
  for (const auto& bracket : prizes.GetPrizeBrackets()) {
    RewardListCell& cell = Engine::Instantiate(Engine::Template<RewardListCell>(), &list);
    cell.Initialize(bracket->GetRewards(), bracket->BracketLocId);
    const bool isReached = place++ == tier;
    cell.SetCurrentCell(isReached);
    if (isReached) own = cell;
  }
  return own;
}

}  // namespace Zal
