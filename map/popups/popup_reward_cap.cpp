#include "map/popups/popup_reward_cap.h"

#include "base/values/units_of_time.h"
#include "commands/new_day/daily_limits.h"
#include "core/logging/log_wrapper.h"
#include "core/params/parameters_validator.h"
#include "core/util/localize.h"
#include "data/records/map/map_object_feature.h"
#include "data/records/resources/resource_limit_per_level.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/scene/world.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Engine::Ptr;

namespace {

constexpr Engine::Colour REACHED{1, 0.92156863f, 0.015686275f, 1};

bool IsValid(const Ptr<Parameters>& parameters) {
  const std::string name(PopupRewardCap::POPUP_ID);
  if (!parameters ||
      !ParametersValidator::WarnIfGivenParamMissing(*parameters, PopupRewardCap::POPUP_DATA, name))
    return false;
  const auto data = parameters->getParam(PopupRewardCap::POPUP_DATA);
  if (!data || !data->IsValid()) return LogWrapper::LogWarning("Error : The data is invalid."), false;
  const bool hasTimer = parameters->hasParam(PopupRewardCap::TIMER);
  if (!hasTimer || parameters->getParam(PopupRewardCap::TIMER) >= 0) return true;
  LogWrapper::LogWarning("Error : The time left parameter must be >=0");
  return false;
}

}  // namespace

// --- What is limited

Ptr<PopupRewardCapData> PopupRewardCapData::Of(const IDefaultSDFeature& supplyDrop) {
  const auto limits = supplyDrop.GetResourceLimitsPerLevel();
  if (!limits || supplyDrop.GetCapIdGuid().empty()) return nullptr;
  const auto data = Engine::New<PopupRewardCapData>();
  data->Title = "IDS_SUPPLY_DROP_REWARD_CAP";
  data->ResourceLimit = limits;
  data->RewardQtyGuid = supplyDrop.GetCapIdGuid();
  return data;
}

bool PopupRewardCapData::IsValid() const { return !Title.empty() && ResourceLimit; }

std::vector<RewardCapPreviewData> PopupRewardCapData::GenerateCapPreviews() const {
  const auto list = ResourceLimit ? ResourceLimit->GetListForCurrentLevel() : nullptr;
  if (!list) {
    LogWrapper::LogWarning("Error : The popup spawner button was asked to spawn an empty reward cap popup");
    return {};
  }
  const auto& received = PlayerSave::Instance().Get<DailyLimitsSave>().MapObjectDailyLimit;
  std::vector<RewardCapPreviewData> previews;
  for (const Ptr<IResourceTypeCap>& cap : list->GetResourceList()) {
    const Ptr<ResourceTypeData> resource = cap ? cap->GetResourceType() : nullptr;
    const RewardCapPreviewData preview{
        .CappedResourceType = resource,
        .Current = resource ? received.GetCurrentAmount(RewardQtyGuid, resource->TypeId) : 0,
        .Max = cap ? cap->GetMaxAmount() : 0};
    if (preview.IsValid()) {
      previews.push_back(preview);
    } else {
      LogWrapper::LogError("Error : Generated an invalid RewardCapPreviewData");
    }
  }
  return previews;
}

// --- A line

void RewardCapPreview::Describe(Fields& fields) {
  fields("_picture", _picture);
  fields("_amount", _amount);
}

void RewardCapPreview::Setup(const RewardCapPreviewData& data) {
  _picture->LoadResourcePreviewImage(*data.CappedResourceType);
  _amount->SetText(std::to_string(data.Current) + "/" + std::to_string(data.Max));
  if (data.IsReached()) _amount->Colour = REACHED;
}

// --- The popup

void PopupRewardCap::OpenPopup(const Ptr<Parameters>& parameters) {
  if (IsValid(parameters)) return PopupManager::Instance().Show(POPUP_ID, parameters);
  LogWrapper::LogError("Error : The popup was given invalid parameters.");
  LogWrapper::LogError("Cant Open PopupRewardCapPopup INVALID parameters");
}

void PopupRewardCap::OpenPopup(const Ptr<PopupRewardCapData>& data) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(POPUP_DATA, data);
  const int64_t left = NetworkTimer::GetNextMidnight() - NetworkTimer::GetServerTime();
  parameters->addParam(TIMER, static_cast<float>(left / 1000));
  OpenPopup(parameters);
}

void PopupRewardCap::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_capsContentArea", _capsContentArea);
  fields("_resetCapTimer", _resetCapTimer);
  fields("_closeButton", _closeButton);
  fields("_capPreviewTemplate", _capPreviewTemplate);
}

void PopupRewardCap::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _resetCapTimer->SetPreTextLocId("IDS_REWARD_CAP_RESET");
  _listeners.Add(_resetCapTimer->Callback, this, &PopupRewardCap::OnDayEnded);
  _topBar = InputBlock("Limit of a reward", {"TopBar"});
}

void PopupRewardCap::SetPopupParameters(const Parameters& parameters) {
  _data = parameters.getParam(POPUP_DATA);
  _title->SetText(Localize(_data->Title));
  const float left = parameters.hasParam(TIMER) ? parameters.getParam(TIMER) : 0;
  StartDay(static_cast<int64_t>(left));
  ShowLines();
}

void PopupRewardCap::StartDay(int64_t secondsLeft) {
  _resetCapTimer->NetTimer.SetEndIn(secondsLeft > 0 ? secondsLeft : Orvex::SECONDS_PER_DAY, TimeUnit::Second);
  _resetCapTimer->StartTimer();
}

// The player has received nothing yet of what the new day brings. The time stays the old day's, or nobody would ask the
// server to begin the new one.
void PopupRewardCap::OnDayEnded() {
  DailyLimitsSave nothing;
  nothing.DailyTimeStamp = PlayerSave::Instance().Get<DailyLimitsSave>().DailyTimeStamp;
  PlayerSave::Instance().Set(nothing);
  StartDay(Orvex::SECONDS_PER_DAY);
  ShowLines();
}

void PopupRewardCap::ShowLines() {
  for (Engine::SceneObject* line : _capsContentArea->Children()) GetWorld().Destroy(*line);
  for (const RewardCapPreviewData& preview : _data->GenerateCapPreviews())
    Engine::Instantiate(_capPreviewTemplate, _capsContentArea.Get()).Setup(preview);
}

}  // namespace Zal
