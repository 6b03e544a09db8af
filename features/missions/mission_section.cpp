#include "features/missions/mission_section.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "commands/missions/mission_messages.h"
#include "core/util/localize.h"
#include "data/records/resources/quantity.h"
#include "data/records/resources/reward_list.h"
#include "engine/interface/label.h"
#include "features/live_events/live_events.h"
#include "features/missions/mission_v2_manager.h"
#include "session/player/player_save.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

using State = MissionV2Progress::State;

constexpr float WIDTH = 800, HEIGHT = 300, TEXTS = 430, REWARDS = 520, REWARD_SIZE = 0.62f;

MissionV2Save& Save() { return PlayerSave::Instance().Get<MissionV2Save>(); }

int32_t PercentAbove(float multiplier) { return static_cast<int32_t>(std::lround((multiplier - 1) * 100)); }

// What can be collected comes first, then what ends soonest, then what is nearly done. What was collected is gone.
std::vector<std::string> MissionsInOrder(const std::string& periodGuid) {
  using Place = std::tuple<bool, int64_t, float, std::string>;
  std::vector<Place> places;
  const auto* const period = Save().GetTimePeriodProgress(periodGuid);
  for (const auto& [id, mission] : period ? period->MissionsMap : Save().MissionGlimraMap) {
    if (mission.Is(State::Complete) || mission.Is(State::Invalid)) continue;
    const auto event = period ? nullptr : MissionV2Manager::GetMissionEventForId(id);
    const auto data = MissionV2Manager::GetMissionData(periodGuid, id);
    if (!data || !(period || event)) continue;
    const auto& asked = data->Requirement;
    places.emplace_back(!mission.Is(State::ReadyToCollect),
                        event ? event->Actual.UtcEndAt.ToUnixMilliseconds() : 0,
                        asked ? -asked->GetCurrentProgressPercentage(mission.Progress) : 0, id);
  }
  std::ranges::sort(places);
  std::vector<std::string> ids;
  for (const Place& place : places) ids.push_back(std::get<std::string>(place));
  return ids;
}

}  // namespace

// --- Over the missions

void MissionHeading::Describe(Engine::Fields& fields) {
  fields("_timerText", _timer);
  fields("_descriptionText", _descriptionText);
  fields("_progressBar", _progressBar);
  fields("_progressText", _progressText);
  fields("_streakButton", _streakButton);
  fields("_bonus", _bonus);
}

void MissionHeading::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  const float texts = (TEXTS - WIDTH) / 2 + 24;
  StyleLabel(*_timer->Text, 34, Engine::TextAlignment::Left);
  PutPart(_timer->Owner(), {texts, 112}, {TEXTS, 50});
  PutPart(_descriptionText->Owner(), {texts, 46}, {TEXTS, 80});
  _progressBar->Type = Engine::ImageType::Filled;
  PutPart(_progressBar->Owner(), {texts, -28}, {TEXTS, 44});
  PutPart(_progressText->Owner(), {texts, -28}, {TEXTS, 44});
  _progressText->Alignment = Engine::TextAlignment::Centre;
  PutPart(_streakButton->Owner(), {texts - (TEXTS - 260) / 2, -100}, {260, 68});
  _bonus->SetWidth(REWARDS, REWARD_SIZE);
  _bonus->HideButtonAhead();
  _bonus->HideFrames();
  PutPart(_bonus->Owner(), {(WIDTH - REWARDS * REWARD_SIZE) / 2 - 14, 0}, Engine::RectOf(*_bonus).Size());
}

void MissionHeading::OnEnabled() {
  _bonus->OnCollect([this] {
    ClaimMissionV2BonusReward_Request request;
    request.TimePeriodGuid = _periodGuid;
    return request;
  });
  _listeners.Add(_streakButton->Clicked, this, &MissionHeading::ExplainStreak);
  // It may give another bonus while it runs.
  LiveEvents<MissionV2SegmentationConfigEvent>::Follow(_listeners, [this] {
    _shownEnd = 0;
    Show(_periodGuid);
  });
}

void MissionHeading::Show(const std::string& periodGuid) {
  const auto* const period = Save().GetTimePeriodProgress(periodGuid);
  const auto rules = DataLink<MissionV2TimePeriodData>(periodGuid).GetNoWarning();
  Owner().SetActive(period && rules);
  if (!period || !rules) return;
  _periodGuid = periodGuid;
  _timer->SetPreTextLocId("IDS_RESTARTS_IN");
  _timer->NetTimer = NetworkTimer::CreateFromTimestamp(period->EndTime);
  _timer->StartTimer();
  const int32_t done = period->GetCompletedMissions(), all = period->GetTotalMissions();
  const bool hasBonus = !MissionV2Manager::GetMyBonusRewardForTimePeriod(periodGuid)->List.empty();
  _descriptionText->SetText(Localize(MissionV2Manager::IsTimePeriodComplete(periodGuid)
                                         ? "IDS_PASS_TEMPORARY_COMPLETETION_GENERIC"
                                     : hasBonus ? rules->BonusDescKey
                                                : rules->NoBonusDescKey));
  _progressText->SetText(Localize("IDS_MISSION_PROGRESS", {done, all}));
  _progressBar->SetFillAmount(all > 0 ? float(done) / float(all) : 0);
  const bool isOnlyForBonus = rules->StreakMultiplier && rules->StreakMultiplier->OnlyBonus;
  _streakButton->Owner().SetActive(period->StreakActive() && (hasBonus || !isOnlyForBonus));
  SetLabel(*_streakButton, Localize("IDS_PASS_STREAK_BANNER", {period->StreakStep}));
  _bonus->Owner().SetActive(hasBonus);
  if (hasBonus) ShowBonus(*period, *rules);
}

void MissionHeading::ShowBonus(const MissionV2TimePeriodProgress& period,
                               const MissionV2TimePeriodData& rules) {
  using RewardState = CollectableReward::RewardState;
  if (_shownEnd != period.EndTime) {  // once for each period
    _shownEnd = period.EndTime;
    const auto bonus = period.BonusOf(MissionV2Manager::GetMyBonusRewardForTimePeriod(_periodGuid), rules);
    _bonus->Show(RewardItemValue(New<FixedQuantity>(1), bonus));
  }
  const RewardState state = period.BonusClaimed ? RewardState::Collected
                            : MissionV2Manager::IsBonusRewardClaimable(_periodGuid)
                                ? RewardState::ReadyToCollect
                                : RewardState::Available;
  if (_bonus->GetState() != state) _bonus->SetState(state);
}

void MissionHeading::ExplainStreak() {
  const auto* const period = Save().GetTimePeriodProgress(_periodGuid);
  const auto rules = DataLink<MissionV2TimePeriodData>(_periodGuid).GetNoWarning();
  if (!period || !rules || !rules->StreakMultiplier) return;
  MissionV2TimePeriodProgress next = *period;
  ++next.StreakStep;
  const float now = period->StreakMultiplier(*rules), then = next.StreakMultiplier(*rules);
  PopupInfo::Tell(Localize("IDS_PASS_STREAK_TITLE", {Localize(rules->TitleKey)}),
                  Localize("IDS_PASS_STREAK_DESC", {PercentAbove(now)}) + "\n\n" +
                      (then > now ? Localize("IDS_PASS_STREAK_NEXT_LEVEL", {PercentAbove(then)})
                                  : Localize("IDS_PASS_STREAK_TOP_LEVEL")));
}

// --- With the missions

void MissionSection::Describe(Engine::Fields& fields) {
  fields("_menu", _menu);
  fields("_heading", _heading);
  fields("_specialText", _specialText);
  fields("_missions", _missions);
}

void MissionSection::OnCreated() {
  _missions->SetParent(&_menu->Content(), Engine::KeepPlace::Local);
  for (Engine::SceneObject* const part : {&_heading->Owner(), &_specialText->Owner()})
    part->SetParent(_missions.Get(), Engine::KeepPlace::Local);
}

void MissionSection::Show(const std::string& periodGuid) {
  const auto rules = DataLink<MissionV2TimePeriodData>(periodGuid).GetNoWarning();
  const std::vector<std::string> missions = MissionsInOrder(periodGuid);
  Owner().SetActive(rules || !missions.empty());
  const std::string title = Localize(rules ? rules->TitleKey : "IDS_MISSIONS_SPECIAL");
  const bool hasNew = std::ranges::any_of(missions, [&](const std::string& mission) {
    return MissionV2Manager::IsNew(MissionV2Save::KeyOf(periodGuid, mission));
  });
  _menu->SetTitle(hasNew ? Localize("IDS_MISSIONS_NEW", {title}) : title);
  _heading->Show(periodGuid);
  _specialText->SetText(rules ? "" : Localize("IDS_PASS_DESC_SPECIAL"));
  const bool isFirstTime = _shown.empty();
  _rows.Show(missions, [&](MissionRow& row, const std::string& mission) {
    row.Show(periodGuid, mission);
    if (_shown.insert(mission).second && !isFirstTime) row.TurnUp();
  });
}

}  // namespace Zal
