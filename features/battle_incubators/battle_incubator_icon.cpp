#include "features/battle_incubators/battle_incubator_icon.h"

#include "commands/battle_incubators/battle_incubator_util.h"
#include "core/util/localize.h"
#include "data/records/resources/single_rewards.h"
#include "data/records/store/ads_configuration.h"
#include "engine/interface/label.h"
#include "engine/rendering/sprite.h"
#include "events/incubator_events.h"
#include "features/battle_incubators/incubator_offer.h"
#include "features/battle_incubators/pvp_incubator_cost_reduction_controller.h"
#include "features/incubators/popup_incubator.h"
#include "platform/ads/shortened_waits.h"
#include "session/player/player_save.h"
#include "session/time/time_util.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr Engine::Colour FREE = Engine::Hex(0x24344A), WAITING = Engine::Hex(0x33475F),
                         RUNNING = Engine::Hex(0x2B6CB0), READY = Engine::Hex(0x3FA535);

Engine::Colour ColourOf(BattleIncubator::State state) {
  switch (state) {
    case BattleIncubator::State::Empty:
      return FREE;
    case BattleIncubator::State::Unlocked:
      return RUNNING;
    case BattleIncubator::State::OpenReady:
      return READY;
    default:
      return WAITING;
  }
}

}  // namespace

void BattleIncubatorIcon::Describe(Engine::Fields& fields) {
  fields("_plate", _plate, Engine::OnSameObject{});
  fields("_button", _button, Engine::OnSameObject{});
  fields("_picture", _picture);
  fields("_emptyNest", _emptyNest);
  fields("_stateText", _stateText);
  fields("_costText", _costText);
  fields("_progressBar", _progressBar);
  fields("_newDot", _newDot);
  fields("_arenaText", _arenaText);
  fields("_speedUpButton", _speedUpButton);
}

void BattleIncubatorIcon::ArrangeTemplate() {
  MakeSurface(*_plate, FREE);
  _plate->IsRaycastTarget = true;
  PlacePart(*_picture, {WIDTH / 2 - 54, 106, 108, 108});  // below the arena
  PlacePart(*_emptyNest, {WIDTH / 2 - 66, 92, 132, 132});
  _emptyNest->Sprite = New<Engine::Sprite>("empty_nest");
  _emptyNest->Colour = Engine::Hex(0xFFFFFF, 0.6f);
  _emptyNest->IsRaycastTarget = false;
  PlacePart(*_stateText, {8, 62, WIDTH - 16, 46});
  PlacePart(*_progressBar, {24, 50, WIDTH - 48, 14});
  PlacePart(*_costText, {8, 4, WIDTH - 16, 44});
  PlacePart(*_newDot, {WIDTH - 40, HEIGHT - 40, 28, 28});
  StyleLabel(*_stateText, 32, Engine::TextAlignment::Centre);
  StyleLabel(*_costText, 30, Engine::TextAlignment::Centre);
  PlacePart(*_arenaText, {8, HEIGHT - 36, WIDTH - 52, 34});
  StyleLabel(*_arenaText, 28, Engine::TextAlignment::Left);
  PlacePart(*_speedUpButton, {WIDTH - 72, HEIGHT - 72, 68, 68});
  _progressBar->Type = Engine::ImageType::Filled;
  _progressBar->IsRaycastTarget = false;
}

void BattleIncubatorIcon::OnEnabled() {
  _listeners.Add(_button->Clicked, this, &BattleIncubatorIcon::Tap);
  SetLabel(*_speedUpButton, "<sprite=video>");
  _listeners.Add(_speedUpButton->Clicked, [this] {
    EventDelegate::FireClickAccelerateBattleIncubatorEvent(_slot);
    IncubatorOffer::Watch(IncubatorId()).Forget();
  });
  ShowState();
}

void BattleIncubatorIcon::Tap() {
  if (_incubator) EventDelegate::OnClickedBattleIncubator(_slot);
}

BattleIncubator::State BattleIncubatorIcon::GetIconType() const {
  if (!_incubator) return State::Empty;
  const State state = _incubator->IncubatorState();
  const bool isOver = state == State::Unlocked && !_incubator->IsIncubating(NetworkTimer::GetServerTime());
  return isOver ? State::OpenReady : state;
}

void BattleIncubatorIcon::Show(int32_t slot, const Ptr<BattleIncubator>& incubator) {
  const bool isOther = !incubator || incubator->IncubatorId != IncubatorId();
  _slot = slot;
  _incubator = incubator;
  const auto reward = isOther && incubator ? incubator->Reward() : nullptr;
  if (reward) _picture->LoadRewardPreviewImage(reward);
  ShowState();
}

// Only one incubates at a time.
bool BattleIncubatorIcon::CanStart() const {
  return _incubator && !_incubator->IsIncubating(NetworkTimer::GetServerTime()) &&
         PlayerSave::Instance().Get<BattleIncubatorSave>().CanStart(NetworkTimer::GetServerTime());
}

void BattleIncubatorIcon::ShowState() {
  _shown = GetIconType();
  _couldStart = CanStart();
  _shownSeconds = -1;
  _plate->Colour = ColourOf(_shown);
  _picture->Owner().SetActive(_shown != State::Empty);
  _emptyNest->Owner().SetActive(_shown == State::Empty);
  _newDot->Owner().SetActive(_shown == State::New);
  _progressBar->Owner().SetActive(_shown == State::Unlocked);
  _costText->SetText("");
  const bool isWaiting = _shown == State::New || _shown == State::Locked;
  _arenaText->SetText(isWaiting ? PopupIncubator::NameOfArena(_incubator->MatchArenaLevel) : "");
  _speedUpButton->Owner().SetActive(false);
  if (_shown == State::Empty) {
    _stateText->SetText(Localize("IDS_INCUBATOR_FREE_PLACE"));
  } else if (_shown == State::OpenReady) {
    _stateText->SetText(Localize("IDS_INCUBATOR_OPEN"));
  } else if (_shown != State::Unlocked) {
    _stateText->SetText("<sprite=8> " +
                        BattleIncubatorUtil::ConvertToTotalTimeText(_incubator->IncubatingTime));
    if (_couldStart) _costText->SetText(Localize("IDS_LOCKED"));
  }
  ShowTimeLeft();
}

void BattleIncubatorIcon::OnFrame() {
  const bool wasIncubating = _shown == State::Unlocked;
  if (GetIconType() != _shown || CanStart() != _couldStart) ShowState();
  if (wasIncubating && _shown == State::OpenReady)
    EventDelegate::OnRequestIncubatorOpenReady(_slot, IncubatorId());
  ShowTimeLeft();
}

void BattleIncubatorIcon::ShowTimeLeft() {
  if (_shown != State::Unlocked) return;
  const int64_t left = _incubator->SecondsLeft(NetworkTimer::GetServerTime());
  if (std::exchange(_shownSeconds, left) == left) return;
  _stateText->SetText(TimeUtil::GetFormatedString(Orvex::TimeSpan::FromSeconds(static_cast<double>(left))));
  const auto total = static_cast<float>(std::max<int64_t>(_incubator->IncubatingTime, 1));
  _progressBar->SetFillAmount(1 - static_cast<float>(left) / total);
  const bool canWatch = IncubatorOffer::CanWatch(left);
  const bool endsWait = ShortenedWaits::EndsWait(left);
  _speedUpButton->Owner().SetActive(canWatch && !endsWait);
  _costText->SetText(canWatch && endsWait ? Localize("IDS_WATCH_SPRITE")
                                          : BattleIncubatorUtil::ConvertToNeededCurrencyText(
                                                left, PvpIncubatorCostReductionController::GetEvent()));
}

}  // namespace Zal
