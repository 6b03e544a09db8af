#include "ui/tournaments/popup_event_reward_list.h"

#include "commands/tournaments/tournament_save.h"
#include "core/util/localize.h"
#include "engine/interface/dialog_body.h"
#include "engine/scene/template.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/tournaments/reward_tier.h"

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
  fields("_rewardList", _rewardList);
  fields("_closeButton", _closeButton);
}

void PopupEventRewardList::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
}

void PopupEventRewardList::SetPopupParameters(const Parameters& parameters) {
  const auto tournament = parameters.getParam<Ptr<ITournamentEvent>>(TOURNAMENT_EVENT);
  if (!tournament) return;
  const bool isSeason = tournament->GetType() == TournamentType::Seasonal;
  _rewardTitle->SetText(Localize(isSeason ? "IDS_SEASON_REWARDS_TITLE" : "IDS_TOURNAMENT_REWARDS_TITLE"));
  const auto data = tournament->GetTournamentData();
  const auto prizes = data ? data->GetPrizeBrackets() : nullptr;
  if (!prizes) return;
  const auto rank = parameters.getParam<int64_t>(PLAYER_TOURNAMENT_RANK);
  AddBrackets(*prizes, GetRewardTier(*tournament, rank));
  if (const auto elite = GetElitePrizes(*tournament))
    AddBrackets(*elite, GetEliteRewardTier(*tournament, rank));
  if (_ownCell) Start(ScrollToOwnCell());
}

Engine::Routine PopupEventRewardList::ScrollToOwnCell() {
  co_await Engine::NextFrame();
  co_await Engine::NextFrame();
  const Ref<Engine::DialogBody> body = Owner().GetBelow<Engine::DialogBody>();
  if (!body || !_ownCell) co_return;
  const Engine::Rectangle list = body->Content->WorldRectangle(), view = body->Viewport().WorldRectangle(),
                          cell = Engine::RectOf(*_ownCell).WorldRectangle();
  const float hidden = list.Height - view.Height;
  if (hidden <= 0) co_return;
  const float above = list.Top() - (cell.Y + cell.Height / 2) - view.Height / 2;
  body->SetVerticalPosition(1 - Engine::Clamp01(above / hidden));
}

void PopupEventRewardList::AddBrackets(const IPrizeBracketList& prizes, int32_t tier) {
  int32_t place = 0;
  for (const auto& bracket : prizes.GetPrizeBrackets()) {
    RewardListCell& cell = Engine::Instantiate(Engine::Template<RewardListCell>(), _rewardList.Get());
    cell.Initialize(bracket->GetRewards(), bracket->GetBracketLocId());
    const bool isReached = place++ == tier;
    cell.SetCurrentCell(isReached);
    if (isReached && !_ownCell) _ownCell = cell;
  }
}

}  // namespace Zal
