#include "features/missions/mission_row.h"

#include <algorithm>

#include "commands/missions/mission_messages.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "data/records/resources/quantity.h"
#include "data/records/resources/reward_list.h"
#include "features/missions/mission_v2_manager.h"
#include "features/missions/popup_mission_reroll.h"
#include "session/player/player_save.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

using State = MissionV2Progress::State;

constexpr float WIDTH = 800, HEIGHT = 300, TEXTS = 430, REWARDS = 520, REWARD_SIZE = 0.62f,
                TURNING_TIME = 0.4f;
constexpr size_t MOST_REWARDS = 2;

MissionV2Save& Save() { return PlayerSave::Instance().Get<MissionV2Save>(); }

}  // namespace

void MissionRow::Describe(Engine::Fields& fields) {
  fields("_typeText", _typeText);
  fields("_descriptionText", _descriptionText);
  fields("_progressBar", _progressBar);
  fields("_progressText", _progressText);
  fields("_timerText", _timer);
  fields("_replaceButton", _replaceButton);
  fields("_reward", _reward);
}

void MissionRow::ArrangeTemplate() {
  auto& size = Owner().Add<Engine::LayoutElement>();
  size.PreferredWidth = WIDTH, size.PreferredHeight = HEIGHT;
  const float texts = (TEXTS - WIDTH) / 2 + 24;
  PutPart(_typeText->Owner(), {texts, 112}, {TEXTS, 40});
  _typeText->Colour = Engine::Hex(0x9FC4F0);
  PutPart(_descriptionText->Owner(), {texts, 46}, {TEXTS, 84});
  _progressBar->Type = Engine::ImageType::Filled;
  PutPart(_progressBar->Owner(), {texts, -22}, {TEXTS, 44});
  PutPart(_progressText->Owner(), {texts, -22}, {TEXTS, 44});
  _progressText->Alignment = Engine::TextAlignment::Centre;
  _timer->Text->Alignment = Engine::TextAlignment::Left;
  PutPart(_timer->Owner(), {texts, -98}, {TEXTS, 60});
  PutPart(_replaceButton->Owner(), {texts - (TEXTS - 260) / 2, -98}, {260, 68});
  _reward->SetWidth(REWARDS);
  PutPart(_reward->Owner(), {(WIDTH - REWARDS * REWARD_SIZE) / 2 - 14, 0}, Engine::RectOf(*_reward).Size());
  _reward->Owner().LocalScale = Engine::Vector3(REWARD_SIZE, REWARD_SIZE, 1);
}

void MissionRow::OnEnabled() {
  _reward->AheadText = "IDS_MISSION_AHEAD";
  _reward->OnCollect([this] {
    ClaimMissionV2Reward_Request request;
    request.TimePeriodGuid = _periodGuid;
    (_periodGuid.empty() ? request.TrackingId : request.MissionGuid) = _missionId;
    return request;
  });
  _listeners.Add(_replaceButton->Clicked, [this] { PopupMissionReroll::Open(_periodGuid, _missionId); });
}

void MissionRow::OnDisabled() {
  _listeners.Clear();
  Owner().LocalScale = Engine::Vector3(1, 1, 1);
}

void MissionRow::Show(const std::string& periodGuid, const std::string& missionId) {
  const auto data = MissionV2Manager::GetMissionData(periodGuid, missionId);
  const auto* const progress = Save().GetMissionProgress(periodGuid, missionId);
  Owner().SetActive(data && progress);
  if (!data || !progress) return;
  if (periodGuid != _periodGuid || missionId != _missionId) {
    _periodGuid = periodGuid, _missionId = missionId;
    _typeText->SetText(Localize(std::string(GetLocIdForMissionType(data->MissionType))));
    _descriptionText->SetText(data->GetDynamicDescription());
    ShowReward(*data);
  }
  _timer->SetPreTextLocId("IDS_EXPIRES_IN");
  _timer->CountDownTo(periodGuid.empty() ? MissionV2Manager::GetMissionEventForId(missionId) : nullptr);
  _replaceButton->Owner().SetActive(CanReroll(*progress));
  if (const auto label = _replaceButton->Owner().GetBelow<Engine::Text>(Engine::Search::All))
    label->SetText(Localize("IDS_MISSION_REROLL"));
  ShowProgress(*data, *progress);
}

void MissionRow::ShowReward(const MissionV2Data& data) {
  const auto* const period = Save().GetTimePeriodProgress(_periodGuid);
  const auto rules = DataLink<MissionV2TimePeriodData>(_periodGuid).GetNoWarning();
  const auto all = period && rules ? period->RewardsOf(data, *rules) : data.Reward.GetNoWarning();
  const auto shown = New<RewardList>();
  if (all) shown->List = all->List;
  if (shown->List.size() > MOST_REWARDS) shown->List.resize(MOST_REWARDS);
  _reward->Show(RewardItemValue(New<FixedQuantity>(1), shown));
}

void MissionRow::ShowProgress(const MissionV2Data& data, const MissionV2Progress& progress) {
  using RewardState = CollectableReward::RewardState;
  const bool isReady = progress.Is(State::ReadyToCollect);
  const int64_t target = data.Requirement ? data.Requirement->GetTargetAmount() : 0;
  const int64_t amount = data.Requirement ? data.Requirement->GetCurrentAmount(progress.Progress) : 0;
  _progressText->SetText(isReady ? Localize("IDS_MISSION_DONE")
                                 : Localize("IDS_MISSION_PROGRESS", {std::min(amount, target), target}));
  _progressBar->SetFillAmount(isReady || target < 1 ? 1 : float(amount) / float(target));
  const RewardState state = isReady ? RewardState::ReadyToCollect : RewardState::Available;
  if (_reward->GetState() != state) _reward->SetState(state);
}

// What is done is to be collected, and what a live event asks is the same for everybody.
bool MissionRow::CanReroll(const MissionV2Progress& progress) const {
  const auto* const period = Save().GetTimePeriodProgress(_periodGuid);
  const auto rules = DataLink<MissionV2TimePeriodData>(_periodGuid).GetNoWarning();
  return period && rules && rules->RerollProperties && progress.Is(State::InProgress) &&
         period->RerollsUsed < rules->RerollProperties->MaxRerolls;
}

void MissionRow::TurnUp() {
  Start(Animate(TURNING_TIME, Easing::QuadEaseOut,
                [this](float progress) { Owner().LocalScale = Engine::Vector3(1, progress, 1); }));
}

}  // namespace Zal
