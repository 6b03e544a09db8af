#include "features/battle_incubators/battle_incubator_controller.h"

#include <algorithm>

#include "commands/battle_incubators/battle_incubator_util.h"
#include "commands/framework/ask.h"
#include "core/params/parameters.h"
#include "creatures/growth/up_sale.h"
#include "data/framework/running_game.h"
#include "engine/scene/world.h"
#include "events/battle_tab_events.h"
#include "events/incubator_events.h"
#include "events/reward_events.h"
#include "features/battle_incubators/incubator_offer.h"
#include "features/incubators/popup_incubator.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "ui/arenas/arena_info_unlock_controller.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

using State = BattleIncubator::State;

namespace {

BattleIncubatorSave& Save() { return PlayerSave::Instance().Get<BattleIncubatorSave>(); }

void AskForList() { Ask(BattleIncubatorList_Request()).Forget(); }

void MarkAsSeen(int64_t id) {
  ReadBattleIncubator_Request request;
  request.IncubatorId = id;
  Ask(std::move(request)).Forget();
}

}  // namespace

void BattleIncubatorController::Describe(Engine::Fields& fields) {
  fields("_slots", _slots, Engine::Count{BattleIncubatorSave::SLOT_COUNT});
}

void BattleIncubatorController::ArrangeTemplate() {
  auto& ground = Owner().Add<Engine::Image>();  // each place has a plate of its own
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
  const float step = (WIDTH - BattleIncubatorIcon::WIDTH) / float(_slots.size() - 1);
  for (size_t slot = 0; slot < _slots.size(); slot++)
    PlacePart(*_slots[slot],
              {step * float(slot), 0, BattleIncubatorIcon::WIDTH, BattleIncubatorIcon::HEIGHT});
}

void BattleIncubatorController::OnEnabled() {
  _listeners.Add(EventDelegate::IncubatorsUpdatedEvent, this,
                 &BattleIncubatorController::InitBattleIncubatorList);
  _listeners.Add(EventDelegate::ClickedBattleIncubator, this, &BattleIncubatorController::OnClicked);
  _listeners.Add(EventDelegate::RequestIncubatorUnlock,
                 [](int32_t, int64_t incubator) { StartIncubation(incubator); });
  _listeners.Add(EventDelegate::RequestIncubatorOpen,
                 [](int32_t, int64_t incubator, const auto& shown) { OpenIncubator(incubator, shown); });
  // Rewards and new arenas can bring more.
  _listeners.Add(EventDelegate::RewardCollectFinished, &AskForList);
  _listeners.Add(EventDelegate::EndArenaUnlocked, &AskForList);
  InitBattleIncubatorList();
  AskForList();
}

bool BattleIncubatorController::IsPlayerBusy() {
  if (ArenaUnlockFlow::IsDue()) return true;
  if (!RewardCollectController::IsValid()) return false;
  const RewardCollectController& rewards = RewardCollectController::Instance();
  return rewards.IsUnderWay() || rewards.HasRewardToCollect();
}

// A new one is marked as such until he has had time to see it.
void BattleIncubatorController::OnFrame() {
  if (_hasMore && !IsPlayerBusy()) InitBattleIncubatorList();
  const bool isElsewhere = ScrollRectSnap::IsValid() &&
                           ScrollRectSnap::Instance().CurrentScreen() != MainMenuIndexes::BATTLE_INDEX;
  if (isElsewhere || IsPlayerBusy()) return;
  constexpr float SECONDS_TO_SEE = 3;
  for (auto one = _newOnes.begin(); one != _newOnes.end();) {
    one->second += GetWorld().Clock.Delta();
    const bool isSeen = one->second >= SECONDS_TO_SEE;
    if (isSeen) MarkAsSeen(one->first);
    one = isSeen ? _newOnes.erase(one) : std::next(one);
  }
}

// Each stays in its place until it has been opened.
void BattleIncubatorController::InitBattleIncubatorList() {
  std::vector<Ptr<BattleIncubator>> placed(_slots.size());
  std::vector<Ptr<BattleIncubator>> others;
  const bool isBusy = IsPlayerBusy();
  _hasMore = false;
  for (const Ptr<BattleIncubator>& incubator : Save().BattleIncubatorList) {
    const auto slot = std::ranges::find_if(
        _slots, [&](const auto& one) { return one->IncubatorId() == incubator->IncubatorId; });
    if (slot == _slots.end() && isBusy && incubator->IncubatorState() == State::New) {
      _hasMore = true;
    } else if (slot == _slots.end()) {
      others.push_back(incubator);
    } else {
      placed[static_cast<size_t>(slot - _slots.begin())] = incubator;
    }
  }
  for (const Ptr<BattleIncubator>& incubator : others) {
    const auto free = std::ranges::find(placed, nullptr);
    if (free != placed.end()) *free = incubator;
  }
  for (size_t slot = 0; slot < _slots.size(); slot++) {
    const bool isNew = placed[slot] && placed[slot]->IncubatorId != _slots[slot]->IncubatorId();
    _slots[slot]->Show(static_cast<int32_t>(slot), placed[slot]);
    EventDelegate::OnBattleIncubatorData(static_cast<int32_t>(slot), placed[slot]);
    if (isNew && placed[slot]->IncubatorState() == State::New)
      _newOnes.try_emplace(placed[slot]->IncubatorId);
  }
}

void BattleIncubatorController::OnClicked(int32_t slot) {
  if (slot < 0 || slot >= std::ssize(_slots)) return;
  const auto& icon = _slots[static_cast<size_t>(slot)];
  const auto incubator = Save().Find(icon->IncubatorId());
  if (!incubator) return;
  if (icon->GetIconType() == State::OpenReady) return OpenIncubator(incubator->IncubatorId);
  IncubatorOffer::Open(slot, *incubator);
}

void BattleIncubatorController::StartIncubation(int64_t id) {
  UnlockBattleIncubator_Request request;
  request.IncubatorId = id;
  request.IsSubscribed = RunningGame::Current().HasActiveSubscription();
  Ask(std::move(request)).Forget();
}

// Who can't pay for the time that is left is offered what he lacks.
void BattleIncubatorController::OpenIncubator(int64_t id, const Ptr<PvPIncubatorCostReductionEvent>& shown) {
  const auto incubator = Save().Find(id);
  if (!incubator) return;
  const auto reduction = shown ? shown : PvpIncubatorCostReductionController::GetEvent();
  const int64_t left = incubator->SecondsLeft(NetworkTimer::GetServerTime());
  const int64_t missing = left > 0 ? BattleIncubatorUtil::MissingAmountToOpenIncubator(left, reduction) : 0;
  if (missing > 0) {
    const auto price = BattleIncubatorUtil::PriceToOpen(left, reduction);
    return UpSale::Offer(
        price->GetResourceTypeData(), missing,
        {TrackingContextType::Battle, TrackingSubContextType::BattleIncubator, PopupIncubator::POPUP_ID});
  }
  OpenBattleIncubator_Request request;
  request.IncubatorId = id;
  if (left > 0 && reduction) request.PvPIncubatorCostReductionEvent = reduction->TrackingId;
  IncubatorOffer::Take(std::move(request)).Forget();
}

}  // namespace Zal
