// The growth guide: its milestones, its days, and what there is to do on the day that the player looks at.
#pragma once
#include "core/ui/ui_flying_animation.h"
#include "features/growth_guide/guide_rows.h"
#include "features/growth_guide/next_goal.h"
#include "ui/popups/popup.h"
#include "ui/widgets/rows.h"

namespace Zal {

class PopupGrowthGuide : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupGrowthGuide";

  static void Open();

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void Refresh();
  void ShowDay(const GGTrackData& track, const GrowthGuideTrackSave& save);
  void ChooseDay(int32_t day);
  // When the last reward of the day has been seen: to the next day, or to the end of the guide.
  void GoOn();
  void Celebrate();
  // What he has collected of a mission counts for the milestones.
  void LetRewardFly();
  bool IsDayComplete() const;

  Ref<Text> _title, _progressText;
  Ref<UIFlyingAnimation> _flyingReward;
  Ref<Engine::SceneObject> _milestones;
  Ref<GuideWeeks> _weeks;
  Ref<Engine::SceneObject> _days;
  Ref<Text> _dayText;
  Ref<NextGoal> _nextGoal;
  Ref<Timer> _timer;
  Ref<Engine::SceneObject> _offers;
  Ref<Engine::SceneObject> _missions;
  Ref<Button> _infoButton, _closeButton;
  Rows<GuideMilestone> _milestoneRows{_milestones};
  Rows<GuideDayTab> _dayTabs{_days};
  Rows<GuideOfferCard> _offerCards{_offers};
  Rows<GuideMissionRow> _missionRows{_missions};
  int32_t _day = 0, _week = 0;
  int64_t _counted = 0;  // missions, when he last saw them counted
  bool _wasDayComplete = false, _wasComplete = false;
};

}  // namespace Zal
